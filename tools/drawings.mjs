import { existsSync, readFileSync } from 'node:fs'

import CanvasKitInit from 'canvaskit-wasm'

const kit = await CanvasKitInit()
const { Path, PathBuilder, PathOp, StrokeCap, StrokeJoin } = kit

/** Every drawing is worked on in a square of this side, y downwards. */
export const SIDE = 960
const OWN_SIDE = 24
const ZOOM = 1.15
const MARGIN = SIDE * (1 - ZOOM) / 2

/** The outline of a drawing as glyphs.txt names it, as the text of an SVG path. */
export function outline(drawing, { forFont = false } = {}) {
  const [base, mark] = drawing.split(' + ').map(read)
  const path = (mark ? withMark(base, mark) : base).makeAsWinding()
  // Letters are counted upwards. The drawings leave a margin that the app's icons already have around them: the glyph fills it.
  return (forFont ? turned(path, [ZOOM, 0, MARGIN, 0, -ZOOM, SIDE - MARGIN, 0, 0, 1]) : path).toSVGString()
}

function read(name) {
  return name.startsWith('./') ? readOwn(`tools/icons/${name.slice(2)}.svg`) : readSet(`node_modules/@material-symbols/svg-400/rounded/${name}.svg`)
}

function readSet(file) {
  const paths = [...readFileSync(file, 'utf8').matchAll(/ d="([^"]+)"/g)].map(([, d]) => Path.MakeFromSVGString(d))
  return moved(paths.reduce(union), 1, 0, SIDE)
}

/** Our own drawings are lines 1.5 wide on a grid of 24. Black adds, white cuts out. */
function readOwn(file) {
  if (!existsSync(file)) throw new Error(`${file} is missing`)
  let drawn
  for (const [, attributes] of readFileSync(file, 'utf8').matchAll(/<path ([^>]*)\/>/g)) {
    const path = Path.MakeFromSVGString(/ ?\bd="([^"]+)"/.exec(attributes)[1])
    const line = path.makeStroked({ width: 1.5, cap: StrokeCap.Round, join: StrokeJoin.Round })
    const shape = attributes.includes('fill="#000"') ? union(path, line) : line
    drawn = drawn ? Path.MakeFromOp(drawn, shape, attributes.includes('"#fff"') ? PathOp.Difference : PathOp.Union) : shape
  }
  return moved(drawn, SIDE / OWN_SIDE, 0, 0)
}

/** A small mark at the upper right, with some air cut out of the drawing around it. */
function withMark(base, mark) {
  const thin = moved(moved(mark, 0.56, 0, 0), 1, SIDE * 0.43, SIDE * 0.01)
  const small = union(thin, thin.makeStroked({ width: 20, cap: StrokeCap.Round, join: StrokeJoin.Round }))
  const air = small.makeStroked({ width: 110, cap: StrokeCap.Round, join: StrokeJoin.Round })
  const room = moved(base, 0.9, 0, SIDE * 0.1)
  return union(Path.MakeFromOp(room, union(air, small), PathOp.Difference), small)
}

const union = (a, b) => Path.MakeFromOp(a, b, PathOp.Union)

function moved(path, scale, x, y) {
  return turned(path, [scale, 0, x, 0, scale, y, 0, 0, 1])
}

function turned(path, matrix) {
  return new PathBuilder(path).transform(matrix).detachAndDelete()
}
