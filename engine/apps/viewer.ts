import type { Page } from './runApp'
import type { ProductViewerStart } from '../../app/services/planner/start'
import { Piece } from '../furniture/Piece'
import { build } from '../furniture/kinds'
import { shapeValues, valuesOf } from '../plan/products'
import { ProductCatalog } from '../planner/ProductCatalog'
import { Lighting } from './viewer/Lighting'
import { Turntable } from './viewer/Turntable'

/** Shows one product, lit as in its portrait, which turns under the finger. */
export async function showProduct(
  { bridge, platform, root }: Page,
  { productDBID, isDarkMode }: ProductViewerStart,
): Promise<void> {
  const lighting = new Lighting()
  // The product loads while the page prepares to draw.
  const products = new ProductCatalog(platform, () => undefined).load([productDBID])
  const table = new Turntable(root)
  table.setTheme(isDarkMode)
  bridge.serve({ updateTheme: isDark => table.setTheme(isDark) })
  const [product] = await products
  if (!product) throw new Error(`No product ${productDBID}`)

  const { shape, category } = product
  if (!shape || category === 'material') {
    table.show(await lighting.of({ parts: boardOf(shape?.values.finish), place: 'floor', detail: 'photo' }))
    return bridge.lifecycle('loadingCompleted')
  }
  const made = {
    kind: shape.kind,
    values: shapeValues(valuesOf(product, { size: product.size, values: {} }), () => undefined),
  }
  // The worker that lights things has no models that users brought: it is sent their parts.
  const subject = (detail: 'planner' | 'photo') =>
    made.kind === 'uploaded'
      ? { parts: build(made, detail).parts, place: 'floor' as const, detail }
      : { shape: made, detail }
  // The simpler model is there at once; the one with every seam follows.
  table.show(await lighting.of(subject('planner')))
  bridge.lifecycle('loadingCompleted')
  table.show(await lighting.of(subject('photo')))
}

/** A covering lies on a board, one metre wide. */
const boardOf = (finish: unknown) =>
  new Piece('photo', 0).block(typeof finish === 'string' ? finish : '#dcd6cc', [1, 1, 0.03], [0, 0, 0]).built().parts
