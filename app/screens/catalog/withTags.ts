import type { CategoryRecord } from '@/models/catalog/catalogRecords'

/**
 * The families that have one of the tags, themselves or in one of their categories. Without a tag, or with "all", every
 * family.
 */
export function withTags<Family extends { categories: readonly CategoryRecord[] }>(
  families: readonly Family[],
  tags: readonly string[],
): readonly Family[] {
  if (!tags.length || tags[0] === 'all') return families
  const isTagged = (category: CategoryRecord) => category.tags?.some(tag => tags.includes(tag))
  return families.filter(family =>
    family.categories.some(category => isTagged(category) || category.categories?.some(isTagged)),
  )
}
