import { useState } from 'react'

import type { TabItem } from '@/components'
import { translate, translateName } from '@/i18n/translate'
import type { ParameterType } from '@/models/catalog/ParameterStore'
import { useUserStore } from '@/models/stores'
import { useNeeded } from '@/models/useNeeded'
import { Logger } from '@/services/Logger'
import { laterCalls } from '@/services/api/laterCalls'
import { ParameterTypes } from '@/services/planner/vocabulary'

import type { EditedParameter } from '../editedParameter'

/** One tab of the materials. */
export interface MaterialChooserRoute extends TabItem {
  title: string
  dbIds: string[]
  tagIds: number[]
  /** In the order in which they are fetched. */
  materialParameterTypes: ParameterType[]
  /** The user can add pictures of their own. */
  uploadButton: boolean
}

/** Type tags of parts that take a picture rather than a material. */
const pictureTags = [610, 611, 612]

/** The tabs for a parameter that says which materials suit it; undefined for one that takes any. */
function routesOf({ type, possibleValues }: EditedParameter): MaterialChooserRoute[] | undefined {
  const set = possibleValues.set ?? []
  const tagIds = possibleValues.range?.tagIds ?? []
  if (tagIds.some(id => pictureTags.includes(id))) {
    const tab = (key: string, title: string, ...materialParameterTypes: ParameterType[]) => ({
      key,
      title,
      dbIds: [],
      tagIds,
      materialParameterTypes,
      uploadButton: materialParameterTypes.includes('userProductMaterial'),
    })
    return [
      tab('all_content', translate('catalog.category.all'), 'userProductMaterial', 'productMaterial'),
      tab('images', translate('catalog.category.gallery'), 'productMaterial'),
      tab('my_content', translate('catalog.category.my_content'), 'userProductMaterial'),
    ]
  }
  if (!tagIds.length && !set.length) return undefined
  return [
    {
      key: 'all',
      title: translate('catalog.category.all'),
      dbIds: set.map(String),
      tagIds,
      materialParameterTypes: sourceOf(type).types,
      uploadButton: false,
    },
  ]
}

const sourceOf = (type: ParameterTypes): { file: string; types: ParameterType[] } =>
  type === ParameterTypes.PRODUCT
    ? { file: 'panelFreeShapes', types: ['productMaterial'] }
    : { file: 'publicationMaterial', types: ['publicationMaterial'] }

/**
 * The tabs of materials for a parameter. There are none until the catalog has loaded, as it names the tabs of a
 * parameter that takes any material.
 */
export function useMaterialRoutes(parameter: EditedParameter) {
  const { api } = useUserStore().environment
  const [routes, setRoutes] = useState(() => routesOf(parameter))
  const isMissing = routes === undefined
  const { type } = parameter
  const needed = useNeeded(
    () => isMissing,
    async () => {
      const { file, types } = sourceOf(type)
      const answer = await laterCalls(api).requestFamilies(file)
      if (answer.kind !== 'ok') return Logger.captureException('getJSONRoutes :: Fail to fetch JSON', answer.kind)
      setRoutes(
        answer.families.map(({ name, categories }) => ({
          key: name,
          testID: `${name}Tab`,
          title: translateName('catalog.category', name.toLowerCase()),
          dbIds: [],
          tagIds: (categories?.[0]?.tags ?? []).map(Number),
          materialParameterTypes: types,
          uploadButton: false,
        })),
      )
    },
  )
  return { routes, needed }
}
