/*
 * Lays the material of one product on tapped surfaces, ceilings included, and reports each use to
 * the planner.
 */
import { Staged } from './Staged'
import { withSurface } from '../model/coverings'
import type { Planner } from '../page/Planner'
import type { Hit, ProductInfo } from '../view'

/** Puts one covering on every floor and wall that is tapped. */
export class Paint extends Staged {
  constructor(planner: Planner, private readonly info: ProductInfo) {
    super(planner, 'ApplyMaterialEvent')
  }

  protected state() {
    return { uri: this.info.image, name: this.info.name }
  }

  tapped(hit: Hit | undefined) {
    const { thing } = hit ?? {}
    // The list alone rules out handles; the separate test narrows the type, which `includes` does
    // not.
    if (!thing || thing.type === 'handle' || !['floor', 'ceiling', 'wall', 'wallSide'].includes(thing.type)) return
    const { planner } = this
    // Turn and offset are passed as zero, whatever the surface had before.
    planner.changeLevel(withSurface(planner.level, thing, { material: this.info.ref, orientation: 0, offset: [0, 0] }))
    planner.productAction('apply', this.info)
    planner.happened('InsertMaterial')
    planner.happened('InsertMaterials')
  }
}
