/*
 * Holds the look of every interior as plain data and hands one out by its id. The short strings
 * for prints and forms are expanded once, while the module loads, so the table is ready before the
 * first lookup. A lookup without a room gives the table entry itself; with a room name it gives a
 * copy whose feature wall, rug and view outside may be swapped for the entry's alternatives. That
 * choice comes from a hash of the name, so a room keeps its look from run to run without anything
 * being stored.
 */
import { digest } from './ids'

/**
 * The sixteen styles of interior: what a room of each is made of. Products are designed in these styles, and rooms are
 * furnished and painted from them. Finishes are written as the furniture understands them.
 */
export interface Interior {
  /** As the app names the style's picture. */
  id: string
  /**
   * Every entry has a number of its own, such as 74 for scandinavian and 19 for contemporary.
   * `interior` searches by `id` and leaves this alone, so the copy made for a room carries the
   * same number.
   */
  tag: number
  /**
   * A finish by its name alone, such as 'ash'. Other fields add a colour after a space, as in
   * 'linen #c6c8c0', or give just a colour. All of them are plain strings, so the compiler lets a
   * misspelt finish through.
   */
  wood: string
  /** The second wood, for small pieces. */
  wood2: string
  /**
   * The table uses four names: blackMetal, whiteMetal, brass and steel. There is no second metal
   * as there is a second wood, so a change here reaches the whole interior.
   */
  metal: string
  /** Sofas and beds; armchairs. */
  fabric: string
  /**
   * Can be the same material as `fabric` in another colour: industrial has leather for both,
   * #80543a and #3f362f.
   */
  fabric2: string
  /**
   * Exactly two, which the tuple type enforces. An accent is either a cloth with its colour, as
   * 'linen #bea678', or a pattern whose name says it all, as 'ginghamSage'.
   */
  accents: [string, string]
  /**
   * The same in all rooms of an interior, since `interior` never swaps it. The bathroom layout
   * puts it on the left and right walls, next to a back wall in `bath.wall`, so those two have to
   * go together.
   */
  wall: string
  /**
   * For the one wall of a room that stands out: `sofaWall` covers the back with it, `cornerLight`
   * the left. This is the first of the possible choices, and `interior` may put one of
   * `more.features` in its place, so both have to work on a whole wall.
   */
  feature: string
  /**
   * A name without a colour in every entry. It isn't varied from room to room; the bathroom and
   * the terrace cover their floors with something else.
   */
  floor: string
  /**
   * The first choice, which `interior` may replace with one of `more.rugs`. Layouts that need a
   * certain rug pass a `cloth` of their own, as the bathroom does with 'sisal'.
   */
  rug: string
  /**
   * In every entry either 'drape' or 'sheer', followed by a colour. Rooms of one interior share
   * it.
   */
  curtain: string
  /** Prints and paintings in several formats; rooms of one interior differ in what hangs there. */
  art: string[]
  /** Which form each kind takes here; the kind's first one otherwise. */
  forms: Record<string, string>
  /**
   * One to three names. `green` in the layouts picks one by the remainder of `n` and translates it
   * into a kind of furnishing, 'rubberPlant' into 'ficus' for example. A name that its table
   * doesn't know turns into an olive, so a new plant has to be added there as well.
   */
  plants: string[]
  /**
   * Clay with a colour nearly everywhere; artdeco and hollywoodregency name a marble instead,
   * which takes no colour here.
   */
  ceramic: string
  /** Kitchen fronts, worktop and the tiles behind it. */
  kitchen: { front: string; style: string; top: string; tiles: string }
  /**
   * The bathroom layout puts `wall` on the back wall only and `floor` on the whole floor.
   */
  bath: { wall: string; floor: string }
  /**
   * Either a plain colour, as '#f4f1ea', or the name of a wood, as 'teak'.
   */
  frame: string
  /**
   * A closed list, so a misspelt scene doesn't compile, unlike a misspelt finish. `more.outsides`
   * takes its type from here: a scene added to this list is allowed in both places.
   */
  outside: 'garden' | 'park' | 'autumn' | 'sea' | 'hills' | 'roofs' | 'street' | 'woods' | 'winter' | 'dusk'
  /** Rooms of one interior are no copies: what they may have instead. */
  more: { features: string[]; rugs: string[]; outsides: Interior['outside'][] }
}

