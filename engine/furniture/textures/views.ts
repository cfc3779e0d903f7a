/*
 * Paints ten landscapes and townscapes for use behind windows. Each is a function that draws onto
 * a `Sheet` from back to front, so later shapes cover earlier ones and the order of the calls
 * decides what stands before what. `view` wraps such a function: it runs it with seeded random
 * numbers, blurs the result, turns light into colour values and offers it as a texture drawing.
 * Helpers such as `sky`, `land`, `crown` and `tree` share one coordinate system, with x from 0 to
 * `wide` and y from 0 at the top to 1 at the bottom. The random numbers are drawn in sequence, so
 * one more or one fewer call shifts everything drawn after it.
 */
import { Sheet, type Spot } from './Sheet'
import { blend, rgb, type Drawing, type Rgb } from './bake'
import { clamp, smoothstep } from '../shapes/mesh'
import { fbm, randomly, waves } from '../shapes/noise'

/**
 * What lies behind the windows. It is drawn sharply, as amounts of light, and then put out of focus as a lens does it:
 * lights and gaps between leaves become discs by themselves. A view is twice as wide as high. Eyes are at `level`, and
 * in the finished texture at `eyes`.
 */
const wide = 2.05,
  level = 0.68
/**
 * Measured from the top of the texture, as `level` is on the sheet. Whoever hangs a view behind a
 * window needs this value to bring the horizon to eye height.
 */
export const eyes = 0.6

/**
 * Undoes the display curve, so that mixing and blurring add up as real light does. White at
 * strength 1 gives 1 in each channel; a strength above 1 makes lamps and sunlit leaves brighter
 * than white, which matters once the blur spreads them out.
 */
const light = (hex: string, strength = 1): Rgb => rgb(hex).map(c => (c / 255) ** 2.2 * strength) as Rgb

/**
 * Being a `Drawing`, a view can stand in the texture table like any print; `sharp` is an addition
 * for looking at the picture without blur or reshaping.
 */
interface WindowView extends Drawing {
  /** As it was drawn, to be looked at by itself: twice as many columns as rows. */
  sharp(rows: number): Sheet
}

/**
 * Nothing is drawn when a view is defined. The sheet is made when `sharp` or `drawn` is called,
 * and made afresh each time.
 */
const view = (draw: (sheet: Sheet, random: () => number) => void, seed: number, blur = 0.013): WindowView => {
  const developed = (rows: number, isSharp = false) => {
    const seen = new Sheet(rows * 2, rows, wide)
    // The generator starts again from the seed for each sheet, so views do not use up each other's
    // numbers. The shapes are given in sheet units and their count does not depend on `rows`, so a
    // small sheet shows the same scene as a large one.
    draw(seen, randomly(seed))
    // This has to happen before the values are curved and cut off at 1 below. A lantern of
    // strength 5 would otherwise be cut to plain white first and fade to a dull spot when spread.
    if (!isSharp) seen.blur(blur)
    // The values are replaced in place. Light of 1 becomes 0.74 and then about 222 of 255, and 0.5
    // becomes about 152; only above roughly 1.29 does a channel reach full white. Light must not
    // be negative, since a fractional power of a negative number is NaN.
    const { data } = seen
    // a room is exposed for its own light: what lies outside would burn out
    for (let i = 0; i < data.length; i++) data[i] = Math.min(1, data[i] ** 1.2 * 0.74) ** (1 / 2.2) * 255
    return seen
  }
  return {
    sharp: rows => developed(rows, true),
    // The sheet has half as many rows as the texture has pixels, and thus as many columns as the
    // texture is wide: 128 gives 64 rows by 128 columns. It stays between 32 and 256 rows, so a
    // texture of 1024 costs no more drawing than one of 512.
    drawn(size) {
      // finer than this, nothing is left to see
      const seen = developed(Math.min(256, Math.max(32, size / 2)))
      // Two straight pieces move the horizon from 0.68 on the sheet to 0.6 in the texture. A v of
      // 0.3 reads the sheet at 0.34, 0.6 reads it at 0.68, and 0.8 at 0.84. Both pieces meet at
      // `eyes`, so there is no jump.
      return (u, v) => [
        ...seen.at(u, v < eyes ? (v * level) / eyes : level + ((v - eyes) * (1 - level)) / (1 - eyes)),
        0,
      ]
    },
  }
}

/**
 * Fills the whole sheet, so it must come first in a drawing. From `level` downwards it is the
 * plain low colour, plus any cloud.
 */
function sky(s: Sheet, high: string, low: string, { clouds = 0, cloud = '#ffffff', strength = 1 } = {}) {
  const [a, b, c] = [light(high, strength), light(low, strength), light(cloud, strength)]
  s.fill((x, y) => {
    // a view goes on mirrored at its sides and plainly above: no cloud may lie there
    const t = clamp(y / level),
      free = smoothstep(0.02, 0.5, Math.min(x, wide - x)) * smoothstep(0.01, 0.2, y)
    // The power of 1.3 keeps the high colour a little longer: halfway to the horizon only about
    // 0.41 of the low one is mixed in. Noise runs faster in y than in x, which makes the clouds
    // flat and long, and they thin to half towards the horizon. With `clouds` at 0 the weight is 0
    // and no noise is computed.
    return blend(
      blend(a, b, t ** 1.3),
      c,
      clouds && free * clamp(fbm(x * 2.2, y * 7 + 4) * 1.9 + 0.1) * clouds * (1 - t * 0.5),
    )
  })
}

