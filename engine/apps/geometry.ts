/*
 * Turns the page into an editor for one model file: a worker reads it, a posture is guessed from
 * its shape and its format's convention, and the turntable shows the result. Each press of a
 * posture button runs `show`, which starts from `file.model` again. The latest result is kept in
 * `model`, which the upload writes, while `cover` and `upload` carry state from one call of the
 * app to the next.
 */
import { PostureButtons } from './geometry/PostureButtons'
import { ProductUpload } from './geometry/ProductUpload'
import { bringBeside } from './geometry/bringBeside'
import { guessPosture, type Posture, unitsFor } from './geometry/posture'
import { sentencesIn } from './geometry/sentences'
import { standing } from './geometry/standing'
import type { Page } from './runApp'
import { Lighting } from './viewer/Lighting'
import { Turntable } from './viewer/Turntable'
import type { GeometryEditorStart } from '../../app/services/planner/start'
import { rangeOf } from '../furniture/modelFile/rangeOf'
import { writeModel } from '../furniture/modelFile/writeModel'
import { StatusError } from '../planner/Platform'
import { hangAll } from '../planner/bringOwn'

/** Pixels of the side of the picture by which the services recognise what the product is. */
const seenSide = 512

/** A 3D file that becomes a product of the user's own: shown, put upright, framed, uploaded. */
export async function editGeometry(
  { bridge, platform, root }: Page,
  { fileURL, isDarkMode }: GeometryEditorStart,
): Promise<void> {
  const say = sentencesIn(platform.language)
  const table = new Turntable(root)
  table.setTheme(isDarkMode)
  // Served before the file is read, so that the theme can change during the long wait.
  bridge.serve({ updateTheme: isDark => table.setTheme(isDark) })
  // Its script loads while the file is read.
  const lighting = new Lighting()
  const { file, convention } = await bringBeside(fileURL, say.unusable)
  await hangAll(file.pictures)

  const posture = guessPosture(file.model.photo, convention)
  let model = standing(file.model, posture)
  const show = async (wanted: Posture) => {
    const now = (model = standing(file.model, wanted))
    const { min, max } = rangeOf(now.photo.map(({ positions }) => positions))
    // Width, depth, height: y points up, so 2 by 0.75 by 1 metres in x, y and z reads 200 × 100 ×
    // 75 cm.
    buttons.tellSize([max[0] - min[0], max[2] - min[2], max[1] - min[1]])
    const light = async (detail: 'planner' | 'photo') => {
      // Lighting takes time, so its result is dropped if another posture has become `model`
      // meanwhile.
      const thing = await lighting.of({ parts: now[detail], place: 'floor', detail })
      if (now === model) table.show(thing, detail === 'photo')
    }
    await light('planner')
    // The finer model takes a moment longer to light.
    void light('photo')
  }
  const units = unitsFor(file.model.photo, posture.metres)
  // `show` uses `buttons`, so its first call has to come after this.
  const buttons = new PostureButtons(root, say, platform.language, posture, units, wanted => void show(wanted))
  await show(posture)

  let cover: string | undefined
  let upload: ProductUpload | undefined
  bridge.serve({
    getCurrentSnapshot: ({ width }) => (cover = table.picture(width)),
    getPredictionSnapshot: () => table.portraitPicture(seenSide),
    async uploadCurrentGeometry(product, isVolumo) {
      upload = new ProductUpload(platform)
      // The picture last taken for the app goes along; without one, the table is pictured now.
      const picture = await (await fetch(cover ?? table.picture(seenSide))).blob()
      const content = new Blob([writeModel({ model, pictures: file.pictures })])
      return upload.send({ ...product, isVolumo }, { model: content, picture }).catch((error: unknown) => {
        throw error instanceof StatusError ? new Error(say.refused, { cause: error }) : error
      })
    },
    uploadProgression: () => upload?.progress ?? 0,
    requestUploadCancel: () => upload?.cancel(),
  })
  bridge.lifecycle('loadingCompleted')
}