/**
 * 'Lines Poppies' becomes ['artLines', 'artPoppies']. Words are parted by exactly one space: two
 * in a row would give an empty word and a picture called just 'art'. This and `styles` have to
 * stand above `interiors`, which calls them while the module loads.
 */
const prints = (text: string) => text.split(' ').map(name => `art${name}`)
/**
 * 'sofa:slim armchair:classic' becomes { sofa: 'slim', armchair: 'classic' }. The cast only tells
 * the compiler that each pair has two halves; nothing checks it, so a pair without a colon would
 * give a kind whose form is undefined. When a kind is written twice, the later form wins.
 */
const styles = (text: string) => Object.fromEntries(text.split(' ').map(pair => pair.split(':') as [string, string]))

/**
 * Ids must be unique, as the search stops at the first match. Each `more` list holds two values
 * that differ from the entry's own, so feature, rug and outside have three possibilities each, 27
 * combinations in all. Some forms also steer the layouts: a round diningTable changes how the
 * chairs stand, and a rectangular or industrial coffeeTable gets a fixed size and no turn.
 */
export const interiors: Interior[] = [
  {
    id: 'scandinavian', tag: 74, wood: 'ash', wood2: 'oak', metal: 'blackMetal', fabric: 'linen #c6c8c0', fabric2: 'boucle #ece5d8', accents: ['linen #bea678', 'ginghamSage'], wall: 'roller #f3f0ea', feature: 'boarding #c3ccc2', floor: 'paleBoards', rug: 'woolBerber', curtain: 'drape #f1ece2', art: prints('Eucalyptus Lines Poppies CanvasSage LakeTall MistWide Contours FieldsSage'),
    forms: styles('sofa:slim armchair:classic coffeeTable:round diningTable:rectangular chair:classic bed:modern nightstand:slim tvUnit:slatted bookcase:modern floorLamp:classic pendantLamp:soft mirror:round'), plants: ['rubberPlant', 'olive'], ceramic: 'clay #ece5d8',
    kitchen: { front: 'ash', style: 'modern', top: '#efece6', tiles: 'stackedTiles #eef0ec' }, bath: { wall: 'stackedTiles #e7ebe6', floor: 'terrazzo' }, frame: '#f4f1ea', outside: 'woods',
    more: { features: ['plaster #bcc4bb', 'muralValley'], rugs: ['woolSquaresSage', 'woolFramed'], outsides: ['winter', 'garden'] },
  },
  {
    id: 'contemporary', tag: 19, wood: 'oak', wood2: 'smokedOak', metal: 'blackMetal', fabric: 'boucle #e8dfd0', fabric2: 'leather #8d5f44', accents: ['linen #a67260', 'linen #858571'], wall: 'plaster #f1ebe1', feature: 'plaster #d3c7b7', floor: 'oakBoards', rug: 'woolRipples', curtain: 'drape #efe6d7', art: prints('Fields Olive Canvas Gesture Bottles Jug CanvasOchre LakeTall'),
    forms: styles('sofa:soft armchair:classic coffeeTable:round diningTable:oval chair:soft bed:padded nightstand:modern tvUnit:slatted bookcase:modern floorLamp:arch pendantLamp:soft mirror:arch'), plants: ['olive', 'rubberPlant'], ceramic: 'clay #d9ccb8',
    kitchen: { front: '#d8cfc0', style: 'modern', top: 'travertine', tiles: 'travertine' }, bath: { wall: 'travertine', floor: 'travertine' }, frame: '#2b2825', outside: 'garden',
    more: { features: ['oakSlats', 'grasscloth #d6c8ae'], rugs: ['woolShapes', 'woolFramed'], outsides: ['roofs', 'park'] },
  },
  {
    id: 'modern', tag: 44, wood: 'smokedOak', wood2: 'walnut', metal: 'blackMetal', fabric: 'tweed #bdb9af', fabric2: 'linen #55616a', accents: ['chevron #b9986c', 'linen #e0d9cb'], wall: 'roller #efece5', feature: 'plaster #a3a8a6', floor: 'greyBoards', rug: 'woolFramedInk', curtain: 'drape #d9d6ce', art: prints('Facade SandTall Lake FloatingBlue Gesture LinesBlue Stairs CanvasNight'),
    forms: styles('sofa:slim armchair:slim coffeeTable:rectangular diningTable:industrial chair:industrial bed:padded nightstand:modern tvUnit:modern bookcase:industrial floorLamp:slim pendantLamp:modern mirror:rectangular'), plants: ['snakePlant', 'rubberPlant'], ceramic: 'clay #4c4a46',
    kitchen: { front: '#4b5457', style: 'modern', top: 'whiteMarble', tiles: 'whiteMarble' }, bath: { wall: 'concrete #d9d6cf', floor: 'slate' }, frame: '#2b2a29', outside: 'roofs',
    more: { features: ['walnutSlats', 'pinstripesInk'], rugs: ['woolShapesBlue', 'woolGrey'], outsides: ['park', 'street'] },
  },
  {
    id: 'minimalist', tag: 590, wood: 'whiteOak', wood2: 'whiteOak', metal: 'whiteMetal', fabric: 'linen #eee7da', fabric2: 'boucle #e3d8c6', accents: ['linen #cfc2ad', 'linen #aa9c87'], wall: 'plaster #f3eee6', feature: 'plaster #e4dacb', floor: 'whiteBoards', rug: 'woolRipples', curtain: 'sheer #f6f1e8', art: prints('Gesture Jug Bottles LakeTall Lines Mist Sand Archway'),
    forms: styles('sofa:soft armchair:soft coffeeTable:soft diningTable:oval chair:natural bed:modern nightstand:round tvUnit:modern bookcase:modern floorLamp:soft pendantLamp:soft mirror:round'), plants: ['olive'], ceramic: 'clay #efe6d7',
    kitchen: { front: '#ece5d9', style: 'modern', top: '#e9e2d6', tiles: 'plaster #efe8dc' }, bath: { wall: 'plaster #e9dfd0', floor: 'concrete #e2d8c8' }, frame: '#efeae0', outside: 'sea',
    more: { features: ['grasscloth #e6dac5', 'boarding #efe9dd'], rugs: ['sisal', 'woolPlain'], outsides: ['hills', 'winter'] },
  },
  {
    id: 'midcenturymodern', tag: 584, wood: 'walnut', wood2: 'walnut', metal: 'brass', fabric: 'velvet #ab8d5a', fabric2: 'leather #7f543a', accents: ['velvet #54706f', 'corduroy #ad6a50'], wall: 'roller #f0e9dc', feature: 'walnutSlats', floor: 'oakHerringbone', rug: 'woolBerberRust', curtain: 'drape #e8dcc6', art: prints('Composed CanvasOchre Pears Floating Cutout Canvas ComposedGreen'),
    forms: styles('sofa:slim armchair:classic coffeeTable:oval diningTable:round chair:slim bed:modern nightstand:slim tvUnit:slatted bookcase:modern floorLamp:arch pendantLamp:modern mirror:round'), plants: ['rubberPlant', 'snakePlant'], ceramic: 'clay #b5653f',
    kitchen: { front: 'walnut', style: 'modern', top: 'terrazzo', tiles: 'stackedTiles #a9bdb0' }, bath: { wall: 'stackedTiles #8aa79b', floor: 'terrazzo' }, frame: 'walnut', outside: 'autumn',
    more: { features: ['roller #76837a', 'trellisClay'], rugs: ['woolFans', 'woolShapes'], outsides: ['woods', 'garden'] },
  },
  {
    id: 'industrial', tag: 34, wood: 'weathered', wood2: 'smokedOak', metal: 'blackMetal', fabric: 'leather #80543a', fabric2: 'leather #3f362f', accents: ['tickingInk', 'corduroy #a98a66'], wall: 'concrete #d9d4ca', feature: 'bricks', floor: 'darkBoards', rug: 'woolHeriz', curtain: 'drape #cfc8bb', art: prints('Stairs Facade CanvasNight Contours Lake Archway Lines'),
    forms: styles('sofa:classic armchair:slim coffeeTable:industrial diningTable:industrial chair:industrial bed:modern nightstand:modern tvUnit:framed bookcase:industrial floorLamp:slim pendantLamp:industrial mirror:rectangular'), plants: ['snakePlant', 'rubberPlant'], ceramic: 'clay #55504a',
    kitchen: { front: '#343432', style: 'framed', top: 'weathered', tiles: 'metroTiles #f1efe9' }, bath: { wall: 'metroTiles #ece9e2', floor: 'concrete #a9a49a' }, frame: '#262423', outside: 'roofs',
    more: { features: ['concrete #b9b3a8', 'whiteBricks'], rugs: ['woolFramedInk', 'woolTabriz'], outsides: ['street', 'park'] },
  },
  {
    id: 'bohochic', tag: 582, wood: 'whiteOak', wood2: 'oak', metal: 'brass', fabric: 'linen #efe6d6', fabric2: 'boucle #ddcdb8', accents: ['blockPrintRust', 'knit #d6b998'], wall: 'plaster #f4eee4', feature: 'plaster #d9c6b6', floor: 'paleBoards', rug: 'woolBerberRust', curtain: 'sheer #f3ebde', art: prints('Poppies Woven MistWide Fields CanvasRose Archway Olive'),
    forms: styles('sofa:soft armchair:classic coffeeTable:round diningTable:round chair:natural bed:slatted nightstand:slim tvUnit:slatted bookcase:modern floorLamp:soft pendantLamp:natural mirror:arch'), plants: ['palm', 'olive', 'fern'], ceramic: 'clay #d9a98c',
    kitchen: { front: '#e6d5c1', style: 'slatted', top: 'oak', tiles: 'handmadeTiles #f0e2d2' }, bath: { wall: 'handmadeTiles #e9d2c0', floor: 'sandTiles' }, frame: '#f4efe6', outside: 'hills',
    more: { features: ['grasscloth #dfcdb0', 'muralDawn'], rugs: ['jute', 'woolBands'], outsides: ['garden', 'sea'] },
  },
  {
    id: 'bohemian', tag: 578, wood: 'teak', wood2: 'teak', metal: 'brass', fabric: 'velvet #9a6956', fabric2: 'velvet #57716b', accents: ['ikatClay', 'linen #84525c'], wall: 'plaster #efe2cf', feature: 'plaster #ad8674', floor: 'honeyBoards', rug: 'woolKeshan', curtain: 'drape #e3c9a8', art: prints('Cutout Pears Peonies Palm Meadow Woven Floating'),
    forms: styles('sofa:classic armchair:soft coffeeTable:round diningTable:round chair:natural bed:slatted nightstand:round tvUnit:slatted bookcase:modern floorLamp:soft pendantLamp:natural mirror:arch'), plants: ['palm', 'rubberPlant', 'fern'], ceramic: 'clay #3f6a72',
    kitchen: { front: '#51685f', style: 'framed', top: 'teak', tiles: 'handmadeTiles #d99f7c' }, bath: { wall: 'handmadeTiles #6f9a92', floor: 'terracottaTiles' }, frame: 'teak', outside: 'garden',
    more: { features: ['foliageMist', 'plaster #8f9c8e'], rugs: ['woolKilim', 'woolBands'], outsides: ['street', 'hills'] },
  },
  {
    id: 'coastal', tag: 579, wood: 'whiteOak', wood2: 'weathered', metal: 'steel', fabric: 'linen #f2efe7', fabric2: 'linen #8fa5ae', accents: ['tickingInk', 'linen #d6c8ac'], wall: 'roller #f5f4ef', feature: 'boarding #bccbd0', floor: 'paleBoards', rug: 'woolBandsBlue', curtain: 'sheer #f7f5ef', art: prints('Sunprint FieldsBlue Coast EveningSea CutoutBlue WovenIndigo LinesBlue'),
    forms: styles('sofa:classic armchair:slim coffeeTable:rectangular diningTable:rectangular chair:natural bed:slatted nightstand:slim tvUnit:framed bookcase:modern floorLamp:classic pendantLamp:natural mirror:round'), plants: ['palm', 'olive'], ceramic: 'clay #dfe6e6',
    kitchen: { front: '#b9ccd2', style: 'framed', top: 'whiteMarble', tiles: 'metroTiles #f5f5f1' }, bath: { wall: 'handmadeTiles #a9c6cc', floor: 'whiteMarble' }, frame: '#f7f6f2', outside: 'sea',
    more: { features: ['wainscotBlue', 'roller #b4c5ca'], rugs: ['woolOcean', 'jute'], outsides: ['hills', 'park'] },
  },
  {
    id: 'mediterranean', tag: 39, wood: 'teak', wood2: 'weathered', metal: 'blackMetal', fabric: 'linen #ebe0cb', fabric2: 'linen #b98a6a', accents: ['blockPrintIndigo', 'linen #b99b6c'], wall: 'plaster #f6f0e5', feature: 'plaster #e2c4a4', floor: 'terracottaTiles', rug: 'jute', curtain: 'sheer #f6efe2', art: prints('Lemons Archway Coast Olive CutoutBlue Bouquet Jug'),
    forms: styles('sofa:soft armchair:classic coffeeTable:soft diningTable:rectangular chair:classic bed:modern nightstand:round tvUnit:framed bookcase:modern floorLamp:classic pendantLamp:natural mirror:arch'), plants: ['olive', 'cactus'], ceramic: 'clay #c27d58',
    kitchen: { front: '#eee3cf', style: 'framed', top: 'travertine', tiles: 'handmadeTiles #4f7f97' }, bath: { wall: 'handmadeTiles #f1e3cb', floor: 'terracottaTiles' }, frame: '#5f7f86', outside: 'hills',
    more: { features: ['plaster #ede0cb', 'plaster #a9b9bb'], rugs: ['woolBerber', 'woolBandsBlue'], outsides: ['sea', 'garden'] },
  },
  {
    id: 'traditional', tag: 64, wood: 'cherry', wood2: 'cherry', metal: 'brass', fabric: 'velvet #76826a', fabric2: 'linen #cbb196', accents: ['velvet #784c44', 'blockPrintGreen'], wall: 'roller #efe6d5', feature: 'wainscotSage', floor: 'walnutHerringbone', rug: 'woolHeriz', curtain: 'drape #d9c49c', art: prints('Bouquet Fern Meadow Pears Lavender Bottles EveningSea'),
    forms: styles('sofa:classic armchair:slim coffeeTable:oval diningTable:classic chair:slim bed:padded nightstand:slim tvUnit:framed bookcase:modern floorLamp:classic pendantLamp:classic mirror:arch'), plants: ['fern', 'rubberPlant'], ceramic: 'clay #52604f',
    kitchen: { front: '#7f8d76', style: 'framed', top: 'whiteMarble', tiles: 'metroTiles #f1ead9' }, bath: { wall: 'bandsSand', floor: 'chessTiles' }, frame: '#f1ead9', outside: 'park',
    more: { features: ['sprigsSage', 'panelling #ded6c8'], rugs: ['woolKeshan', 'woolFramedGreen'], outsides: ['garden', 'autumn'] },
  },
  {
    id: 'modernfarmhouse', tag: 580, wood: 'oak', wood2: 'weathered', metal: 'blackMetal', fabric: 'linen #e6ddce', fabric2: 'linen #7d8a82', accents: ['ginghamSage', 'linen #b3936f'], wall: 'roller #f4f0e8', feature: 'boarding #f1ece1', floor: 'honeyBoards', rug: 'woolSquares', curtain: 'drape #f0e9db', art: prints('Fern Eucalyptus Meadow Jug Lavender LakeTall MistWide'),
    forms: styles('sofa:classic armchair:slim coffeeTable:rectangular diningTable:classic chair:classic bed:slatted nightstand:slim tvUnit:framed bookcase:modern floorLamp:classic pendantLamp:industrial mirror:round'), plants: ['olive', 'fern'], ceramic: 'clay #f0e9dc',
    kitchen: { front: '#f1ece1', style: 'framed', top: 'oak', tiles: 'metroTiles #f6f3ec' }, bath: { wall: 'metroTiles #f4f1ea', floor: 'chessTiles' }, frame: '#2f2e2c', outside: 'hills',
    more: { features: ['boarding #a9b5a8', 'wainscotClay'], rugs: ['woolStripes', 'woolTabriz'], outsides: ['garden', 'winter'] },
  },
  {
    id: 'artdeco', tag: 592, wood: 'walnut', wood2: 'blackWood', metal: 'brass', fabric: 'velvet #45625d', fabric2: 'velvet #c4a08c', accents: ['velvet #b3945f', 'velvet #33495a'], wall: 'plaster #ece3d4', feature: 'foliageNight', floor: 'walnutHerringbone', rug: 'woolFans', curtain: 'drape #48605c', art: prints('ComposedGreen Peonies CanvasNight Gesture ComposedRose Facade Palm'),
    forms: styles('sofa:soft armchair:soft coffeeTable:soft diningTable:oval chair:soft bed:padded nightstand:round tvUnit:slatted bookcase:modern floorLamp:arch pendantLamp:modern mirror:arch'), plants: ['palm', 'rubberPlant'], ceramic: 'blackMarble',
    kitchen: { front: '#2f4a47', style: 'slatted', top: 'blackMarble', tiles: 'greenMarble' }, bath: { wall: 'greenMarble', floor: 'blackMarble' }, frame: '#2a2725', outside: 'street',
    more: { features: ['scallopsInk', 'panelling #54655c'], rugs: ['woolFramedGreen', 'woolTabriz'], outsides: ['roofs', 'park'] },
  },
  {
    id: 'hollywoodregency', tag: 583, wood: 'blackWood', wood2: 'blackWood', metal: 'brass', fabric: 'velvet #e6dbcd', fabric2: 'velvet #44597a', accents: ['velvet #b37482', 'velvet #c0a672'], wall: 'roller #f3eae0', feature: 'blossomJade', floor: 'darkBoards', rug: 'woolFramedInk', curtain: 'drape #e9cfc0', art: prints('CanvasRose Peonies FloatingBlue ComposedRose Poppies Gesture Bouquet'),
    forms: styles('sofa:classic armchair:soft coffeeTable:soft diningTable:round chair:soft bed:arch nightstand:modern tvUnit:framed bookcase:modern floorLamp:classic pendantLamp:modern mirror:round'), plants: ['palm', 'fern'], ceramic: 'whiteMarble',
    kitchen: { front: '#26384f', style: 'framed', top: 'whiteMarble', tiles: 'whiteMarble' }, bath: { wall: 'roseMarble', floor: 'chessTiles' }, frame: '#f6efe6', outside: 'street',
    more: { features: ['blossomRose', 'panelling #d6bfae'], rugs: ['woolInk', 'woolTabriz'], outsides: ['park', 'garden'] },
  },
  {
    id: 'ethnic', tag: 581, wood: 'teak', wood2: 'smokedOak', metal: 'blackMetal', fabric: 'linen #d9c2a0', fabric2: 'leather #74493a', accents: ['ikatInk', 'linen #b39567'], wall: 'plaster #ecdcc4', feature: 'plaster #ad907a', floor: 'honeyBoards', rug: 'woolKilim', curtain: 'drape #dcc19a', art: prints('Woven SandTall Sand Fields CanvasOchre Olive Archway'),
    forms: styles('sofa:soft armchair:classic coffeeTable:soft diningTable:round chair:natural bed:slatted nightstand:round tvUnit:slatted bookcase:modern floorLamp:soft pendantLamp:natural mirror:round'), plants: ['cactus', 'snakePlant', 'palm'], ceramic: 'clay #8a4a32',
    kitchen: { front: 'teak', style: 'slatted', top: 'concrete #cbb79c', tiles: 'handmadeTiles #c98a5f' }, bath: { wall: 'plaster #d9b78f', floor: 'terracottaTiles' }, frame: 'teak', outside: 'garden',
    more: { features: ['plaster #decdb3', 'grasscloth #c4ab8d'], rugs: ['woolBerber', 'woolBands'], outsides: ['hills', 'woods'] },
  },
  {
    id: 'tropical', tag: 588, wood: 'teak', wood2: 'oak', metal: 'brass', fabric: 'linen #f1eadb', fabric2: 'linen #698471', accents: ['blockPrintGreen', 'linen #d3a084'], wall: 'plaster #f3efe2', feature: 'foliageMist', floor: 'honeyBoards', rug: 'jute', curtain: 'sheer #f5f0e2', art: prints('Palm Lemons CanvasSage Fern Coast FieldsSage Sunprint'),
    forms: styles('sofa:slim armchair:classic coffeeTable:round diningTable:round chair:natural bed:slatted nightstand:slim tvUnit:slatted bookcase:modern floorLamp:soft pendantLamp:natural mirror:round'), plants: ['palm', 'rubberPlant', 'fern'], ceramic: 'clay #5f8a6b',
    kitchen: { front: '#55765f', style: 'slatted', top: 'teak', tiles: 'stackedTiles #e9efe2' }, bath: { wall: 'stackedTiles #6f9a80', floor: 'terrazzo' }, frame: 'teak', outside: 'garden',
    more: { features: ['foliageNight', 'boarding #9fb09a'], rugs: ['woolSquaresSage', 'woolFans'], outsides: ['sea', 'woods'] },
  },
]