/** Everything below a line that waves: hills, hedges, the edge of a lawn. Brighter where the sun meets it. */
function land(
  s: Sheet,
  y: number,
  wave: number,
  far: string,
  near: string,
  { pace = 2, seed = 0, patches = 0.12, to = 1.02 } = {},
) {
  // The noise depends on `seed` and `pace` only, not on the random numbers, so adding a hill
  // leaves the trees after it unchanged. With a `wave` of 0 the edge is a straight line.
  const [a, b] = [light(far), light(near)],
    line = (x: number) => y + fbm(x * pace + seed * 3.7, seed + 0.3) * wave
  const points: Spot[] = Array.from({ length: 65 }, (_, i) => [(i / 64) * wide, line((i / 64) * wide)])
  // The 65 points run from left to right, and the two corners at `to` close the shape. The default
  // of 1.02 lies just below the sheet, so no strip of sky is left at the bottom.
  s.polygon([...points, [wide, to], [0, to]], (x, h) => {
    // The shade is measured from `y` and not from the waving edge, so a crest above `y` has the
    // plain far colour. With y 0.69 and the default `to`, a height of 0.855 is an even mix of far
    // and near.
    const t = clamp((h - y) / (to - y)),
      c = blend(a, b, t),
      f = 1 + fbm(x * 5 + seed, h * 24 + seed) * patches * 2
    // One factor for the three channels makes patches lighter or darker without changing their
    // hue.
    return [c[0] * f, c[1] * f, c[2] * f]
  })
}

/** Leaves in clumps: those above catch the light, those below lie in their shade. */
function crown(
  s: Sheet,
  random: () => number,
  x: number,
  y: number,
  w: number,
  h: number,
  dark: string,
  bright: string,
  { count = 260, clump = 0.013, gaps = 0.04, sky: behind = '#ffffff' } = {},
) {
  const [a, b, c] = [light(dark), light(bright, 1.15), light(behind, 1.2)]
  for (let i = 0; i < count; i++) {
    // The square root spreads the leaves evenly over the disc; without it they would crowd at the
    // centre. `w` and `h` are thus half the width and half the height of the crown.
    const angle = random() * 2 * Math.PI,
      far = Math.sqrt(random()),
      dx = Math.cos(angle) * far,
      dy = Math.sin(angle) * far
    // Light falls from the upper left. Before the scatter a leaf at the top gets 0.84, one at the
    // left edge 0.62 and one at the bottom 0. The scatter grows from 0.16 either way for the first
    // leaf to nearly 0.56 for the last, so the leaves lying on top vary most.
    const lit = clamp(0.42 - dy * 0.42 - dx * 0.2 + (random() - 0.5) * 0.8 * (0.4 + i / count))
    // A hole is a smaller dot in the colour of the sky, and the middle of the crown never has one.
    // It also takes one random number fewer than a leaf, so changing `gaps` alters what is drawn
    // afterwards.
    const hole = random() < gaps && far > 0.3
    s.dot(
      x + dx * w * (0.9 + random() * 0.25),
      y + dy * h,
      clump * (hole ? 0.45 : 0.6 + random() * 0.9),
      hole ? c : blend(a, b, lit ** 1.3),
      0.85,
      0.7,
    )
  }
}
const trunk = (s: Sheet, x: number, from: number, to: number, r: number, color: string) => {
  const c = light(color)
  s.polygon(
    [
      [x - r * 0.7, to],
      [x + r * 0.7, to],
      [x + r, from],
      [x - r, from],
    ],
    (px, y) => {
      // Lit from the left like the crowns: the left edge has a factor of 1.25 and the right edge
      // 0.65, before the ripple of the bark is added.
      const t = 0.65 + 0.6 * clamp((x + r - px) / (2 * r)) + waves(px * 90, y * 30) * 0.2
      return [c[0] * t, c[1] * t, c[2] * t]
    },
  )
}

/**
 * `y` is the foot of the trunk and `size` roughly the height of the tree, both in sheet units.
 */
interface Tree {
  x: number
  y?: number
  size: number
  dark: string
  bright: string
  bark?: string
  /**
   * Multiplies the width of the crown only: 0.62 makes a narrow birch and 1.5 a broad tree, while
   * the trunk stays as it is.
   */
  slim?: number
  /**
   * Left undefined, it falls through to the default of `crown`, which is 0.04.
   */
  gaps?: number
}
/**
 * The top clump has its centre at 0.89 of the size, and half its height and its largest leaf add
 * about 0.23, hence the 1.12. With the foot at 0.745 a wanted size of 0.66 is cut to about 0.62,
 * which keeps the top at 0.05 or lower.
 */
