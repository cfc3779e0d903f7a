import type { GeometryEditorStart } from '../../../app/services/planner/start'
import { refused } from '../commands/refused'
import type { Page } from '../page/apps'

/** A 3D file that becomes a product of the user's own: shown, framed, uploaded. Not built yet. */
export async function editGeometry({ bridge }: Page, { appName }: GeometryEditorStart): Promise<void> {
  bridge.serve(
    refused(
      'updateTheme',
      'getCurrentSnapshot',
      'getPredictionSnapshot',
      'uploadCurrentGeometry',
      'uploadProgression',
      'requestUploadCancel',
    ),
  )
  throw new Error(`${appName} is not available`)
}
