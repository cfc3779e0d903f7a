import { existsSync, readFileSync } from 'node:fs'

import CanvasKitInit from 'canvaskit-wasm'

const kit = await CanvasKitInit()
const { Path, PathBuilder, PathOp, StrokeCap, StrokeJoin } = kit

/** The side of the square in which every drawing is worked on, y downwards. */
export const SIDE = 960
const OWN_SIDE = 24
const ZOOM = 1.15
const MARGIN = (SIDE * (1 - ZOOM)) / 2

/** Turns a drawing, written as in glyphs.txt, into the text of an SVG path. */
export function outline(drawing, { forFont = false } = {}) {
  const [base, mark] = drawing.split(/ [+&] /).map(read)
  const path = wound(mark ? withMark(base, mark, drawing.includes(' & ')) : base)
  // Fonts count upwards. The app's icons already have a margin around them, so the drawing's own margin is cut off and
  // it fills the glyph.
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
 * Reads a drawing of our own: lines on a grid of 24, 1.5 wide unless it says otherwise. Black adds to the drawing,
 * white cuts out of what stands above it.
 */
function readOwn(file) {
  if (!existsSync(file)) throw new Error(`${file} is missing`)
  let drawn
  for (const [, attributes] of readFileSync(file, 'utf8').matchAll(/<path ([^>]*)\/>/g)) {
    // Each line becomes an outline by itself, because a path that crosses itself would get holes.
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

/** Adds a small mark at the upper or lower right, and cuts a gap around it out of the drawing. */
function withMark(base, mark, isLow) {
  const thin = moved(mark, 0.56, SIDE * 0.43, SIDE * (isLow ? 0.43 : 0.01))
  const small = union(thin, thin.makeStroked({ width: 20, cap: StrokeCap.Round, join: StrokeJoin.Round }))
  const air = small.makeStroked({ width: 110, cap: StrokeCap.Round, join: StrokeJoin.Round })
  const room = moved(base, 0.9, 0, isLow ? 0 : SIDE * 0.1)
  return union(Path.MakeFromOp(room, union(air, small), PathOp.Difference), small)
}

/**
 * Gives each hole the opposite direction of the shape around it, since fonts fill by direction. (The makeAsWinding of
 * the kit fills some holes.)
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

/**
 * The path as a list of commands with only one kind of curve, so that the corners of a contour describe its shape well
 * enough.
 */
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

/** Whether one contour lies in another. They never cross but may touch, so most of the corners decide. */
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
