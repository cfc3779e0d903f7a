/*
 * Shows one kind of data with its description and a switch. The switch has no state of its own: it
 * shows the value from the parent and reports changes back. After mounting, an item that can be
 * changed also reports the stored choice, so the parent starts from it.
 */
import { useEffect, useRef } from 'react'
import { StyleSheet, Switch, View } from 'react-native'

import { testProp } from '@/components'
import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import { loadTrackingChoice, type TrackingChoice } from '@/services/analytics/trackingChoice'
import { MainColor, Style, useThemedColors, WhiteColor } from '@/theme'

interface PrivacyItemProps {
  /**
   * Picks the translated title and description, and the test id of the switch.
   */
  trackingEntry: 'tracking' | 'mandatory'
  disabled?: boolean
  /**
   * Despite its name, the current value and not just the first: the switch follows it on each
   * render.
   */
  defaultValue?: TrackingChoice
  /**
   * Called for a flip of the switch and also once the stored choice is loaded.
   */
  onValueChange?: (value: TrackingChoice) => void
}

/** A kind of data, with a switch for sharing it. */
export function PrivacyItem({
  trackingEntry,
  disabled = false,
  defaultValue = 'rejected',
  onValueChange,
}: PrivacyItemProps) {
  const colors = useThemedColors()
  // Keeps the handler of the first render, so that a new function from the parent doesn't load the
  // choice again and overwrite what the user has set since.
  const tell = useRef(onValueChange)
  // Opens with the former choice. For data that can't be refused there is none.
  useEffect(() => {
    if (!disabled) void loadTrackingChoice().then(choice => tell.current?.(choice))
  }, [disabled])
  const title = translate(`trackingPreferences.${trackingEntry}.title`)
  return (
    <View style={styles.item}>
      <Text category="h3" style={styles.title}>
        {title}
      </Text>
      <Switch
        {...testProp(`${trackingEntry}Toggle`, title)}
        value={defaultValue === 'accepted'}
        disabled={disabled}
        onValueChange={isOn => onValueChange?.(isOn ? 'accepted' : 'rejected')}
        trackColor={{ false: colors.grey100, true: MainColor }}
        thumbColor={WhiteColor}
        {...{ activeThumbColor: WhiteColor }}
      />
      <Text category="p1" style={styles.text}>
        {translate(`trackingPreferences.${trackingEntry}.description`)}
      </Text>
    </View>
  )
}

/**
 * The description takes the full width, so it wraps onto a line of its own below the title and the
 * switch.
 */
const styles = StyleSheet.create({
  item: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 6,
    paddingVertical: Style.spacing.medium.x8,
  },
  title: { flex: 1 },
  text: { width: '100%', lineHeight: 20 },
})
