/*
 * Maps texture names to a real size in metres and a way of painting, and hands out finished
 * textures. A request goes through `texture`, which looks in a store kept for the life of the
 * module and otherwise calls `paintTexture`. That one first asks for a brought texture, then looks
 * the name up in the table and bakes it at the wanted size. The table itself only holds painters,
 * so listing names or importing this module bakes nothing. Rugs and prints are spread into the
 * table under their own names, each one metre in size.
 */
import type { Texture } from '../types'
import { prints } from './art/prints'
import { bake, type Drawing, type Paint } from './bake'
import { broughtTexture } from './brought'
import {
  arcs,
  blockPrint,
  boucle,
  chevron,
  corduroy,
  gingham,
  ikat,
  jute,
  knit,
  lattice,
  lawn,
  leather,
  linen,
  ornament,
  pile,
  squares,
  stripes,
  ticking,
  tweed,
  velvet,
  wicker,
} from './cloth'
import { bands, branch, hills, pebbles, scallops, strokes } from './pictures'
import { rugs } from './rugs'
import { bricks, checks, concrete, marble, pebbled, plaster, roller, terrazzo, tiles, travertine } from './stone'
import { autumn, dusk, garden, hills as hillside, park, roofs, sea, street, winter, woods } from './views'
import {
  blossom,
  boarding,
  foliage,
  grasscloth,
  mural,
  panelling,
  pinstripes,
  slats,
  sprigs,
  tall,
  trellis,
} from './walls'
import { boards, herringbone, timber } from './wood'

/**
 * Every texture by name: its size in metres and how it is painted. Pictures fill one square metre of texture
 * coordinates.
 */
