/*
 * Shows one waiting scan as a card with its room type, area, date and furniture badge, and with
 * buttons to continue or delete it. Continuing is left to the parent: after a check of the
 * connection, the scan is handed to `onContinue`. Deleting is done here by `useScanDeletion`,
 * which asks first, then removes the scan's file and after it the entry in the pending scans. Its
 * `isDeleting` disables both buttons meanwhile, so a scan can't be continued while its file is
 * being removed.
 */
import { useState } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'

import { getRoomIconFromType, HStack, Icon, NimoButton, Spacer, testProp, TText, VStack } from '@/components'
import { type TextKey, translate } from '@/i18n/translate'
import { type PendingScan, roomNameKeyOf } from '@/models/projects/PendingScans'
import { displayArea } from '@/models/projects/plan'
import { usePendingScans } from '@/models/projects/usePendingScans'
import { useUserStore } from '@/models/stores'
import { useObserved } from '@/models/useObserved'
import { showStillOffline } from '@/navigation/useContinueScan'
import { alert } from '@/platform/alert'
import { files } from '@/platform/files'
import { Logger } from '@/services/Logger'
import { trackAction } from '@/services/analytics/Analytics'
import { checkInternetConnection } from '@/services/reachability'
import { MainColor, Style, useThemedColors } from '@/theme'

interface PendingScanCardProps extends ViewProps {
  scan: PendingScan
  onContinue: (scan: PendingScan) => void
}

/** A scanned room that isn't in a plan yet, with buttons to continue or delete it. */
export function PendingScanCard({ scan, onContinue, style, ...frame }: PendingScanCardProps) {
  const colors = useThemedColors()
  const { isDeleting, askToDelete } = useScanDeletion(scan)
  const surface = useSurface(scan.roomSurface)

  async function goOn() {
    // Only an exact `true` lets the user go on. With any other answer the offline notice is shown,
    // and neither `onContinue` nor the tracking runs.
    if ((await checkInternetConnection()) !== true) return showStillOffline()
    onContinue(scan)
    trackAction('pending_scan_continued', 'scan_resumed', { category: 'offline' })
  }
  return (
    <View {...frame} style={[styles.card, { backgroundColor: colors.card, borderColor: colors.border }, style]}>
      <HStack hAlignment="left" gap={12}>
        <Icon name={getRoomIconFromType(String(scan.roomType))} size={32} color={colors.text} />
        <VStack hAlignment="left" gap={4}>
          <TText category="h3" color={colors.text}>{`${translate(roomNameKeyOf(scan) as TextKey)}${surface}`}</TText>
          <TText
            category="desc"
            color={colors.text}
          >{`${translate('pendingScans.scannedOn')}: ${new Date(scan.createdAt).toLocaleDateString('en-US', { month: 'short', day: 'numeric', year: 'numeric' })}`}</TText>
        </VStack>
      </HStack>
      {scan.hasFurniture && (
        <HStack gap={4} style={styles.badge}>
          <Icon name="furnish" size={16} color={colors.text} />
          <TText category="detail" color={colors.text}>
            {translate('pendingScans.hasFurniture')}
          </TText>
        </HStack>
      )}
      <HStack style={styles.actions}>
        <NimoButton
          {...testProp('pendingScanDelete', translate('button.delete'))}
          title={translate('button.delete')}
          variant="outlined"
          disabled={isDeleting}
          isLoading={isDeleting}
          onPress={askToDelete}
          colors={colors}
        />
        <Spacer />
        <NimoButton
          {...testProp('pendingScanContinue', translate('pendingScans.continue'))}
          title={translate('pendingScans.continue')}
          disabled={isDeleting}
          onPress={() => void goOn()}
          colors={colors}
          style={styles.continue}
        />
      </HStack>
    </View>
  )
}

/** The area in the user's unit; empty if the scan gave none. */
function useSurface(squareMetres: number | null): string {
  const userStore = useUserStore()
  // Both hooks stand before the early return, as React needs the same hooks in each render, with
  // or without an area.
  const isMetric = useObserved(() => userStore.isMetric)
  // Compared with null rather than tested for truth, so that an area of 0 is still shown.
  if (squareMetres === null) return ''
  // The leading space and the brackets are part of the result: the caller appends it straight to
  // the room's name, and an empty result leaves no gap there.
  return ` (${displayArea(squareMetres, isMetric, 1)})`
}

function useScanDeletion({ id, scanFilePath: filePath }: PendingScan) {
  const pendingScans = usePendingScans()
  const [isDeleting, setDeleting] = useState(false)

  async function remove() {
    setDeleting(true)
    try {
      // A path that doesn't lead to a file isn't an error here: the removal is skipped, the entry
      // goes all the same, and the event is tracked with `fileDeleted` false.
      const fileDeleted = (await files.kind(filePath)) === 'file'
      // The file goes before the entry. If its removal throws, the entry is kept and the user can
      // try again; in the reverse order, a failure would leave a file that no entry points to.
      if (fileDeleted) await files.remove(filePath)
      pendingScans.removePendingScan(id)
      trackAction('pending_scan_deleted_with_file', 'file_removed', { category: 'offline', filePath, fileDeleted })
    } catch (error) {
      Logger.captureException(`PendingScanCard.handleDelete: ${error instanceof Error ? error.message : ''}`, error)
      alert(translate('fallbackErrorJS.subtitle'), translate('pendingScans.delete.error'))
    }
    // Reached after a failure too, since the catch block doesn't rethrow; otherwise both buttons
    // would stay disabled.
    setDeleting(false)
  }
  // Nothing is touched until the destructive choice is pressed.
  const askToDelete = () =>
    alert(
      translate('pendingScans.delete.title'),
      translate('pendingScans.delete.message'),
      [
        { text: translate('common.cancel'), style: 'cancel' },
        { text: translate('button.delete'), style: 'destructive', onPress: () => void remove() },
      ],
      { cancelable: true },
    )
  return { isDeleting, askToDelete }
}

const styles = StyleSheet.create({
  card: { padding: Style.spacing.medium.x8, gap: 12, borderWidth: Style.border.standard, borderRadius: 12 },
  badge: {
    alignSelf: 'flex-start',
    borderWidth: Style.border.standard,
    borderColor: MainColor,
    borderRadius: 12,
    paddingHorizontal: 8,
    paddingVertical: 4,
  },
  actions: { marginTop: 'auto', paddingTop: 4, gap: Style.spacing.medium.x8 },
  continue: { minWidth: 140, maxWidth: 160 },
})