function tree(
  s: Sheet,
  random: () => number,
  { x, y = 0.74, size: wanted, dark, bright, bark = '#6d5c49', slim = 1, gaps }: Tree,
) {
  // the sky goes on above a view: no treetop may be cut off there
  const size = Math.min(wanted, (y - 0.05) / 1.12)
  // Reaches up to half the height and is drawn before the leaves, which hide its upper end.
  trunk(s, x, y, y - size * 0.5, size * 0.035, bark)
  // Four clumps from the bottom up, each 0.13 of the size higher and somewhat narrower than the
  // last: the half width goes from 0.3 to 0.195.
  for (let i = 0; i < 4; i++)
    crown(
      s,
      random,
      x + (random() - 0.5) * size * 0.42 * slim,
      y - size * (0.5 + i * 0.13),
      size * (0.3 - i * 0.035) * slim,
      size * 0.17,
      dark,
      bright,
      { count: 90, clump: size * 0.036, gaps },
    )
}
/**
 * Calls `make` in order from 0 to n - 1, so random numbers used inside it are drawn in a fixed
 * order.
 */
const row = <T>(n: number, make: (i: number) => T) => Array.from({ length: n }, (_, i) => make(i))

/** Every window of a house shows another part of it: no two trees are alike, and between them one sees far. */
export const garden = view((s, random) => {
  sky(s, '#cfdfeb', '#f4f3ea', { clouds: 0.5 })
  land(s, 0.575, 0.07, '#c3cdc0', '#a9b89f', { pace: 1.6, seed: 3, patches: 0.2 })
  const shrub = (x: number, y: number, w: number, h: number, dark: string, bright: string, count = 130) =>
    crown(s, random, x, y, w, h, dark, bright, { count, clump: Math.min(0.02, h * 0.16), gaps: 0.01 })
  // the edge of a wood far behind, higher here and lower there
  for (const i of row(12, n => n)) {
    // Half the height of the bush, between 0.07 and 0.2. Its centre is raised by the same amount,
    // so the foot stays at 0.68 while the top wanders between 0.54 and 0.28.
    const high = 0.07 + 0.13 * Math.sin(i * 1.3 + 0.6) ** 2
    shrub(i * 0.19 + random() * 0.06, 0.68 - high, 0.16, high, i % 3 ? '#7e9180' : '#8b9a72', '#c9d4b4', 170)
  }
  // The lawn comes after the wood, whose lower leaves it covers, and before the trees that stand
  // on it.
  land(s, 0.69, 0.012, '#c6d29c', '#93a86a', { patches: 0.16 })

  // three birches, a broad old tree, a fruit tree in blossom
  for (const [x, size] of [
    [0.33, 0.42],
    [0.42, 0.6],
    [0.53, 0.38],
  ])
    tree(s, random, { x, size, dark: '#7b8f55', bright: '#d5dd9f', bark: '#b5b0a2', slim: 0.62, gaps: 0.1 })
  tree(s, random, { x: 1.02, y: 0.745, size: 0.66, dark: '#4c6140', bright: '#a9bb7c', bark: '#7d7565', slim: 1.5 })
  // This crown and the next one are side branches of the broad tree at 1.02, one to its left and
  // one to its right.
  shrub(0.9, 0.4, 0.17, 0.13, '#4c6140', '#b4c487', 170)
  shrub(1.15, 0.42, 0.16, 0.12, '#50653f', '#b4c487', 150)
  tree(s, random, { x: 1.66, y: 0.75, size: 0.34, dark: '#b79a94', bright: '#fbeee6', bark: '#7d7565', slim: 1.2 })

  // beds of different height, with gaps through which the lawn goes on
  shrub(0.13, 0.71, 0.13, 0.035, '#5b7049', '#b3c388')
  shrub(0.6, 0.7, 0.1, 0.065, '#43583a', '#93a871')
  shrub(0.74, 0.715, 0.08, 0.035, '#6b7f58', '#c9d3a2')
  shrub(1.33, 0.69, 0.12, 0.085, '#3f5540', '#8fa67c')
  shrub(1.45, 0.715, 0.08, 0.04, '#6d6a7c', '#d9c9de')
  shrub(1.9, 0.7, 0.13, 0.06, '#5b7049', '#bccb8f')
  // Place and colour are both chosen by `i % 4`, so each of the four beds has flowers of a single
  // colour.
  for (let i = 0; i < 70; i++)
    s.dot(
      [0.1, 0.7, 1.4, 1.88][i % 4] + (random() - 0.5) * 0.24,
      0.735 + random() * 0.02,
      0.004 + random() * 0.004,
      light(['#f6efe6', '#e9c3b4', '#d9cfe6', '#f3e3a8'][i % 4], 1.3),
    )
  land(s, 0.9, 0.002, '#ddd4c4', '#cbc0ae', { patches: 0.06 })
}, 4)

