/**
 * The sixteen styles of interior: what a room of each is made of. Products are designed in these styles, and rooms are
 * furnished and painted from them. Finishes are written as the furniture understands them.
 */
export interface Interior {
  /** As the app names the style's picture. */
  id: string
  tag: number
  wood: string
  /** The second wood, for small pieces. */
  wood2: string
  metal: string
  /** Sofas and beds; armchairs. */
  fabric: string
  fabric2: string
  accents: [string, string]
  wall: string
  feature: string
  floor: string
  rug: string
  curtain: string
  /** Prints and paintings in several formats; rooms of one interior differ in what hangs there. */
  art: string[]
  /** Which form each kind takes here; the kind's first one otherwise. */
  forms: Record<string, string>
  plants: string[]
  ceramic: string
  /** Kitchen fronts, worktop and the tiles behind it. */
  kitchen: { front: string; style: string; top: string; tiles: string }
  bath: { wall: string; floor: string }
  frame: string
  outside: 'garden' | 'park' | 'autumn' | 'sea' | 'hills' | 'roofs' | 'street' | 'woods' | 'winter' | 'dusk'
}

const prints = (text: string) => text.split(' ').map(name => `art${name}`)
const styles = (text: string) => Object.fromEntries(text.split(' ').map(pair => pair.split(':') as [string, string]))

