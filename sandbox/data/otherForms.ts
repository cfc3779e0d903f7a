import type { ShapeValues } from '../../engine/furniture/types'

/**
 * Further forms of an article in an interior, beside its first one. Each is a product of its own: rooms are furnished
 * with these forms, and a pin in a picture must lead to exactly the thing that it shows. By article and interior; 'all'
 * for articles without styles.
 */
export const otherForms: Record<string, Record<string, ShapeValues[]>> = {
  // living room
  sofa: {
    contemporary: [{ style: 'round', width: 2400 }],
    modern: [{ style: 'low' }],
    industrial: [{ style: 'tufted' }],
    traditional: [{ style: 'tufted' }],
    hollywoodregency: [{ style: 'round', width: 2400 }, { style: 'tufted' }],
  },
  cornerSofa: { contemporary: [{ style: 'right' }], industrial: [{ style: 'left' }] },
  daybed: { bohochic: [{ style: 'soft' }] },
  armchair: { traditional: [{ fabric: 'velvet #76826a' }] },
  readingChair: { industrial: [{ fabric: 'leather #3f362f' }], scandinavian: [{ fabric: 'boucle #ece5d8' }] },
  pouf: {
    artdeco: [{ fabric: 'velvet #c4a08c' }],
    scandinavian: [{ fabric: 'knit #d9b48f' }],
    bohemian: [{ style: 'rectangular', width: 560, height: 470 }],
  },
  windowSeat: { industrial: [{ fabric: 'linen #eee7da' }] },
  sideTable: { minimalist: [{ style: 'soft', width: 380, depth: 380, height: 420 }] },
  ribbedTable: { all: [{ top: 'blackWood', legs: 'blackWood' }, { top: 'oak' }] },
  tvUnit: { modern: [{ front: 'walnut', body: 'walnut' }] },
  bookcase: { modernfarmhouse: [{ wood: '#f1ece1' }] },
  fireplace: { hollywoodregency: [{ style: 'modern', finish: 'whiteBricks', width: 1350, height: 1000 }] },
  // bedroom
  bed: {
    bohochic: [{ cloth: 'linen #f2ebdf' }],
    contemporary: [{ style: 'modern' }],
    hollywoodregency: [{ fabric: 'velvet #44597a', cloth: 'linen #f1e9df' }],
    industrial: [{ style: 'padded', cloth: 'linen #d8d3c8' }],
    modern: [{ style: 'modern', wood: 'walnut' }],
    traditional: [{ cloth: 'linen #efe6d5' }],
  },
  singleBed: { contemporary: [{ style: 'slatted', wood: 'teak', cloth: 'linen #f1e8d8' }] },
  bunkBed: { all: [{ wood: 'oak' }] },
  headboard: {
    contemporary: [{ style: 'slatted', width: 3500 }],
    modern: [{ style: 'padded', fabric: 'linen #8f8a80', width: 3300, height: 1250 }],
  },
  wardrobe: {
    modern: [{ style: 'slatted', front: 'walnut', body: 'walnut', width: 2700, height: 2400, doors: 6 }],
    modernfarmhouse: [{ front: '#e9e3d7', body: '#e9e3d7' }],
  },
  // dining room, hall
  diningTable: {
    scandinavian: [{ style: 'round', width: 950, depth: 950 }],
    traditional: [{ style: 'round', width: 1250, depth: 1250 }],
  },
  bench: {
    bohochic: [{ style: 'padded', fabric: 'velvet #b37482' }],
    coastal: [{ style: 'natural', wood: 'teak', depth: 340 }],
    contemporary: [{ style: 'padded' }],
    industrial: [{ style: 'natural', wood: 'teak' }, { style: 'natural' }],
    traditional: [{ style: 'padded', fabric: 'linen #cbb196', width: 780 }, { style: 'padded' }],
  },
  barStool: { modern: [{ style: 'industrial', height: 650 }] },
  // lamps and textiles
  pendantLamp: { midcenturymodern: [{ style: 'industrial', width: 360, depth: 360, height: 1050 }] },
  curtain: { modernfarmhouse: [{ cloth: 'sheer #f6f1e8' }] },
  roundRug: {
    bohochic: [{ cloth: 'woolInk' }, { cloth: 'woolKilim' }],
    coastal: [{ cloth: 'woolBands' }],
    contemporary: [{ cloth: 'woolFramed' }],
    midcenturymodern: [{ cloth: 'woolBerberRust' }],
    traditional: [{ cloth: 'woolFans' }, { cloth: 'woolTabriz' }, { cloth: 'woolFramedGreen' }],
  },
  // kitchen and bathroom
  refrigerator: { all: [{ metal: '#eee9de' }, { metal: '#efe6d3' }] },
  wallCabinet: { contemporary: [{ style: 'framed', front: '#eee3cf', body: '#eee3cf', width: 800 }] },
  bathMirror: { coastal: [{ style: 'arch' }] },
  bathtub: { minimalist: [{ style: 'oval' }] },
  washbasin: { all: [{ metal: 'brass' }] },
  // what belongs to the building
  mouldedPanel: { all: [{ wood: '#8fa095' }, { wood: '#a9c0c8' }, { wood: '#f1ebe1' }, { wood: '#f3eae0' }] },
  beam: { all: [{ finish: '#3a3836' }] },
  column: { all: [{ finish: '#3a3836' }] },
  squareColumn: { all: [{ finish: '#e9e3d7' }, { finish: '#f1ece1' }, { finish: 'plaster #f6f0e5' }] },
}
