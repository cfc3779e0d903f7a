/*
 * Draws a search field in a bar, with a glyph before it and either a clear button or an accessory
 * after it. The text belongs to the owner and comes in through `value`; the bar itself remembers
 * just whether the field has the focus, which colours the border. Clearing is left to the owner
 * too, after which the bar puts the focus back into the field.
 */
import { memo, useRef, useState, type ReactNode, type RefObject } from 'react'
import { StyleSheet, TextInput, type StyleProp, type TextInputProps, type ViewStyle } from 'react-native'

import { NimoIconButton } from '@/components/buttons/NimoIconButton'
import { Icon } from '@/components/pictures/Icon'
import { testProp } from '@/components/testProp'
import { Row } from '@/components/texts/stacks'
import { translate } from '@/i18n/translate'
import { GlobalStyles, Style, TABLET_MAX_WIDTH, type ThemeColors } from '@/theme'

import { disabledField } from './disabledField'

export interface NimoSearchBarProps extends Omit<TextInputProps, 'style'> {
  isDisabled?: boolean
  /**
   * Taken in place of the bar's own ref, so the owner can focus the field from outside.
   */
  searchInputRef?: RefObject<TextInput | null>
  /** Shown at the right end while there is no clear button. */
  accessoryItem?: ReactNode
  /**
   * Must empty the owner's `value`. The button shows only while `value` holds text, so a field
   * used without `value` never gets one.
   */
  clear?: () => void
  style?: StyleProp<ViewStyle>
  /**
   * Lies over the focus border colour but under the disabled ground and `style`, which win where
   * they set the same property.
   */
  focusedStyle?: StyleProp<ViewStyle>
  colors: ThemeColors
}

/**
 * What remains in `field` is spread after the defaults of the text input, so a caller can replace
 * the placeholder colour or the return key. `onFocus` and `onBlur` are taken out, as the bar has
 * to hear of them as well.
 */
export const NimoSearchBar = memo(function NimoSearchBar({
  isDisabled = false,
  searchInputRef,
  accessoryItem,
  clear,
  onFocus,
  onBlur,
  style,
  focusedStyle,
  colors,
  ...field
}: NimoSearchBarProps) {
  const [isFocused, setFocused] = useState(false)
  const ownRef = useRef<TextInput>(null)
  // The clear button needs a ref to the field even when the owner passes none.
  const input = searchInputRef ?? ownRef
  return (
    <Row
      {...(isDisabled && disabledField)}
      style={[
        styles.bar,
        { backgroundColor: colors.backgroundSelector, borderColor: colors.grey100 },
        isFocused && [{ borderColor: colors.primaryMain }, focusedStyle],
        isDisabled && { backgroundColor: colors.grey50 },
        style,
      ]}
    >
      <Icon
        name="search"
        size={ICON_SIZE}
        color={isDisabled ? colors.textDisabled : colors.grey500}
        style={styles.icon}
      />
      <TextInput
        {...testProp('searchInput', field.placeholder ?? translate('catalog.search'))}
        ref={input}
        placeholderTextColor="rgba(127, 127, 127, 1)"
        autoCapitalize="sentences"
        inputMode="search"
        returnKeyType="search"
        submitBehavior="blurAndSubmit"
        selectTextOnFocus={false}
        editable={!isDisabled}
        tabIndex={isDisabled ? -1 : 0}
        hitSlop={15}
        {...field}
        onFocus={event => {
          onFocus?.(event)
          setFocused(true)
        }}
        onBlur={event => {
          onBlur?.(event)
          setFocused(false)
        }}
        style={[GlobalStyles.flex, styles.field, { color: colors.text }, isDisabled && styles.disabledText]}
      />
      {clear && field.value ? (
        <NimoIconButton
          {...testProp('clearInputBT', translate('search.clear'))}
          icon="close"
          variant="text"
          color="standard"
          colors={colors}
          disabled={isDisabled}
          onPress={() => {
            clear()
            // The button goes away once the value is empty, and the focus would be lost with it.
            // This way the user can type the next search at once.
            input.current?.focus()
          }}
          style={styles.clear}
        />
      ) : (
        accessoryItem
      )}
    </Row>
  )
})

/**
 * The bar's left padding and the field's negative margin both use this, so they cancel out and the
 * field begins at the inner left edge. Its own padding then moves the text past the glyph again.
 * Change margin and padding together, or the text slides under the glyph.
 */
const SIDE = Style.spacing.small.x6
const ICON_SIZE = 16
const styles = StyleSheet.create({
  bar: {
    height: 44,
    maxWidth: TABLET_MAX_WIDTH,
    paddingLeft: SIDE,
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x2,
  },
  icon: { pointerEvents: 'none' },
  // The field reaches below the icon, so that a press there places the cursor. The bar's border shows the focus, so the
  // field needs no outline.
  field: {
    fontFamily: 'Inter',
    height: '100%',
    minWidth: 0,
    marginLeft: -SIDE - ICON_SIZE,
    paddingLeft: SIDE + ICON_SIZE + Style.spacing.small.x4,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  disabledText: { opacity: 0.3 },
  clear: { width: 42, height: 42, borderRadius: Style.borderRadius.x2 },
})
