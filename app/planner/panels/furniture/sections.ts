/*
 * Decides where a furniture parameter appears in the panel and with what kind of control it is
 * edited. The two decisions are independent: grouping looks at the id and the type, the control at
 * the type and the possible values. A type that neither knows, such as a string, gets no section
 * and no control.
 */
import type { TextKey } from '@/i18n/translate'
import { type FurnitureParameter, ParameterTypes } from '@/services/planner/vocabulary'

const titles = {
  lights: 'planner.lights',
  options: 'planner.options',
  dimensions: 'planner.dimensions',
  style: 'planner.style',
  lightColor: 'planner.lightColor',
} satisfies Record<string, TextKey>
type SectionName = keyof typeof titles

export interface Section<Parameter> {
  title: TextKey
  data: Parameter[]
}

const { LENGTH, INTEGER, BOOLEAN, COLOR, MATERIAL, PRODUCT } = ParameterTypes

function sectionOf({ id, type }: FurnitureParameter): SectionName | undefined {
  // Must come before the types: `light-intensity` is an integer and would otherwise land in the
  // options.
  if (id.endsWith('-intensity')) return 'lights'
  if (type === BOOLEAN || type === INTEGER || type === PRODUCT) return 'options'
  if (type === LENGTH) return 'dimensions'
  if (type === MATERIAL) return 'style'
  if (type === COLOR) return 'lightColor'
  return undefined
}

/** Groups parameters into sections, in the order of their first parameters. */
export function sectionsOf<Parameter extends FurnitureParameter>(
  parameters: readonly Parameter[],
): Section<Parameter>[] {
  // A Map keeps the place of a key that is set again, so later parameters don't move their
  // section.
  const sections = new Map<SectionName, Section<Parameter>>()
  for (const parameter of parameters) {
    const name = sectionOf(parameter)
    if (!name) continue
    const section = sections.get(name) ?? { title: titles[name], data: [] }
    section.data.push(parameter)
    sections.set(name, section)
  }
  return [...sections.values()]
}

export type Control = 'segments' | 'choices' | 'number' | 'color' | 'product'

/** The control for a parameter. */
export function controlOf({ type, possibleValues: { set, range } }: FurnitureParameter): Control | undefined {
  switch (type) {
    case LENGTH:
    case INTEGER: {
      const choices = set?.length ?? 0
      const hasTags = Boolean(range?.tagIds?.length)
      // Tags stand for choices that the set doesn't list, so two values plus a tag aren't a plain
      // pair.
      if (type === INTEGER && choices === 2 && !hasTags) return 'segments'
      return choices || hasTags ? 'choices' : 'number'
    }
    case COLOR:
      return 'color'
    case BOOLEAN:
      return 'segments'
    case PRODUCT:
    case MATERIAL:
      return 'product'
    default:
      return undefined
  }
}
