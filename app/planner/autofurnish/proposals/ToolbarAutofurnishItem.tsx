/*
 * Turns one chosen picture into a card that goes from waiting to selectable. Until the proposal is
 * ready, the picture lies under a spinner, the name says that it is being computed, and the card
 * can't be pressed. Afterwards the card gets a numbered name and a test id, and a press hands the
 * whole item back to the owner.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import { NetworkImage, Spinner } from '@/components'
import { translate } from '@/i18n/translate'
import { useThemedColors } from '@/theme'

import type { ChosenPicture } from '../FurnishingRun'
import { PanelCard } from './PanelCard'

interface ToolbarAutofurnishItemProps {
  item: ChosenPicture
  /** The proposal for this picture is ready. */
  isActive: boolean
  isSelected: boolean
  /**
   * Can't fire before isActive is true, because the card is disabled until then.
   */
  onSelect: (item: ChosenPicture) => void
  style?: StyleProp<ViewStyle>
}

/** A chosen picture, and the proposal that was made from it. */
export function ToolbarAutofurnishItem({ item, isActive, isSelected, onSelect, style }: ToolbarAutofurnishItemProps) {
  const colors = useThemedColors()
  // The index counts from 0 and a missing one is read as 0. Index 1 gives the id "proposal1BT" but
  // the visible number 2.
  const { thumbnail, index = 0 } = item
  return (
    <PanelCard
      id={isActive ? `proposal${index}BT` : undefined}
      name={
        isActive
          ? `${translate('autoFurnish.chooseLayout.proposal')} ${index + 1}`
          : translate('projectScreen.computing')
      }
      isSelected={isSelected}
      disabled={!isActive}
      onPress={() => onSelect(item)}
      frameStyle={styles.frame}
      style={style}
    >
      <NetworkImage uri={thumbnail} style={StyleSheet.absoluteFill} />
      {!isActive && <Spinner size="large" color={colors.text} style={StyleSheet.absoluteFill} />}
    </PanelCard>
  )
}

const styles = StyleSheet.create({ frame: { borderRadius: 12 } })
