/*
 * Shows a single product on a turntable. The product's data is loaded by its id and becomes a
 * subject in one of three ways: a parametric shape, the parts of an uploaded model, or a board
 * that carries a finish. A worker turns the subject into a lit thing, which the turntable
 * displays. The app hears `loadingCompleted` once the first version is handed to the turntable, so
 * a failure before that surfaces as a rejected promise instead.
 */
import type { ProductViewerStart } from '../../../app/services/planner/start'
import { Piece } from '../../furniture/Piece'
import type { Values } from '../model/types'
import { ProductCatalog } from '../page/ProductCatalog'
import type { Page } from '../page/apps'
import { shapeValues } from '../page/parameters'
import type { ProductInfo } from '../view'
import { Turntable } from './viewer/Turntable'
import type { Subject } from './viewer/lighting'
import type { LitThing } from './viewer/litThing'
import { uploaded } from './viewer/uploaded'

/** One product, lit as in its portrait, that turns under the finger. */
export async function showProduct(
  { bridge, platform, root }: Page,
  { productDBID, isDarkMode }: ProductViewerStart,
): Promise<void> {
  const lighting = new Lighting()
  const table = new Turntable(root)
  const updateTheme = (isDark: boolean) => {
    document.documentElement.dataset.theme = isDark ? 'dark' : 'light'
    table.setGround(isDark)
  }
  // The theme is set and its handler served before the first `await`, so the app can switch it
  // while the product still loads.
  updateTheme(isDarkMode)
  bridge.serve({ updateTheme })
  const [product] = await new ProductCatalog(platform, () => undefined).load([productDBID])
  if (!product) throw new Error(`No product ${productDBID}`)

  const { shape, modelURL, category } = product
  // A material has a shape too, but only its finish matters here, so it takes the other branch
  // together with products that have no shape.
  if (shape && category !== 'material') {
    const made = { kind: shape.kind, values: shapeValues(sized(product), () => undefined) }
    // The first one is there at once, the second has every seam.
    table.show(await lighting.of({ shape: made, detail: 'planner' }))
    bridge.lifecycle('loadingCompleted')
    table.show(await lighting.of({ shape: made, detail: 'photo' }))
  } else {
    const { parts, skins } = modelURL ? await uploaded(modelURL) : boardOf(shape?.values.finish)
    table.show(await lighting.of({ parts, place: 'floor' }), skins)
    bridge.lifecycle('loadingCompleted')
  }
}

/**
 * The product's own size comes last and so wins over equally named values of the shape; y is the
 * depth and z the height.
 */
const sized = ({ shape, size }: ProductInfo): Values => ({
  ...shape?.values,
  width: size.x,
  depth: size.y,
  height: size.z,
})

/** A covering lies on a board, one metre wide. */
const boardOf = (finish: unknown) => ({
  parts: new Piece('photo', 0).block(typeof finish === 'string' ? finish : '#dcd6cc', [1, 1, 0.03], [0, 0, 0]).built()
    .parts,
  skins: undefined,
})

/** Works out beside the page how things are lit. */
class Lighting {
  private readonly worker = new Worker(new URL('Lighting.js', document.baseURI))

  /**
   * One request at a time: the handlers belong to the latest call, so a second call before the
   * answer would leave the first promise pending. `showProduct` therefore awaits each result.
   */
  of(subject: Subject): Promise<LitThing> {
    return new Promise((resolve, reject) => {
      this.worker.onmessage = ({ data }: MessageEvent<LitThing>) => resolve(data)
      this.worker.onerror = ({ message }) => reject(new Error(message))
      this.worker.postMessage(subject)
    })
  }
}