export const park = view((s, random) => {
  sky(s, '#bfd4e6', '#eef2ee', { clouds: 0.8 })
  land(s, 0.6, 0.02, '#a9b9ab', '#a9b9ab', { pace: 3 })
  for (const i of row(14, n => n))
    crown(
      s,
      random,
      i * 0.155 + random() * 0.06,
      0.61 + random() * 0.02,
      0.1,
      0.05 + random() * 0.03,
      '#71876e',
      '#b4c4a0',
      { count: 70, clump: 0.013 },
    )
  // Hides the lower part of the distant crowns, which would otherwise hang over the meadow as
  // round balls.
  land(s, 0.68, 0.008, '#c9d4a0', '#9db36c', { patches: 0.2 })
  for (const [x, size] of [
    [0.3, 0.62],
    [1.02, 0.4],
    [1.62, 0.7],
  ]) {
    // The shadow lies to the right because the light comes from the left, and it is drawn before
    // the tree so that the trunk stands on it. The fourth value drops to 0 at 0.03 above and below
    // the foot, which turns the round dot into a flat one.
    s.dot(x + 0.09, 0.757, size * 0.2, (_x, y) => [...light('#5f7a45'), smoothstep(0.03, 0, Math.abs(y - 0.757))], 0.9)
    tree(s, random, { x, y: 0.76, size, dark: '#45603c', bright: '#b0c67c' })
  }
  s.polygon(
    [
      [0.8, 1.02],
      [1.5, 1.02],
      [1.2, 0.715],
      [1.14, 0.7],
      [1.1, 0.72],
    ],
    light('#dccfb5'),
    0.85,
  )
}, 11)

export const autumn = view((s, random) => {
  sky(s, '#d3dde3', '#f6ead6', { clouds: 0.4 })
  land(s, 0.56, 0.08, '#cdb896', '#b39a76', { pace: 3, seed: 6, patches: 0.3 })
  for (const i of row(8, n => n))
    crown(s, random, i * 0.29 + random() * 0.1, 0.53 + random() * 0.05, 0.2, 0.14, '#8f7a5c', '#dcc295', {
      count: 120,
      clump: 0.02,
    })
  const leaves = [
    ['#8f4f2a', '#e9a95a'],
    ['#96702c', '#f0cf78'],
    ['#7a3f2a', '#d98550'],
    ['#7f7a3e', '#d6cd82'],
  ]
  // With four pairs of colours for five trees, the last tree has those of the first.
  row(5, i =>
    tree(s, random, {
      x: 0.12 + i * 0.45 + random() * 0.1,
      size: 0.5 + random() * 0.2,
      dark: leaves[i % 4][0],
      bright: leaves[i % 4][1],
      gaps: 0.09,
    }),
  )
  // Drawn after the trees, so the ground covers the ends of their trunks at 0.74.
  land(s, 0.725, 0.008, '#c4b57c', '#a89a63', { patches: 0.2 })
  // The power of 1.6 crowds the fallen leaves towards the far edge of the lawn, as distance does:
  // half of them lie above about 0.82, although the range goes down to 1.
  for (let i = 0; i < 420; i++)
    s.dot(
      random() * wide,
      0.73 + random() ** 1.6 * 0.27,
      0.004 + random() * 0.006,
      light(['#d98b48', '#e9bd6a', '#b5653a'][i % 3]),
      0.8,
    )
}, 7)

export const sea = view(
  (s, random) => {
    sky(s, '#a9c8de', '#f3efe6', { clouds: 0.75 })
    // Ends at 0.69, just under the horizon, where the water drawn next covers its lower edge.
    land(s, 0.652, 0.028, '#a9bac2', '#9aabb0', { pace: 1.3, seed: 4, to: 0.69 })
    const [far, near] = [light('#8fb4c6'), light('#4f8699')],
      shine = light('#fff6e3', 1.2),
      // at the side, where its mirror image joins it: nobody sees two suns
      sun = wide
    s.polygon(
      [
        [0, level],
        [wide, level],
        [wide, 1],
        [0, 1],
      ],
      (x, y) => {
        // 0 at the horizon, 1 at y 0.88. Dividing by it stretches the waves as they come nearer:
        // the first factor for x is 30 at the horizon and about 7 at 0.88. The added 0.3 and 0.4
        // keep the division from running to infinity at the horizon.
        const t = (y - level) / 0.2,
          c = blend(far, near, clamp(t * 1.1)),
          waved = waves((x * 9) / (0.3 + t), y * 90) * 0.16 + waves((x * 30) / (0.4 + t), y * 190 + 3) * 0.12
        // The reflection is a bell curve around the sun that widens from 0.16 to 0.41 between the
        // horizon and y 0.88. `waved` enters its strength too, so the crests shine and the troughs
        // break the path of light up.
        return blend(
          [c[0] * (1 + waved), c[1] * (1 + waved), c[2] * (1 + waved)],
          shine,
          clamp(Math.exp(-(((x - sun) / (0.16 + t * 0.25)) ** 2)) * (0.42 + waved * 2.4)),
        )
      },
    )
    // glitter under the sun, too fine for single discs of light, and two sails
    for (let i = 0; i < 1500; i++) {
      // Squaring crowds the glitter towards the horizon. The sum of two random numbers below
      // gathers it around the sun; as the sun sits on the right edge, positive offsets fall
      // outside the sheet.
      const t = random() ** 2
      s.dot(
        sun + (random() + random() - 1) * (0.2 + t * 0.5),
        level + 0.006 + t * 0.17,
        0.0024 + t * 0.002,
        light('#fffaf0', 1.2),
        0.3,
      )
    }
    for (const [x, h] of [
      [0.52, 0.05],
      [0.86, 0.032],
    ])
      s.polygon(
        [
          [x, level + 0.004],
          [x, level - h],
          [x + h * 0.5, level + 0.002],
        ],
        light('#ffffff', 1.15),
      )
    // beach and the grass of the dune
    const foam = light('#fbfaf5', 1.1)
    land(s, 0.862, 0.012, '#e9ddc6', '#d9c7a6', { patches: 0.07, pace: 1.2, seed: 2 })
    // Repeats the edge of the beach above: 7.4 is its seed 2 times 3.7, 2.3 is the seed plus 0.3,
    // and 1.2 and 0.012 are its pace and wave. Change one and the other must follow, or the foam
    // leaves the shoreline.
    for (let x = 0; x < wide; x += 0.01) s.dot(x, 0.862 + fbm(x * 1.2 + 7.4, 2.3) * 0.012, 0.006, foam, 0.7)
    for (let i = 0; i < 420; i++) {
      // The blades lean between 0.0175 to the left and 0.0325 to the right, so most bend to the
      // right as if in a steady wind.
      const x = random() * wide,
        y = 0.93 + fbm(x * 2, 3) * 0.06 + random() * 0.1,
        h = 0.05 + random() * 0.05,
        lean = (random() - 0.35) * 0.05
      s.polygon(
        [
          [x - 0.002, y],
          [x + lean, y - h],
          [x + 0.002, y],
        ],
        blend(light('#7f8d62'), light('#d9d0a0'), random()),
      )
    }
  },
  21,
  0.01,
)

