/*
 * Draws one release as a pressable head with version, date and preview, followed by its changes
 * while it is open. The parent decides whether it is open: the item only passes on the press and
 * draws what isOpen says, which lets LatestNews close one entry as another opens. A change can
 * bring a tutorial, shown as a button that opens a web page.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'

import { Icon, NimoButton, PPressable, Row } from '@/components'
import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import { device } from '@/platform/device'
import { links } from '@/platform/links'
import type { ReleaseNote } from '@/services/release/appUpdate'
import { Style, useThemedColors } from '@/theme'

interface ReleaseNoteItemProps {
  version: string
  date: string
  note: ReleaseNote
  isOpen: boolean
  /**
   * Called for opening and closing alike; the parent works out which from its own state.
   */
  onPress: () => void
  /** The screen's frame sets the width. */
  style?: StyleProp<ViewStyle>
}

/** A version with a short text. When it is opened, all of its changes show. */
export function ReleaseNoteItem({
  version,
  date,
  note: { preview, subjects },
  isOpen,
  onPress,
  style,
}: ReleaseNoteItemProps) {
  const colors = useThemedColors()
  // Compared as plain text, so both must be written alike: '2.1' doesn't match '2.1.0'.
  const isCurrent = version === device.appVersion
  // The preview is cut to one line while closed and to 20 while open. The same chevron serves both
  // states, turned by 90 degrees to point down when open.
  return (
    <View style={[styles.item, { borderColor: colors.border }, style]}>
      <PPressable
        testID={`release${version}`}
        aria-expanded={isOpen}
        activeOpacity={0.7}
        scaleTo={1}
        onPress={onPress}
        style={styles.head}
      >
        <View style={styles.content}>
          <Row style={styles.header}>
            <Text category="h4">
              {`V ${version}`}
              {isCurrent && ` (${translate('myAccount.latestNews.currentVersion')})`}
            </Text>
            <Text category="p2" style={{ color: colors.grey500 }}>
              {date}
            </Text>
          </Row>
          <Text category="p1" numberOfLines={isOpen ? 20 : 1} style={styles.text}>
            {preview}
          </Text>
        </View>
        <Icon
          name="chevronRight"
          size={CHEVRON}
          color={colors.text}
          style={[styles.chevron, isOpen && styles.turned]}
        />
      </PPressable>
      {isOpen &&
        subjects.map(({ title, desc, tutorial }) => (
          <View key={title} style={styles.subject}>
            <View style={[styles.dot, { backgroundColor: colors.grey500 }]} />
            <View style={styles.content}>
              <Text category="p1" style={styles.text}>
                <Text category="p1" style={styles.subjectTitle}>
                  {title}
                </Text>
                {`: ${desc}`}
              </Text>
              {tutorial && <Tutorial {...tutorial} />}
            </View>
          </View>
        ))}
    </View>
  )
}

function Tutorial({ title, url }: { title: string; url?: string }) {
  const colors = useThemedColors()
  // The address comes from a file, so only web pages are opened.
  if (!url || !/^https?:\/\//.test(url)) return null
  return (
    <NimoButton
      variant="outlined"
      size="medium"
      headIcon="help"
      title={title}
      onPress={() => void links.open(url).catch(() => {})}
      colors={colors}
      style={styles.tutorial}
    />
  )
}

/**
 * Used for the icon and again in the right margin of a subject, which adds the head's gap, so the
 * changes end at the same edge as the text above them.
 */
const CHEVRON = 16
const { small, medium } = Style.spacing
const styles = StyleSheet.create({
  item: { width: '100%', gap: small.x4, paddingVertical: medium.x8, borderBottomWidth: Style.border.standard },
  head: { flexDirection: 'row', alignItems: 'center', gap: small.x6 },
  content: { flex: 1, gap: small.x4 },
  header: { justifyContent: 'space-between', gap: small.x4 },
  text: { lineHeight: 20 },
  subject: { flexDirection: 'row', gap: small.x4, marginRight: CHEVRON + small.x6 },
  dot: { width: 5, height: 5, borderRadius: 3, marginTop: 8 },
  subjectTitle: { textDecorationLine: 'underline', lineHeight: 20 },
  tutorial: { alignSelf: 'flex-start' },
  chevron: { alignSelf: 'flex-start', marginTop: 2 },
  turned: { transform: [{ rotate: '90deg' }] },
})
