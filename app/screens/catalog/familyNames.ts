import { translateName } from '@/i18n/translate'
import type { FamilyRecord } from '@/models/catalog/catalogRecords'

/** Families of materials have an id, and the texts name them by it; all others are named as the server does. */
export const nameOfFamily = ({ type, name, id }: Pick<FamilyRecord, 'type' | 'name' | 'id'>): string =>
  type === 'material' && id
    ? translateName('taxonomy.tag.materialFamilies', id)
    : translateName('catalog.category', name)

export const nameOfCategory = ({ name }: { name: string }): string => translateName('catalog.category', name)
