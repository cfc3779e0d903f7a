/*
 * Covers the scan with a centred panel that tells what went wrong and offers two ways on: another
 * scan, or leaving. RoomScan shows it in place of the result's banner and footer when the capture
 * has an error, even if walls were found.
 */
import { StyleSheet, View } from 'react-native'

import { images } from '@/assets/images'
import { IImage, NimoButton, testProp } from '@/components'
import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import type { ScanFailure } from '@/platform/roomScanner'
import { TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

interface ScanFailurePanelProps {
  /**
   * The description 'World tracking failure' is matched letter for letter and replaced with a
   * translated text. Others appear as the scanner gave them, so a change in its wording would
   * bring the raw text back.
   */
  error: ScanFailure
  /**
   * Starting over clears the capture's error, which takes this panel away.
   */
  restart: () => void
  /**
   * RoomScan removes Cancel from the top bar during an error, so this button stands in for it.
   */
  cancel: () => void
}

/** Shown when the scan has ended too early. */
export function ScanFailurePanel({ error: { localizedDescription }, restart, cancel }: ScanFailurePanelProps) {
  const colors = useThemedColors()
  const again = translate('scanRoom.finish.restart')
  const leave = translate('common.cancel')
  return (
    <View style={styles.over}>
      <View accessibilityRole="alert" style={[styles.panel, { backgroundColor: colors.backgroundPaperPanel }]}>
        <IImage source={images.imageError.src} size={50} tintColor={colors.errorMain} />
        <Text category="h2" style={styles.text}>
          {translate('scanRoom.finishWithError.title')}
        </Text>
        <Text style={styles.text}>
          {localizedDescription === 'World tracking failure'
            ? translate('scanRoom.finishWithError.worldTrackingError')
            : localizedDescription}
        </Text>
        <NimoButton {...testProp('restartScanBT', again)} title={again} colors={colors} onPress={restart} />
        <NimoButton
          {...testProp('cancelScanBT', leave)}
          title={leave}
          variant="outlined"
          colors={colors}
          onPress={cancel}
        />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  over: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', padding: 20 },
  panel: {
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    alignItems: 'center',
    gap: 20,
    padding: 20,
    borderRadius: 12,
  },
  text: { textAlign: 'center' },
})
