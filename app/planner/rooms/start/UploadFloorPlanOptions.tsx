/*
 * Offers the sources of a floor plan as a list of buttons and opens the planner with the file that
 * was chosen. Each entry of `sources` brings its own `pick`, which answers with an address or with
 * undefined, so `choose` treats camera, library and file alike. Undefined means there is nothing
 * to open, and the dialog then stays for another try. While one pick runs, further presses are
 * ignored.
 */
import type { NavigationProp } from '@react-navigation/core'
import { useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { BottomOrDialog, type IconName, NimoButton, testProp } from '@/components'
import { type TextKey, translate } from '@/i18n/translate'
import type { RootRoutes } from '@/navigation/routes'
import { alert } from '@/platform/alert'
import { Analytics } from '@/services/analytics/Analytics'
import { handleError } from '@/services/api/handleError'
import { ImportFile } from '@/services/picking/ImportFile'
import { PickImageFrom } from '@/services/picking/PickImageFrom'
import { servedCopy } from '@/services/picking/servedCopy'
import { Style, useThemedColors } from '@/theme'

/** The size of the largest PDF in bytes. */
const LARGEST_PDF = 1_000_000

interface Source {
  id: string
  icon: IconName
  title: TextKey
  /**
   * Name under which a press on this source is tracked.
   */
  event: string
  /** Lets the user choose a file, and answers with its address. */
  pick: () => Promise<string | undefined>
}

/**
 * Returns a function instead of picking at once, because `sources` is built when the module loads
 * and the camera or library may open only on a press.
 */
const pictureFrom = (source: 'openCamera' | 'openPicker') => async () => {
  const picture = await PickImageFrom(source, { cropping: true, maxWidth: 2000, maxHeight: 2000 })
  // Without a picture the answer is undefined, which `choose` takes as a reason to stay in the
  // dialog.
  return picture ? servedCopy(picture.path, 'plan.jpg') : undefined
}

async function planFromFile(): Promise<string | undefined> {
  // Only the first file counts. A missing or empty list gives undefined here, and the next line
  // passes that on.
  const file = (await ImportFile())?.at(0)
  // Only a PDF above the limit is refused: 1,000,000 bytes pass, 1,000,001 don't. A PDF of unknown
  // size counts as 0 and passes, and files of another type pass at any size.
  if (file?.type !== 'application/pdf' || (file.size ?? 0) <= LARGEST_PDF) return file?.uri
  alert(
    translate('fallbackErrorJS.title'),
    translate('floorPlan.upload.sizeError'),
    [{ text: translate('common.ok') }],
    { cancelable: true },
  )
  return undefined
}

const sources: readonly Source[] = [
  {
    id: 'uploadFromCamera',
    icon: 'studio',
    title: 'upload.from_camera',
    event: 'from_camera_button',
    pick: pictureFrom('openCamera'),
  },
  {
    id: 'uploadFromLibrary',
    icon: 'media',
    title: 'upload.from_library',
    event: 'from_gallery_button',
    pick: pictureFrom('openPicker'),
  },
  { id: 'uploadFromFile', icon: 'file', title: 'upload.from_file', event: 'from_file_button', pick: planFromFile },
]

/** The sources of a floor plan. A new project opens with the chosen one. */
export function UploadFloorPlanOptions({ navigation }: { navigation: NavigationProp<RootRoutes> }) {
  const colors = useThemedColors()
  const [isPicking, setPicking] = useState(false)
  // State changes only with the next render, so a second quick tap would still see the old
  // `isPicking`. The ref blocks it at once, while the state disables the buttons visibly.
  const isBusy = useRef(false)

  async function choose({ event, pick }: Source): Promise<void> {
    if (isBusy.current) return
    isBusy.current = true
    setPicking(true)
    Analytics()?.track(event, { screen_name: 'upload_floor_plan' })
    // A failed pick is reported and becomes undefined. As `finally` comes after `catch`, the
    // buttons are released after success, cancelling and failure alike.
    const floorPlanPath = await pick()
      .catch((error: unknown) => void handleError({ message: error }))
      .finally(() => {
        isBusy.current = false
        setPicking(false)
      })
    if (!floorPlanPath) return
    // The dialog is closed before the planner opens, so that going back from the plan doesn't lead
    // to the dialog again.
    navigation.goBack()
    navigation.navigate('plannerContext', { mode: 'edit', floorPlanPath, isMine: true })
  }
  return (
    <BottomOrDialog
      title={translate('floorPlan.upload.optionTitle')}
      goBack={() => navigation.goBack()}
      colors={colors}
      content={
        <View style={styles.sources}>
          {sources.map(source => (
            <NimoButton
              key={source.id}
              {...testProp(source.id, translate(source.title))}
              title={translate(source.title)}
              headIcon={source.icon}
              variant="text"
              disabled={isPicking}
              colors={colors}
              onPress={() => void choose(source)}
            />
          ))}
        </View>
      }
    />
  )
}

const styles = StyleSheet.create({ sources: { alignItems: 'flex-start', gap: Style.spacing.small.x4 } })