const textures: Record<string, [metres: number, paint: Paint | Drawing]> = {
  oak: [1.2, timber('#c9a880', '#9a7550', 1.2)],
  ash: [1.2, timber('#dcc7a6', '#b99b76', 1.2)],
  whiteOak: [1.2, timber('#e3d6c3', '#c6b296', 1.2)],
  walnut: [1.2, timber('#85634c', '#493125', 1.2)],
  teak: [1.2, timber('#a8825b', '#765439', 1.2)],
  cherry: [1.2, timber('#9a6e59', '#6c4635', 1.2)],
  smokedOak: [1.2, timber('#5a4a3d', '#2f2620', 1.2)],
  blackWood: [1.2, timber('#34302d', '#1e1b19', 1.2)],
  weathered: [1.2, timber('#b5a894', '#8a7d6b', 1.2)],

  oakBoards: [2.4, boards('#cdb290', '#9d7e5d', 2.4, { rows: 16 })],
  paleBoards: [2.4, boards('#dfcfb8', '#bda588', 2.4, { rows: 14 })],
  honeyBoards: [2.4, boards('#bc9b73', '#886743', 2.4, { rows: 16 })],
  walnutBoards: [2.4, boards('#8a6b54', '#4f3729', 2.4, { rows: 18 })],
  greyBoards: [2.4, boards('#b7aea1', '#877d70', 2.4, { rows: 14 })],
  darkBoards: [2.4, boards('#5f4c3e', '#34271f', 2.4, { rows: 16 })],
  whiteBoards: [2.4, boards('#efebe3', '#d3cabc', 2.4, { rows: 16, vary: 0.1 })],
  oakHerringbone: [1.6, herringbone('#cfb18b', '#97744f', 1.6)],
  walnutHerringbone: [1.6, herringbone('#8e6e56', '#4f3729', 1.6)],
  deck: [2.4, boards('#b59270', '#83634a', 2.4, { rows: 18, gap: 7 })],

  linen: [0.5, linen],
  boucle: [0.6, boucle],
  velvet: [0.8, velvet],
  corduroy: [0.45, corduroy],
  tweed: [0.4, tweed],
  chevron: [0.5, chevron],
  tickingInk: [0.4, ticking('#4a5560')],
  ginghamSage: [0.4, gingham('#7f8f76')],
  blockPrintRust: [0.5, blockPrint('#a5614a')],
  blockPrintIndigo: [0.5, blockPrint('#4c6480')],
  blockPrintGreen: [0.5, blockPrint('#6f7f5c')],
  ikatClay: [0.8, ikat('#b07050')],
  ikatInk: [0.8, ikat('#3f5260')],
  knit: [0.4, knit],
  leather: [0.5, leather],
  wicker: [0.24, wicker],

  woolPlain: [1, pile('#e9dfce', '#cdb99b')],
  woolGrey: [1, pile('#b9b4ab', '#8f8a82')],
  woolStripes: [1, pile('#e9dfce', '#c3ab8b', stripes(6, 0.1))],
  woolLattice: [1, pile('#e8ddca', '#a98a68', lattice(2, 0.022))],
  woolInk: [1, pile('#efe8db', '#35322f', lattice(3, 0.03))],
  woolArcs: [1, pile('#e6d5bd', '#a85e40', arcs(2))],
  woolSage: [1, pile('#dfe0d2', '#87917a', arcs(3))],
  woolOcean: [1, pile('#dfe3e2', '#5c7583', stripes(4, 0.32))],
  woolFaded: [1, pile('#d5cdc2', '#7f8a91', ornament)],
  woolPlay: [1, pile('#f0e6d6', '#d99a6c', squares(2))],
  ...Object.fromEntries(Object.entries(rugs).map(([name, paint]): [string, [number, Paint]] => [name, [1, paint]])),
  jute: [0.5, jute('#d0b189', '#94714b')],
  sisal: [0.5, jute('#c9bda8', '#968872')],

  plaster: [2.5, plaster],
  roller: [0.8, roller],
  concrete: [2.4, concrete],
  whiteMarble: [1.8, marble('#f1eeea', '#a9a39b')],
  greenMarble: [1.8, marble('#3f5348', '#c3cfc4', 0.5)],
  blackMarble: [1.8, marble('#292726', '#c9bda9', 0.6)],
  roseMarble: [1.8, marble('#e2c9bb', '#9d6c5b', 0.6)],
  travertine: [1.2, travertine('#e3d6c0', '#b59d7c')],
  terrazzo: [0.7, terrazzo('#ece6dc', ['#b9a995', '#8e8a80', '#c98f6c', '#5f6a63', '#d9c3a1'])],
  darkTerrazzo: [0.7, terrazzo('#4a4a48', ['#c9bda9', '#7d7a74', '#a86b4b', '#e4ddd0'])],
  bricks: [1.2, bricks('#ad7559', '#814d3c', '#c7bfb3')],
  whiteBricks: [1.2, bricks('#f1ede5', '#dfd8cc', '#d5cec2')],
  slate: [1.2, checks(2, '#5d6264', '#535759')],
  tiles: [1.2, tiles({ columns: 6, rows: 6 })],
  largeTiles: [1.8, tiles({ columns: 3, rows: 3, joint: 0.008, vary: 0.02 })],
  metroTiles: [0.9, tiles({ columns: 6, rows: 12, shift: 0.5, joint: 0.05, wavy: 0.3 })],
  handmadeTiles: [0.8, tiles({ columns: 8, rows: 8, joint: 0.04, vary: 0.11, wavy: 1 })],
  stackedTiles: [0.8, tiles({ columns: 12, rows: 4, joint: 0.026, vary: 0.07, wavy: 0.6 })],
  mosaic: [0.5, tiles({ columns: 20, rows: 20, joint: 0.09, vary: 0.09, wavy: 0.3 })],
  terracottaTiles: [1.2, checks(4, '#b68164', '#a97357')],
  chessTiles: [1.2, checks(4, '#efeae0', '#3a3a38')],
  sandTiles: [1.2, checks(4, '#efe8da', '#cdb797')],

  sprigsSage: [1.1, sprigs(['#eee9dc', '#9dab8d', '#6f7f66'])],
  sprigsNight: [1.1, sprigs(['#33413f', '#8f9c80', '#5f7163'])],
  sprigsRose: [1.1, sprigs(['#f3e6dc', '#cf9a86', '#a86b58'])],
  scallopsGold: [0.8, scallops(['#e9e3d5', '#b99a62'])],
  scallopsInk: [0.8, scallops(['#2f3b45', '#b9a070'])],
  bandsSand: [0.8, bands(['#f3ecdf', '#dfcfb6'])],
  bandsBlue: [0.8, bands(['#eef0ee', '#a9bbc4'])],
  bandsBlush: [0.8, bands(['#f6ebe4', '#e3bfae'])],

  panelling: [tall, panelling()],
  wainscotSage: [tall, panelling('#b3bba3')],
  wainscotBlue: [tall, panelling('#a3b4bc')],
  wainscotClay: [tall, panelling('#d3b19a')],
  oakSlats: [1.2, slats('#caab84', '#947250', 1.2)],
  walnutSlats: [1.2, slats('#88674f', '#4a3226', 1.2)],
  boarding: [1.2, boarding],
  grasscloth: [1.8, grasscloth],
  muralValley: [tall, mural(['#ece5d6', '#e6dccb', '#7d8577'])],
  muralDawn: [tall, mural(['#f1e2d3', '#ecd6c4', '#8c7a76'], 5)],
  muralNight: [tall, mural(['#3f535a', '#52686c', '#1d2a30'], 9)],
  foliageNight: [1.8, foliage(4, ['#22332f', '#5f8068', '#3f6656', '#8fa07a'])],
  foliageMist: [1.8, foliage(8, ['#efebdf', '#a9b8a3', '#c3cbb3', '#8fa596'])],
  blossomJade: [tall, blossom(5, ['#b9cabf', '#7d6a58', '#6f8a68', '#f7efe8', '#c98468'])],
  blossomRose: [tall, blossom(8, ['#ecd6c8', '#8a6a5a', '#8a9a78', '#fbf4ee', '#5f8a96'])],
  pinstripesSand: [0.9, pinstripes('#f1eadd', '#c3ad8c')],
  pinstripesInk: [0.9, pinstripes('#2f3b45', '#7f8d92')],
  trellisClay: [0.9, trellis('#f3eadd', '#c08a6a')],
  trellisSage: [0.9, trellis('#a9b39d', '#eee9db')],

  grass: [2, lawn],
  gravel: [0.9, pebbled(['#d3c8b6', '#b3a792', '#c9bba3', '#a1968a', '#ded6c8'])],

  artHills: [1, hills(['#f0e7d8', '#c97b4a', '#c8b28f', '#9c8f73', '#6d6d57', '#454a41'], 5)],
  artDunes: [1, hills(['#f3e3d2', '#e0a15f', '#e3c19a', '#cf9a72', '#b06f50', '#7d4a3a'], 9)],
  artPebbles: [1, pebbles(['#efe6d6', '#b5653f', '#71745a', '#d6b27c'], 3)],
  artPebblesBlue: [1, pebbles(['#eeeae1', '#3f5d73', '#c9a26b', '#a9bcc1'], 6)],
  artStrokes: [1, strokes(['#efe8da', '#3a3835'])],
  artBranch: [1, branch(['#f2ecdf', '#8c9a72', '#56644a'])],

  ...Object.fromEntries(Object.entries(prints).map(([name, print]): [string, [number, Drawing]] => [name, [1, print]])),

  garden: [1, garden],
  park: [1, park],
  autumn: [1, autumn],
  sea: [1, sea],
  hills: [1, hillside],
  roofs: [1, roofs],
  street: [1, street],
  woods: [1, woods],
  winter: [1, winter],
  dusk: [1, dusk],
}