export const interiors: Interior[] = [
  {
    id: 'scandinavian', tag: 74, wood: 'ash', wood2: 'oak', metal: 'blackMetal', fabric: 'linen #c3c7c0', fabric2: 'boucle #ece5d8', accents: ['linen #d0a04c', 'linen #8fa39b'], wall: 'roller #f3f0ea', feature: 'plaster #b4c0b8', floor: 'paleBoards', rug: 'woolLattice', curtain: 'drape #f1ece2', art: prints('Eucalyptus Poppies CanvasSage Contours MistWide Mist'),
    forms: styles('sofa:slim armchair:classic coffeeTable:round diningTable:rectangular chair:classic bed:modern nightstand:slim tvUnit:slatted bookcase:modern floorLamp:classic pendantLamp:soft mirror:round'), plants: ['rubberPlant', 'olive'], ceramic: 'clay #ece5d8',
    kitchen: { front: 'ash', style: 'modern', top: '#efece6', tiles: 'stackedTiles #eef0ec' }, bath: { wall: 'stackedTiles #e7ebe6', floor: 'terrazzo' }, frame: '#f4f1ea', outside: 'woods',
  },
  {
    id: 'contemporary', tag: 19, wood: 'oak', wood2: 'smokedOak', metal: 'blackMetal', fabric: 'boucle #e8dfd0', fabric2: 'leather #8d5a3a', accents: ['linen #b0653f', 'linen #77785a'], wall: 'plaster #f1ebe1', feature: 'plaster #d3c7b7', floor: 'oakBoards', rug: 'woolPlain', curtain: 'drape #efe6d7', art: prints('Fields Olive Canvas Gesture Bottles Jug'),
    forms: styles('sofa:soft armchair:classic coffeeTable:round diningTable:oval chair:soft bed:padded nightstand:modern tvUnit:slatted bookcase:modern floorLamp:arch pendantLamp:soft mirror:arch'), plants: ['olive', 'rubberPlant'], ceramic: 'clay #d9ccb8',
    kitchen: { front: '#d8cfc0', style: 'modern', top: 'travertine', tiles: 'travertine' }, bath: { wall: 'travertine', floor: 'travertine' }, frame: '#2b2825', outside: 'garden',
  },
  {
    id: 'modern', tag: 44, wood: 'smokedOak', wood2: 'walnut', metal: 'blackMetal', fabric: 'linen #a9a69d', fabric2: 'linen #43505a', accents: ['linen #c08347', 'linen #e4dccd'], wall: 'roller #efece5', feature: 'plaster #8d979a', floor: 'greyBoards', rug: 'woolGrey', curtain: 'drape #d9d6ce', art: prints('Stairs SandTall Sand FloatingBlue Gesture Contours'),
    forms: styles('sofa:slim armchair:slim coffeeTable:rectangular diningTable:industrial chair:industrial bed:padded nightstand:modern tvUnit:modern bookcase:industrial floorLamp:slim pendantLamp:modern mirror:rectangular'), plants: ['snakePlant', 'rubberPlant'], ceramic: 'clay #4c4a46',
    kitchen: { front: '#4b5457', style: 'modern', top: 'whiteMarble', tiles: 'whiteMarble' }, bath: { wall: 'concrete #d9d6cf', floor: 'slate' }, frame: '#2b2a29', outside: 'roofs',
  },
  {
    id: 'minimalist', tag: 590, wood: 'whiteOak', wood2: 'whiteOak', metal: 'whiteMetal', fabric: 'linen #eee7da', fabric2: 'boucle #e3d8c6', accents: ['linen #cdbfa9', 'linen #a3937c'], wall: 'plaster #f3eee6', feature: 'plaster #e6dccd', floor: 'whiteBoards', rug: 'sisal', curtain: 'sheer #f6f1e8', art: prints('Gesture Jug Bottles Archway Mist CanvasSage'),
    forms: styles('sofa:soft armchair:soft coffeeTable:soft diningTable:oval chair:natural bed:modern nightstand:round tvUnit:modern bookcase:modern floorLamp:soft pendantLamp:soft mirror:round'), plants: ['olive'], ceramic: 'clay #efe6d7',
    kitchen: { front: '#ece5d9', style: 'modern', top: '#e9e2d6', tiles: 'plaster #efe8dc' }, bath: { wall: 'plaster #e9dfd0', floor: 'concrete #e2d8c8' }, frame: '#efeae0', outside: 'sea',
  },
  {
    id: 'midcenturymodern', tag: 584, wood: 'walnut', wood2: 'walnut', metal: 'brass', fabric: 'velvet #b07f35', fabric2: 'leather #7a4a2f', accents: ['velvet #3f6464', 'linen #b5583a'], wall: 'roller #f0e9dc', feature: 'roller #66796c', floor: 'oakHerringbone', rug: 'woolArcs', curtain: 'drape #e8dcc6', art: prints('Composed Cutout Pears Canvas Floating ComposedGreen'),
    forms: styles('sofa:slim armchair:classic coffeeTable:oval diningTable:round chair:slim bed:modern nightstand:slim tvUnit:slatted bookcase:modern floorLamp:arch pendantLamp:modern mirror:round'), plants: ['rubberPlant', 'snakePlant'], ceramic: 'clay #b5653f',
    kitchen: { front: 'walnut', style: 'modern', top: 'terrazzo', tiles: 'stackedTiles #a9bdb0' }, bath: { wall: 'stackedTiles #8aa79b', floor: 'terrazzo' }, frame: 'walnut', outside: 'autumn',
  },
  {
    id: 'industrial', tag: 34, wood: 'weathered', wood2: 'smokedOak', metal: 'blackMetal', fabric: 'leather #7d4c30', fabric2: 'leather #3a312b', accents: ['linen #5f6a63', 'linen #c9b99f'], wall: 'concrete #d9d4ca', feature: 'bricks', floor: 'darkBoards', rug: 'woolFaded', curtain: 'drape #cfc8bb', art: prints('Stairs Archway CanvasNight Contours Sand Composed'),
    forms: styles('sofa:classic armchair:slim coffeeTable:industrial diningTable:industrial chair:industrial bed:modern nightstand:modern tvUnit:framed bookcase:industrial floorLamp:slim pendantLamp:industrial mirror:rectangular'), plants: ['snakePlant', 'rubberPlant'], ceramic: 'clay #55504a',
    kitchen: { front: '#343432', style: 'framed', top: 'weathered', tiles: 'metroTiles #f1efe9' }, bath: { wall: 'metroTiles #ece9e2', floor: 'concrete #a9a49a' }, frame: '#262423', outside: 'roofs',
  },
  {
    id: 'bohochic', tag: 582, wood: 'whiteOak', wood2: 'oak', metal: 'brass', fabric: 'linen #efe6d6', fabric2: 'boucle #ddcbb3', accents: ['linen #c98a6b', 'knit #d9b48f'], wall: 'plaster #f4eee4', feature: 'plaster #dcb9a0', floor: 'paleBoards', rug: 'jute', curtain: 'sheer #f3ebde', art: prints('Poppies Woven MistWide Fields Archway Olive'),
    forms: styles('sofa:soft armchair:classic coffeeTable:round diningTable:round chair:natural bed:slatted nightstand:slim tvUnit:slatted bookcase:modern floorLamp:soft pendantLamp:natural mirror:arch'), plants: ['palm', 'olive', 'fern'], ceramic: 'clay #d9a98c',
    kitchen: { front: '#e6d5c1', style: 'slatted', top: 'oak', tiles: 'handmadeTiles #f0e2d2' }, bath: { wall: 'handmadeTiles #e9d2c0', floor: 'sandTiles' }, frame: '#f4efe6', outside: 'hills',
  },
  {
    id: 'bohemian', tag: 578, wood: 'teak', wood2: 'teak', metal: 'brass', fabric: 'velvet #a8573a', fabric2: 'velvet #3f6a63', accents: ['linen #d3a04a', 'linen #7c3b4e'], wall: 'plaster #efe2cf', feature: 'plaster #c07a5a', floor: 'honeyBoards', rug: 'woolOriental', curtain: 'drape #e3c9a8', art: prints('Cutout Pears Meadow Palm Floating Woven'),
    forms: styles('sofa:classic armchair:soft coffeeTable:round diningTable:round chair:natural bed:slatted nightstand:round tvUnit:slatted bookcase:modern floorLamp:soft pendantLamp:natural mirror:arch'), plants: ['palm', 'rubberPlant', 'fern'], ceramic: 'clay #3f6a72',
    kitchen: { front: '#51685f', style: 'framed', top: 'teak', tiles: 'handmadeTiles #d99f7c' }, bath: { wall: 'handmadeTiles #6f9a92', floor: 'terracottaTiles' }, frame: 'teak', outside: 'garden',
  },
  {
    id: 'coastal', tag: 579, wood: 'whiteOak', wood2: 'weathered', metal: 'steel', fabric: 'linen #f2efe7', fabric2: 'linen #7f9dab', accents: ['linen #4f7387', 'linen #d9c7a6'], wall: 'roller #f5f4ef', feature: 'roller #a9c0c8', floor: 'paleBoards', rug: 'woolOcean', curtain: 'sheer #f7f5ef', art: prints('Sunprint FieldsBlue Coast EveningSea CutoutBlue WovenIndigo'),
    forms: styles('sofa:classic armchair:slim coffeeTable:rectangular diningTable:rectangular chair:natural bed:slatted nightstand:slim tvUnit:framed bookcase:modern floorLamp:classic pendantLamp:natural mirror:round'), plants: ['palm', 'olive'], ceramic: 'clay #dfe6e6',
    kitchen: { front: '#b9ccd2', style: 'framed', top: 'whiteMarble', tiles: 'metroTiles #f5f5f1' }, bath: { wall: 'handmadeTiles #a9c6cc', floor: 'whiteMarble' }, frame: '#f7f6f2', outside: 'sea',
  },
  {
    id: 'mediterranean', tag: 39, wood: 'teak', wood2: 'weathered', metal: 'blackMetal', fabric: 'linen #ebe0cb', fabric2: 'linen #b9764f', accents: ['linen #3f6f8a', 'linen #c9903f'], wall: 'plaster #f6f0e5', feature: 'plaster #e0b48a', floor: 'terracottaTiles', rug: 'jute', curtain: 'sheer #f6efe2', art: prints('Lemons Archway Coast Olive CutoutBlue Jug'),
    forms: styles('sofa:soft armchair:classic coffeeTable:soft diningTable:rectangular chair:classic bed:modern nightstand:round tvUnit:framed bookcase:modern floorLamp:classic pendantLamp:natural mirror:arch'), plants: ['olive', 'cactus'], ceramic: 'clay #c27d58',
    kitchen: { front: '#eee3cf', style: 'framed', top: 'travertine', tiles: 'handmadeTiles #4f7f97' }, bath: { wall: 'handmadeTiles #f1e3cb', floor: 'terracottaTiles' }, frame: '#5f7f86', outside: 'hills',
  },
  {
    id: 'traditional', tag: 64, wood: 'cherry', wood2: 'cherry', metal: 'brass', fabric: 'velvet #6c7a5f', fabric2: 'linen #c9a987', accents: ['velvet #7c3b2e', 'linen #c2a15f'], wall: 'roller #efe6d5', feature: 'sprigsSage', floor: 'walnutHerringbone', rug: 'woolOriental', curtain: 'drape #d9c49c', art: prints('Lavender Fern Meadow Pears Bottles EveningSea'),
    forms: styles('sofa:classic armchair:slim coffeeTable:oval diningTable:classic chair:slim bed:padded nightstand:slim tvUnit:framed bookcase:modern floorLamp:classic pendantLamp:classic mirror:arch'), plants: ['fern', 'rubberPlant'], ceramic: 'clay #52604f',
    kitchen: { front: '#7f8d76', style: 'framed', top: 'whiteMarble', tiles: 'metroTiles #f1ead9' }, bath: { wall: 'bandsSand', floor: 'chessTiles' }, frame: '#f1ead9', outside: 'park',
  },
  {
    id: 'modernfarmhouse', tag: 580, wood: 'oak', wood2: 'weathered', metal: 'blackMetal', fabric: 'linen #e6ddce', fabric2: 'linen #6b7a72', accents: ['linen #54675b', 'linen #b98b5f'], wall: 'roller #f4f0e8', feature: 'roller #8fa095', floor: 'honeyBoards', rug: 'woolStripes', curtain: 'drape #f0e9db', art: prints('Fern Eucalyptus Meadow Jug MistWide Lavender'),
    forms: styles('sofa:classic armchair:slim coffeeTable:rectangular diningTable:classic chair:classic bed:slatted nightstand:slim tvUnit:framed bookcase:modern floorLamp:classic pendantLamp:industrial mirror:round'), plants: ['olive', 'fern'], ceramic: 'clay #f0e9dc',
    kitchen: { front: '#f1ece1', style: 'framed', top: 'oak', tiles: 'metroTiles #f6f3ec' }, bath: { wall: 'metroTiles #f4f1ea', floor: 'chessTiles' }, frame: '#2f2e2c', outside: 'hills',
  },
  {
    id: 'artdeco', tag: 592, wood: 'walnut', wood2: 'blackWood', metal: 'brass', fabric: 'velvet #2f5c55', fabric2: 'velvet #c9977f', accents: ['velvet #b08a4e', 'velvet #1f3b4d'], wall: 'plaster #ece3d4', feature: 'scallopsInk', floor: 'walnutHerringbone', rug: 'woolInk', curtain: 'drape #48605c', art: prints('ComposedGreen Palm CanvasNight Gesture Floating Stairs'),
    forms: styles('sofa:soft armchair:soft coffeeTable:soft diningTable:oval chair:soft bed:padded nightstand:round tvUnit:slatted bookcase:modern floorLamp:arch pendantLamp:modern mirror:arch'), plants: ['palm', 'rubberPlant'], ceramic: 'blackMarble',
    kitchen: { front: '#2f4a47', style: 'slatted', top: 'blackMarble', tiles: 'greenMarble' }, bath: { wall: 'greenMarble', floor: 'blackMarble' }, frame: '#2a2725', outside: 'street',
  },
  {
    id: 'hollywoodregency', tag: 583, wood: 'blackWood', wood2: 'blackWood', metal: 'brass', fabric: 'velvet #e6d9c9', fabric2: 'velvet #2c4a72', accents: ['velvet #b5566b', 'velvet #c2a15f'], wall: 'roller #f3eae0', feature: 'bandsBlush', floor: 'darkBoards', rug: 'woolInk', curtain: 'drape #e9cfc0', art: prints('FloatingBlue Poppies CutoutBlue Fields Canvas Gesture'),
    forms: styles('sofa:classic armchair:soft coffeeTable:soft diningTable:round chair:soft bed:arch nightstand:modern tvUnit:framed bookcase:modern floorLamp:classic pendantLamp:modern mirror:round'), plants: ['palm', 'fern'], ceramic: 'whiteMarble',
    kitchen: { front: '#26384f', style: 'framed', top: 'whiteMarble', tiles: 'whiteMarble' }, bath: { wall: 'roseMarble', floor: 'chessTiles' }, frame: '#f6efe6', outside: 'street',
  },
  {
    id: 'ethnic', tag: 581, wood: 'teak', wood2: 'smokedOak', metal: 'blackMetal', fabric: 'linen #d9bb93', fabric2: 'leather #6b3f28', accents: ['linen #8a3f2b', 'linen #c9973f'], wall: 'plaster #ecdcc4', feature: 'plaster #b58259', floor: 'honeyBoards', rug: 'woolOriental', curtain: 'drape #dcc19a', art: prints('Woven SandTall Sand Fields Cutout Floating'),
    forms: styles('sofa:soft armchair:classic coffeeTable:soft diningTable:round chair:natural bed:slatted nightstand:round tvUnit:slatted bookcase:modern floorLamp:soft pendantLamp:natural mirror:round'), plants: ['cactus', 'snakePlant', 'palm'], ceramic: 'clay #8a4a32',
    kitchen: { front: 'teak', style: 'slatted', top: 'concrete #cbb79c', tiles: 'handmadeTiles #c98a5f' }, bath: { wall: 'plaster #d9b78f', floor: 'terracottaTiles' }, frame: 'teak', outside: 'garden',
  },
  {
    id: 'tropical', tag: 588, wood: 'teak', wood2: 'oak', metal: 'brass', fabric: 'linen #f1eadb', fabric2: 'linen #4f7f64', accents: ['linen #3f7a5f', 'linen #e0936a'], wall: 'plaster #f3efe2', feature: 'sprigsNight', floor: 'honeyBoards', rug: 'jute', curtain: 'sheer #f5f0e2', art: prints('Palm Lemons CanvasSage Fern Coast Cutout'),
    forms: styles('sofa:slim armchair:classic coffeeTable:round diningTable:round chair:natural bed:slatted nightstand:slim tvUnit:slatted bookcase:modern floorLamp:soft pendantLamp:natural mirror:round'), plants: ['palm', 'rubberPlant', 'fern'], ceramic: 'clay #5f8a6b',
    kitchen: { front: '#55765f', style: 'slatted', top: 'teak', tiles: 'stackedTiles #e9efe2' }, bath: { wall: 'stackedTiles #6f9a80', floor: 'terrazzo' }, frame: 'teak', outside: 'garden',
  },
]

export const interior = (id: string): Interior => {
  const found = interiors.find(i => i.id === id)
  if (!found) throw new Error(`No interior is called "${id}"`)
  return found
}