/** `room` is the name of the room it is for. */
export function interior(id: string, room?: string): Interior {
  // The match is exact, capitals included: 'modern' is found, 'Modern' is not.
  const found = interiors.find(i => i.id === id)
  // Fails at once, so callers get an `Interior` and never have to check for undefined.
  if (!found) throw new Error(`No interior is called "${id}"`)
  // An empty name counts as no room too. This is the shared entry and no copy: whoever changed a
  // field of it would change that interior for everyone who asks later.
  if (!room) return found
  // Eight hex digits are 32 bits, so `n` is a whole number from 0 to 4294967295, which a
  // JavaScript number holds exactly; the full hash of 64 digits would be rounded. Only the room's
  // name is hashed, not the interior's id, so one name leads to the same `n` in every interior,
  // and renaming a room may change its look.
  const { feature, rug, outside, more } = found, n = parseInt(digest(room).slice(0, 8), 16)
  // Puts the entry's own value at position 0 and the alternatives behind it, then takes the
  // remainder of `k`. With two alternatives, k = 14 gives 14 % 3 = 2, the second of them. With an
  // empty list the remainder is always 0 and the own value stays. Lengthening a list changes the
  // divisor, and with it the choice for rooms that already exist.
  const one = <T>(first: T, others: T[], k: number) => [first, ...others][k % (others.length + 1)]
  // Dividing by 7 and 53 keeps the three choices from moving in step; with plain `n` for all, the
  // first other feature would always come with the first other rug. For n = 100 the feature is 100
  // % 3 = 1, the first alternative; the rug is 14 % 3 = 2, the second; the outside is 1 % 3 = 1,
  // the first. The copy is shallow: `kitchen`, `forms`, `art` and the other nested values are
  // still those of the table.
  return { ...found, feature: one(feature, more.features, n), rug: one(rug, more.rugs, Math.floor(n / 7)), outside: one(outside, more.outsides, Math.floor(n / 53)) }
}
