import type { FamilyModel } from './FamilyModel'
import type { CategoryRecord, FamilyRecord } from './catalogRecords'

const petsStuff: CategoryRecord = { name: 'pets_stuff', tags: ['322'] }

/** Things for pets take the place of the aquariums that the family files still offer. */
export const withPetsStuff = (families: readonly FamilyRecord[]): FamilyRecord[] =>
  families.map(family => ({
    ...family,
    categories: family.categories?.map(category => {
      const place = category.name === 'home_decor' ? category.categories?.findIndex(isAquarium) : undefined
      return place === undefined || place < 0
        ? category
        : { ...category, categories: category.categories?.map((shelf, i) => (i === place ? petsStuff : shelf)) }
    }),
  }))
const isAquarium = ({ name }: CategoryRecord): boolean => name === 'aquarium'

/** Decoration is shown by where it goes; the rest of its file are materials. */
export const isDecoration = ({ picto }: FamilyRecord): boolean => Boolean(picto?.startsWith('decoration'))

/** The tags of all shelves; a shelf without tags has shelves with tags below it. */
export const tagsOf = ({ categories = [] }: FamilyRecord): string[] =>
  categories.flatMap(({ tags, categories: below = [] }) => tags ?? below.flatMap(shelf => shelf.tags ?? []))

/** Where a piece of furniture stands in the catalog. */
export interface CategoryInfo {
  familyId?: string
  categoryIndex?: number
  categoryName?: string
}
export function categoryOf(families: readonly FamilyModel[], tag: string): CategoryInfo {
  for (const { id: familyId, categories } of families) {
    const categoryIndex = categories.findIndex(({ tags }) => tags?.includes(tag))
    if (categoryIndex >= 0) return { familyId, categoryIndex, categoryName: categories[categoryIndex].name }
  }
  return {}
}

export interface DecoCategoryInfo {
  familyIndex?: number
  categoryIndex?: number
  /** Absent when the category itself has the tag. */
  subCategoryIndex?: number
  categoryName?: string
}
export function decoCategoryOf(families: readonly FamilyModel[], tag: string): DecoCategoryInfo {
  for (const [familyIndex, family] of families.entries())
    for (const [categoryIndex, { name, tags, categories = [] }] of family.categories.entries()) {
      if (tags?.includes(tag)) return { familyIndex, categoryIndex, categoryName: name }
      const subCategoryIndex = tags ? -1 : categories.findIndex(shelf => shelf.tags?.includes(tag))
      if (subCategoryIndex >= 0)
        return { familyIndex, categoryIndex, subCategoryIndex, categoryName: categories[subCategoryIndex].name }
    }
  return {}
}
