/*
 * Turns the category trees of catalog records into two shapes. convertFamily gives a family with a
 * single level of categories, each holding the tag ids found on it or gathered from below it,
 * while convertBuildCategory keeps the nesting. Both take the ids out of tag texts through
 * getTags.
 */
import type { Category, Family } from './types'

/** A category of the catalog. */
export interface CatalogCategory {
  id: string
  name: string
  tags: string[]
}
export interface CatalogFamily {
  id?: string
  name: string
  picto: string
  type: 'furniture'
  categories: CatalogCategory[]
}
export interface BuildCategory {
  name: string
  tags?: string[]
  categories?: BuildCategory[]
}
export interface BuildFamily {
  name: string
  picto: string
  type?: 'furniture' | 'material'
  categories: BuildCategory[]
}

/** The id in a tag such as "204;Sofas". */
export const getTag = (text: string): string | undefined =>
  text.includes(';') ? text.slice(0, text.indexOf(';')) : undefined
/**
 * Texts without a semicolon are dropped, so the result can be shorter than the input.
 */
export const getTags = (texts: readonly string[]): string[] => texts.map(getTag).filter(tag => tag !== undefined)

/** The tags of two families whose records lack them. */
const untagged: Record<string, string> = { bedroom: '16', baby_kids: '56' }

/**
 * A family tagged "204;Sofas" gets the id "204", and its categories "204-1", "204-2" and so on.
 * "0" is for a family that has no tag and is not in `untagged`.
 */
export function convertFamily({ familyName, picto, tag, categories }: Family): CatalogFamily {
  const id = tag ? getTag(tag) : (untagged[familyName] ?? '0')
  return {
    id,
    name: familyName,
    picto,
    type: 'furniture',
    categories: categories.map((category, position) => convertCategory(category, position, id)),
  }
}

export const convertCategory = (
  { categoryName, tags, categories }: Category,
  position: number,
  familyId: string | undefined,
): CatalogCategory => ({
  id: `${familyId}-${position + 1}`,
  name: categoryName,
  tags: tags ? getTags(tags) : getSubCategoriesTags(categories ?? []),
})

/**
 * A category with its own tags, even an empty list, ends the descent there.
 */
export const getSubCategoriesTags = (categories: readonly Category[]): string[] =>
  categories.flatMap(({ tags, categories: below }) => (tags ? getTags(tags) : getSubCategoriesTags(below ?? [])))

export const convertBuildCategory = ({ categoryName, tags, categories }: Category): BuildCategory => ({
  name: categoryName,
  ...(tags && { tags: getTags(tags) }),
  categories: categories?.map(convertBuildCategory),
})
