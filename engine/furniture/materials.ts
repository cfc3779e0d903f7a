/*
 * Turns the short text that names a finish into the full set of numbers by which a surface is
 * drawn. `material` splits the text into a name and a colour, finds the name's look in the table
 * or by its prefix, and lays that look over common defaults. Results stay in one map for the life
 * of the module, so equal texts give the same object. `finishOr` adds a second choice for texts
 * that `material` refuses.
 */
import { isBrought } from './textures/brought'
import { textureNames } from './textures/textures'
import type { Finish, Material } from './types'

/**
 * Only what differs from the defaults in `material`. The key is left out because it comes from the
 * finish text.
 */
type Look = Partial<Omit<Material, 'key'>>

const textile: Look = { roughness: 0.95, sheen: 0.5 }
const wood: Look = { roughness: 0.5 }
const floor: Look = { roughness: 0.42, relief: 0.7 }
const glazed: Look = { roughness: 0.22 }
const wool: Look = { roughness: 1, sheen: 0.5 }
const picture: Look = { roughness: 0.85, relief: 0 }

/** How the surfaces behave in light. A name without a texture is a plain material. */
const looks: Record<string, Look> = {
  oak: wood,
  ash: wood,
  whiteOak: wood,
  walnut: { roughness: 0.42 },
  teak: wood,
  cherry: { roughness: 0.4 },
  smokedOak: wood,
  blackWood: wood,
  weathered: { roughness: 0.8 },
  oakBoards: floor,
  paleBoards: floor,
  honeyBoards: floor,
  walnutBoards: floor,
  greyBoards: floor,
  darkBoards: floor,
  whiteBoards: floor,
  oakHerringbone: floor,
  walnutHerringbone: floor,
  deck: { roughness: 0.75 },
  linen: textile,
  boucle: { ...textile, relief: 0.45 },
  velvet: { roughness: 0.7, sheen: 1 },
  knit: textile,
  corduroy: { ...textile, sheen: 0.8 },
  tweed: textile,
  chevron: textile,
  leather: { roughness: 0.46 },
  wicker: { roughness: 0.75 },
  plaster: { roughness: 0.95, relief: 0.8 },
  roller: { roughness: 0.9 },
  concrete: { roughness: 0.8 },
  whiteMarble: glazed,
  greenMarble: glazed,
  blackMarble: glazed,
  roseMarble: glazed,
  travertine: { roughness: 0.45 },
  terrazzo: { roughness: 0.3 },
  darkTerrazzo: { roughness: 0.3 },
  tiles: glazed,
  largeTiles: { roughness: 0.38 },
  metroTiles: { roughness: 0.14 },
  handmadeTiles: { roughness: 0.14 },
  stackedTiles: { roughness: 0.16 },
  mosaic: { roughness: 0.2 },
  terracottaTiles: { roughness: 0.6 },
  chessTiles: { roughness: 0.3 },
  sandTiles: { roughness: 0.3 },
  slate: { roughness: 0.55 },
  bricks: { roughness: 0.95 },
  whiteBricks: { roughness: 0.9 },
  panelling: { roughness: 0.6 },
  wainscotSage: { roughness: 0.8 },
  wainscotBlue: { roughness: 0.8 },
  wainscotClay: { roughness: 0.8 },
  boarding: { roughness: 0.6 },
  oakSlats: { roughness: 0.55 },
  walnutSlats: { roughness: 0.5 },
  grasscloth: { roughness: 0.95 },

  jute: { roughness: 1 },
  sisal: { roughness: 1 },

  lacquer: { roughness: 0.38 },
  ceramic: { color: 0xf4f1ea, roughness: 0.16 },
  enamel: { color: 0xf6f5f1, roughness: 0.1 },
  clay: { color: 0xc9b49b, roughness: 0.85, texture: 'plaster', relief: 1.6 },
  plastic: { color: 0xe9e6df, roughness: 0.42 },
  rubber: { color: 0x2a2827, roughness: 0.9 },
  blackMetal: { color: 0x1f1d1c, roughness: 0.45, metalness: 0.6 },
  whiteMetal: { color: 0xefece5, roughness: 0.4, metalness: 0.1 },
  brass: { color: 0xb8935a, roughness: 0.28, metalness: 1 },
  copper: { color: 0xb8704f, roughness: 0.3, metalness: 1 },
  steel: { color: 0xc4c3bf, roughness: 0.32, metalness: 1 },
  chrome: { color: 0xdadada, roughness: 0.08, metalness: 1 },
  mirror: { color: 0xe9eeee, roughness: 0.02, metalness: 1 },
  glass: { color: 0xe6f0ee, roughness: 0.03, opacity: 0.22 },
  glassPane: { color: 0xeef5f4, roughness: 0.03, opacity: 0.1 },
  frosted: { color: 0xeef2f0, roughness: 0.5, opacity: 0.6 },
  water: { color: 0x9fc3c4, roughness: 0.03, opacity: 0.5 },
  blackGlass: { color: 0x0f0f10, roughness: 0.06 },
  screen: { color: 0x121315, roughness: 0.14 },
  paper: { color: 0xf1ebdf, roughness: 0.9 },
  shade: { color: 0xfff1dc, roughness: 0.9, thin: 0.6, glow: 1 },
  opal: { color: 0xfff4e4, roughness: 0.3, glow: 1.4 },
  flame: { color: 0xffb35c, roughness: 1, glow: 3 },
  sheer: { color: 0xf6f1e8, roughness: 0.95, texture: 'linen', thin: 0.7, sheen: 0.3 },
  drape: { color: 0xefe6d7, roughness: 0.95, texture: 'linen', thin: 0.45, sheen: 0.5 },
  leaf: { color: 0x5f7045, roughness: 0.5, thin: 0.35 },
  petal: { color: 0xe9c9b4, roughness: 0.7, thin: 0.4 },
  dryGrass: { color: 0xc8ab7c, roughness: 0.9, thin: 0.3 },
  bark: { color: 0x6d5a45, roughness: 0.9 },
  soil: { color: 0x33281f, roughness: 1 },
  skirting: { color: 0xf2eee6, roughness: 0.5 },
}

