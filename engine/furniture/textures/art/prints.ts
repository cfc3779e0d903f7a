/*
 * Holds the table of wall pictures, keyed by the name a finish begins with, and answers from it
 * how a picture is framed. A scene entry such as artCoast keeps only its proportions, seed and
 * colours when the module loads; the drawing waits until its drawn is called with a size in
 * pixels. Scene palettes are read by position, so swapping two colours gives a sea its sky's
 * colour, and a list that is too short fails only once the picture is drawn. The seed shifts noise
 * and random placement, so a new seed means a different picture under the same name.
 */
import { canvas, composed, contours, cutPaper, fields, floating, gesture, lines, woven } from './abstract'
import { eucalyptus, fern, olive, palm, penned } from './botanical'
import type { Print } from './easel'
import { archway, bouquet, dunes, facade, lake, meadow, mist, seascape, stairs, stillLife } from './scenes'

/** Pictures for the wall. */
export const prints: Record<string, Print> = {
  artFields: fields(0.72, 3, ['#f2ebdd', '#d9b68c', '#b5653f', '#e6d3b5', '#6f7257', '#3f3a34']),
  artFieldsBlue: fields(0.72, 8, ['#f1eee6', '#c9d3d2', '#7f9aa5', '#e3d3b5', '#34505f']),
  artFieldsSage: fields(0.72, 15, ['#f2eee2', '#c9cfb5', '#8c9a7c', '#e3cfb0', '#a9714f']),
  artGesture: gesture(5, '#f3eee3', '#26231f', '#b0452f'),
  artCanvas: canvas(1.35, 4, ['#e9dfcd', '#c99a72', '#efe8da', '#8f8f74', '#b5653f', '#dcc9a9', '#2f2b27']),
  artCanvasSage: canvas(0.8, 9, ['#e6e4d6', '#a3ad94', '#f1ece0', '#c9a27f', '#6f8069', '#33372f']),
  artCanvasNight: canvas(1.35, 14, ['#22343c', '#3f5f66', '#b08a4e', '#e0d3bd', '#1b262c', '#c9785a', '#efe6d6']),
  artCanvasRose: canvas(1.35, 23, ['#efe3d8', '#d3a594', '#f4ece2', '#b5796a', '#c9b79c', '#8f5f58', '#4a3a38']),
  artCanvasOchre: canvas(0.8, 31, ['#ece2cf', '#c9a25c', '#efe8da', '#a9805a', '#7f8a84', '#3a3431']),
  artFloating: floating(0.82, 6, ['#c98a62', '#a8452f', '#e3a55f']),
  artFloatingBlue: floating(0.82, 12, ['#a9bcc0', '#2f4f63', '#dfe0d6'], 0.64),
  artCutout: cutPaper(0.72, 3, ['#f4efe5', '#c9673f', '#e6c79c', '#3f5a52', '#efe1cb', '#d99a4e']),
  artCutoutBlue: cutPaper(1.4, 11, ['#f4f1ea', '#2f5d7c', '#dfe6e2', '#e0b45f', '#8fb0ba', '#f1ece0']),
  artComposed: composed(0.72, 7, ['#f2ebde', '#b5573a', '#2f3f45', '#dfa24a', '#e6d5bb', '#7f8f82']),
  artComposedGreen: composed(1, 19, ['#f1eee4', '#3f5a4a', '#a9b598', '#d9c7a3', '#c98a5f', '#26302b']),
  artComposedRose: composed(0.72, 27, ['#f4ece4', '#c98f80', '#e6cdbb', '#8a5a58', '#d9b07a', '#a9a08f']),
  artLines: lines(0.72, 3, '#f3eee3', '#33302c'),
  artLinesBlue: lines(1, 8, '#f2efe6', '#3f5c74'),
  artContours: contours(0.72, 4, '#f1ece1', '#b3a793', '#8a5a3c'),
  artWoven: woven(0.72, 5, ['#f3eee4', '#e9dcc4', '#c98f62', '#8a4a32', '#d9b98c', '#efe6d5']),
  artWovenIndigo: woven(0.72, 8, ['#f3f0e8', '#e6e0d2', '#5f7d8f', '#2c455c', '#a9b9bd', '#ebe4d6']),

  artOlive: olive(3, { light: '#a9b08a', dark: '#5c6a45', stem: '#7d6a4c', ground: '#f4eede' }),
  artEucalyptus: eucalyptus(6, { light: '#b3c4b4', dark: '#5f8076', stem: '#8a6f5a', ground: '#f6f3ea' }),
  artFern: fern(4, { light: '#8fa46c', dark: '#3f5c3a', stem: '#5f5a38', ground: '#f3edde' }),
  artSunprint: fern(7, { light: '#eef3f1', dark: '#b9cfd9', stem: '#e3ecec', ground: '#1f4a6b', written: false }, 1),
  artPalm: palm(5, { light: '#7fa27c', dark: '#2f5c4a', stem: '#5f7250', ground: '#f3efe2' }),
  artPoppies: penned(4, '#f5f0e6', '#2b2825', '#e0a88c', 'poppies'),
  artJug: penned(9, '#f4efe5', '#2b2825', '#cfc29f', 'jug'),

  artCoast: seascape(1.4, 3, ['#9db9c9', '#ecdcc6', '#fff3dc', '#7fa3ab', '#2f5a68', '#f6f3e8']),
  artEveningSea: seascape(0.72, 8, ['#7c8aa6', '#e9b590', '#ffe3b5', '#8f8a93', '#36475c', '#f3dcc6'], {
    level: 0.62,
    sun: 0.4,
  }),
  artMist: mist(0.72, 3, ['#e6e4dc', '#f6eee0', '#c3cbc9', '#3d5152']),
  artMistWide: mist(1.4, 8, ['#e9ddd0', '#f9ead6', '#d6bfae', '#5c4a48'], 7),
  artBottles: stillLife(1.25, 4, {
    wall: '#cdc4b3',
    table: '#b5a68f',
    things: ['#efe8da', '#a9785a', '#dcd3c0', '#7f8a82', '#c9b08f'],
    fruit: [],
  }),
  artLemons: stillLife(0.8, 7, {
    wall: '#7f9a9c',
    table: '#d9c9ae',
    things: ['#efe9dc', '#3f6278'],
    fruit: ['#e6b93f', '#ecc555', '#dba733'],
  }),
  artPears: stillLife(0.8, 11, {
    wall: '#a8604a',
    table: '#5f4234',
    things: ['#d9b98c', '#4a5a4c'],
    fruit: ['#c9b04f', '#b5813f', '#d9c268'],
  }),
  artBouquet: bouquet(0.8, 4, ['#a9b0a3', '#cbb99c', '#e9e2d3', '#6f8358', '#e9c3b0', '#f3ebdf', '#d98f78', '#efd6a0']),
  artPeonies: bouquet(0.8, 9, ['#3f4a4c', '#5c4a40', '#7f98a0', '#5f7455', '#e3b3ad', '#f1e3da', '#c97f80']),
  artMeadow: meadow(1.4, 5, ['#a9c4d3', '#efe6d3', '#a9b59c', '#b9b96f', '#c9604a', '#4f6243', '#b9bf7a']),
  artLavender: meadow(0.8, 12, ['#b5c6d6', '#f3e3d0', '#a9b3a9', '#b3a98c', '#8a7fae', '#4f6250', '#b3bf8f']),

  artSand: dunes(1.4, 3),
  artSandTall: dunes(0.72, 7),
  artLake: lake(1.4, 5),
  artLakeTall: lake(0.72, 9),
  artFacade: facade(5),
  artStairs: stairs(4),
  artArchway: archway(6),
}

/** How a picture wants to be framed. The older ones are upright; what isn't art takes any form. */
export function framingOf(finish: string): { format?: number; isCanvas: boolean } {
  // Only the part before the first space picks the picture, so whatever follows it in the finish
  // has no effect here. For 'artCoast oak' the name is 'artCoast', whose format is 1.4. A finish
  // without a space is taken whole. A name the table lacks leaves print undefined, which the
  // return has to allow for.
  const [name] = finish.split(' '),
    print = prints[name]
  // The table's own format comes first, then 0.8 for a name that begins with art but has no entry;
  // otherwise it stays undefined, which leaves the shape open. So artSand gives 1.4 and an unknown
  // artOld gives 0.8. A paper picture leaves the optional isCanvas out, and the fallback turns
  // both that and a missing entry into false.
  return { format: print?.format ?? (name.startsWith('art') ? 0.8 : undefined), isCanvas: print?.isCanvas ?? false }
}
