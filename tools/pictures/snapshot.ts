import type { ProductInfo } from '../../engine/plan/products'
import { openSession } from '../../engine/plan/session'
import type { Doc, Viewpoint } from '../../engine/plan/types'
import { createScene } from '../../engine/scene'
import type { Shot } from '../../engine/view'
import { loadProducts } from '../../sandbox/data/catalog'

/** The order for a picture of a room as the planner shows it on a phone. The script runs in a browser page. */
export interface Order {
  doc: Doc
  shot: Shot
  grayBoxes: string[]
}

export interface Standing {
  doc: Doc
  view: Viewpoint
  /** The angle across a wide picture, in degrees. */
  fov: number
}

const products = new Map(
  loadProducts().map(({ productID, categoryID, shape }): [string, ProductInfo] => [
    productID,
    {
      ref: { dbId: productID, type: categoryID === 3 ? 'productMaterial' : 'productFurniture' },
      name: '',
      brand: { id: 0, name: '' },
      image: '',
      category: categoryID === 3 ? 'material' : 'furniture',
      size: { x: 0, y: 0, z: 0 },
      shape,
      editable: new Set(),
    },
  ]),
)

function open(doc: Doc, grayBoxes: string[] = []) {
  const ignored = () => undefined
  const view = createScene({
    catalog: { find: ({ dbId }) => products.get(dbId) },
    look: {
      isDark: false,
      imperial: false,
      language: 'en',
      quality: 3,
      editing: false,
      forceGrayBoxes: false,
      grayBoxes: new Set(grayBoxes),
    },
    tapped: ignored,
    grabbed: () => false,
    dragged: ignored,
    dropped: ignored,
    cameraChanged: ignored,
  })
  document.body.append(view.element)
  return view
}

async function snapshot({ doc, shot, grayBoxes }: Order): Promise<string> {
  const view = open(doc, grayBoxes)
  view.resize(640, 360, 1)
  view.show(doc, openSession(doc))
  view.setMode('walk')
  await view.settled()
  const picture = await view.photograph(shot)
  view.dispose()
  return picture
}

/**
 * Shows what somebody sees who stands there, as large as the window. Returns the view of a wide picture that they would
 * order from there.
 */
async function standAt({ doc, view: at, fov }: Standing): Promise<Pick<Shot, 'view' | 'fov'>> {
  document.body.replaceChildren()
  document.body.style.margin = '0'
  const view = open(doc)
  view.resize(innerWidth, innerHeight, 1)
  view.show(doc, openSession(doc))
  view.setMode('walk')
  await view.settled()
  view.setFov(fov)
  await view.goTo(at, 0)
  return view.framed(16 / 9)
}

Object.assign(window, { studio: { snapshot, standAt } })
