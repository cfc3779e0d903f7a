import { useFocusEffect } from '@react-navigation/core'
import { useCallback, useState } from 'react'

import type { ClosedTags } from '@/models/import/GeometryEditorModel'

import { useGeometryEditorModel } from './GeometryEditorScreensWrapper'

/** All tags that a model can have. Loaded again whenever a step needs them and they are missing. */
export function useClosedTags(): { tags: ClosedTags | null; hasFailed: boolean; retry: () => void } {
  const model = useGeometryEditorModel()
  const [hasFailed, setFailed] = useState(false)
  const load = useCallback(() => {
    setFailed(false)
    void model.fetchCategoriesTags().then(() => setFailed(!model.categoriesTags))
  }, [model])
  useFocusEffect(load)
  return { tags: model.categoriesTags, hasFailed: hasFailed && !model.categoriesTags, retry: load }
}
