import { existsSync, readFileSync } from 'node:fs'

import { digest } from './ids'
import type { SeenItem } from '../../engine/darkroom/pins'
import type { RoomCut } from '../../engine/plan/types'

/** The picture of a room as a small model, seen from one of its corners (0 to 3). */
export interface RoomPicture {
  name: string
  cut: RoomCut
  width: number
  height: number
  turn: number
}

const asked = new Map<string, RoomPicture>()
/** Every picture that the seed uses, for the tool that makes them. */
export const roomPictures = (): RoomPicture[] => [...asked.values()]

/** The picture's file, and where each thing stands in it. The same room always gives the same picture. */
export function pictureOf(
  cut: RoomCut,
  size: { width: number; height: number },
  way: number,
): { file: string; things: SeenItem[] } {
  const name = ask(cut, size, cornersOf(cut)[way % 2])
  const map = new URL(`models/${name}.json`, import.meta.url)
  return {
    file: `models/${name}.webp`,
    things: existsSync(map) ? (JSON.parse(readFileSync(map, 'utf8')) as SeenItem[]) : [],
  }
}

function ask(cut: RoomCut, { width, height }: { width: number; height: number }, turn: RoomPicture['turn']) {
  // All are shown with the same height.
  const shown = { ...cut, height: undefined }
  const name = digest(JSON.stringify([shown, width, height, turn])).slice(0, 20)
  asked.set(name, { name, cut, width, height, turn })
  return name
}

/** The corners to look from, ordered by how little furniture stands in the way. */
function cornersOf({ items, room }: RoomCut) {
  const inTheWay = (turn: number) => {
    const angle = (turn * Math.PI) / 2
    const [x, y] = [Math.cos(angle) + Math.sin(angle), Math.cos(angle) - Math.sin(angle)]
    return items.reduce(
      (sum, { pos, size }) =>
        sum + size.x * size.z * Math.max(0, (pos.x - room.inside[0]) * x + (pos.y - room.inside[1]) * y),
      0,
    )
  }
  return [0, 1, 2, 3]
    .map(turn => ({ turn, cost: inTheWay(turn) }))
    .sort((a, b) => a.cost - b.cost)
    .map(({ turn }) => turn)
}
