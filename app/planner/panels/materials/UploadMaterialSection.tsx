import { NimoButton, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { Style, useThemedColors } from '@/theme'

import { type MaterialUpload, useMaterialUpload } from './useMaterialUpload'

/** The button for uploading a material, above materials that can be the user's own. */
export function UploadMaterialSection(upload: MaterialUpload) {
  const title = translate('upload.upload_material')
  return (
    <NimoButton
      {...testProp('uploadMaterialBT', title)}
      title={title}
      variant="outlined"
      headIcon="upload"
      colors={useThemedColors()}
      onPress={useMaterialUpload(upload)}
      style={{ marginVertical: Style.spacing.small.x4 }}
    />
  )
}
