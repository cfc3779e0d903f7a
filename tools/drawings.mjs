import { existsSync, readFileSync } from 'node:fs'

import CanvasKitInit from 'canvaskit-wasm'

const kit = await CanvasKitInit()
const { Path, PathBuilder, PathOp, StrokeCap, StrokeJoin } = kit

/** Every drawing is worked on in a square of this side, y downwards. */
export const SIDE = 960
const OWN_SIDE = 24
const ZOOM = 1.15
const MARGIN = (SIDE * (1 - ZOOM)) / 2

/** The outline of a drawing as glyphs.txt names it, as the text of an SVG path. */
export function outline(drawing, { forFont = false } = {}) {
  const [base, mark] = drawing.split(/ [+&] /).map(read)
  const path = wound(mark ? withMark(base, mark, drawing.includes(' & ')) : base)
  // Letters are counted upwards. The drawings leave a margin that the app's icons already have around them: the glyph
  // fills it.
  return (forFont ? turned(path, [ZOOM, 0, MARGIN, 0, -ZOOM, SIDE - MARGIN, 0, 0, 1]) : path).toSVGString()
}

function read(name) {
  return name.startsWith('./')
    ? readOwn(`tools/icons/${name.slice(2)}.svg`)
    : readSet(`node_modules/@material-symbols/svg-400/rounded/${name}.svg`)
}

function readSet(file) {
  const paths = [...readFileSync(file, 'utf8').matchAll(/ d="([^"]+)"/g)].map(([, d]) => Path.MakeFromSVGString(d))
  return moved(paths.reduce(union), 1, 0, SIDE)
}

/**
 * Our own drawings are lines on a grid of 24, 1.5 wide unless they say otherwise. Black adds, white cuts out of what
 * stands above it.
 */
function readOwn(file) {
  if (!existsSync(file)) throw new Error(`${file} is missing`)
  let drawn
  for (const [, attributes] of readFileSync(file, 'utf8').matchAll(/<path ([^>]*)\/>/g)) {
    // One line at a time: where a path crosses itself, its outline would leave holes.
    const paths = /\bd="([^"]+)"/
      .exec(attributes)[1]
      .split(/(?=M)/)
      .map(d => moved(Path.MakeFromSVGString(d), SIDE / OWN_SIDE, 0, 0))
    const width = Number(/ stroke-width="([^"]+)"/.exec(` ${attributes}`)?.[1] ?? 1.5)
    const lines = paths.map(path =>
      path.makeStroked({ width: (width * SIDE) / OWN_SIDE, cap: StrokeCap.Round, join: StrokeJoin.Round }),
    )
    const shape = [...lines, ...(attributes.includes('fill="#000"') ? paths : [])].reduce(union)
    drawn = drawn
      ? Path.MakeFromOp(drawn, shape, attributes.includes('"#fff"') ? PathOp.Difference : PathOp.Union)
      : shape
  }
  return drawn
}

/** A small mark at the upper or lower right, with some air cut out of the drawing around it. */
function withMark(base, mark, isLow) {
  const thin = moved(mark, 0.56, SIDE * 0.43, SIDE * (isLow ? 0.43 : 0.01))
  const small = union(thin, thin.makeStroked({ width: 20, cap: StrokeCap.Round, join: StrokeJoin.Round }))
  const air = small.makeStroked({ width: 110, cap: StrokeCap.Round, join: StrokeJoin.Round })
  const room = moved(base, 0.9, 0, isLow ? 0 : SIDE * 0.1)
  return union(Path.MakeFromOp(room, union(air, small), PathOp.Difference), small)
}

/**
 * Fonts fill by direction: each hole must run against the shape around it. (The kit's own makeAsWinding fills some
 * holes.)
 */
function wound(path) {
  const contours = []
  for (const [verb, ...numbers] of commands(path)) {
    if (verb === 'M') contours.push([numbers])
    else if (verb !== 'Z') contours.at(-1).push(numbers)
  }
  const corners = contours.map(contour => contour.map(numbers => numbers.slice(-2)))
  const turned = contours.map((contour, i) => {
    const depth = corners.filter((other, j) => j !== i && isWithin(corners[i], other)).length
    return area(corners[i]) > 0 === (depth % 2 === 0) ? contour : backwards(contour)
  })
  return Path.MakeFromSVGString(turned.map(written).join(''))
}

/** Drawn as curves of one kind, so that the corners of a contour tell its shape well enough. */
function commands(path) {
  const text = union(path, new Path()).toSVGString()
  return [...text.matchAll(/([MLQCZ])([^MLQCZ]*)/g)].map(([, verb, numbers]) => [
    verb,
    ...(numbers.match(/-?[\d.]+(?:e-?\d+)?/g) ?? []).map(Number),
  ])
}

const written = ([start, ...parts]) =>
  `M${start.join(' ')}${parts.map(numbers => ' LQC'[numbers.length / 2] + numbers.join(' ')).join('')}Z`

function backwards(contour) {
  const points = contour
    .flatMap(numbers => Array.from({ length: numbers.length / 2 }, (_, i) => numbers.slice(2 * i, 2 * i + 2)))
    .reverse()
  let next = 1
  return [
    points[0],
    ...contour
      .slice(1)
      .reverse()
      .map(({ length }) => points.slice(next, (next += length / 2)).flat()),
  ]
}

const area = corners => corners.reduce((sum, [x, y], i) => sum + x * corners.at(i - 1)[1] - corners.at(i - 1)[0] * y, 0)

/** Contours never cross, but may touch: most of the corners decide. */
function isWithin(corners, others) {
  const inside = ([x, y]) =>
    others.reduce((is, [ax, ay], i) => {
      const [bx, by] = others.at(i - 1)
      return ay > y !== by > y && x < ((bx - ax) * (y - ay)) / (by - ay) + ax ? !is : is
    }, false)
  return corners.filter(inside).length > corners.length / 2
}

const union = (a, b) => Path.MakeFromOp(a, b, PathOp.Union)

function moved(path, scale, x, y) {
  return turned(path, [scale, 0, x, 0, scale, y, 0, 0, 1])
}

function turned(path, matrix) {
  return new PathBuilder(path).transform(matrix).detachAndDelete()
}
