/*
 * Describes bedrooms for children as furnish callbacks, each passed to kidsRoom with a size, an
 * interior name and an hour. A callback covers a wall, sets the windows, then places furniture,
 * handing a placed thing to on when something must stand on it. Positions are in metres with the
 * back wall at y = 0, z is the height of a thing's underside, and sizes in values are millimetres.
 * The returned eye stands inside the room and looks towards the back wall.
 */
import { fewBooks } from './bedside'
import { daylight, garden, room, sashes, type Layouts } from './layout'

const kidsRoom = room(17, 'Kid’s room')

export const childrensRooms = {
  /** A bed like a little house, a tent, things to play with on the rug. */
  houseBed: kidsRoom(
    { width: 4.6, depth: 5, height: 2.7 },
    'coastal',
    f => {
      f.cover('back', 'bandsBlue')
      daylight(f, 'right', 1.8, 1.7, { low: 0.6, height: 1.65 })
      garden(f)
      f.put('childBed', 0.56, 1.15)
      f.put('roundRug', 2.35, 2.2, { values: { width: 2200, depth: 2200, cloth: 'woolPlain' } })
      f.put('playTent', 3.65, 0.95, { turn: 24 })
      const chest = f.against('back', 'dresser', 2.1, { values: { width: 1100, height: 720 } })
      // Offsets run from the middle of the chest: 1100 wide, it reaches 0.55 to each side, so the
      // lamp ends at -0.45 and the bear at 0.43.
      f.on(chest, 'tableLamp', -0.32, 0, { values: { width: 260, depth: 260, height: 360 } })
      f.on(chest, 'bear', 0.3, 0, { turn: -12, values: { height: 300, width: 260, depth: 220 } })
      f.against('back', 'picture', 2.1, { z: 1.2, gap: 0.002, values: { width: 620, height: 800 } })
      f.against('back', 'garland', 2.1, { z: 2.12, values: { width: 3400 } })
      f.put('blocks', 2.85, 1.85, { turn: 20 })
      f.put('rings', 2.2, 2.1)
      f.put('basket', 1.32, 0.5, { values: { width: 380, depth: 380, height: 360 } })
      return { eye: [2.75, 4.75, 1.1], at: [2.15, 0, 0.98], lens: 29, sun: 30 }
    },
    { hour: 'morning' },
  ),

  /** For one who goes to school: a desk under the window, two beds, one over the other. */
  schoolDesk: kidsRoom(
    { width: 4.2, depth: 4.8, height: 2.65 },
    'midcenturymodern',
    f => {
      f.cover('left', 'roller #76837a')
      f.opening('back', 'doubleWindow', 2.75, {
        width: 1.7,
        height: 1.3,
        altitude: 0.95,
        values: { panes: 2, bars: 0 },
      })
      garden(f)
      // The window ends at 0.95 + 1.3 = 2.25; the blind hangs from 1.75 to 2.27, so it covers the
      // top edge and leaves the lower part open.
      f.against('back', 'blind', 2.75, { z: 1.75, gap: 0.01, values: { width: 1750, height: 520 } })
      const desk = f.against('back', 'desk', 2.75, { gap: 0.03, values: { width: 1500, depth: 620, style: 'slim' } })
      f.on(desk, 'taskLamp', -0.5, -0.05)
      f.on(desk, 'laptop', 0, 0.05)
      fewBooks(f, desk, 0.45, 0, { seed: 3, height: 95 })
      f.put('chair', 2.65, 0.98, { turn: 168 })
      f.against('left', 'bunkBed', 1.5, { gap: 0.02, values: { wood: 'oak' } })
      f.put('roundRug', 2.75, 2.25, { values: { width: 1900, depth: 1900 } })
      // Spans 1.11 to 1.89, just short of the desk, which starts at 2.75 - 0.75 = 2.0.
      const shelves = f.against('back', 'bookcase', 1.5, { values: { width: 780, height: 1150, shelves: 3, seed: 8 } })
      f.on(shelves, 'bear', 0.15, 0, { turn: -10, values: { height: 300, width: 260, depth: 220 } })
      f.against('back', 'picture', 1.42, { z: 1.62, gap: 0.002, values: { width: 420, height: 540 } })
      f.put('floorCushion', 3.2, 1.95)
      // A support written by hand in place of a placed thing: x and y repeat the cushion's, so
      // move both together; top lays the book at 0.17.
      f.on({ x: 3.2, y: 1.95, top: 0.17, turn: 20, width: 0.7, depth: 0.7 }, 'openBook')
      return { eye: [3.45, 4.55, 1.2], at: [1.85, 0, 0.96], lens: 27, sun: 250 }
    },
    { hour: 'morning' },
  ),

  /** A crib, a chair for the nights, everything in milk and honey. */
  nursery: kidsRoom(
    { width: 4.4, depth: 5, height: 2.75 },
    'scandinavian',
    f => {
      f.cover('back', 'muralDawn')
      sashes(f, 'left', [1.45], { width: 1.2 })
      garden(f)
      f.against('back', 'crib', 2.1, { gap: 0.06 })
      f.against('back', 'changingTable', 3.65, { gap: 0.02 })
      f.put('readingChair', 0.85, 1.25, { turn: -38, values: { fabric: 'boucle #ece5d8', style: 'soft' } })
      f.put('floorLamp', 1.05, 0.4, { values: { style: 'classic', width: 380, depth: 380, height: 1500 } })
      f.put('roundRug', 2.2, 2.0, { values: { width: 2000, depth: 2000, cloth: 'woolPlain' } })
      f.put('pouf', 1.75, 1.95, { values: { height: 330, fabric: 'knit #d9b48f' } })
      f.put('bear', 2.75, 1.6, { turn: 14 })
      // The underside is at 2.75 - 1.2 = 1.55 and the height is 1200, so it ends at the ceiling;
      // change both numbers together. Its x is the crib's.
      f.put('mobile', 2.1, 0.42, { z: f.size.height - 1.2, values: { height: 1200 } })
      return { eye: [2.55, 4.75, 1.15], at: [2.15, 0, 1.0], lens: 31, sun: 150 }
    },
    { hour: 'morning' },
  ),
} satisfies Layouts
