import { isMissing, translate } from '@/i18n/translate'
import type { TagsModel } from '@/models/feed/MediaModel'
import type { FeedEntry } from '@/navigation/mediaRoutes'

export type TagFilter = NonNullable<FeedEntry['initialFilter']>

/** The tags of a picture that have a name, each with the filter that shows pictures like it. */
export function tagsToShow(
  tags: TagsModel | null,
  productBrand: string | null | undefined,
  product: string | undefined,
  material: string | undefined,
): { id: string; text: string; filter: TagFilter }[] {
  const { roomTag, styleTag, colorTag, materialBrandTag } = tags ?? {}
  const all = [
    { id: 'roomTagBT', text: tagName('room', roomTag), filter: { roomTag: roomTag ?? undefined } },
    { id: 'productBrandTagBT', text: product, filter: { brandTag: productBrand ?? undefined } },
    {
      id: 'materialBrandTagBT',
      text: material === product ? undefined : material,
      filter: { brandTag: materialBrandTag ?? undefined },
    },
    { id: 'styleTagBT', text: tagName('style', styleTag), filter: { styleTag: styleTag ?? undefined } },
    { id: 'colorTagBT', text: tagName('color', colorTag), filter: { colorTag: colorTag ?? undefined } },
  ]
  return all.flatMap(({ text, ...tag }) => (text ? { ...tag, text } : []))
}

/** The name of a tag; undefined if the app has no text for it. */
function tagName(kind: 'room' | 'style' | 'color', tag: string | null | undefined): string | undefined {
  const name = tag ? translate(`taxonomy.tag.${kind}.${tag}` as 'taxonomy.tag.room.1') : undefined
  return name && !isMissing(name) ? name : undefined
}
