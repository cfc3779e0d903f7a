import { useEffect, useState } from 'react'

import type { TabItem } from '@/components'
import { translate, translateName } from '@/i18n/translate'
import type { ParameterType } from '@/models/catalog/ParameterStore'
import { useUserStore } from '@/models/stores'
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
}

/** By these a part asks for a picture rather than a material. */
const pictureTags = [610, 611, 612]

/** The tabs of a parameter that says which materials suit it; nothing for one that takes any. */
export function routesOf({ type, possibleValues }: EditedParameter): MaterialChooserRoute[] | undefined {
  const set = possibleValues.set ?? []
  const tagIds = possibleValues.range?.tagIds ?? []
  if (tagIds.some(id => pictureTags.includes(id))) {
    const tab = (key: string, title: string, ...materialParameterTypes: ParameterType[]) => ({
      key,
      title,
      dbIds: [],
      tagIds,
      materialParameterTypes,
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
    },
  ]
}

const sourceOf = (type: ParameterTypes): { file: string; types: ParameterType[] } =>
  type === ParameterTypes.PRODUCT
    ? { file: 'panelFreeShapes', types: ['productMaterial'] }
    : { file: 'publicationMaterial', types: ['publicationMaterial'] }

/** Nothing until they are known. */
export function useMaterialRoutes(parameter: EditedParameter): MaterialChooserRoute[] | undefined {
  const { api } = useUserStore().environment
  const [routes, setRoutes] = useState(() => routesOf(parameter))
  const isKnown = routes !== undefined
  const { type } = parameter
  useEffect(() => {
    if (isKnown) return
    let isGone = false
    const { file, types } = sourceOf(type)
    void laterCalls(api)
      .requestFamilies(file)
      .then(answer => {
        if (isGone) return
        const families = answer.kind === 'ok' ? answer.families : []
        setRoutes(
          families.map(({ name, categories }) => ({
            key: name,
            testID: `${name}Tab`,
            title: translateName('catalog.category', name.toLowerCase()),
            dbIds: [],
            tagIds: (categories[0]?.tags ?? []).map(Number),
            materialParameterTypes: types,
          })),
        )
      })
    return () => {
      isGone = true
    }
  }, [api, isKnown, type])
  return routes
}
