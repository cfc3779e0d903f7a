import { translateName } from '@/i18n/translate'
import type { FamilyRecord } from '@/models/catalog/catalogRecords'

/**
 * The name of a family. Families of materials are named by texts of the app, found by their id; all others as the
 * server names them.
 */
export const nameOfFamily = ({ type, name, id }: Pick<FamilyRecord, 'type' | 'name' | 'id'>): string =>
  type === 'material' && id
    ? translateName('taxonomy.tag.materialFamilies', id)
    : translateName('catalog.category', name)

export const nameOfCategory = ({ name }: { name: string }): string => translateName('catalog.category', name)
