/*
 * Lays a strip over the planner's lower edge that holds the plan's owner, the button into the
 * studio, both or neither. The owner shows only in a readonly plan, the button only in the
 * eye-height view. The strip keeps no state: both conditions are worked out from the props on each
 * render.
 */
import { StyleSheet, View } from 'react-native'

import { IImage, SafeContainer, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { type ViewMode, ViewingModes } from '@/services/planner/vocabulary'
import { Style, useThemedColors } from '@/theme'

import { PlannerButton } from './buttons'

export interface OwnerInfo {
  displayName?: string
  avatarURL?: string
}
interface PlannerBottomInfoAndFPVOverlayProps {
  ownerInfo?: OwnerInfo
  readonly: boolean
  viewMode?: ViewMode
  /** A bar below the planner already keeps clear of the device's edge. */
  plannerFooterVisible: boolean
  /**
   * Called with false from here, so the studio opens without its photo mode.
   */
  startLandscapeStudio: (photoMode: boolean) => void
}

/** The owner of the plan, and the button that leads from a walk into the studio. */
export function PlannerBottomInfoAndFPVOverlay({
  ownerInfo,
  readonly,
  viewMode,
  plannerFooterVisible,
  startLandscapeStudio,
}: PlannerBottomInfoAndFPVOverlayProps) {
  const isAtEyeHeight = viewMode === ViewingModes.ViewFP
  // An empty name counts as no owner, even if there is a picture.
  const hasOwner = readonly && Boolean(ownerInfo?.displayName)
  // The bottom inset is left out when a footer is visible, as it would otherwise be added twice.
  // With owner and button both shown they move to opposite ends; one alone stays in the middle.
  return (
    <SafeContainer edges={plannerFooterVisible ? ['left', 'right'] : ['left', 'right', 'bottom']} style={styles.strip}>
      <View style={[styles.content, hasOwner && isAtEyeHeight && styles.apart]}>
        {hasOwner && ownerInfo && <Owner {...ownerInfo} />}
        {isAtEyeHeight && (
          <PlannerButton
            icon="entertainment"
            title={translate('studio.title')}
            testID="fpvBT"
            onPress={() => startLandscapeStudio(false)}
          />
        )}
      </View>
    </SafeContainer>
  )
}

/**
 * Without a picture the first letter of the name stands in its place. Spreading the string splits
 * it by code points, so a name that starts with an emoji isn't cut in the middle of a character
 * pair.
 */
function Owner({ displayName = '', avatarURL }: OwnerInfo) {
  const {
    backgroundSelector: backgroundColor,
    border: borderColor,
    text,
    primaryLight,
    textInToggleButtonGroup,
  } = useThemedColors()
  return (
    <View style={[styles.owner, { backgroundColor, borderColor }]}>
      {avatarURL ? (
        <IImage source={{ uri: avatarURL }} size={AVATAR} style={styles.avatar} />
      ) : (
        <View style={[styles.avatar, styles.letter, { backgroundColor: primaryLight }]}>
          <TText category="h3" color={textInToggleButtonGroup}>
            {[...displayName][0]?.toUpperCase()}
          </TText>
        </View>
      )}
      <TText category="desc" color={text} numberOfLines={1} style={styles.name}>
        {displayName}
      </TText>
    </View>
  )
}

/**
 * Shared by the picture and the letter's circle, so that both take up the same room.
 */
const AVATAR = 30
const { small } = Style.spacing
/**
 * The strip and its content pass touches on to the plan beneath; only their children take them.
 * The radius of 22 is half the height of 44, which rounds the owner's ends fully.
 */
const styles = StyleSheet.create({
  strip: { position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'box-none' },
  content: {
    flexDirection: 'row',
    justifyContent: 'center',
    alignItems: 'center',
    gap: small.x4,
    padding: small.x4,
    pointerEvents: 'box-none',
  },
  apart: { justifyContent: 'space-between' },
  owner: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: small.x4,
    height: 44,
    paddingLeft: small.x6 / 2,
    paddingRight: small.x6,
    borderWidth: Style.border.standard,
    borderRadius: 22,
  },
  avatar: { width: AVATAR, height: AVATAR, borderRadius: AVATAR / 2 },
  letter: { alignItems: 'center', justifyContent: 'center' },
  name: { flexShrink: 1, fontWeight: '500' },
})
