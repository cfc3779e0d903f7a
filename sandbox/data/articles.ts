/*
 * Holds a catalogue of furnishings and building parts as plain records whose looks depend on the
 * interior they are shown in. A fixed part gives price, rooms, group and dimensions, while
 * `values` and `colors` are functions that a caller runs with an interior and a running index.
 * These functions copy woods, metals, fabrics and accents out of the interior into shape
 * parameters, partly through small shared helpers, and use remainders of the index to vary styles
 * and seeds. There is no randomness or stored state, so the same interior and index give the same
 * result again. The helpers must stand above the list, because it uses them while the module
 * loads.
 */
import type { Interior } from './interiors'
import type { Names, ShapeValues } from '../furniture/types'

/** What is sold: a kind of furniture, how it looks in each style, its colours and sizes. */
export interface Article {
  /**
   * Tells articles apart where `kind` cannot: `sofa`, `loveseat` and `tuftedSofa` are three keys
   * on the one kind 'sofa'. Every key in the list is different, the ones produced by the two plant
   * tables included, but the type is a plain string, so a duplicate would compile without
   * complaint. Look through those tables as well as the single entries before adding a key. A key
   * need not resemble its kind or style: `slidingPatioDoor` has the kind 'slidingWindow', and
   * `ficus` is a plant with the style 'rubberPlant'.
   */
  key: string
  /**
   * Several articles can share a kind and differ only in `values`, `size` or colours, so a change
   * to what a kind accepts touches all of them. As a plain string it is not checked against a
   * list, and a misspelt kind compiles. It does not settle the type tag, nor the tag the kind:
   * 'armchair' carries 7 for `wingChair` but 377 for `rattanChair`, while 122 is shared by the
   * kinds 'piano', 'gameTable', 'computer' and 'guitar'. Neither field can therefore be derived
   * from the other.
   */
  kind: string
  /** Type tag, and the rooms it belongs to. */
  type: number
  /**
   * An article may belong to several rooms, so a lookup has to test whether the list contains a
   * number, not compare with its first element. `sideTable` with [71, 16] is found for both 71 and
   * 16. No entry leaves the list empty. Entries that use a named list such as `living` all hold
   * the same array object, so treat it as read-only: adding a number through one article would add
   * it to every other article that uses that name.
   */
  rooms: number[]
  /**
   * A closed set: a new group has to be added here before an entry can use it, otherwise the entry
   * fails type checking. The group is chosen per article and does not follow from the kind. The
   * kind 'mirror' is 'decor' for `mirror` but 'bath' for `bathMirror`, and the kind 'garland' is
   * 'child' for `garland` but 'light' for `stringLights`. It does not follow from the rooms
   * either, since `herbs` is a 'plant' although it uses the `cooking` list.
   */
  group: 'seat' | 'table' | 'storage' | 'bed' | 'light' | 'decor' | 'textile' | 'plant' | 'kitchen' | 'bath' | 'child' | 'sport' | 'garden' | 'building' | 'technical'
  /** EUR, in the middle. */
  price: number
  /** Interiors that it is made for; without it in each, 'all': one for every taste. */
  styles?: string[] | 'all'
  /**
   * Expects a whole index from 0 up, because remainders pick array elements: index 4 gives
   * `sideTable` 4 % 3 = 1, so 'soft', while -1 would read element -1 and give an undefined style.
   * Seeds are usually 1 plus a remainder, so they start at 1 and repeat. Sofas shift the index
   * before asking for cushions, so that at index 0 `sofa` gets seed 1, `loveseat` 4 and
   * `cornerSofa` 6. Some functions return dimensions too: `ceilingLamp` is 320 + (x % 4) * 60
   * wide, which is 500 at index 3 and 320 again at index 4.
   */
  values?: (interior: Interior, index: number) => ShapeValues
  /**
   * One fixed set of measurements for the article, usually partial: `loveseat` states only a width
   * of 1650 and says nothing of depth or height. It may hold other shape parameters, as
   * `doorCabinet` does with `drawers: 0`, where the zero is a real value and must not be treated
   * as absent. No entry sets the same parameter both here and in `values`, so the two can be
   * merged in either order. Keep it that way when adding entries, or the result will depend on
   * which one is applied last.
   */
  size?: ShapeValues
  /**
   * Alternatives to choose from, each a set that belongs together. Some carry more than
   * measurements: `tvUnit` pairs a width of 2200 with 4 doors, and `patioDoor` a width of 2400
   * with 3 panes, so taking the width alone would lose the matching division. The order is not by
   * size, as `cooktop` lists 600, 800 and then 300, so the first is not necessarily the smallest.
   * `gasCooktop` has `size` as well: its height of 40 is common to both widths, and the two fields
   * share no parameter.
   */
  sizes?: ShapeValues[]
  /** The parameter that its colours change. */
  colorOf?: string
  /**
   * Goes together with `colorOf`, which names the parameter these strings are for; the type does
   * not enforce the pair, so set both. The count varies with the index: `sofa` offers only the
   * interior's fabric at index 1, but at index 0 also two linens. If that fabric is itself 'linen
   * #c9b99f', the duplicate is dropped and two remain. `picture` returns the interior's own `art`
   * array, so callers must not modify it. `picture2` moves the first work to the end, turning [a,
   * b, c] into [b, c, a], so both do not begin with the same one.
   */
  colors?: (interior: Interior, index: number) => string[]
  /**
   * Set to 'RW' on the doors, windows and the archway, and left out elsewhere, so readers must
   * handle undefined as a third case. The group cannot replace this field: `stairs`, `beam`,
   * `column`, `wallPanel` and `railing` are also in 'building' but do not set it. When a new door
   * or window is added, copy the field along with the rest, because nothing derives it from the
   * kind.
   */
  editable?: 'R' | 'RW'
  /** Instead of the kind's name. */
  names?: Names
}

/**
 * Turns five positional texts into a record by language, in the order English, French, Spanish,
 * German, Portuguese. All five are strings, so two swapped texts pass type checking and simply
 * show up under the wrong language. For `mug` the fourth argument 'Becher' becomes `de` and the
 * fifth 'Caneca' becomes `pt`. It is mostly useful where articles share a kind and the kind's name
 * would not tell them apart. In the `colors` function of `sofa`, the parameter `n` is the index
 * and hides this helper, so it cannot be called there.
 */
const n = (en: string, fr: string, es: string, de: string, pt: string): Names => ({ en, fr, es, de, pt })
/**
 * Short names for room lists that many entries repeat. `everywhere` holds just the numbers of
 * `living`, `sleeping`, `dining` and `office`, so an article that uses it, such as `shelf` or
 * `vase`, is not listed for `cooking`, `washing` or `outside`. The numbers are written out again
 * in `everywhere` and in inline lists like [71, 16], so changing one of the short lists does not
 * carry over to them; search for the number itself. Each name stands for a single array that its
 * entries share, so it must not be modified in place.
 */
const living = [71], sleeping = [16], dining = [26], office = [75], cooking = [61], washing = [11], outside = [78], everywhere = [71, 16, 26, 75]
/**
 * The styles of articles that suit many interiors but not every one. Three cases have to be kept
 * apart on an entry: this or another list limits it to the styles named, 'all' makes it one
 * article for every taste, and leaving the field out means that it is made for each interior.
 * Styles such as 'minimalist', 'artdeco' and 'tropical' are not in this list, so entries meant for
 * them name them themselves. The names are plain strings in lower case without spaces, and a
 * misspelt one is not caught by type checking. Adding a name here widens every entry that uses the
 * list.
 */
const some = ['scandinavian', 'contemporary', 'modern', 'industrial', 'traditional', 'bohochic', 'coastal', 'midcenturymodern']
/** The interior's own, and two that go with every room. */
const withOthers = (own: string, ...others: string[]) => [own, ...others.filter(o => o !== own)].slice(0, 3)
/**
 * Gives front and body the same wood, so the piece looks made of one material, and puts the
 * interior's metal on the legs. It takes no index, so each index gives the same look within one
 * interior. `tvUnit` passes it directly as `values`, which works because a function may ignore the
 * second argument it is called with. `sideboard` spreads the result and adds a style taken from
 * the form of the `tvUnit`, so that the two match. `wardrobe` and `dresser` do not use it, as they
 * set `metal` instead of `legs`.
 */
const cabinet = (i: Interior) => ({ front: i.wood, body: i.wood, legs: i.metal })
/**
 * Base, door, sink, wall, tall and oven cabinets and the island all use this one function, so
 * their fronts, style, metal and worktop agree when they stand side by side. It ignores the index
 * on purpose of that match: varying it would give neighbouring cabinets different fronts. Other
 * entries read the same `kitchen` settings themselves. With the style 'framed', `hood` becomes
 * 'classic' and 900 wide, otherwise 'slim' at 300 by 300 by 900, and `vanity` takes the kitchen
 * front only when it is framed, and the plain wood otherwise.
 */
const kitchen = (i: Interior) => ({ front: i.kitchen.front, style: i.kitchen.style, metal: i.metal, top: i.kitchen.top })

