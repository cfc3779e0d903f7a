/*
 * Draws a full-width pressable row: a square head with a picture or an icon, a title with an
 * optional line below it, and a chevron at the end. The disabled state shows in the colours of
 * these parts and not in the opacity of the row. Loading swaps the two texts for a spinner and
 * leaves the head and the chevron where they are.
 */
import { memo } from 'react'
import { StyleSheet } from 'react-native'

import { Icon, type IconName } from '@/components/pictures/Icon'
import { NetworkImage } from '@/components/pictures/NetworkImage'
import { Spinner } from '@/components/pictures/Spinner'
import { TText } from '@/components/texts/TText'
import { Row, VStack } from '@/components/texts/stacks'
import { GlobalStyles, Style, type ThemeColors } from '@/theme'

import { PPressable, type PPressableProps } from './PPressable'

export interface NimoForwardButtonProps extends Omit<PPressableProps, 'children' | 'disabled'> {
  /**
   * Used only without an `imageUri`; with neither of them the head stays as an empty square, so
   * titles in a column of rows still line up.
   */
  icon?: IconName
  imageUri?: string
  title: string
  /**
   * Held to one line, whereas the title is given no limit here.
   */
  subTitle?: string
  disabled?: boolean
  /**
   * Doesn't block presses by itself; set `disabled` too where a second press must not count.
   */
  isLoading?: boolean
  colors: ThemeColors
}

/** A row that leads on to another screen. */
export const NimoForwardButton = memo(function NimoForwardButton({
  icon,
  imageUri,
  title,
  subTitle,
  disabled = false,
  isLoading = false,
  colors,
  style,
  ...pressable
}: NimoForwardButtonProps) {
  // For the title and the chevron. The subtitle keeps the normal text colour even when the row is
  // disabled.
  const text = disabled ? colors.textDisabled : colors.text
  // The label stands in for the title while the spinner hides it, and a label from the caller
  // wins, as the spread follows. `disabledOpacity` of 1 replaces the default 0.5, which would fade
  // colours that already show the state.
  return (
    <PPressable
      accessibilityLabel={isLoading ? title : undefined}
      {...pressable}
      disabled={disabled}
      disabledOpacity={1}
      style={[styles.button, { borderColor: colors.border, backgroundColor: colors.backgroundSelector }, style]}
    >
      <Row>
        <VStack
          style={[
            styles.head,
            { borderColor: colors.grey100, backgroundColor: disabled ? colors.grey50 : colors.primaryLight },
          ]}
        >
          {imageUri ? (
            <NetworkImage
              uri={imageUri}
              resizeMode="contain"
              backgroundColor="rgba(255, 255, 255, 1)"
              style={GlobalStyles.full}
            />
          ) : (
            icon && <Icon name={icon} size={28} color={disabled ? colors.textDisabled : colors.primaryMain} />
          )}
        </VStack>
        {isLoading ? (
          <Spinner style={GlobalStyles.flex} />
        ) : (
          <VStack flex hAlignment="left" gap={small.x2}>
            <TText category="h3" color={text} style={styles.title}>
              {title}
            </TText>
            {subTitle && (
              <TText category="desc" numberOfLines={1} color={colors.text} style={styles.subTitle}>
                {subTitle}
              </TText>
            )}
          </VStack>
        )}
        <Icon name="chevronRight" size={16} color={text} />
      </Row>
    </PPressable>
  )
})

const { small } = Style.spacing
/**
 * `overflow` on the head clips the picture to the rounded corners.
 */
const styles = StyleSheet.create({
  button: {
    width: '100%',
    padding: small.x4,
    paddingRight: small.x6,
    borderRadius: Style.borderRadius.x2,
    borderWidth: Style.border.standard,
  },
  head: {
    width: 60,
    height: 60,
    marginRight: small.x6,
    borderRadius: Style.borderRadius.x1,
    borderWidth: Style.border.standard,
    overflow: 'hidden',
  },
  title: { fontWeight: '700' },
  subTitle: { fontWeight: '400' },
})
