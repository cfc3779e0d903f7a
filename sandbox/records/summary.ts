import { inspect } from 'node:util'

import { ground, loft } from '../../engine/page/records/home'
import type { Item } from '../../engine/plan/types'
import { summaryOf } from '../services/projects/planSummary'

const [sofa] = ground.items
const put = (dbId: string, x: number, y: number, type: Item['product']['type'] = sofa.product.type): Item => ({
  ...sofa,
  ...{ id: `${dbId} at ${x}`, product: { dbId, type }, pos: { x, y, z: 0 } },
})

/** A home with a basement, a terrace, and things of the user's own. */
const home = {
  levels: [
    { ...loft, id: 'basement', levelNumber: -1, items: [put('barrel', 1200, 3500), put('bin', 9000, 0)] },
    {
      ...ground,
      items: [
        ...ground.items,
        ...[put('gardenChair', -1000, 2000), put('gardenChair', -1500, 3000), put('fountain', 9000, 9000)],
        ...[put('own', 5000, 2000, 'userProductFurniture'), put('own', -1500, 2500, 'userProductFurniture')],
      ],
    },
  ],
}

/** What the lists and pages of the app show of a home. */
export const summary = () => `${inspect(summaryOf(home), { depth: null, breakLength: 120, compact: 4 })}\n`
