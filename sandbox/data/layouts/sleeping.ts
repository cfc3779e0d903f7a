/*
 * Furnishes bedrooms and a guest room around their beds. The callbacks make the openings, call
 * `garden`, place the bed and return the camera. Where `bedWithStands` is used, it returns the two
 * stands, and lamps, books and sprigs are then placed on them or hung at their x, so they move
 * with the bed. The callbacks take no `n`: seeds are fixed numbers. Positions are metres and
 * `values` millimetres, and pictures, windows and slopes are set to clear the head of the bed.
 */
import { bedLamp, bedWithStands, fewBooks, sprig } from './bedside'
import { beams, daylight, garden, hanging, masonry, panelling, room, sashes, type Layouts } from './layout'

/**
 * `room` takes the type and name first and returns the function that takes size, style and
 * callback. The guest room calls `room` itself to get another type and name.
 */
const bedroom = room(4, 'Bedroom')

export const sleepingRooms = {
  /** Oak slats over the whole width of the wall, lamps hanging low on both sides. */
  slattedWall: bedroom(
    { width: 4.8, depth: 5.8, height: 2.7 },
    'contemporary',
    f => {
      f.cover('back', 'plaster #d3c7b7')
      daylight(f, 'left', 2.2, 2.1)
      garden(f)
      // The slats are a piece of their own, 3500 wide, so they run on behind both stands. The bed
      // below gets a gap of 0.085 to stand in front of them, and its head of 560 stays under their
      // 1060.
      f.against('back', 'headboard', 2.5, { gap: 0.002, values: { width: 3500, height: 1060, style: 'slatted' } })
      const [left, right] = bedWithStands(f, 'back', 2.5, { gap: 0.085, bed: { style: 'modern', height: 560 } })
      // The lamps take their x from the stands, so moving the bed moves them too; y and height are
      // fixed here.
      for (const stand of [left, right]) hanging(f, stand.x, 0.32, 1.28, { width: 230, depth: 230, style: 'soft' })
      fewBooks(f, left)
      sprig(f, right, 0.05, 0, { seed: 3 })
      // Begins at 1.36, above the slats at 1.06, and ends at 2.4, under the ceiling at 2.7.
      f.against('back', 'picture', 2.5, { z: 1.36, gap: 0.002, values: { width: 800, height: 1040 } })
      f.put('rug', 2.5, 2.35, { values: { width: 3000, depth: 2000 } })
      const bench = f.put('bench', 2.5, 2.58, { values: { style: 'padded', width: 1350 } })
      f.on(bench, 'foldedThrow', 0.36, 0)
      f.put('olive', 4.3, 0.55, { values: { width: 850, depth: 850, height: 1700, seed: 3 } })
      return { eye: [2.5, 5.6, 1.15], at: [2.5, 0, 0.92], lens: 36, sun: 152 }
    },
    { hour: 'morning' },
  ),

  /** A tall velvet head between two sash windows. */
  betweenWindows: bedroom(
    { width: 5.6, depth: 5.8, height: 3 },
    'hollywoodregency',
    f => {
      f.cover('back', 'bandsBlush')
      // The windows lie 1.98 either side of 2.8, the middle of bed, mirror and chandelier.
      sashes(f, 'back', [0.82, 4.78], { height: 2.2, low: 0.3 })
      garden(f)
      const stands = bedWithStands(f, 'back', 2.8, {
        gap: 0.03,
        bed: { style: 'arch', height: 1400, fabric: f.interior.fabric2, cloth: 'linen #f1e9df' },
        stand: { width: 440 },
      })
      for (const stand of stands) bedLamp(f, stand, 0, { height: 560, width: 320, depth: 320 })
      // The head is 1400 high, so the mirror starts at 1.62 and ends at 2.38.
      f.against('back', 'mirror', 2.8, { z: 1.62, gap: 0.002, values: { width: 760, height: 760, style: 'round' } })
      f.put('rug', 2.8, 2.3, { values: { width: 3400, depth: 2300 } })
      f.put('bench', 2.8, 2.52, { values: { style: 'padded', width: 1450, fabric: f.interior.accents[0] } })
      // `z` is the lower edge: 3 - 0.95 = 2.05, and 950 mm of height then reach the ceiling
      // exactly. Change the one and the other has to follow, or the chandelier floats or goes
      // through.
      f.put('chandelier', 2.8, 2.1, { z: f.size.height - 0.95, values: { height: 950 } })
      return { eye: [2.8, 5.6, 1.2], at: [2.8, 0, 1.12], lens: 32, sun: 285 }
    },
    { hour: 'noon' },
  ),

  /** Seen across the corner: leaves on the wall, the garden behind glass. */
  gardenCorner: bedroom(
    { width: 5, depth: 5.4, height: 2.75 },
    'tropical',
    f => {
      f.cover('left', 'foliageNight')
      daylight(f, 'back', 3.05, 2.6)
      garden(f)
      // On a side wall the position counts from the back wall, so 2.2 is a y here, and rug and
      // bench are turned by 90 to match the bed.
      const [far, near] = bedWithStands(f, 'left', 2.2, { bed: { height: 1150 } })
      bedLamp(f, far)
      bedLamp(f, near, 0.04)
      f.put('rug', 2.2, 2.3, { turn: 90, values: { width: 3000, depth: 2200 } })
      f.put('bench', 2.5, 2.2, { turn: 90, values: { style: 'natural', width: 1300 } })
      hanging(f, 2.3, 2.2, 1.95, { width: 620, depth: 620 })
      const chair = f.put('armchair', 4.1, 1.15, { turn: 40 })
      f.put('palm', 0.62, 0.58, { values: { width: 1000, depth: 1000, height: 1900, seed: 6 } })
      // Placed from the chair's own position, so the two stay together: 4.1 - 0.72 = 3.38 and 1.15
      // - 0.42 = 0.73.
      f.put('sideTable', chair.x - 0.72, chair.y - 0.42, { values: { width: 380, depth: 380 } })
      return { eye: [4.5, 5.15, 1.25], at: [1.75, 0.9, 0.98], lens: 26, sun: 232 }
    },
    { hour: 'morning' },
  ),

  /** Close to the pillow: the lamp, last night's book. */
  bedside: bedroom(
    { width: 4.2, depth: 4.6, height: 2.7 },
    'bohochic',
    f => {
      f.cover('back', 'plaster #dcc5b2')
      sashes(f, 'left', [1.5], { width: 1.3 })
      garden(f)
      // Takes just the first of the two stands; the camera aims at x 1.6, to the left of the bed
      // at 2.55.
      const [stand] = bedWithStands(f, 'back', 2.55, {
        bed: { cloth: 'linen #f2ebdf' },
        stand: { width: 560, depth: 440 },
      })
      bedLamp(f, stand, 0.12)
      sprig(f, stand, -0.16, -0.06, { height: 300, width: 170, depth: 170, seed: 2 })
      // Offsets are metres from the stand's middle. The top is 560 by 440, so they have to stay
      // within 0.28 and 0.22, less half of the thing itself: the book reaches about 0.1 + 0.09 =
      // 0.19 forwards before its small turn.
      f.on(stand, 'openBook', -0.08, 0.1, { turn: -14, values: { width: 250, depth: 180 } })
      f.against('back', 'picture', 1.36, { z: 1.16, gap: 0.002, values: { width: 460, height: 610 } })
      f.put('rug', 2.3, 2.2, { values: { width: 2800, depth: 1900 } })
      return { eye: [1.25, 3.2, 1.1], at: [1.6, 0, 0.86], lens: 68, sun: 150 }
    },
    { shape: 'tall', hour: 'morning' },
  ),

  /** Low, bare and pale, under one wide window. */
  wideWindow: bedroom(
    { width: 4.6, depth: 5.4, height: 2.65 },
    'minimalist',
    f => {
      // The sill at 0.84 lies above the bed's head of 640, so the head does not cover the glass.
      f.opening('back', 'fixedWindow', 2.3, { width: 3, height: 1.45, altitude: 0.84, values: { panes: 3 } })
      garden(f)
      f.against('back', 'bed', 2.3, { gap: 0.03, values: { style: 'modern', height: 640, width: 1780 } })
      // The bed is placed alone, so the two sides can differ: a stool on the left, a lamp on the
      // right. The bed begins at 1.41 and the stool ends at 1.24, which leaves 17 cm.
      const stool = f.against('back', 'sideTable', 1.05, {
        gap: 0.05,
        values: { style: 'soft', width: 380, depth: 380, height: 420 },
      })
      fewBooks(f, stool, 0, 0, { seed: 2 })
      f.against('back', 'floorLamp', 3.72, {
        gap: 0.08,
        values: { height: 860, width: 300, depth: 300, style: 'soft' },
      })
      f.put('rug', 2.3, 2.3, { values: { width: 3000, depth: 2000 } })
      return { eye: [2.3, 5.2, 1.4], at: [2.3, 0, 0.98], lens: 46, sun: 292 }
    },
    { shape: 'square', hour: 'evening', outside: 'sea' },
  ),

  /** The bed stands in an alcove between built-in wardrobes. */
  alcove: bedroom(
    { width: 5, depth: 5.6, height: 2.75 },
    'modernfarmhouse',
    f => {
      // `high` is both the top of the wardrobes and the underside of the block above them, so they
      // meet without a gap when it changes.
      const paint = '#e9e3d7',
        high = 2.3
      f.cover('back', 'roller #98aa90')
      daylight(f, 'right', 2.5, 1.9, { low: 0.5, height: 1.8 })
      garden(f)
      // Each wardrobe is 1.15 wide and touches its side wall: 0.575 - 0.575 = 0 and 4.425 + 0.575
      // = 5. The alcove between them is 2.7 wide.
      for (const x of [0.575, 4.425])
        f.against('back', 'wardrobe', x, {
          gap: 0,
          values: { width: 1150, height: high * 1000, doors: 2, style: 'framed', front: paint, body: paint },
        })
      // Closes the wall above wardrobes and alcove: the full width of 5, 0.6 deep from the back
      // wall and 2.75 - 2.3 = 0.45 high.
      masonry(f, 2.5, 0.3, [5, 0.6, f.size.height - high], paint, high)
      // Bed and stands need 1640 + 2 × 400 = 2440 mm of the alcove's 2700, so wider ones soon meet
      // the wardrobes.
      const stands = bedWithStands(f, 'back', 2.5, { bed: { width: 1640 }, stand: { width: 400 } })
      for (const { x } of stands) f.against('back', 'wallLamp', x, { z: 1.25, gap: 0 })
      fewBooks(f, stands[0], 0, 0.02, { seed: 7 })
      sprig(f, stands[1], 0, 0, { seed: 5 })
      // Ends at 1.3 + 0.82 = 2.12, below the block that begins at 2.3.
      f.against('back', 'picture', 2.5, { z: 1.3, gap: 0.002, values: { width: 640, height: 820 } })
      f.put('rug', 2.5, 2.4, { values: { width: 3000, depth: 2000 } })
      f.put('basket', 3.95, 1.05)
      return { eye: [2.1, 5.35, 1.2], at: [2.5, 0, 1.08], lens: 34, sun: 30 }
    },
    { hour: 'morning' },
  ),

  /** A dressing table beside the window; the bed stands behind the camera. */
  dressingTable: bedroom(
    { width: 4.6, depth: 5.6, height: 2.85 },
    'artdeco',
    f => {
      f.cover('back', 'scallopsInk')
      daylight(f, 'left', 1.35, 1.4, { low: 0.4, height: 2 })
      garden(f)
      const table = f.against('back', 'consoleTable', 1.75, {
        gap: 0.03,
        values: { width: 1250, depth: 450, height: 760, style: 'classic' },
      })
      // Shares the middle 1.75 with the table and begins at 0.98, above its top at 0.76. The lamps
      // at 0.62 to either side clear its half width of 0.39.
      f.against('back', 'mirror', 1.75, { z: 0.98, gap: 0.002, values: { width: 780, height: 1200, style: 'arch' } })
      for (const x of [-1, 1]) f.against('back', 'wallLamp', 1.75 + x * 0.62, { z: 1.45, gap: 0 })
      sprig(f, table, -0.45, 0, { height: 300, width: 170, depth: 170 })
      f.on(table, 'bowl', 0.42, 0.02, { values: { width: 170, depth: 170, height: 55, filled: false } })
      f.on(table, 'candles', 0.16, -0.1, { values: { width: 160, height: 170 } })
      f.put('pouf', 1.8, 0.86, { values: { fabric: f.interior.fabric2, height: 430, width: 460, depth: 460 } })
      f.put('rug', 2.1, 1.85, { values: { width: 2600, depth: 1800 } })
      f.against('right', 'bed', 3.6)
      return { eye: [2.15, 3.9, 1.2], at: [1.7, 0, 1.12], lens: 56, sun: 155 }
    },
    { shape: 'tall', hour: 'evening' },
  ),

  /** Bricks, iron and tall factory windows. */
  factoryFloor: bedroom(
    { width: 5.4, depth: 5.8, height: 3.1 },
    'industrial',
    f => {
      f.cover('back', 'bricks')
      // The glass covers 0.425 to 1.875 and 2.325 to 3.775 from the back wall, so 0.45 of wall
      // stays between the two windows.
      sashes(f, 'right', [1.15, 3.05], { width: 1.45, height: 2.3, low: 0.45, bars: 4, curtain: false })
      garden(f)
      beams(f, [1.2, 3.0, 4.8])
      // The stands are lit in different ways: the left has a hanging lamp, which leaves its top
      // free for books, and the right carries a lamp.
      const [left, right] = bedWithStands(f, 'back', 2.35, {
        bed: { style: 'padded', height: 1000, fabric: f.interior.fabric, cloth: 'linen #d8d3c8' },
      })
      hanging(f, left.x, 0.36, 1.3, { width: 260, depth: 260, style: 'industrial' })
      fewBooks(f, left, 0, 0, { seed: 3, height: 95 })
      bedLamp(f, right)
      f.put('rug', 2.4, 2.3, { values: { width: 3000, depth: 2100 } })
      f.against('back', 'picture', 2.35, { z: 1.3, gap: 0.002, values: { width: 1100, height: 800 } })
      f.put('snakePlant', 4.85, 0.45, { values: { height: 1150, width: 480, depth: 480 } })
      f.put('readingChair', 4.45, 2.15, { turn: 70, values: { fabric: f.interior.fabric2 } })
      return { eye: [1.25, 5.55, 1.25], at: [3.05, 0, 1.2], lens: 30, sun: 28 }
    },
    { hour: 'evening' },
  ),

  /** From the side, against the light of the sea. */
  seaLight: bedroom(
    { width: 5.4, depth: 5.4, height: 2.7 },
    'coastal',
    f => {
      panelling(f, 'left', 1250, '#a9c0c8')
      daylight(f, 'back', 2.9, 3.4, { height: 2.3 })
      garden(f)
      const [far, near] = bedWithStands(f, 'left', 2.0, { gap: 0.04, bed: { style: 'slatted', height: 1050 } })
      bedLamp(f, far)
      sprig(f, near, 0.05, 0, { seed: 2 })
      // The head rises to 1050, so the picture starts at 1.42, over the bed's middle at 2.0.
      f.against('left', 'picture', 2.0, { z: 1.42, gap: 0.002, values: { width: 620, height: 800 } })
      f.put('rug', 2.2, 2.0, { turn: 90, values: { width: 3000, depth: 2300 } })
      f.put('readingChair', 4.45, 1.35, { turn: 65 })
      f.put('olive', 0.55, 0.5, { values: { width: 700, depth: 700, height: 1500, seed: 8 } })
      return { eye: [2.35, 5.2, 1.15], at: [2.05, 0, 0.98], lens: 25, sun: 250 }
    },
    { hour: 'noon', outside: 'sea' },
  ),

  /** Grey and warm at dusk: a padded wall, wardrobes with slatted doors. */
  duskSuite: bedroom(
    { width: 5, depth: 5.6, height: 2.65 },
    'modern',
    f => {
      f.cover('back', 'plaster #a3a8a6')
      daylight(f, 'left', 2.5, 2.2, { height: 2.25 })
      garden(f)
      // A separate padded wall piece, wider than the bed. The bed's gap of 0.115 brings it in
      // front of the padding, and its own head of 560 stays below the 1250.
      f.against('back', 'headboard', 2.1, {
        gap: 0.002,
        values: { width: 3300, height: 1250, style: 'padded', fabric: 'linen #8f8a80' },
      })
      const [left, right] = bedWithStands(f, 'back', 2.1, {
        gap: 0.115,
        bed: { style: 'modern', height: 560, wood: f.interior.wood2 },
      })
      bedLamp(f, left)
      hanging(f, right.x, 0.34, 1.45, { width: 200, depth: 200, style: 'soft' })
      fewBooks(f, right)
      // Covers 0.05 to 2.75 along the right wall, and at 2400 leaves 25 cm under the ceiling.
      f.against('right', 'wardrobe', 1.4, {
        gap: 0,
        values: { width: 2700, height: 2400, doors: 6, style: 'slatted', front: 'walnut', body: 'walnut' },
      })
      f.put('rug', 2.1, 2.3, { values: { width: 2900, depth: 2000 } })
      return { eye: [1.15, 5.35, 1.2], at: [2.75, 0, 1.02], lens: 31, sun: 150 }
    },
    { hour: 'evening' },
  ),

  /** A bay window to read in, the bed beside it. */
  bayWindow: bedroom(
    { width: 5, depth: 5.4, height: 2.9 },
    'traditional',
    f => {
      f.bay(3.45, 2.5, 0.75)
      f.cover('left', 'wainscotSage')
      // Pairs of middle and width that fill the bay from edge to edge: it spans 3.45 ± 1.25, the
      // first window starts at 2.2 and the last ends at 4.7, with 10 cm between neighbours.
      for (const [x, width] of [
        [2.5, 0.6],
        [3.45, 1.1],
        [4.4, 0.6],
      ])
        f.opening('back', 'doubleWindow', x, { width, height: 1.75, altitude: 0.55, values: { panes: 1, bars: 3 } })
      garden(f)
      const [far, near] = bedWithStands(f, 'left', 2.15, {
        bed: { style: 'padded', height: 1250, fabric: f.interior.fabric, cloth: 'linen #efe6d5' },
      })
      for (const stand of [far, near]) bedLamp(f, stand)
      f.against('left', 'picture', 2.15, { z: 1.5, gap: 0.002, values: { width: 900, height: 680 } })
      f.put('rug', 2.4, 2.2, { turn: 90, values: { width: 3200, depth: 2400 } })
      f.put('wingChair', 3.62, 0.3, { turn: 18 })
      // Has the chair's turn and lies straight before it: at turn 18 the way forward leads
      // slightly left, from 3.62 to 3.42, while y grows by 0.75.
      f.put('footstool', 3.42, 1.05, { turn: 18 })
      const table = f.put('sideTable', 2.9, 0.25, { values: { width: 400, depth: 400 } })
      f.on(table, 'cup', 0, 0)
      f.put('bench', 2.62, 2.15, { turn: 90, values: { style: 'padded', width: 1350 } })
      return { eye: [4.5, 5.15, 1.25], at: [1.75, 0, 1.02], lens: 26, sun: 300 }
    },
    { hour: 'evening' },
  ),

  /** Two beds for guests, one lamp and the sea between them. */
  twinBeds: room(10, 'Guest room')(
    { width: 4.6, depth: 5.6, height: 2.8 },
    'mediterranean',
    f => {
      f.cover('back', 'plaster #e2c4a4')
      sashes(f, 'left', [1.7], { width: 1.15, height: 1.5, low: 0.75, bars: 2, curtain: false })
      // The small window sits over the nightstand at 2.3 and covers 1.85 to 2.75. The pictures
      // over the beds end at 1.59 and start again at 3.01, so they stay clear of it.
      sashes(f, 'back', [2.3], { width: 0.9, height: 1.15, low: 1.12, bars: 2, curtain: false })
      garden(f)
      // The beds stand 0.95 either side of 2.3, and their pictures start at 1.3, above the heads
      // of 950.
      for (const x of [1.35, 3.25]) {
        f.against('back', 'singleBed', x, {
          gap: 0.03,
          values: {
            style: 'slatted',
            height: 950,
            wood: f.interior.wood,
            cloth: 'linen #f1e8d8',
            accent: f.interior.accents[0],
          },
        })
        f.against('back', 'picture', x, { z: 1.3, gap: 0.002, values: { width: 480, height: 620 } })
      }
      const stand = f.against('back', 'nightstand', 2.3, { gap: 0.03 })
      bedLamp(f, stand)
      f.put('rug', 2.3, 2.35, { values: { width: 2600, depth: 1500 } })
      f.put('olive', 4.25, 0.5, { values: { width: 640, depth: 640, height: 1500, seed: 2 } })
      return { eye: [2.3, 5.4, 1.2], at: [2.3, 0, 0.98], lens: 35, sun: 150 }
    },
    { hour: 'noon', outside: 'sea' },
  ),

  /** Under the roof: the bed below the gable's window, white boards on both slopes. */
  underTheRoof: bedroom(
    { width: 5, depth: 5.4, height: 2.7 },
    'ethnic',
    f => {
      // `knee` is where the slopes begin, and their height is the rest of the wall: 2.7 - 0.95
      // gives 1750. Rounding removes the stray fraction of the subtraction.
      const knee = 0.95,
        slope = { depth: 1500, height: Math.round((f.size.height - knee) * 1000), finish: 'plaster #f4f0e8' }
      f.cover('back', 'plaster #b98d6b')
      // The sill at 1.15 lies above the bed's head of 980, and the window ends at 2.2, the level
      // where the beams begin.
      f.opening('back', 'doubleWindow', 2.5, {
        width: 1.2,
        height: 1.05,
        altitude: 1.15,
        values: { panes: 2, bars: 1 },
      })
      garden(f)
      // `as const` keeps the two words as literal types that fit a side. The 5400 runs along the
      // whole depth of the room, with its middle at 2.7.
      for (const side of ['left', 'right'] as const)
        f.against(side, 'slope', 2.7, { gap: 0, z: knee, values: { ...slope, width: 5400 } })
      for (const y of [0.9, 2.4, 3.9])
        f.put('beam', 2.5, y, { z: 2.2, values: { width: 2900, height: 160, depth: 120, finish: 'smokedOak' } })
      const [left, right] = bedWithStands(f, 'back', 2.5, { bed: { height: 980 } })
      bedLamp(f, left)
      fewBooks(f, right, 0, 0, { seed: 8, height: 95 })
      f.put('rug', 2.5, 2.3, { values: { width: 3000, depth: 2000 } })
      f.put('rattanChair', 4.1, 1.5, { turn: 52 })
      f.put('monstera', 0.95, 0.9, { values: { height: 950, width: 850, depth: 850 } })
      return { eye: [2.5, 5.2, 1.2], at: [2.5, 0, 1.15], lens: 32, sun: 285 }
    },
    { hour: 'evening' },
  ),
} satisfies Layouts
