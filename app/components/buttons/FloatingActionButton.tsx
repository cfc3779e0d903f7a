import { memo } from 'react'
import { StyleSheet } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Icon, type IconName } from '@/components/pictures/Icon'
import { Spinner } from '@/components/pictures/Spinner'
import { MainColor, WhiteColor } from '@/theme'

import { PPressable, type PPressableProps } from './PPressable'

export interface FloatingActionButtonProps extends Omit<PPressableProps, 'children'> {
  icon?: IconName
  /** What screen readers say, as the button shows no text. */
  accessibilityLabel: string
  isLoading?: boolean
}

const GAP = 10
/** Below a list, lets its last row scroll out from under the button. */
export const FLOATING_BUTTON_SPACE = 86

/** The main action of a list, over its lower right corner. */
export const FloatingActionButton = memo(function FloatingActionButton({
  icon = 'plus',
  isLoading = false,
  disabled,
  style,
  ...pressable
}: FloatingActionButtonProps) {
  const { right } = useSafeAreaInsets()
  return (
    <PPressable
      {...pressable}
      aria-busy={isLoading}
      disabled={isLoading || disabled}
      activeOpacity={0.9}
      scaleTo={0.95}
      style={[styles.button, { right: right + GAP }, style]}
    >
      {isLoading ? <Spinner color={WhiteColor} /> : <Icon name={icon} size={24} color={WhiteColor} />}
    </PPressable>
  )
})

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    bottom: GAP,
    width: 60,
    height: 60,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: MainColor,
  },
})
