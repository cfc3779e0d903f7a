/*
 * Draws a white check on a round spot, pinned to the upper right corner of the parent that holds
 * it.
 */
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components'
import { MainColor, WhiteColor } from '@/theme'

/** The mark on a chosen card. */
export const CheckBadge = () => (
  <View style={styles.badge}>
    <Icon name="check" size={16} color={WhiteColor} />
  </View>
)

/**
 * The radius is half the side, which makes the square a circle.
 */
const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: 5,
    right: 5,
    width: 20,
    height: 20,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: MainColor,
  },
})
