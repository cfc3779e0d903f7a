import { Staged } from './Staged'
import type { PlacingState } from '../../app/services/planner/records'
import { withSurface } from '../plan/coverings'
import type { ProductInfo } from '../plan/products'
import type { Planner } from '../planner/Planner'
import type { Hit, Point } from '../view'

/** Puts one covering on every floor and wall that is tapped. */
export class Paint extends Staged {
  constructor(
    planner: Planner,
    private readonly info: ProductInfo,
  ) {
    super(planner, 'ApplyMaterialEvent')
  }

  protected state(): PlacingState {
    return { uri: this.info.image, name: this.info.name }
  }

  tapped(_: Hit | undefined, { x, y }: Point) {
    const { planner } = this
    const thing = planner.view.surfaceAt(x, y)
    if (!thing || !planner.mayTouch(thing)) return
    const painted = withSurface(planner.level, thing, { material: this.info.ref, orientation: 0, offset: [0, 0] })
    // A second tap is no step: Undo would seem to do nothing.
    if (JSON.stringify(painted) !== JSON.stringify(planner.level)) planner.changeLevel(painted)
    planner.productAction('apply', this.info)
    planner.happened('InsertMaterial')
    planner.happened('InsertMaterials')
  }
}