/** What lies on a sofa: in the interior's colours, differently in each. */
const cushions = (i: Interior, x: number) => ({ accent: i.accents[0], accent2: i.accents[1], seed: 1 + (x % 20) })

/**
 * Plants come from two small tables spread into the list; `as const` keeps each row a tuple, and
 * the `Article` return type checks the records built from it. Some entries rebuild colour strings,
 * which relies on the form 'material #colour'. `bed` takes the part of the curtain after the
 * space, so 'drape #e8dfd0' gives 'linen #e8dfd0', but one starting with 'drape #4' gives the
 * fixed 'linen #e3d7c5'. A curtain without a space would yield 'linen undefined'. `towels` swaps
 * the leading word for 'knit', and leaves a string that starts with '#' unchanged.
 */
export const articles: Article[] = [
  // living room
  { key: 'sofa', kind: 'sofa', type: 412, rooms: living, group: 'seat', price: 1290, values: (i, x) => ({ legs: i.wood, ...cushions(i, x) }), colorOf: 'fabric', colors: (i, n) => (n % 2 ? [i.fabric] : withOthers(i.fabric, 'linen #c9b99f', 'linen #6f7d84')) },
  { key: 'loveseat', kind: 'sofa', type: 204, rooms: living, group: 'seat', price: 890, styles: some, size: { width: 1650 }, values: (i, x) => ({ legs: i.wood, fabric: i.fabric2, ...cushions(i, x + 3) }), names: n('Two-seat sofa', 'Canapé deux places', 'Sofá de dos plazas', 'Zweisitzer', 'Sofá de dois lugares') },
  { key: 'cornerSofa', kind: 'cornerSofa', type: 413, rooms: living, group: 'seat', price: 1890, styles: some, values: (i, x) => ({ legs: i.wood, fabric: i.fabric, ...cushions(i, x + 5), style: x % 2 ? 'left' : 'right' }) },
  { key: 'modularSofa', kind: 'cornerSofa', type: 414, rooms: living, group: 'seat', price: 2290, styles: ['contemporary', 'minimalist', 'modern', 'scandinavian', 'industrial'], size: { width: 3200, depth: 1800, height: 720 }, values: (i, x) => ({ legs: i.wood, fabric: i.fabric2.startsWith('leather') ? 'linen #b9ab95' : i.fabric2, ...cushions(i, x + 8) }), names: n('Modular sofa', 'Canapé modulable', 'Sofá modular', 'Modulsofa', 'Sofá modular') },
  { key: 'armchair', kind: 'armchair', type: 7, rooms: living, group: 'seat', price: 590, values: i => ({ legs: i.wood }), colorOf: 'fabric', colors: (i, x) => (x % 3 ? [i.fabric2] : withOthers(i.fabric2, 'boucle #e6dccb', 'linen #7f8a72')) },
  { key: 'readingChair', kind: 'armchair', type: 7, rooms: [71, 16], group: 'seat', price: 490, styles: some, values: i => ({ legs: i.wood2, fabric: i.accents[1], style: i.forms.armchair === 'soft' ? 'slim' : 'soft' }), names: n('Reading chair', 'Fauteuil de lecture', 'Butaca de lectura', 'Lesesessel', 'Poltrona de leitura') },
  { key: 'pouf', kind: 'pouf', type: 375, rooms: living, group: 'seat', price: 149, values: (i, x) => ({ fabric: i.accents[x % 2].replace('linen', 'knit'), style: x % 3 === 2 ? 'rectangular' : 'round' }) },
  { key: 'coffeeTable', kind: 'coffeeTable', type: 92, rooms: living, group: 'table', price: 390, values: i => ({ top: i.forms.coffeeTable === 'soft' ? 'travertine' : i.wood, legs: i.forms.coffeeTable === 'industrial' ? i.metal : i.forms.coffeeTable === 'soft' ? 'travertine' : i.wood }), size: {} },
  { key: 'lowTable', kind: 'coffeeTable', type: 92, rooms: living, group: 'table', price: 240, styles: some, size: { width: 620, depth: 620, height: 450 }, values: i => ({ style: 'round', top: i.wood2, legs: i.wood2 }), names: n('Small coffee table', 'Petite table basse', 'Mesa de centro pequeña', 'Kleiner Couchtisch', 'Mesa de centro pequena') },
  { key: 'sideTable', kind: 'sideTable', type: 200, rooms: [71, 16], group: 'table', price: 129, values: (i, x) => ({ style: ['slim', 'soft', 'industrial'][x % 3], top: x % 3 === 1 ? i.wood : i.wood2, legs: i.metal }) },
  { key: 'tvUnit', kind: 'tvUnit', type: 214, rooms: living, group: 'storage', price: 590, values: cabinet, sizes: [{ width: 1800 }, { width: 2200, doors: 4 }] },
  { key: 'sideboard', kind: 'sideboard', type: 72, rooms: [71, 26], group: 'storage', price: 790, values: i => ({ ...cabinet(i), style: i.forms.tvUnit }) },
  { key: 'bookcase', kind: 'bookcase', type: 67, rooms: [71, 75], group: 'storage', price: 450, values: (i, x) => ({ wood: i.wood, metal: i.metal, seed: 1 + (x % 9) }) },
  { key: 'wideBookcase', kind: 'bookcase', type: 67, rooms: [71, 75], group: 'storage', price: 890, styles: some, size: { width: 2100, height: 2100 }, values: (i, x) => ({ wood: i.wood2, metal: i.metal, seed: 1 + ((x + 4) % 9) }), names: n('Library', 'Grande bibliothèque', 'Biblioteca', 'Bücherwand', 'Biblioteca') },
  { key: 'shelf', kind: 'shelf', type: 222, rooms: everywhere, group: 'storage', price: 79, styles: some, values: (i, x) => ({ wood: i.wood, seed: 1 + (x % 9) }) },
  { key: 'television', kind: 'television', type: 120, rooms: living, group: 'technical', price: 690, styles: 'all', sizes: [{ width: 1230, height: 760 }, { width: 1450, height: 880 }] },
  { key: 'fireplace', kind: 'fireplace', type: 132, rooms: living, group: 'technical', price: 2490, styles: ['traditional', 'contemporary', 'modernfarmhouse', 'artdeco', 'hollywoodregency'], values: i => ({ finish: i.id === 'contemporary' ? 'travertine' : i.id === 'artdeco' ? 'blackMarble' : i.id === 'modernfarmhouse' ? 'whiteBricks' : 'whiteMarble', style: i.id === 'contemporary' ? 'modern' : 'classic' }) },
  { key: 'piano', kind: 'piano', type: 122, rooms: [71, 31], group: 'decor', price: 4900, styles: 'all', colorOf: 'finish', colors: () => ['blackWood', 'walnut', '#f1ede5'] },
  // bedroom
  { key: 'bed', kind: 'bed', type: 108, rooms: sleeping, group: 'bed', price: 990, values: (i, x) => ({ seed: 1 + (x % 20), wood: i.wood, fabric: i.fabric, cloth: i.curtain.startsWith('drape #4') ? 'linen #e3d7c5' : `linen ${i.curtain.split(' ')[1]}`, accent: i.accents[0] }), sizes: [{ width: 1680 }, { width: 1880 }] },
  { key: 'singleBed', kind: 'bed', type: 202, rooms: [16, 56], group: 'bed', price: 490, styles: some, size: { width: 980 }, values: (i, x) => ({ seed: 2 + (x % 18), wood: i.wood2, fabric: i.fabric2, accent: i.accents[1] }), names: n('Single bed', 'Lit simple', 'Cama individual', 'Einzelbett', 'Cama de solteiro') },
  { key: 'headboard', kind: 'headboard', type: 142, rooms: sleeping, group: 'bed', price: 290, values: (i, x) => ({ wood: i.wood, fabric: i.fabric2, style: ['slatted', 'padded', 'panel'][x % 3] }) },
  { key: 'nightstand', kind: 'nightstand', type: 236, rooms: sleeping, group: 'storage', price: 149, values: i => ({ wood: i.wood, metal: i.metal }) },
  { key: 'wardrobe', kind: 'wardrobe', type: 12, rooms: sleeping, group: 'storage', price: 1190, values: i => ({ front: i.kitchen.style === 'framed' ? '#efe9dd' : i.wood, body: i.wood, metal: i.metal, style: i.kitchen.style }), sizes: [{ width: 1800, doors: 4 }, { width: 2700, doors: 6 }] },
  { key: 'dresser', kind: 'dresser', type: 110, rooms: sleeping, group: 'storage', price: 490, values: i => ({ front: i.wood, body: i.wood, metal: i.metal, style: i.kitchen.style }) },
  // dining, office
  { key: 'diningTable', kind: 'diningTable', type: 104, rooms: dining, group: 'table', price: 890, values: i => ({ top: i.wood, legs: i.forms.diningTable === 'industrial' ? i.metal : i.wood, ...(i.forms.diningTable === 'round' ? { width: 1250, depth: 1250 } : {}) }) },
  { key: 'chair', kind: 'chair', type: 102, rooms: dining, group: 'seat', price: 159, values: i => ({ wood: i.wood }), colorOf: 'fabric', colors: (i, x) => (x % 2 ? [i.fabric2] : withOthers(i.fabric2, 'linen #cbbfa9', 'linen #5f6f66')) },
  { key: 'bench', kind: 'bench', type: 225, rooms: [26, 36, 16], group: 'seat', price: 229, styles: some, values: (i, x) => ({ wood: i.wood, fabric: i.fabric, style: x % 2 ? 'natural' : 'padded' }) },
  { key: 'barStool', kind: 'barStool', type: 206, rooms: [61, 26], group: 'seat', price: 189, values: (i, x) => ({ fabric: x % 2 ? i.wood : i.fabric2, legs: i.metal, style: x % 2 ? 'industrial' : 'slim', height: x % 2 ? 680 : 900 }) },
  { key: 'desk', kind: 'desk', type: 100, rooms: office, group: 'table', price: 390, values: (i, x) => ({ top: i.wood, legs: x % 3 === 2 ? i.metal : i.wood, style: ['slim', 'modern', 'industrial'][x % 3] }) },
  { key: 'officeChair', kind: 'officeChair', type: 379, rooms: office, group: 'seat', price: 290, styles: 'all', colorOf: 'fabric', colors: () => ['linen #8c8f86', 'leather #8d5a3a', 'linen #c9b99f', 'linen #3f5d73', 'linen #2f2e2c', 'linen #7f8a72'] },
  { key: 'workChair', kind: 'officeChair', type: 379, rooms: office, group: 'seat', price: 220, styles: ['modern', 'scandinavian', 'industrial', 'contemporary'], values: i => ({ fabric: i.fabric2, metal: i.metal === 'brass' ? 'blackMetal' : i.metal }), size: { height: 900 } },
  // light
  { key: 'floorLamp', kind: 'floorLamp', type: 136, rooms: [71, 16], group: 'light', price: 179, values: i => ({ metal: i.metal, ...(i.forms.floorLamp === 'arch' ? { width: 950, height: 1820 } : i.forms.floorLamp === 'soft' ? { width: 300, depth: 300, height: 1300 } : {}) }) },
  { key: 'tableLamp', kind: 'tableLamp', type: 208, rooms: [71, 16], group: 'light', price: 99, values: (i, x) => ({ base: i.ceramic, style: ['classic', 'round', 'classic', 'slim'][x % 4] }) },
  { key: 'pendantLamp', kind: 'pendantLamp', type: 325, rooms: [71, 26, 61], group: 'light', price: 149, values: i => ({ metal: i.metal, ...(i.forms.pendantLamp === 'modern' ? { width: 900, depth: 160, height: 900 } : {}) }) },
  { key: 'ceilingLamp', kind: 'ceilingLamp', type: 79, rooms: everywhere, group: 'light', price: 119, values: (i, x) => ({ metal: i.metal, width: 320 + (x % 4) * 60, depth: 320 + (x % 4) * 60 }) },
  { key: 'wallLamp', kind: 'wallLamp', type: 220, rooms: [71, 16, 11], group: 'light', price: 79, values: (i, x) => ({ metal: i.metal, style: ['classic', 'round', 'modern'][x % 3], ...(x % 3 === 2 ? { width: 90, depth: 90 } : {}) }) },
  // decoration
  { key: 'rug', kind: 'rug', type: 190, rooms: [71, 16], group: 'textile', price: 290, colorOf: 'cloth', colors: i => [i.rug, ...i.more.rugs], sizes: [{ width: 2800, depth: 2000 }, { width: 3400, depth: 2400 }] },
  { key: 'roundRug', kind: 'rug', type: 190, rooms: [71, 16, 56], group: 'textile', price: 190, styles: some, size: { width: 2000, depth: 2000 }, values: (_i, x) => ({ style: 'round', cloth: ['jute', 'woolPlain', 'woolArcs', 'woolSage', 'sisal', 'woolFaded', 'woolOcean', 'woolGrey'][x % 8] }), names: n('Round rug', 'Tapis rond', 'Alfombra redonda', 'Runder Teppich', 'Tapete redondo') },
  { key: 'curtain', kind: 'curtain', type: 96, rooms: [71, 16], group: 'textile', price: 119, values: (i, x) => ({ cloth: i.curtain, metal: i.metal, seed: 1 + (x % 9) }) },
  { key: 'blind', kind: 'blind', type: 62, rooms: [61, 11, 16], group: 'textile', price: 69, styles: some, values: i => ({ cloth: i.curtain.replace('drape', 'sheer') }) },
  { key: 'picture', kind: 'picture', type: 278, rooms: everywhere, group: 'decor', price: 89, values: i => ({ frame: i.wood }), colorOf: 'picture', colors: i => i.art },
  { key: 'picture2', kind: 'picture', type: 291, rooms: everywhere, group: 'decor', price: 59, values: i => ({ frame: i.metal === 'brass' ? 'brass' : i.wood2 }), colorOf: 'picture', colors: i => [...i.art.slice(1), i.art[0]], names: n('Print', 'Affiche', 'Lámina', 'Kunstdruck', 'Gravura') },
  { key: 'mirror', kind: 'mirror', type: 419, rooms: [71, 16, 36], group: 'decor', price: 149, values: i => ({ frame: i.metal, ...(i.forms.mirror === 'round' ? {} : { width: 700, height: 1500 }) }) },
  { key: 'bathMirror', kind: 'mirror', type: 32, rooms: washing, group: 'bath', price: 119, values: (i, x) => ({ frame: i.metal, style: ['round', 'arch', 'rectangular'][x % 3], ...(x % 3 ? { width: 650, height: 950 } : { width: 750, height: 750 }) }) },
  { key: 'vase', kind: 'vase', type: 230, rooms: everywhere, group: 'decor', price: 45, values: (i, x) => ({ ceramic: i.ceramic, style: ['classic', 'urn', 'tall', 'ribbed', 'jug', 'gourd', 'round', 'slim'][x % 8], seed: 1 + (x % 9) }) },
  { key: 'smallVase', kind: 'vase', type: 230, rooms: everywhere, group: 'decor', price: 29, styles: some, size: { width: 180, depth: 180, height: 280 }, values: (i, x) => ({ ceramic: ['clay #efe6d7', 'clay #b0653f', 'clay #6f7f78', 'clay #4c4a46'][x % 4], style: ['round', 'ribbed', 'gourd', 'jug', 'urn'][x % 5], seed: 1 + (x % 9) }) },
  { key: 'bowl', kind: 'bowl', type: 98, rooms: [26, 61, 71], group: 'decor', price: 35, styles: some, values: i => ({ ceramic: i.ceramic }) },
  { key: 'books', kind: 'books', type: 279, rooms: everywhere, group: 'decor', price: 39, styles: 'all', size: { height: 110 }, values: () => ({ seed: 5 }) },
  { key: 'candles', kind: 'candles', type: 277, rooms: [71, 26], group: 'decor', price: 49, styles: 'all', colorOf: 'metal', colors: () => ['brass', 'blackMetal'] },
  { key: 'basket', kind: 'basket', type: 52, rooms: [71, 16, 56], group: 'storage', price: 39, styles: some, values: i => ({ accent: i.accents[0] }) },
  { key: 'clock', kind: 'clock', type: 290, rooms: [61, 75], group: 'decor', price: 49, styles: 'all' },
  { key: 'aquarium', kind: 'aquarium', type: 228, rooms: living, group: 'decor', price: 390, styles: 'all', colorOf: 'wood', colors: () => ['oak', 'walnut', '#f1ede5'] },
  { key: 'petBed', kind: 'petBed', type: 322, rooms: living, group: 'decor', price: 69, styles: 'all', colorOf: 'fabric', colors: () => ['boucle #d5c6ae', 'boucle #8f8a82', 'boucle #b0653f'] },
  ...([['olive', 'olive', 149, {}], ['ficus', 'rubberPlant', 69, { height: 1400, width: 800, depth: 800 }], ['palm', 'palm', 99, { height: 1700, width: 1300, depth: 1300 }], ['fern', 'fern', 29, { height: 620, width: 700, depth: 700 }], ['snakePlant', 'snakePlant', 35, { height: 850, width: 380, depth: 380 }], ['cactus', 'cactus', 45, { height: 900, width: 380, depth: 380 }], ['smallPlant', 'fern', 15, { height: 330, width: 340, depth: 340 }]] as const)
    .map(([key, style, price, size]): Article => ({ key, kind: 'plant', type: 176, rooms: [71, 16, 75], group: 'plant', price, styles: 'all', size, values: () => ({ style, seed: 4 }), colorOf: 'pot', colors: () => ['clay #c7b59d', 'clay #b9694a', 'clay #efe8dc', 'clay #4c4a46'] })),
  // kitchen
  { key: 'baseCabinet', kind: 'baseCabinet', type: 22, rooms: cooking, group: 'kitchen', price: 290, values: kitchen, sizes: [{ width: 600 }, { width: 900 }] },
  { key: 'doorCabinet', kind: 'baseCabinet', type: 22, rooms: cooking, group: 'kitchen', price: 240, styles: some, size: { width: 800, drawers: 0 }, values: kitchen },
  { key: 'sinkCabinet', kind: 'sinkCabinet', type: 47, rooms: cooking, group: 'kitchen', price: 590, values: kitchen },
  { key: 'cooktop', kind: 'cooktop', type: 94, rooms: cooking, group: 'kitchen', price: 490, styles: 'all', sizes: [{ width: 600 }, { width: 800 }, { width: 300 }] },
  { key: 'gasCooktop', kind: 'cooktop', type: 94, rooms: cooking, group: 'kitchen', price: 350, styles: 'all', size: { height: 40 }, values: () => ({ style: 'classic' }), sizes: [{ width: 600 }, { width: 750 }] },
  { key: 'hood', kind: 'cookerHood', type: 154, rooms: cooking, group: 'kitchen', price: 390, values: i => ({ style: i.kitchen.style === 'framed' ? 'classic' : 'slim', metal: i.metal === 'brass' ? 'brass' : i.metal, ...(i.kitchen.style === 'framed' ? { width: 900 } : { width: 300, depth: 300, height: 900 }) }) },
  { key: 'wallCabinet', kind: 'wallCabinet', type: 216, rooms: cooking, group: 'kitchen', price: 190, styles: some, values: kitchen },
  { key: 'tallCabinet', kind: 'tallCabinet', type: 144, rooms: cooking, group: 'kitchen', price: 490, values: kitchen },
  { key: 'ovenCabinet', kind: 'ovenCabinet', type: 267, rooms: cooking, group: 'kitchen', price: 1190, values: kitchen },
  { key: 'island', kind: 'kitchenIsland', type: 156, rooms: cooking, group: 'kitchen', price: 1890, values: kitchen },
  { key: 'kitchenShelf', kind: 'kitchenShelf', type: 192, rooms: cooking, group: 'kitchen', price: 89, styles: some, values: (i, x) => ({ wood: i.wood, seed: 1 + (x % 9) }) },
  { key: 'refrigerator', kind: 'refrigerator', type: 188, rooms: cooking, group: 'kitchen', price: 990, styles: 'all', colorOf: 'metal', colors: () => ['steel', '#f1ede5', '#2f2e2c', '#a9bdb0', '#d9a98c'], values: () => ({ style: 'round' }) },
  { key: 'freezer', kind: 'refrigerator', type: 140, rooms: cooking, group: 'kitchen', price: 690, styles: 'all', size: { height: 1700 }, values: () => ({ style: 'modern', metal: 'steel' }), names: n('Freezer', 'Congélateur', 'Congelador', 'Gefrierschrank', 'Freezer') },
  { key: 'crockery', kind: 'crockery', type: 317, rooms: dining, group: 'kitchen', price: 49, styles: some, values: i => ({ accent: i.accents[1] }) },
  { key: 'utensils', kind: 'kitchenSet', type: 316, rooms: cooking, group: 'kitchen', price: 59, styles: 'all', values: () => ({ seed: 3 }) },
  { key: 'washer', kind: 'washer', type: 224, rooms: [66, 11], group: 'technical', price: 590, styles: 'all', colorOf: 'metal', colors: () => ['enamel', '#8b8d8c'] },
  { key: 'wineRack', kind: 'wineRack', type: 323, rooms: [21, 61], group: 'storage', price: 390, styles: 'all', colorOf: 'wood', colors: () => ['oak', 'walnut'] },
  // bathroom
  { key: 'bathtub', kind: 'bathtub', type: 57, rooms: washing, group: 'bath', price: 1290, values: (i, x) => ({ metal: i.metal, style: x % 4 === 3 ? 'rectangular' : 'oval' }) },
  { key: 'shower', kind: 'shower', type: 198, rooms: washing, group: 'bath', price: 790, values: (i, x) => ({ metal: i.metal, style: x % 2 ? 'left' : 'right' }) },
  { key: 'vanity', kind: 'vanity', type: 424, rooms: washing, group: 'bath', price: 790, values: i => ({ front: i.kitchen.style === 'framed' ? i.kitchen.front : i.wood, top: i.kitchen.top, metal: i.metal, style: i.kitchen.style }), sizes: [{ width: 1200 }, { width: 1700 }] },
  { key: 'washbasin', kind: 'washbasin', type: 47, rooms: washing, group: 'bath', price: 190, styles: 'all', names: n('Washbasin', 'Lavabo', 'Lavabo', 'Waschbecken', 'Lavatório') },
  { key: 'toilet', kind: 'toilet', type: 210, rooms: washing, group: 'bath', price: 290, styles: 'all', colorOf: 'ceramic', colors: () => ['ceramic', '#d9d4ca', '#3a3a38'] },
  { key: 'classicToilet', kind: 'toilet', type: 210, rooms: washing, group: 'bath', price: 240, styles: 'all', values: () => ({ style: 'classic' }), size: { depth: 680 } },
  { key: 'towelDryer', kind: 'towelDryer', type: 348, rooms: washing, group: 'technical', price: 290, styles: 'all', colorOf: 'metal', colors: () => ['blackMetal', 'whiteMetal', 'brass'] },
  { key: 'towelRail', kind: 'towelRail', type: 233, rooms: washing, group: 'bath', price: 59, styles: some, values: i => ({ metal: i.metal, cloth: i.accents[0].replace(/^\w+/, 'knit') }) },
  { key: 'towels', kind: 'towels', type: 425, rooms: washing, group: 'textile', price: 39, styles: some, values: i => ({ accent: i.accents[0].replace(/^\w+/, 'knit') }) },
  // children, sport
  { key: 'crib', kind: 'crib', type: 168, rooms: [56], group: 'child', price: 290, styles: 'all', colorOf: 'wood', colors: () => ['ash', '#f4f1ea', 'walnut', '#a9bdb0', '#d9b8a6'] },
  { key: 'childBed', kind: 'childBed', type: 82, rooms: [56], group: 'child', price: 390, styles: 'all', colorOf: 'wood', colors: () => ['ash', '#f4f1ea', '#a9bdb0'] },
  { key: 'lowChildBed', kind: 'childBed', type: 168, rooms: [56], group: 'child', price: 290, styles: 'all', size: { height: 850 }, values: () => ({ style: 'low' }), colorOf: 'accent', colors: () => ['linen #8fa39b', 'linen #d9a04c', 'linen #c98a78'] },
  { key: 'changingTable', kind: 'changingTable', type: 166, rooms: [56], group: 'child', price: 290, styles: 'all', colorOf: 'front', colors: () => ['#efeae0', '#a9bdb0', '#dfc3b2'] },
  { key: 'bear', kind: 'toy', type: 212, rooms: [56], group: 'child', price: 35, styles: 'all', colorOf: 'fabric', colors: () => ['boucle #b98f68', 'boucle #e6dccb', 'boucle #8f9a9f'], names: n('Soft bear', 'Ours en peluche', 'Oso de peluche', 'Kuschelbär', 'Urso de pelúcia') },
  { key: 'blocks', kind: 'toy', type: 212, rooms: [56], group: 'child', price: 29, styles: 'all', size: { width: 300, height: 300 }, values: () => ({ style: 'natural' }), names: n('Wooden blocks', 'Cubes en bois', 'Cubos de madera', 'Holzklötze', 'Cubos de madeira') },
  { key: 'rings', kind: 'toy', type: 212, rooms: [56], group: 'child', price: 25, styles: 'all', size: { width: 240, depth: 240, height: 330 }, values: () => ({ style: 'round' }), names: n('Stacking rings', 'Anneaux à empiler', 'Aros apilables', 'Stapelringe', 'Anéis de empilhar') },
  { key: 'playTent', kind: 'playTent', type: 231, rooms: [56], group: 'child', price: 119, styles: 'all', colorOf: 'cloth', colors: () => ['drape #efe6d6', 'drape #a9bdb0', 'drape #dcb49e'] },
  { key: 'treadmill', kind: 'treadmill', type: 134, rooms: [31], group: 'sport', price: 890, styles: 'all' },
  { key: 'exerciseBike', kind: 'exerciseBike', type: 134, rooms: [31], group: 'sport', price: 590, styles: 'all', colorOf: 'accent', colors: () => ['leather #8d5a3a', 'leather #2f2e2c'] },
  { key: 'weights', kind: 'weights', type: 134, rooms: [31], group: 'sport', price: 290, styles: 'all' },
  { key: 'billiards', kind: 'gameTable', type: 122, rooms: [31], group: 'sport', price: 2490, styles: 'all', colorOf: 'cloth', colors: () => ['linen #4f6f5c', 'linen #3f5d73', 'linen #a8573a'] },
  // outdoors
  { key: 'sunLounger', kind: 'sunLounger', type: 227, rooms: outside, group: 'garden', price: 390, styles: 'all', colorOf: 'cloth', colors: () => ['linen #efe9dc', 'linen #8fa39b', 'linen #5f6f78', 'linen #c98a5f'] },
  { key: 'gardenSofa', kind: 'gardenSofa', type: 407, rooms: outside, group: 'garden', price: 990, styles: ['contemporary', 'coastal', 'mediterranean', 'tropical', 'modern', 'scandinavian'], values: (i, x) => ({ wood: 'teak', style: x % 2 ? 'modern' : 'natural', cloth: 'linen #ece5d8', accent: i.accents[0] }), sizes: [{ width: 1900 }, { width: 2600 }] },
  { key: 'gardenArmchair', kind: 'gardenSofa', type: 407, rooms: outside, group: 'garden', price: 390, styles: ['contemporary', 'coastal', 'mediterranean', 'tropical'], size: { width: 850 }, values: (i, x) => ({ style: x % 2 ? 'modern' : 'natural', accent: i.accents[1] }), names: n('Garden armchair', 'Fauteuil de jardin', 'Sillón de jardín', 'Gartensessel', 'Poltrona de jardim') },
  { key: 'gardenTable', kind: 'gardenTable', type: 384, rooms: outside, group: 'garden', price: 590, styles: 'all', sizes: [{ width: 1700 }, { width: 2200 }, { width: 800, depth: 800 }] },
  { key: 'lowGardenTable', kind: 'gardenTable', type: 384, rooms: outside, group: 'garden', price: 249, styles: 'all', size: { width: 1000, depth: 600, height: 340 }, names: n('Low garden table', 'Table basse de jardin', 'Mesa baja de jardín', 'Niedriger Gartentisch', 'Mesa baixa de jardim') },
  { key: 'gardenChair', kind: 'gardenChair', type: 382, rooms: outside, group: 'garden', price: 129, styles: 'all', colorOf: 'cloth', colors: () => ['wicker #c9a878', 'wicker #6f6a60', 'linen #8fa39b'] },
  { key: 'parasol', kind: 'parasol', type: 431, rooms: outside, group: 'garden', price: 229, styles: 'all', colorOf: 'cloth', colors: () => ['sheer #efe6d6', 'sheer #8fa39b', 'sheer #d9a27f'] },
  { key: 'barbecue', kind: 'barbecue', type: 295, rooms: outside, group: 'garden', price: 249, styles: 'all', colorOf: 'finish', colors: () => ['#2f3331', '#8a3f2f'] },
  { key: 'planter', kind: 'planter', type: 296, rooms: outside, group: 'plant', price: 129, styles: 'all', colorOf: 'pot', colors: () => ['concrete #d5cdbf', 'weathered', 'clay #b9694a'] },
  { key: 'hedge', kind: 'hedge', type: 296, rooms: outside, group: 'plant', price: 189, styles: 'all' },
  { key: 'tree', kind: 'tree', type: 239, rooms: [78, 46], group: 'plant', price: 290, styles: 'all', sizes: [{ width: 3000, depth: 3000, height: 4200 }, { width: 4500, depth: 4500, height: 6200 }], values: () => ({ seed: 3 }) },
  // building
  { key: 'door', kind: 'door', type: 244, rooms: [51], group: 'building', price: 190, styles: 'all', editable: 'RW' },
  { key: 'styleDoor', kind: 'door', type: 244, rooms: [51], group: 'building', price: 290, styles: some, editable: 'RW', values: (i, x) => ({ style: ['modern', 'framed', 'slatted'][x % 3], front: x % 2 ? i.wood : i.frame, frame: i.frame, metal: i.metal === 'whiteMetal' ? 'steel' : i.metal }) },
  { key: 'doubleDoor', kind: 'door', type: 245, rooms: [51], group: 'building', price: 490, styles: 'all', editable: 'RW', size: { width: 1450 }, values: () => ({ panes: 2, style: 'slatted' }), colorOf: 'front', colors: () => ['#f4f1ea', '#2b2a29', 'oak'], names: n('Double door', 'Double porte', 'Puerta doble', 'Doppeltür', 'Porta dupla') },
  { key: 'frontDoor', kind: 'frontDoor', type: 240, rooms: [36], group: 'building', price: 1290, styles: 'all', editable: 'RW', colorOf: 'front', colors: () => ['#4c5a50', '#2f3b45', '#8a3f2f', 'oak', '#f1ede5', '#2b2a29'] },
  { key: 'classicFrontDoor', kind: 'frontDoor', type: 240, rooms: [36], group: 'building', price: 1190, styles: 'all', editable: 'RW', values: () => ({ style: 'classic' }), colorOf: 'front', colors: () => ['#3f5d73', '#4c5a50', 'walnut'] },
  { key: 'patioDoor', kind: 'patioDoor', type: 388, rooms: [71], group: 'building', price: 1090, styles: 'all', editable: 'RW', colorOf: 'frame', colors: () => ['#f4f1ea', '#2b2a29', 'oak'], sizes: [{ width: 1600 }, { width: 2400, panes: 3 }] },
  { key: 'slidingPatioDoor', kind: 'slidingWindow', type: 389, rooms: [71], group: 'building', price: 1890, styles: 'all', editable: 'RW', colorOf: 'frame', colors: () => ['#2b2a29', '#f4f1ea', 'oak'], sizes: [{ width: 2600, height: 2250 }, { width: 3600, height: 2250, panes: 3 }], names: n('Sliding patio door', 'Baie coulissante', 'Puerta corredera de terraza', 'Schiebetür zur Terrasse', 'Porta de correr para terraço') },
  { key: 'slidingDoor', kind: 'slidingDoor', type: 246, rooms: [51], group: 'building', price: 390, styles: 'all', editable: 'RW', colorOf: 'front', colors: () => ['oak', '#f1ede5', 'walnut', 'weathered'] },
  { key: 'garageDoor', kind: 'garageDoor', type: 249, rooms: [41], group: 'building', price: 1490, styles: 'all', editable: 'RW', colorOf: 'front', colors: () => ['#d8d4cb', '#3f4446', '#8f9a8a'] },
  { key: 'archway', kind: 'archway', type: 248, rooms: [51], group: 'building', price: 90, styles: 'all', editable: 'RW' },
  { key: 'window', kind: 'window', type: 252, rooms: [71], group: 'building', price: 390, styles: 'all', editable: 'RW' },
  { key: 'doubleWindow', kind: 'window', type: 252, rooms: [71], group: 'building', price: 450, styles: 'all', editable: 'RW', colorOf: 'frame', colors: () => ['#f4f1ea', '#2b2a29', 'oak', '#5f7f86'], sizes: [{ width: 1400 }, { width: 2100, panes: 3 }] },
  { key: 'barWindow', kind: 'window', type: 252, rooms: [71], group: 'building', price: 490, styles: 'all', editable: 'RW', values: () => ({ bars: 2 }), colorOf: 'frame', colors: () => ['#f4f1ea', '#4c5a50', 'walnut'], names: n('Cottage window', 'Fenêtre à petits carreaux', 'Ventana de cuarterones', 'Sprossenfenster', 'Janela de quadrícula') },
  { key: 'singleWindow', kind: 'window', type: 251, rooms: [11], group: 'building', price: 250, styles: 'all', editable: 'RW', size: { width: 700, height: 1100 }, values: () => ({ panes: 1 }), colorOf: 'frame', colors: () => ['#f4f1ea', '#2b2a29', 'oak'] },
  { key: 'slidingWindow', kind: 'slidingWindow', type: 254, rooms: [71], group: 'building', price: 690, styles: 'all', editable: 'RW', size: { width: 2000, height: 1300 }, colorOf: 'frame', colors: () => ['#f4f1ea', '#2b2a29'] },
  { key: 'smallSlidingWindow', kind: 'slidingWindow', type: 253, rooms: [61], group: 'building', price: 390, styles: 'all', editable: 'RW', size: { width: 1300, height: 1000 }, colorOf: 'frame', colors: () => ['#f4f1ea', '#2b2a29'] },
  { key: 'fixedWindow', kind: 'fixedWindow', type: 256, rooms: [71], group: 'building', price: 490, styles: 'all', editable: 'RW', colorOf: 'frame', colors: () => ['#2b2a29', '#f4f1ea', 'oak'], sizes: [{ width: 1600, height: 1600 }, { width: 900, height: 2300 }] },
  { key: 'stairs', kind: 'stairs', type: 299, rooms: [51], group: 'building', price: 1890, styles: 'all', colorOf: 'wood', colors: () => ['oak', 'walnut', 'ash'] },
  { key: 'turnStairs', kind: 'quarterTurnStairs', type: 300, rooms: [51], group: 'building', price: 2490, styles: 'all', colorOf: 'wood', colors: () => ['oak', 'walnut', 'ash'] },
  { key: 'leftTurnStairs', kind: 'quarterTurnStairs', type: 300, rooms: [51], group: 'building', price: 2490, styles: 'all', values: () => ({ style: 'left' }), colorOf: 'wood', colors: () => ['oak', 'smokedOak'] },
  { key: 'spiralStairs', kind: 'spiralStairs', type: 298, rooms: [51], group: 'building', price: 2290, styles: 'all', colorOf: 'wood', colors: () => ['oak', 'blackWood'] },
  { key: 'radiator', kind: 'radiator', type: 184, rooms: [71, 16], group: 'technical', price: 190, styles: 'all', sizes: [{ width: 1000 }, { width: 1400 }, { width: 600, height: 1800 }], values: () => ({}) },
  { key: 'castRadiator', kind: 'radiator', type: 184, rooms: [71, 16], group: 'technical', price: 390, styles: 'all', size: { depth: 160 }, values: () => ({ style: 'classic' }), colorOf: 'metal', colors: () => ['whiteMetal', 'blackMetal'] },
  { key: 'socket', kind: 'socket', type: 116, rooms: everywhere, group: 'technical', price: 9, styles: 'all', sizes: [{ width: 82 }, { width: 153 }] },
  { key: 'lightSwitch', kind: 'lightSwitch', type: 118, rooms: everywhere, group: 'technical', price: 12, styles: 'all', colorOf: 'metal', colors: () => ['#f6f4ef', '#2b2a29', 'brass'] },
  { key: 'beam', kind: 'beam', type: 232, rooms: living, group: 'building', price: 190, styles: 'all', colorOf: 'finish', colors: () => ['weathered', 'oak', 'smokedOak'] },
  { key: 'column', kind: 'column', type: 286, rooms: living, group: 'building', price: 290, styles: 'all', sizes: [{ width: 300, depth: 300 }, { width: 420, depth: 420 }] },
  { key: 'squareColumn', kind: 'column', type: 286, rooms: living, group: 'building', price: 240, styles: 'all', values: () => ({ style: 'rectangular' }), colorOf: 'finish', colors: () => ['plaster #efe9de', 'bricks', 'weathered'] },
  { key: 'coatRack', kind: 'coatRack', type: 229, rooms: [36, 51], group: 'storage', price: 69, styles: some, values: i => ({ wood: i.wood, metal: i.metal }) },
  // attic, balcony, garage
  { key: 'slope', kind: 'slope', type: 559, rooms: [1], group: 'building', price: 190, styles: 'all', colorOf: 'finish', colors: () => ['plaster #f4f0e8', 'whiteBoards', 'oakBoards'] },
  { key: 'wallPanel', kind: 'wallPanel', type: 559, rooms: [71, 16, 36], group: 'building', price: 240, styles: some, values: (i, x) => ({ wood: x % 3 === 1 ? i.kitchen.front : i.wood, style: ['slatted', 'framed', 'panel'][x % 3] }) },
  { key: 'mouldedPanel', kind: 'wallPanel', type: 394, rooms: [71, 16, 26], group: 'building', price: 190, styles: 'all', values: () => ({ style: 'framed' }), colorOf: 'wood', colors: () => ['#f1ede5', '#8f9a8a', '#5c6b66', '#b7a895'], names: n('Moulded panelling', 'Lambris à moulures', 'Panel con molduras', 'Stuckpaneel', 'Lambril com molduras') },
  { key: 'railing', kind: 'railing', type: 318, rooms: [78, 51], group: 'building', price: 290, styles: 'all', colorOf: 'metal', colors: () => ['blackMetal', 'whiteMetal'] },
  { key: 'glassRailing', kind: 'railing', type: 318, rooms: [78, 51], group: 'building', price: 490, styles: 'all', values: () => ({ style: 'modern', metal: 'steel' }), names: n('Glass railing', 'Garde-corps en verre', 'Barandilla de vidrio', 'Glasgeländer', 'Guarda-corpo de vidro') },
  { key: 'boiler', kind: 'boiler', type: 289, rooms: [66, 61, 41], group: 'technical', price: 1690, styles: 'all' },
  { key: 'bicycle', kind: 'bicycle', type: 237, rooms: [41, 36], group: 'sport', price: 590, styles: 'all', colorOf: 'finish', colors: () => ['#5f7f78', '#b0523a', '#e7dcc6', '#2f3b45'] },
  { key: 'racingBicycle', kind: 'bicycle', type: 237, rooms: [41, 36], group: 'sport', price: 990, styles: 'all', values: () => ({ style: 'slim' }), colorOf: 'finish', colors: () => ['#2b2a29', '#b0523a', '#8fa39b'], names: n('Racing bicycle', 'Vélo de course', 'Bicicleta de carreras', 'Rennrad', 'Bicicleta de corrida') },
  { key: 'workbench', kind: 'workbench', type: 408, rooms: [41], group: 'storage', price: 490, styles: 'all', colorOf: 'front', colors: () => ['#5c6b66', '#8a3f2f', '#3f4446'] },
  // more to sit on
  { key: 'tuftedSofa', kind: 'sofa', type: 412, rooms: living, group: 'seat', price: 1790, styles: ['traditional', 'hollywoodregency', 'artdeco', 'industrial', 'modernfarmhouse'], size: { width: 2200, depth: 920, height: 760 }, values: (i, x) => ({ style: 'tufted', legs: i.wood2, fabric: ['leather #7d4a30', 'velvet #4f6b52', 'velvet #3f5d73', 'leather #6b3f2c', 'linen #cbbfa9'][x % 5], ...cushions(i, x) }), names: n('Button-tufted sofa', 'Canapé capitonné', 'Sofá capitoné', 'Sofa mit Knopfheftung', 'Sofá capitonê') },
  { key: 'lowSofa', kind: 'sofa', type: 412, rooms: living, group: 'seat', price: 1490, styles: ['contemporary', 'minimalist', 'modern', 'coastal', 'bohochic', 'scandinavian'], size: { width: 2500, depth: 1050, height: 700 }, values: (i, x) => ({ style: 'low', legs: i.wood, fabric: x % 2 ? i.fabric : 'boucle #e6dccb', ...cushions(i, x + 4) }), names: n('Low sofa', 'Canapé bas', 'Sofá bajo', 'Niedriges Sofa', 'Sofá baixo') },
  { key: 'curvedSofa', kind: 'sofa', type: 412, rooms: living, group: 'seat', price: 1990, styles: ['contemporary', 'artdeco', 'hollywoodregency', 'minimalist', 'midcenturymodern'], size: { width: 2400, depth: 1050, height: 780 }, values: (i, x) => ({ style: 'round', legs: i.wood, fabric: ['boucle #ece3d4', 'velvet #b5735a', 'boucle #d9cbb6'][x % 3], ...cushions(i, x + 7) }), names: n('Curved sofa', 'Canapé arrondi', 'Sofá curvo', 'Geschwungenes Sofa', 'Sofá curvo') },
  { key: 'wingChair', kind: 'armchair', type: 7, rooms: [71, 16], group: 'seat', price: 690, size: { width: 760, depth: 860, height: 1080 }, values: (i, x) => ({ style: 'wing', legs: i.wood2, fabric: x % 2 ? i.fabric2 : i.accents[x % 4 ? 0 : 1] }), names: n('Wing chair', 'Bergère à oreilles', 'Sillón orejero', 'Ohrensessel', 'Poltrona de orelhas') },
  { key: 'rattanChair', kind: 'armchair', type: 377, rooms: [71, 16, 78], group: 'seat', price: 329, styles: 'all', size: { width: 760, depth: 780, height: 820 }, values: () => ({ style: 'natural', legs: 'oak' }), colorOf: 'fabric', colors: () => ['linen #efe6d6', 'linen #8a9078', 'linen #b0653f'], names: n('Rattan chair', 'Fauteuil en rotin', 'Sillón de ratán', 'Rattansessel', 'Poltrona de rotim') },
  { key: 'loungeChair', kind: 'armchair', type: 377, rooms: [71, 75], group: 'seat', price: 1290, styles: 'all', size: { width: 820, depth: 860, height: 900 }, values: () => ({ style: 'lounge', legs: 'walnut' }), colorOf: 'fabric', colors: () => ['leather #2f2a28', 'leather #8d5a3a', 'leather #d8cbb8'], names: n('Lounge chair', 'Fauteuil lounge', 'Sillón relax', 'Loungesessel', 'Poltrona lounge') },
  { key: 'ottoman', kind: 'ottoman', type: 375, rooms: [71, 75], group: 'seat', price: 390, styles: 'all', colorOf: 'fabric', colors: () => ['leather #2f2a28', 'leather #8d5a3a', 'leather #d8cbb8'] },
  { key: 'footstool', kind: 'ottoman', type: 375, rooms: [71, 16], group: 'seat', price: 190, styles: some, values: i => ({ style: 'tufted', fabric: i.fabric2, wood: i.wood2 }), names: n('Footstool', 'Tabouret bas', 'Escabel', 'Fußbank', 'Banquinho') },
  { key: 'daybed', kind: 'daybed', type: 328, rooms: [71, 16, 75], group: 'seat', price: 790, styles: some, values: (i, x) => ({ fabric: i.fabric, wood: i.wood, accent: i.accents[x % 2], style: x % 2 ? 'classic' : 'soft', seed: 1 + (x % 20) }) },
  { key: 'windowSeat', kind: 'windowSeat', type: 225, rooms: [71, 16, 56], group: 'seat', price: 590, styles: some, values: (i, x) => ({ fabric: i.fabric, wood: x % 2 ? '#f1ede5' : i.wood, accent: i.accents[0], seed: 1 + (x % 20) }) },
  ...([['monstera', 'monstera', 89, { height: 1150, width: 1050, depth: 1050 }, 9], ['trailingPlant', 'trailing', 25, { height: 300, width: 380, depth: 380 }, 2]] as const)
    .map(([key, style, price, size, seed]): Article => ({ key, kind: 'plant', type: 176, rooms: [71, 16, 75], group: 'plant', price, styles: 'all', size, values: () => ({ style, seed }), colorOf: 'pot', colors: () => ['clay #efe8dc', 'clay #b9694a', 'clay #4c4a46'] })),
  // small things that make a room lived in
  { key: 'cup', kind: 'cup', type: 317, rooms: [71, 26, 61], group: 'decor', price: 15, styles: 'all', colorOf: 'ceramic', colors: () => ['clay #efe6d7', 'clay #4c4a46', 'clay #8d9478'] },
  { key: 'mug', kind: 'cup', type: 317, rooms: [71, 75, 61], group: 'decor', price: 12, styles: 'all', size: { width: 118, depth: 84, height: 92 }, values: () => ({ style: 'modern' }), colorOf: 'ceramic', colors: () => ['clay #d9ccb8', 'clay #b0653f', 'clay #5f7f78'], names: n('Mug', 'Mug', 'Taza alta', 'Becher', 'Caneca') },
  { key: 'tray', kind: 'tray', type: 317, rooms: [71, 26, 16], group: 'decor', price: 49, styles: 'all', colorOf: 'wood', colors: () => ['oak', 'walnut', 'blackWood'] },
  { key: 'roundTray', kind: 'tray', type: 317, rooms: [71, 26, 78], group: 'decor', price: 45, styles: 'all', size: { width: 380, depth: 380 }, values: () => ({ style: 'round' }), colorOf: 'wood', colors: () => ['ash', 'brass', 'walnut'], names: n('Round tray', 'Plateau rond', 'Bandeja redonda', 'Rundes Tablett', 'Bandeja redonda') },
  { key: 'openBook', kind: 'openBook', type: 279, rooms: everywhere, group: 'decor', price: 25, styles: 'all', colorOf: 'accent', colors: () => ['#8c4b32', '#3c4a45', '#c9a26b'] },
  { key: 'foldedThrow', kind: 'foldedThrow', type: 326, rooms: [71, 16], group: 'textile', price: 59, styles: some, values: (i, x) => ({ cloth: i.accents[x % 2].replace(/^\w+/, 'knit') }) },
  { key: 'cushion', kind: 'looseCushion', type: 385, rooms: [71, 16, 56], group: 'textile', price: 35, styles: some, values: (i, x) => ({ cloth: i.accents[x % 2], seed: 1 + (x % 20) }) },
  { key: 'floorCushion', kind: 'looseCushion', type: 385, rooms: [71, 56, 78], group: 'textile', price: 79, styles: 'all', size: { width: 700, depth: 700, height: 180 }, values: () => ({ style: 'round' }), colorOf: 'cloth', colors: () => ['linen #b0653f', 'linen #8a9078', 'linen #d6c5a5', 'velvet #3f5d73'], names: n('Floor cushion', 'Coussin de sol', 'Cojín de suelo', 'Bodenkissen', 'Almofada de chão') },
  { key: 'herbs', kind: 'herbs', type: 176, rooms: cooking, group: 'plant', price: 29, styles: 'all', colorOf: 'pot', colors: () => ['clay #b9694a', 'clay #efe8dc'] },
  { key: 'breadBoard', kind: 'breadBoard', type: 316, rooms: cooking, group: 'kitchen', price: 39, styles: 'all' },
  { key: 'bathSet', kind: 'bathSet', type: 425, rooms: washing, group: 'bath', price: 49, styles: 'all', colorOf: 'ceramic', colors: () => ['clay #d9ccb8', 'clay #8d9478', 'clay #4c4a46'] },
  { key: 'jars', kind: 'jars', type: 420, rooms: cooking, group: 'kitchen', price: 45, styles: 'all', sizes: [{ width: 560 }, { width: 900 }] },
  { key: 'lantern', kind: 'lantern', type: 276, rooms: [78, 71], group: 'light', price: 49, styles: 'all', colorOf: 'metal', colors: () => ['blackMetal', 'brass', 'whiteMetal'] },
  { key: 'wovenLantern', kind: 'lantern', type: 276, rooms: [78, 71], group: 'light', price: 45, styles: 'all', values: () => ({ style: 'natural' }), names: n('Woven lantern', 'Lanterne tressée', 'Farol de mimbre', 'Korblaterne', 'Lanterna entrançada') },
  { key: 'branches', kind: 'branches', type: 230, rooms: [71, 36, 26], group: 'decor', price: 119, styles: some, values: (i, x) => ({ ceramic: i.ceramic, style: ['natural', 'slim', 'classic'][x % 3], seed: 1 + (x % 20) }) },
  // halls, desks, music
  { key: 'coats', kind: 'coats', type: 229, rooms: [36, 51], group: 'storage', price: 99, styles: some, values: (i, x) => ({ wood: i.wood, metal: i.metal, accent: i.accents[1], seed: 1 + (x % 9) }), names: n('Hooks with a shelf', 'Patères avec étagère', 'Perchero con balda', 'Hakenleiste mit Ablage', 'Cabideiro com prateleira') },
  { key: 'shoes', kind: 'shoes', type: 27, rooms: [36, 51], group: 'decor', price: 79, styles: 'all', colorOf: 'fabric', colors: () => ['leather #8d5a3a', '#efe9dd', 'linen #5f6f78'] },
  { key: 'boots', kind: 'shoes', type: 27, rooms: [36, 51], group: 'decor', price: 59, styles: 'all', size: { height: 330 }, values: () => ({ style: 'tall' }), colorOf: 'fabric', colors: () => ['#4c5a50', '#d0a04c', 'leather #6b3f2c'], names: n('Boots', 'Bottes', 'Botas', 'Stiefel', 'Botas') },
  { key: 'firewood', kind: 'firewood', type: 84, rooms: [71, 78], group: 'decor', price: 129, styles: 'all', sizes: [{ width: 500, height: 900 }, { width: 1200, height: 600 }] },
  { key: 'logBasket', kind: 'firewood', type: 84, rooms: living, group: 'decor', price: 49, styles: 'all', size: { width: 420, depth: 420, height: 520 }, values: () => ({ style: 'natural' }), names: n('Log basket', 'Panier à bûches', 'Cesta de leña', 'Holzkorb', 'Cesto de lenha') },
  { key: 'ladder', kind: 'ladderShelf', type: 233, rooms: [71, 16, 11], group: 'decor', price: 79, styles: some, values: (i, x) => ({ wood: i.wood, accent: i.accents[x % 2] }) },
  { key: 'laptop', kind: 'computer', type: 122, rooms: [75, 16], group: 'technical', price: 1190, styles: 'all', names: n('Laptop', 'Ordinateur portable', 'Portátil', 'Laptop', 'Notebook') },
  { key: 'computer', kind: 'computer', type: 122, rooms: office, group: 'technical', price: 1490, styles: 'all', size: { width: 620, depth: 480, height: 480 }, values: () => ({ style: 'modern' }) },
  { key: 'recordPlayer', kind: 'recordPlayer', type: 124, rooms: living, group: 'technical', price: 390, styles: 'all', colorOf: 'wood', colors: () => ['walnut', 'oak', '#2b2a29'] },
  { key: 'guitar', kind: 'guitar', type: 122, rooms: [71, 16, 31], group: 'decor', price: 290, styles: 'all' },
  { key: 'yogaMat', kind: 'yogaMat', type: 134, rooms: [31, 16], group: 'sport', price: 39, styles: 'all', colorOf: 'cloth', colors: () => ['rubber #8fa39b', 'rubber #b9866a', 'rubber #5f6f78'] },
  { key: 'rolledMat', kind: 'yogaMat', type: 134, rooms: [31, 16], group: 'sport', price: 39, styles: 'all', size: { width: 610 }, values: () => ({ style: 'round' }), names: n('Rolled mat', 'Tapis roulé', 'Esterilla enrollada', 'Gerollte Matte', 'Tapete enrolado') },
  // more lamps and beds
  { key: 'tripodLamp', kind: 'floorLamp', type: 136, rooms: [71, 16, 75], group: 'light', price: 159, styles: some, size: { width: 520, depth: 520, height: 1520 }, values: i => ({ style: 'natural', metal: i.wood }), names: n('Tripod lamp', 'Lampadaire trépied', 'Lámpara de trípode', 'Dreibeinlampe', 'Luminária tripé') },
  { key: 'taskLamp', kind: 'tableLamp', type: 208, rooms: [75, 16, 56], group: 'light', price: 89, styles: 'all', size: { width: 460, depth: 160, height: 480 }, values: () => ({ style: 'industrial' }), colorOf: 'base', colors: () => ['blackMetal', 'whiteMetal', '#8a9078', '#b0523a'], names: n('Task lamp', 'Lampe d’architecte', 'Flexo', 'Gelenklampe', 'Luminária articulada') },
  { key: 'clusterLamp', kind: 'pendantLamp', type: 325, rooms: [71, 26, 51], group: 'light', price: 390, styles: 'all', size: { width: 620, depth: 620, height: 1100 }, values: () => ({ style: 'cluster' }), colorOf: 'metal', colors: () => ['brass', 'blackMetal'], names: n('Cluster lamp', 'Suspension en grappe', 'Lámpara en racimo', 'Traubenleuchte', 'Pendente em cacho') },
  { key: 'chandelier', kind: 'pendantLamp', type: 79, rooms: [71, 26, 16], group: 'light', price: 590, styles: 'all', size: { width: 800, depth: 800, height: 1000 }, values: () => ({ style: 'chandelier' }), colorOf: 'metal', colors: () => ['brass', 'blackMetal'], names: n('Chandelier', 'Lustre', 'Araña', 'Kronleuchter', 'Lustre') },
  { key: 'swingLamp', kind: 'wallLamp', type: 220, rooms: [16, 71, 75], group: 'light', price: 99, styles: 'all', size: { width: 420, depth: 320, height: 260 }, values: () => ({ style: 'swing' }), colorOf: 'metal', colors: () => ['brass', 'blackMetal'], names: n('Swing-arm lamp', 'Applique à bras', 'Aplique de brazo', 'Schwenkarmlampe', 'Arandela de braço') },
  { key: 'canopyBed', kind: 'bed', type: 416, rooms: sleeping, group: 'bed', price: 1390, styles: ['bohochic', 'coastal', 'tropical', 'traditional', 'mediterranean', 'modernfarmhouse', 'bohemian'], size: { width: 1720, height: 2100 }, values: (i, x) => ({ style: 'canopy', wood: x % 3 === 2 ? 'blackWood' : i.wood, fabric: i.fabric, cloth: 'linen #ece3d4', accent: i.accents[x % 2] }), names: n('Four-poster bed', 'Lit à baldaquin', 'Cama con dosel', 'Himmelbett', 'Cama com dossel') },
  { key: 'bunkBed', kind: 'bunkBed', type: 76, rooms: [56], group: 'child', price: 690, styles: 'all', colorOf: 'wood', colors: () => ['ash', '#f4f1ea', '#8f9a8a'] },
  // more tables and walls
  { key: 'consoleTable', kind: 'consoleTable', type: 200, rooms: [36, 71, 51], group: 'table', price: 290, styles: some, values: (i, x) => ({ style: ['slim', 'arch', 'industrial', 'classic'][x % 4], top: i.wood, legs: x % 4 === 2 ? i.metal : i.wood }) },
  { key: 'nestingTables', kind: 'nestingTables', type: 92, rooms: living, group: 'table', price: 290, styles: some, values: (i, x) => ({ style: x % 2 ? 'rectangular' : 'round', top: i.wood2, legs: i.metal, accent: ['whiteMarble', 'travertine', 'greenMarble'][x % 3] }) },
  { key: 'barCabinet', kind: 'barCabinet', type: 17, rooms: [71, 26], group: 'storage', price: 1190, styles: some, values: (i, x) => ({ front: i.wood2, body: i.wood2, metal: i.metal, style: ['slatted', 'modern', 'framed'][x % 3], seed: 1 + (x % 9) }) },
  { key: 'dressingTable', kind: 'dressingTable', type: 264, rooms: sleeping, group: 'table', price: 390, styles: some, values: (i, x) => ({ wood: i.wood, metal: i.metal, style: x % 2 ? 'arch' : 'round' }) },
  { key: 'gallery', kind: 'gallery', type: 218, rooms: [71, 51, 16], group: 'decor', price: 249, styles: some, values: (i, x) => ({ frame: i.wood, seed: 1 + (x % 9) }) },
  { key: 'garland', kind: 'garland', type: 428, rooms: [56], group: 'child', price: 19, styles: 'all', colorOf: 'cloth', colors: () => ['linen #d9a27f', 'linen #8fa3b5', 'linen #d9b8b0'] },
  { key: 'stringLights', kind: 'garland', type: 430, rooms: [78, 56, 16], group: 'light', price: 39, styles: 'all', size: { width: 3000 }, values: () => ({ style: 'round' }), names: n('String lights', 'Guirlande lumineuse', 'Guirnalda de luces', 'Lichterkette', 'Cordão de luzes') },
  { key: 'dryingRack', kind: 'dryingRack', type: 27, rooms: [66, 78], group: 'technical', price: 49, styles: 'all' },
  { key: 'ironingBoard', kind: 'ironingBoard', type: 27, rooms: [66], group: 'technical', price: 59, styles: 'all', colorOf: 'cloth', colors: () => ['linen #b9c4bb', 'linen #e0d3bd'] },
  { key: 'cafeChair', kind: 'chair', type: 102, rooms: [26, 61], group: 'seat', price: 139, styles: 'all', size: { width: 440, depth: 500, height: 860 }, values: () => ({ style: 'round' }), colorOf: 'wood', colors: () => ['walnut', 'blackWood', 'oak', '#8f9a8a'], names: n('Café chair', 'Chaise bistrot', 'Silla de café', 'Kaffeehausstuhl', 'Cadeira de café') },
  { key: 'ribbedTable', kind: 'coffeeTable', type: 92, rooms: living, group: 'table', price: 420, styles: 'all', size: { width: 900, depth: 900, height: 350 }, values: () => ({ style: 'ribbed' }), colorOf: 'legs', colors: () => ['oak', 'walnut', '#efe8dc'], names: n('Ribbed coffee table', 'Table basse cannelée', 'Mesa de centro acanalada', 'Geriffelter Couchtisch', 'Mesa de centro canelada') },
  { key: 'glassTable', kind: 'coffeeTable', type: 92, rooms: living, group: 'table', price: 350, styles: some, size: { width: 1150, depth: 620, height: 400 }, values: i => ({ style: 'slim', top: i.wood, legs: i.metal }), names: n('Glass coffee table', 'Table basse en verre', 'Mesa de centro de vidrio', 'Couchtisch aus Glas', 'Mesa de centro de vidro') },
  { key: 'ribbedSideTable', kind: 'sideTable', type: 200, rooms: [71, 16], group: 'table', price: 169, styles: 'all', size: { width: 420, depth: 420, height: 480 }, values: () => ({ style: 'ribbed', top: 'travertine' }), colorOf: 'legs', colors: () => ['#efe8dc', 'oak', 'blackWood'], names: n('Ribbed side table', 'Bout de canapé cannelé', 'Mesa auxiliar acanalada', 'Geriffelter Beistelltisch', 'Mesa de apoio canelada') },
  { key: 'trunkTable', kind: 'sideTable', type: 200, rooms: [71, 16, 78], group: 'table', price: 149, styles: 'all', size: { width: 380, depth: 380, height: 440 }, values: () => ({ style: 'natural' }), colorOf: 'top', colors: () => ['teak', 'weathered', 'walnut'], names: n('Trunk side table', 'Bout de canapé en rondin', 'Mesa auxiliar de tronco', 'Baumstamm-Beistelltisch', 'Mesa de apoio de tronco') },
  // for children, and what was still missing
  { key: 'mobile', kind: 'mobile', type: 280, rooms: [56], group: 'child', price: 39, styles: 'all', colorOf: 'accent', colors: () => ['linen #d0a04c', 'linen #8fa39b', 'linen #d9a293'] },
  { key: 'rockingHorse', kind: 'rockingHorse', type: 212, rooms: [56], group: 'child', price: 149, styles: 'all', colorOf: 'wood', colors: () => ['ash', 'walnut', '#f1ede5'] },
  { key: 'childTable', kind: 'childTable', type: 391, rooms: [56], group: 'child', price: 129, styles: 'all', colorOf: 'accent', colors: () => ['#a9bdb0', '#dcb49e', '#f1ede5'] },
  { key: 'paperLantern', kind: 'pendantLamp', type: 325, rooms: [56, 16, 71], group: 'light', price: 29, styles: 'all', size: { width: 400, depth: 400, height: 800 }, values: () => ({ style: 'soft', metal: 'whiteMetal' }), colorOf: 'shade', colors: () => ['shade #fff1dc', 'shade #f3cdb8', 'shade #cfdccb', 'shade #f1dc9c'], names: n('Paper lantern', 'Boule en papier', 'Farolillo de papel', 'Papierlampion', 'Balão de papel') },
  { key: 'ladderBookcase', kind: 'ladderBookcase', type: 67, rooms: [71, 75, 16], group: 'storage', price: 229, styles: some, values: (i, x) => ({ wood: i.wood, metal: x % 2 ? i.metal : i.wood, seed: 1 + (x % 20) }) },
  { key: 'bedBench', kind: 'bench', type: 380, rooms: sleeping, group: 'seat', price: 249, styles: some, size: { width: 1400, depth: 450, height: 460 }, values: (i, x) => ({ style: 'padded', wood: i.wood2, fabric: x % 2 ? i.fabric2 : i.accents[1] }), names: n('Bed bench', 'Bout de lit', 'Pie de cama', 'Bettbank', 'Banco de cama') },
]