export const hills = view(
  (s, random) => {
    sky(s, '#b6cfe2', '#f7eddb', { clouds: 0.55 })
    land(s, 0.585, 0.05, '#b7c3cc', '#c5cbc6', { pace: 1.4, seed: 1, patches: 0.03 })
    land(s, 0.625, 0.045, '#b0bda9', '#b9c1a0', { pace: 1.8, seed: 5, patches: 0.08 })
    land(s, 0.665, 0.04, '#bcbf86', '#aeb67a', { pace: 1.5, seed: 8, patches: 0.22 })
    const cypress = (x: number, y: number, h: number) =>
      s.polygon(
        row(13, i => {
          // Runs once round the outline. At 0 it is at the foot, at half a turn at the tip, `h`
          // higher; the cosine in the width makes the lower half fuller than the upper.
          const a = (i / 12) * 2 * Math.PI
          return [x + Math.sin(a) * h * 0.1 * (1.1 + Math.cos(a) * 0.35), y - h / 2 + (Math.cos(a) * h) / 2] as Spot
        }),
        px => blend(light('#45573c'), light('#7d8d5c'), clamp((x - px) / (h * 0.2) + 0.4)),
      )
    // rows of vines on the slope
    for (let i = 0; i < 16; i++)
      s.polygon(
        [
          [0.2 + i * 0.05, 0.71],
          [0.207 + i * 0.05, 0.71],
          [i * 0.11 - 0.2, 0.85],
          [i * 0.11 - 0.224, 0.85],
        ],
        light('#7e9155'),
        0.6,
      )
    // Each tree stands 0.065 further right and 0.006 lower than the one before, so the row walks
    // down the slope.
    row(7, i => cypress(1.05 + i * 0.065 + random() * 0.01, 0.69 + i * 0.006, 0.1 + random() * 0.03))
    s.polygon(
      [
        [1.56, 0.7],
        [1.56, 0.655],
        [1.6, 0.637],
        [1.68, 0.637],
        [1.7, 0.655],
        [1.7, 0.7],
      ],
      (_x, y) => light(y < 0.656 ? '#c98e6a' : '#f3dfbe', 1.05),
    )
    // The rows of vines fan out down to 0.85 and this nearer field cuts them off at about 0.78.
    land(s, 0.78, 0.03, '#c3bd7c', '#a9a45f', { pace: 1.2, seed: 3, patches: 0.25 })
    for (const x of [0.24, 0.72, 1.84])
      tree(s, random, { x, y: 0.86, size: 0.4 + random() * 0.08, dark: '#5d6c50', bright: '#bcc4a0', slim: 1.2 })
    land(s, 0.93, 0.006, '#dccdb0', '#cfbf9f', { patches: 0.06 })
  },
  31,
  0.011,
)

const windows = (
  s: Sheet,
  x: number,
  y: number,
  w: number,
  h: number,
  columns: number,
  rows: number,
  glass: (i: number) => Rgb,
  frame?: Rgb,
) => {
  for (let j = 0; j < rows; j++)
    for (let i = 0; i < columns; i++) {
      // Centre and half sizes of one pane. It takes 40% of the width of its cell and 62% of the
      // height: a front 0.3 wide with three columns has cells of 0.1 and panes of 0.04.
      const [a, b, ww, hh] = [
        x + ((i + 0.5) * w) / columns,
        y + ((j + 0.5) * h) / rows,
        (w / columns) * 0.2,
        (h / rows) * 0.31,
      ]
      // Drawn under the glass and 1.45 times as wide, so it shows mainly at the sides and can pass
      // for open shutters.
      if (frame)
        s.polygon(
          [
            [a - ww * 1.45, b - hh * 1.16],
            [a + ww * 1.45, b - hh * 1.16],
            [a + ww * 1.45, b + hh * 1.1],
            [a - ww * 1.45, b + hh * 1.1],
          ],
          frame,
        )
      // Panes are numbered row by row from the top left, which lets the caller give each its own
      // colour without random numbers.
      s.polygon(
        [
          [a - ww, b - hh],
          [a + ww, b - hh],
          [a + ww, b + hh],
          [a - ww, b + hh],
        ],
        glass(j * columns + i),
      )
    }
}

