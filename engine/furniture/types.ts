/**
 * What every kind of thing that can stand in a room tells about itself. A kind is built from its values alone, without
 * a page or a graphics library, so the planner, the thumbnails, the photographs and Node.js all get the same thing.
 *
 * Sizes in values are mm, as in a plan. What `build` answers is in metres: x to the right, y up, z towards the front
 * (a sofa looks to +z, its back stands against a wall at -z). The origin lies under the middle of the thing.
 */
export interface Kind {
  /** as in a product's `shape.kind` */
  id: string
  name: Names
  place: Standing
  /** every kind but a covering has `width`, `depth` and `height` */
  parameters: Parameter[]
  /** Fits `width` × `height` × `depth`. Values that are missing take the parameter's default. */
  build(values: ShapeValues, detail: Detail): Built
}

export type Lang = 'en' | 'fr' | 'es' | 'de' | 'pt'
export type Names = Record<Lang, string>

/**
 * Where it goes: on the floor; on a wall (its back at -depth/2 touches it, `altitude` says how high its lower edge
 * hangs); under the ceiling (its top touches it); on top of other things; in a hole of a wall (z = 0 is the middle of
 * the wall).
 */
export type Standing = 'floor' | 'wall' | 'ceiling' | 'top' | 'opening'

/** Thing seen from afar, about 250 triangles; while planning, 500 to 2,000; in a photograph, as many as it takes. */
export type Detail = 'far' | 'planner' | 'photo'

interface Described {
  id: string
  name: Names
}
export type Parameter =
  | (Described & { type: 'length'; default: number; min: number; max: number }) // mm
  | (Described & { type: 'integer'; default: number; min: number; max: number })
  | (Described & { type: 'boolean'; default: boolean })
  | (Described & { type: 'choice'; default: string; options: { value: string; name: Names }[] })
  | (Described & { type: 'color'; default: number }) // 0xRRGGBB
  | (Described & { type: 'material'; default: Finish })
  // a part that can be exchanged: its forms are products of that kind. `own` is what each style comes with; a style
  // without an entry has no such part
  | (Described & { type: 'accessory'; default: string; kind: string; own: Readonly<Record<string, string>> })

export type ShapeValues = Record<string, number | boolean | string>

/**
 * How a surface looks, in one text: a texture's name, a colour, or a texture tinted by a colour: "oak", "#f4efe6",
 * "linen #a85c3e". A covering of the catalog carries one as `shape.values.finish`; where a plan names such a product
 * for a material parameter, put its finish into the values before building.
 */
export type Finish = string

export interface Built {
  /** one per material */
  parts: Part[]
  /** where a lamp shines from; empty for everything else */
  lights: LightSource[]
}

export interface Part {
  positions: Float32Array
  normals: Float32Array
  /** in metres: divide by the texture's `metres` */
  uvs: Float32Array
  indices: Uint32Array
  material: Material
}

export interface Material {
  /** the same text = the same material, also across things: share it */
  key: string
  /** 0xRRGGBB, multiplied with the texture */
  color: number
  texture?: string
  /** how strongly the texture's relief shows, 1 = as made */
  relief: number
  roughness: number
  metalness: number
  /** textiles: light on their edges, 0 to 1 */
  sheen: number
  /** cloth, paper and leaves: the part of the light that shines through, 0 to 1; seen from both sides */
  thin: number
  /** glass below 1 */
  opacity: number
  /** lamp shades and screens shine by themselves, 0 = not. A lamp that is off gets 0 */
  glow: number
}

export interface LightSource {
  x: number
  y: number
  z: number
  watt: number
  radius: number
  color: number
}

/** A texture's pixels, made by code. Repeats without a seam every `metres` in both directions. */
export interface Texture {
  size: number
  metres: number
  /** sRGB, four bytes per pixel, first row on top */
  color: Uint8ClampedArray
  /** tangent space, green up */
  normal: Uint8ClampedArray
}