/**
 * Names come in the order of the table. A rug or print that shares its name with an earlier entry
 * takes that entry's place without adding a second name, because a later spread overwrites the
 * value and keeps the position.
 */
export const textureNames = Object.keys(textures)
/**
 * Asks the table alone, so it says nothing about brought textures. `Object.hasOwn` keeps words
 * such as `toString`, which every object inherits, from counting as textures.
 */
export const isPainted = (name: string) => Object.hasOwn(textures, name)

/**
 * Keyed by name and size together, so `oak` at 128 and `oak` at 1024 are two separate entries.
 * Nothing here removes an entry, so each new size that is asked for stays in memory.
 */
const made = new Map<string, Texture>()

/**
 * Does the work anew at each call and stores nothing itself, so callers who want the same texture
 * again should go through `texture`. It gives back the result directly, which means that a large
 * size holds up the caller until the baking is done.
 */
export function paintTexture(name: string, size: number): Texture {
  const brought = broughtTexture(name, size)
  // A brought texture wins over a painted one of the same name, and it may have a name that the
  // table lacks. For that reason the check for unknown names has to come after this line.
  if (brought) return brought
  const known = textures[name]
  // Throwing here means that `texture` never reaches its `set`: a wrong name leaves no entry
  // behind, and asking again throws again.
  if (!known) throw new Error(`No texture is called "${name}"`)
  // The entry is a pair: the metres come first and the painter second. The metres travel with the
  // texture, since the test beside this file reads them back to tell wall-high textures from the
  // others.
  return bake(size, known[0], known[1])
}

/** Painted at the first call for a name and size, and kept. Half the size costs a quarter of the time. */
export function texture(name: string, size = 1024): Texture {
  // The size is part of the key even when it is left out by the caller: `texture('oak')` and
  // `texture('oak', 1024)` both look for `oak 1024` and share one entry.
  const key = `${name} ${size}`,
    found = made.get(key) ?? paintTexture(name, size)
  // On a hit this writes the same object back under the same key, which changes nothing.
  made.set(key, found)
  // Callers with the same name and size get the very same object. Whoever changes its pixels or
  // settings changes them for the others too.
  return found
}
