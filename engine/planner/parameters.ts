import { languageOf } from './texts'
import { type FurnitureParameter, ParameterTypes } from '../../app/services/planner/vocabulary'
import { bulbs, styleOf } from '../furniture/kind'
import type { Parameter } from '../furniture/types'
import { isRef, kindOf } from '../plan/products'
import { valuesOf, type ProductInfo } from '../plan/products'
import type { Item, Opening, Values } from '../plan/types'
import { lengthText, readLength } from '../plan/units'
import { type Look } from '../view'

const sizes = ['width', 'depth', 'height']
/** The type tags of the materials for doors and windows: paint, wood, stone, textiles. Furniture takes any material. */
export const openingTags = [357, 355, 364, 354]
/** The type tags of what can be framed: users' own materials, pictures and fabrics, and wallpapers. */
const pictureTags = [610, 611, 612, 356]

/** The parameters of a piece that the user may change, in their language and unit. */
export function parametersOf(product: ProductInfo, thing: Item | Opening, look: Look): FurnitureParameter[] {
  const kind = kindOf(product)
  // A lamp that nobody has switched yet is off, whatever it is sold with.
  const values: Values = { ...valuesOf(product, thing), ...(isLamp(product) && { [lampSwitch]: isLit(thing) }) }
  const { x: width, z: height } = 'size' in thing ? thing.size : product.size
  const style = styleOf(kind?.parameters ?? [], values.style)
  const accessoriesOf = (id: string) => [...(product.accessories?.[id] ?? [])]
  return [
    ...(kind?.parameters ?? standard(product))
      // Every lamp can be switched, whatever else of it is fixed.
      .filter(p => (product.editable.has(p.id) && p.id !== 'seed') || p.id === lampSwitch)
      .filter(p => p.type !== 'accessory' || p.own[style])
      .map(p => paramOf(p, thing.values[p.id] ?? product.coverings?.[p.id] ?? values[p.id], look))
      .map(p => (p.type === ParameterTypes.PRODUCT ? { ...p, possibleValues: { set: accessoriesOf(p.id) } } : p))
      .map(p => (p.id === 'image' ? { ...p, ...framed(width, height) } : p)),
    ...(isLamp(product) ? [paramOf(bulb, values[bulb.id], look)] : []),
  ]
}

/** A picture comes in the shape of its frame, in centimetres. */
const framed = (width: number, height: number) => ({
  possibleValues: { set: [], range: { tagIds: pictureTags } },
  context: { width: width / 10, height: height / 10 },
})

/** Every lamp takes any of the bulbs. */
export const bulb: Parameter = {
  id: 'light-color',
  type: 'color',
  name: {
    en: 'Light colour',
    fr: 'Couleur de la lumière',
    es: 'Color de la luz',
    de: 'Lichtfarbe',
    pt: 'Cor da luz',
  },
  default: bulbs[1],
}

/** Kept on the item itself, as all lamps of a level are switched together too. */
const lampSwitch = 'light-switch'
const isLit = (thing: Item | Opening) => 'lightOn' in thing && Boolean(thing.lightOn)
export const isLamp = (product: ProductInfo | undefined) =>
  Boolean(kindOf(product)?.parameters.some(p => p.id === lampSwitch))

const names = {
  en: ['Width', 'Depth', 'Height'],
  fr: ['Largeur', 'Profondeur', 'Hauteur'],
  es: ['Ancho', 'Fondo', 'Alto'],
  de: ['Breite', 'Tiefe', 'Höhe'],
  pt: ['Largura', 'Profundidade', 'Altura'],
}

/** Products without a shape of ours still have a size. */
const standard = (product: ProductInfo): Parameter[] =>
  sizes.map((id, i) => ({
    id,
    type: 'length',
    name: Object.fromEntries(
      Object.entries(names).map(([language, words]) => [language, words[i]]),
    ) as Parameter['name'],
    default: [product.size.x, product.size.y, product.size.z][i],
    min: 10,
    max: 20_000,
  }))

