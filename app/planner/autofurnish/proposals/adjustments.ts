import { translate } from '@/i18n/translate'
import type { SolutionOptions } from '@/services/planner/records'

/** What can be taken out of a proposal and put back. */
export interface Adjustment {
  part: 'wall' | 'floor' | number
  name: string
  thumbnails: readonly string[]
  isOn: boolean
}

/** The parts of a proposal: its coverings, then its groups of furniture. */
export function adjustmentsOf({ zones, activeZones, walls, floor, onWall, onFloor }: SolutionOptions): Adjustment[] {
  const coverings: Adjustment[] = []
  if (walls.length)
    coverings.push({
      part: 'wall',
      name: translate('autoFurnish.chooseLayout.wall'),
      thumbnails: walls.map(({ thumbnail }) => thumbnail),
      isOn: onWall,
    })
  if (floor)
    coverings.push({
      part: 'floor',
      name: translate('autoFurnish.chooseLayout.floor'),
      thumbnails: [floor.thumbnail],
      isOn: onFloor,
    })
  const subsets = zones.map((zone, part) => ({
    part,
    name: `${translate('autoFurnish.chooseLayout.subset')} ${part + 1}`,
    thumbnails: 'thumbnails' in zone ? zone.thumbnails : [zone.thumbnail],
    isOn: activeZones[part] ?? false,
  }))
  return [...coverings, ...subsets]
}
