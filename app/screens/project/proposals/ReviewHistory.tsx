/*
 * Draws the steps of a review below a heading, in the order they are given. A step has a row with
 * the person and the date, and under it the change of status, the message and the changes, as far
 * as there are any. Where the person is there but the name isn't yet, a pulsing bar holds its
 * place.
 */
import { StyleSheet, View } from 'react-native'
import Animated, { Easing, useAnimatedStyle } from 'react-native-reanimated'

import { HStack, TText } from '@/components'
import { useEndless } from '@/components/pictures/useEndless'
import { localDate } from '@/i18n/dates'
import { translate } from '@/i18n/translate'
import type { ReviewItem } from '@/models/projects/intents'
import { Style, useIsDark, useThemedColors } from '@/theme'

import { PersonPicture } from './PersonPicture'
import { StatusChip } from './StatusChip'
import { useNameOf } from './useNameOf'

/** The history of a proposal, step by step. */
export function ReviewHistory({ items }: { items: readonly ReviewItem[] }) {
  const { text } = useThemedColors()
  return (
    <View style={styles.history}>
      <View style={styles.separator} />
      <TText category="h3" accessibilityRole="header" color={text}>
        {translate('projectScreen.shareAndCollab.collabUpdateDetails.history')}
      </TText>
      {items.map((item, place) => (
        <Step key={place} item={item} />
      ))}
    </View>
  )
}

/**
 * Without userInfo the dot, the picture and the name are left out together; the date remains, and
 * its automatic margin keeps it at the right edge.
 */
function Step({ item: { userID, userInfo, date, statuses, message, changes } }: { item: ReviewItem }) {
  const colors = useThemedColors()
  const isDark = useIsDark()
  // Read as the status before and after the step. Chips appear only if both are set and differ:
  // 'pending' to 'accepted' shows two with an arrow, 'pending' to 'pending' shows none.
  const [before, after] = statuses
  const name = useNameOf(userID, userInfo)
  return (
    <View style={styles.step}>
      <HStack hAlignment="left" gap={Style.spacing.small.x4}>
        {userInfo && (
          <>
            <View style={[styles.dot, isDark && { backgroundColor: colors.primaryMain }]} />
            <PersonPicture person={userInfo} size={25} ringed />
            {name ? (
              <TText category="desc" color={colors.text} numberOfLines={1} style={styles.name}>
                {name}
              </TText>
            ) : (
              <PulsingName />
            )}
          </>
        )}
        <TText category="detail" color={colors.grey600} style={styles.date}>
          {localDate(date, 'shortWithTime')}
        </TText>
      </HStack>
      <View style={styles.content}>
        {before && after && before !== after && (
          <HStack hAlignment="left" gap={3}>
            <StatusChip status={before} />
            <TText category="desc" color={colors.text}>
              {'->'}
            </TText>
            <StatusChip status={after} />
          </HStack>
        )}
        {message ? (
          <TText category="desc" color={colors.text}>
            {message}
          </TText>
        ) : null}
        {changes?.description.length ? <Changes descriptions={changes.description} /> : null}
      </View>
    </View>
  )
}

/**
 * Descriptions that are codes, not text to be shown. They are also the last part of a translation
 * key, so a code added here needs a text of the same name.
 */
const byOwner = ['contentUpdatedByOwner', 'nameOrTypeUpdatedByOwner'] as const

/**
 * Exactly two descriptions are read as old and new: 'Den' and 'Study' give the title, "Den", the
 * words for the change and "Study". With any other number only the first counts, translated if it
 * is a known code and quoted if not. The list must not be empty, which Step checks before it draws
 * this.
 */
function Changes({ descriptions }: { descriptions: readonly string[] }) {
  const { text } = useThemedColors()
  const [first, second] = descriptions
  // Searching the list gives the code its narrow type, which the translation key needs; a plain
  // string would not fit.
  const code = byOwner.find(known => known === first)
  const lines =
    descriptions.length === 2
      ? [`"${first}"`, `     ${translate('projectScreen.shareAndCollab.collabUpdateDetails.changedBy')}`, `"${second}"`]
      : [code ? translate(`projectScreen.shareAndCollab.collabUpdateDetails.${code}`) : `"${first}"`]
  return [translate('projectScreen.shareAndCollab.collabUpdateDetails.changesTitle'), ...lines].map((line, place) => (
    <TText key={place} category="desc" color={text}>
      {line}
    </TText>
  ))
}

/** Shown while a name is loading. */
function PulsingName() {
  const grey = useIsDark() ? 50 : 200
  // The opacity is read inside the animated style, so the pulse runs without rendering the
  // component again. The second value must be set as the ref of the animated view.
  const [opacity, name] = useEndless({ to: 1, duration: 350, easing: Easing.ease })
  const pulse = useAnimatedStyle(() => ({ opacity: opacity.get() }))
  return (
    <Animated.View ref={name} style={[styles.noName, { backgroundColor: `rgb(${grey}, ${grey}, ${grey})` }, pulse]} />
  )
}

/**
 * A long name shrinks and is cut to one line, which leaves the date its room.
 */
const styles = StyleSheet.create({
  history: { gap: 6 },
  separator: { height: 1, marginVertical: Style.spacing.small.x4, backgroundColor: 'grey' },
  step: { gap: 6 },
  dot: { width: 5, height: 5, borderRadius: 2.5, backgroundColor: 'blue' },
  name: { flexShrink: 1 },
  noName: { width: '20%', height: 20, borderRadius: 10 },
  date: { marginLeft: 'auto' },
  content: { paddingLeft: 8, gap: 4 },
})
