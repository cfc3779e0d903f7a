/*
 * Covers the screen with a progress bar and mounts the planner's page out of sight for the upload.
 * `useLegacyUpload` gives the props for that page and reports back: progress goes to the bar, the
 * end to the owner of this overlay.
 */
import { useRef } from 'react'
import { StyleSheet, View } from 'react-native'

import { AssetImage, HStack, ProgressBar, type ProgressBarHandle, TText } from '@/components'
import { Portal } from '@/components/frames/Portal'
import { translate } from '@/i18n/translate'
import { PlannerPage } from '@/plannerHost/page/PlannerPage'
import { Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { BEGUN, useLegacyUpload } from './useLegacyUpload'

interface LegacyUploadOverlayProps {
  userID: number
  /**
   * Gets no argument on success. The owner must then unmount the overlay, as nothing in here hides
   * it.
   */
  onEnd: (failure?: Error) => void
}

/** Covers the app while a project of this device is uploaded to the user's account. */
export function LegacyUploadOverlay({ userID, onEnd }: LegacyUploadOverlayProps) {
  const colors = useThemedColors()
  const bar = useRef<ProgressBarHandle>(null)
  // The progress goes through a ref, so a report doesn't render the overlay and its page again.
  // While there is no bar, it is dropped.
  const plannerProps = useLegacyUpload(userID, onEnd, fraction => bar.current?.setProgression(fraction))
  return (
    <Portal>
      <View
        accessibilityViewIsModal
        aria-modal
        style={[styles.overlay, { backgroundColor: colors.backgroundPaperPanel }]}
      >
        <View style={styles.content}>
          <HStack hAlignment="left" gap={10}>
            <AssetImage asset="Upload" size={30} tintColor={colors.primaryMain} />
            <TText category="h3" numberOfLines={2} showMoreMode={false} color={colors.primaryMain} style={styles.title}>
              {translate('welcomeScreen.retrievePopin.action')}
            </TText>
          </HStack>
          <ProgressBar ref={bar} initialProgression={BEGUN} />
        </View>
        {plannerProps && (
          <View aria-hidden style={styles.unseen}>
            <PlannerPage {...plannerProps} />
          </View>
        )}
      </View>
    </Portal>
  )
}

/**
 * `unseen` clips the page to nothing instead of leaving it out, because it has to be mounted to
 * run.
 */
const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  content: { width: '100%', maxWidth: TABLET_MAX_WIDTH, padding: Style.spacing.medium.x20, gap: 10 },
  title: { flex: 1 },
  unseen: { width: 0, height: 0, overflow: 'hidden' },
})