const painted = new Set(textureNames)
/**
 * Keyed by the whole text, so `oak` and `oak #ff0000` are two entries. Callers share the stored
 * object, and changing it would change each later use of that finish.
 */
const known = new Map<Finish, Material>()

export function material(finish: Finish): Material {
  let found = known.get(finish)
  if (found) return found
  // `oak #804020` gives the name `oak` and the tint `#804020`. A lone `#804020` becomes lacquer in
  // that colour, and a lone `oak` has no tint.
  const [first, second] = finish.split(' ')
  const name = first.startsWith('#') ? 'lacquer' : first,
    tint = first.startsWith('#') ? first : second
  // The table goes first, so an entry there beats the prefix rules. `Object.hasOwn` keeps a name
  // such as `constructor` from finding what objects inherit. A name known only by its texture gets
  // an empty look, which still counts as found, and so takes the defaults alone.
  const look =
    (Object.hasOwn(looks, name) ? looks[name] : undefined) ??
    (name.startsWith('wool')
      ? wool
      : /^(ticking|gingham|blockPrint|ikat)/.test(name)
        ? textile
        : name.startsWith('art') || isBrought(name)
          ? picture
          : painted.has(name)
            ? {}
            : undefined)
  // Thrown before anything is stored, so an unknown name is looked up anew each time.
  if (!look) throw new Error(`No finish is called "${name}"`)
  // Later lines win: defaults, then the look, then the tint. `sheer` thus keeps its `linen`
  // texture, and `brass #ff0000` stays metal with roughness 0.28 but has the colour 0xff0000.
  found = {
    key: finish,
    color: 0xffffff,
    texture: painted.has(name) || isBrought(name) ? name : undefined,
    relief: 1,
    roughness: 0.8,
    metalness: 0,
    sheen: 0,
    thin: 0,
    opacity: 1,
    glow: 0,
    ...look,
    ...(tint ? { color: parseInt(tint.slice(1), 16) } : {}),
  }
  known.set(finish, found)
  return found
}

/** A plan may name a finish that this build no longer has. */
export function finishOr(finish: Finish, fallback: Finish): Material {
  try {
    return material(finish)
  } catch {
    // Outside the `try`, so a fallback that is unknown too still throws.
    return material(fallback)
  }
}

/** Names that a material parameter may carry. */
export const finishNames = [...new Set([...Object.keys(looks), ...textureNames])]
