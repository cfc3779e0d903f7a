/*
 * Fills one tab with a grid of materials and connects it to uploading and deletion. The route
 * decides what the grid fetches and whether the upload button heads it.
 */
import type { ParameterValue } from '@/models/catalog/ParameterStore'

import { UploadMaterialSection } from './UploadMaterialSection'
import { useMaterialDeletion } from './useMaterialDeletion'
import type { MaterialChooserRoute } from './useMaterialRoutes'
import type { MaterialUpload } from './useMaterialUpload'
import { ParameterGrid } from '../controls/ParameterGrid'

/**
 * `routeKey` is left out because it is taken from the route, so the two can't disagree.
 */
interface MaterialChooserProps extends Omit<MaterialUpload, 'routeKey'> {
  route: MaterialChooserRoute
  chosen: ParameterValue | undefined
  onDeleted: (material: ParameterValue) => void
}

/** The materials of one tab. Those of the user's own can be added and deleted. */
export function MaterialChooser({ route, chosen, onDeleted, ...upload }: MaterialChooserProps) {
  // `upload.onChoose` serves both a touch in the grid and a finished upload, so both take the same
  // path.
  const { key, materialParameterTypes, tagIds, dbIds, uploadButton } = route
  const { marked, offerDeletion } = useMaterialDeletion(onDeleted)
  return (
    <ParameterGrid
      name={key}
      types={materialParameterTypes}
      tagIds={tagIds}
      dbIds={dbIds}
      chosen={chosen}
      marked={marked}
      header={uploadButton ? <UploadMaterialSection routeKey={key} {...upload} /> : null}
      onChoose={upload.onChoose}
      onLongPress={offerDeletion}
    />
  )
}