function paramOf(parameter: Parameter, value: unknown, look: Look): FurnitureParameter {
  const language = languageOf(look.language)
  const base = {
    id: parameter.id,
    displayName: parameter.name[language],
    displayValues: {},
    possibleValues: { set: [] },
  }
  switch (parameter.type) {
    case 'length': {
      const mm = Number(value ?? parameter.default)
      const range = look.imperial ? undefined : { min: parameter.min / 10, max: parameter.max / 10 }
      return {
        ...base,
        type: ParameterTypes.LENGTH,
        currentValue: look.imperial ? lengthText(mm, true) : Math.round(mm) / 10,
        possibleValues: { set: [], range },
      }
    }
    case 'integer':
      return {
        ...base,
        type: ParameterTypes.INTEGER,
        currentValue: Number(value ?? parameter.default),
        possibleValues: { set: [], range: { min: parameter.min, max: parameter.max } },
      }
    case 'boolean':
      return {
        ...base,
        type: ParameterTypes.BOOLEAN,
        currentValue: Boolean(value ?? parameter.default),
        possibleValues: { set: [true, false] },
      }
    case 'choice': {
      // The panel shows choices for numbers only: they travel as positions in the list.
      const at = parameter.options.findIndex(o => o.value === (value ?? parameter.default))
      return {
        ...base,
        type: ParameterTypes.INTEGER,
        currentValue: Math.max(0, at),
        possibleValues: { set: parameter.options.map((_, i) => i) },
        displayValues: Object.fromEntries(parameter.options.map((o, i) => [String(i), o.name[language]])),
      }
    }
    case 'color':
      return {
        ...base,
        type: ParameterTypes.COLOR,
        currentValue: Number(value ?? parameter.default),
        possibleValues: { set: bulbs },
      }
    case 'material':
      return {
        ...base,
        type: ParameterTypes.MATERIAL,
        currentValue: isRef(value) ? value : { dbId: '', type: 'productMaterial' },
        possibleValues: { set: [] },
      }
    case 'accessory':
      return {
        ...base,
        type: ParameterTypes.PRODUCT,
        currentValue: isRef(value) ? value : { dbId: '', type: 'productFurniture' },
      }
  }
}

export interface Changes {
  values: Values
  /** mm */
  size: { width?: number; depth?: number; height?: number }
  lightOn?: boolean
  /** A length was outside of what the piece allows and was cut to it. */
  wasCut: boolean
}

/**
 * Reads the values that the app sends when the panel has closed. Unreadable texts and emptied choices change nothing.
 */
export function changesOf(params: FurnitureParameter[], product: ProductInfo | undefined, imperial: boolean): Changes {
  const changes: Changes = { values: {}, size: {}, wasCut: false }
  for (const { id, currentValue } of params) {
    if (id === lampSwitch) {
      changes.lightOn = currentValue === true
      continue
    }
    const own = kindOf(product)?.parameters ?? (product ? standard(product) : [])
    const parameter = id === bulb.id ? bulb : own.find(p => p.id === id)
    if (!parameter) continue
    if (parameter.type === 'length') {
      const read = readLength(currentValue, imperial)
      if (read === undefined) continue
      const mm = Math.min(parameter.max, Math.max(parameter.min, read))
      changes.wasCut ||= Math.abs(mm - read) > 1
      if (sizes.includes(id)) changes.size[id as keyof Changes['size']] = mm
      else changes.values[id] = mm
    } else if (parameter.type === 'choice')
      changes.values[id] = parameter.options[Number(currentValue)]?.value ?? parameter.default
    else if (parameter.type === 'material' || parameter.type === 'accessory') {
      if (isRef(currentValue) && currentValue.dbId) changes.values[id] = currentValue
    } else if (parameter.type === 'boolean') changes.values[id] = currentValue === true
    else {
      const number = Number(currentValue)
      if (Number.isFinite(number)) changes.values[id] = number
    }
  }
  return changes
}