export const roofs = view(
  (s, random) => {
    sky(s, '#b3cbe0', '#f3ece2', { clouds: 0.8 })
    // the far side of the city in haze, with its dome
    for (let i = 0; i < 46; i++) {
      const x = random() * wide,
        h = 0.02 + random() * 0.045,
        w = 0.03 + random() * 0.05
      s.polygon(
        [
          [x, 0.7],
          [x, 0.665 - h],
          [x + w, 0.665 - h],
          [x + w, 0.7],
        ],
        blend(light('#b9c1ca'), light('#ddd6cd'), random()),
      )
    }
    // The dome is a full disc; the block drawn after it covers its lower half.
    s.dot(0.62, 0.6, 0.034, light('#a3aeb6'), 1, 0.05)
      .polygon(
        [
          [0.612, 0.6],
          [0.62, 0.53],
          [0.628, 0.6],
        ],
        light('#a3aeb6'),
      )
      .polygon(
        [
          [0.584, 0.7],
          [0.584, 0.6],
          [0.656, 0.6],
          [0.656, 0.7],
        ],
        light('#c9c7c2'),
      )
    // three rows of houses, nearer ones lower and larger: below eye level one looks onto their roofs
    for (const [y, size, tone] of [
      [0.665, 0.5, 0.55],
      [0.71, 0.8, 0.25],
      [0.8, 1.35, 0],
    ] as const) {
      // Starts left of the sheet by a random amount, so that the first house is cut off at a
      // different place in each row. The steps have the width of the houses, which leaves no gaps.
      for (let x = -0.1 - random() * 0.1; x < wide;) {
        const w = (0.16 + random() * 0.14) * size,
          top = y + (random() - 0.5) * 0.03 * size,
          eaves = top + 0.052 * size,
          haze = light('#cfd4d8')
        // `tone` mixes haze into every colour: 0.55 for the farthest row and 0 for the nearest,
        // which keeps its full colours.
        const wall = blend(light(['#eadfcb', '#e3cfb0', '#f0e9dd', '#dcc0a3'][Math.floor(random() * 4)]), haze, tone),
          slate = blend(light(['#7f8b95', '#8c949b', '#b57a5c', '#6f7b86'][Math.floor(random() * 4)]), haze, tone)
        s.polygon(
          [
            [x, 1],
            [x, eaves],
            [x + w, eaves],
            [x + w, 1],
          ],
          wall,
        )
        // Dividing by `size` takes the scale out again, so houses in each row have between three
        // and six windows however large they are drawn.
        windows(s, x, eaves, w, 0.1 * size, Math.max(2, Math.round(w / size / 0.05)), 1, () =>
          blend(light('#5f6d78'), haze, tone),
        )
        s.polygon(
          [
            [x - 0.003, eaves],
            [x + 0.012 * size, top],
            [x + w - 0.012 * size, top],
            [x + w + 0.003, eaves],
          ],
          (px, py) => {
            // Without the ripple the roof goes from 0.86 at the ridge to 1.06 at the eaves.
            const f = 0.86 + ((py - top) / (eaves - top)) * 0.2 + waves(px * 60, py * 8) * 0.12
            return [slate[0] * f, slate[1] * f, slate[2] * f]
          },
        )
        windows(
          s,
          x,
          top + 0.006 * size,
          w,
          0.05 * size,
          Math.max(1, Math.round(w / size / 0.07)),
          1,
          () => blend(light('#aebfcb', 1.1), haze, tone),
          blend(light('#f0ece4'), haze, tone),
        )
        for (const at of [0.12, 0.85])
          if (random() > 0.3)
            s.polygon(
              [
                [x + w * at, top + 0.01],
                [x + w * at, top - 0.03 * size],
                [x + w * at + 0.026 * size, top - 0.03 * size],
                [x + w * at + 0.026 * size, top + 0.01],
              ],
              blend(light('#c08a6c'), haze, tone),
            )
        x += w
      }
    }
    land(s, 0.95, 0, '#d6cfc3', '#c9c1b4', { patches: 0.04 })
  },
  43,
  0.0085,
)

function houses(
  s: Sheet,
  random: () => number,
  walls: string[],
  { shutters, roof, glass }: { shutters: string[]; roof: string; glass: (i: number) => Rgb },
) {
  // Counts the houses and picks the colours in turn, so neighbours differ. The door or shop takes
  // the next shutter colour in the list, not that of its own house.
  let n = 0
  for (let x = -0.08; x < wide; n++) {
    const w = 0.27 + random() * 0.12,
      top = 0.27 + random() * 0.1,
      wall = light(walls[n % walls.length])
    s.polygon(
      [
        [x, 0.9],
        [x, top],
        [x + w, top],
        [x + w, 0.9],
      ],
      (px, y) => {
        // Adding `n` to the noise gives each front its own stains. Below 0.8 the ground floor is
        // slightly darker.
        const f = 1 + fbm(px * 8, y * 6 + n) * 0.12 - (y > 0.8 ? 0.06 : 0)
        return [wall[0] * f, wall[1] * f, wall[2] * f]
      },
    )
    s.polygon(
      [
        [x - 0.008, top + 0.012],
        [x + 0.02, top - 0.06],
        [x + w - 0.02, top - 0.06],
        [x + w + 0.008, top + 0.012],
      ],
      light(roof),
    )
    // The height shrinks as the roof line sinks, so the windows of all houses end at 0.72: a top
    // of 0.27 gives 0.3 to 0.72, and one of 0.37 gives 0.4 to 0.72. That leaves room for the
    // shops, which begin at 0.775.
    windows(s, x + 0.015, top + 0.03, w - 0.03, 0.42 - (top - 0.27), 3, 3, glass, light(shutters[n % shutters.length]))
    // a shop or a door below, and its shadow
    s.polygon(
      [
        [x + w * 0.14, 0.9],
        [x + w * 0.14, 0.775],
        [x + w * 0.58, 0.775],
        [x + w * 0.58, 0.9],
      ],
      light(shutters[(n + 1) % shutters.length]),
    )
    s.polygon(
      [
        [x + w * 0.18, 0.87],
        [x + w * 0.18, 0.79],
        [x + w * 0.54, 0.79],
        [x + w * 0.54, 0.87],
      ],
      glass(n * 5),
    )
    s.polygon(
      [
        [x + w * 0.72, 0.9],
        [x + w * 0.72, 0.785],
        [x + w * 0.88, 0.785],
        [x + w * 0.88, 0.9],
      ],
      light('#5f5648'),
    )
    x += w
  }
}
export const street = view(
  (s, random) => {
    sky(s, '#b9d0e2', '#f2eee5', { clouds: 0.6 })
    houses(s, random, ['#efe2c9', '#e6c6a6', '#f3ece0', '#e0b79f', '#e9d7b0', '#d9d9cc'], {
      shutters: ['#8fa396', '#a9b7bd', '#b9a288', '#7f9189'],
      roof: '#b58468',
      // Steps of 0.37 with the whole part dropped give 0, 0.37, 0.74, 0.11 and so on, so panes
      // next to each other reflect differently without using up random numbers.
      glass: i => blend(light('#6f7d85'), light('#c9d8e0'), (i * 0.37) % 1),
    })
    land(s, 0.885, 0, '#d3cabb', '#b9b0a2', { patches: 0.05 })
    for (const x of [0.36, 1.42])
      tree(s, random, { x, y: 0.9, size: 0.5, dark: '#5c7048', bright: '#bccb8d', gaps: 0.08 })
  },
  52,
  0.0095,
)

export const woods = view((s, random) => {
  sky(s, '#e3ecd9', '#f7f6e2', { strength: 1.1 })
  for (let i = 0; i < 14; i++)
    crown(s, random, random() * wide, 0.25 + random() * 0.4, 0.24, 0.18, '#8fa57c', '#dfe6b4', {
      count: 90,
      clump: 0.02,
      gaps: 0.2,
    })
  // Trunks run past the top of the sheet to -0.02, so no cut end shows. Their feet at 0.74 vanish
  // under the ground drawn next, while the thicker trunks after it stand upon that ground.
  for (let i = 0; i < 26; i++) trunk(s, random() * wide, 0.74, -0.02, 0.005 + random() * 0.005, '#a39e88')
  land(s, 0.715, 0.02, '#b7c48a', '#8d9f60', { patches: 0.3 })
  for (let i = 0; i < 11; i++)
    trunk(
      s,
      i * 0.19 + random() * 0.12,
      0.76 + random() * 0.05,
      -0.02,
      0.012 + random() * 0.012,
      i % 3 ? '#77674f' : '#8f8168',
    )
  // Foliage near the viewer hangs in front of the trunks, so it must come after them; many gaps
  // let the light behind show through.
  for (let i = 0; i < 9; i++)
    crown(s, random, random() * wide, 0.12 + random() * 0.22, 0.22, 0.12, '#4f6b3b', '#b9cf78', {
      count: 130,
      clump: 0.016,
      gaps: 0.16,
    })
  for (let i = 0; i < 22; i++)
    crown(s, random, i * 0.1 + random() * 0.05, 0.84 + random() * 0.08, 0.09, 0.045, '#4b6337', '#a9bd6c', {
      count: 60,
      clump: 0.01,
      gaps: 0,
    })
}, 63)

export const winter = view(
  (s, random) => {
    sky(s, '#cbd8e4', '#f6eee8', { clouds: 0.5 })
    land(s, 0.6, 0.05, '#c6d0da', '#d9dfe4', { pace: 1.7, seed: 2, patches: 0.05 })
    for (let i = 0; i < 34; i++) {
      const x = random() * wide,
        h = 0.09 + random() * 0.13,
        y = 0.7 + random() * 0.015
      // Five tiers from the top down, each overlapping the one above. Their half width grows from
      // 0.084 to 0.364 of the height, and the snow on each lies more to the left.
      for (let k = 0; k < 5; k++) {
        const top = y - h + (k * h) / 6,
          w = h * 0.07 * (k + 1.2)
        s.polygon(
          [
            [x, top],
            [x + w, top + h * 0.27],
            [x - w, top + h * 0.27],
          ],
          light('#7f918f'),
        ).polygon(
          [
            [x, top],
            [x + w * 0.55, top + h * 0.14],
            [x - w * 0.8, top + h * 0.2],
          ],
          light('#eef2f4'),
          0.8,
        )
      }
    }
    land(s, 0.705, 0.012, '#eef1f4', '#f3f1ef', { patches: 0.04 })
    // Draws one branch and then calls itself for those that grow from its end. An angle of 0
    // points straight up, and positive angles lean to the right.
    const twig = (x: number, y: number, angle: number, length: number, r: number) => {
      const [ex, ey] = [x + Math.sin(angle) * length, y - Math.cos(angle) * length]
      s.polygon(
        [
          [x - r, y],
          [x + r, y],
          [ex + r * 0.6, ey],
          [ex - r * 0.6, ey],
        ],
        light('#7d736c'),
      )
      // Ends the recursion. Each branch has at most 0.76 of the length of its parent, so from 0.17
      // it stops after five to seven forks. Every further generation triples the number of
      // branches, so a lower limit or a longer start soon gets slow.
      if (length > 0.025)
        for (const side of [-1, 0.15, 1])
          twig(ex, ey, angle + side * (0.35 + random() * 0.3), length * (0.62 + random() * 0.14), r * 0.6)
    }
    for (const x of [0.3, 1.12, 1.78]) twig(x, 0.78, 0.05, 0.17, 0.011)
    for (let i = 0; i < 16; i++)
      crown(s, random, i * 0.13 + random() * 0.05, 0.79 + random() * 0.02, 0.06, 0.03, '#a9b0ae', '#ffffff', {
        count: 40,
        clump: 0.012,
        gaps: 0,
      })
    land(s, 0.84, 0.01, '#e6ebf1', '#f6f3f0', { patches: 0.04 })
  },
  72,
  0.011,
)

export const dusk = view(
  (s, random) => {
    const [high, mid, low] = [light('#3c5175'), light('#8d86a0'), light('#f0b083')]
    s.fill((x, y) => {
      const t = y / level + fbm(x * 1.6, y * 9) * 0.07
      // Two blends joined at 0.62, where both give the middle colour. The low colour is reached at
      // 0.98, just above the horizon, and the noise in `t` keeps the bands from being level.
      return t < 0.62 ? blend(high, mid, t / 0.62) : blend(mid, low, clamp((t - 0.62) / 0.36))
    })
    land(s, 0.62, 0.04, '#6f6880', '#5a5870', { pace: 1.6, seed: 6, patches: 0.04 })
    for (let i = 0; i < 26; i++) {
      const x = random() * wide,
        w = 0.05 + random() * 0.07,
        top = 0.62 + random() * 0.05
      s.polygon(
        [
          [x, 0.74],
          [x, top],
          [x + w / 2, top - 0.025],
          [x + w, top],
          [x + w, 0.74],
        ],
        light('#454a60'),
      )
      // Up to three lit windows a house, each with a chance of 65%. At strength 3.2 they are far
      // brighter than white, so the blur makes glowing discs of them.
      for (let k = 0; k < 3; k++)
        if (random() > 0.35)
          s.dot(x + w * (0.2 + k * 0.3), top + 0.018 + random() * 0.02, 0.0042, light('#ffc57d', 3.2))
    }
    // No gaps here: the holes of a crown are white unless told otherwise and would look like lamps
    // in the dark leaves.
    for (const x of [0.14, 0.68, 1.5, 1.93])
      tree(s, random, { x, size: 0.5 + random() * 0.15, dark: '#20283a', bright: '#46506a', bark: '#262b3a', gaps: 0 })
    land(s, 0.74, 0.01, '#3d4658', '#333a47', { patches: 0.15 })
    // lanterns hang over the terrace
    const chain = (x: number) => 0.47 + 0.06 * Math.cos(((x % 0.68) / 0.68 - 0.5) * Math.PI) - 0.02
    // The chain hangs in arcs of 0.68, about three across the view, from 0.45 at the ends to 0.51
    // in the middle. The lanterns are 0.082 apart, which does not divide an arc evenly, so they
    // hang differently in each.
    for (let x = 0.04; x < wide; x += 0.082) s.dot(x, chain(x), 0.0052, light('#ffcf8a', 5))
    for (let i = 0; i < 14; i++) s.dot(random() * wide, 0.75 + random() * 0.08, 0.004, light('#ffb765', 3.5))
    land(s, 0.92, 0, '#5a5350', '#4a4443', { patches: 0.06 })
  },
  84,
  0.012,
)
