/*
 * Builds the React Native style sheets for texts, buttons, icons, placeholders, checkboxes,
 * headers, inputs and selects. Sheets whose colours follow the theme are functions of
 * `TokenColors` and create a new sheet at each call, so callers should keep the result while the
 * colours stay the same. Sheets with fixed colours are created once, when the module loads. Inputs
 * and selects share `field`, `label`, `hairclip` and `iconRight`, so a change there reaches both.
 * Entries for a state or variant hold only what differs from their base and have to follow it in a
 * style list, because the later style wins.
 */
import { StyleSheet, type TextStyle, type ViewStyle } from 'react-native'

import { MainColor } from './colors'
import type { TokenColors } from './tokenColors'

/** Style sheets of the older controls, which get them through `useStyle`. */

export const textStyle = (colors: TokenColors) =>
  StyleSheet.create({
    corText_label: {
      fontFamily: 'Inter-Medium',
      fontSize: 9.69,
      lineHeight: 13.7,
      fontWeight: '500',
      color: 'rgba(128,128,128,1)',
    },
    corText_value: {
      fontFamily: 'Inter-Medium',
      fontSize: 11.66,
      lineHeight: 15.66,
      fontWeight: '500',
      color: colors['color-input-value'],
    },
    corText_h2: { fontFamily: 'Inter-Bold', fontSize: 22, lineHeight: 28, color: colors['color-text-primary'] },
    corText_h3: {
      fontFamily: 'Inter-Bold',
      fontSize: 16.8,
      lineHeight: 24,
      color: colors['color-text-primary'],
      alignSelf: 'center',
    },
    corText_h4: { fontFamily: 'Inter-Bold', fontSize: 14, lineHeight: 20, color: colors['color-text-primary'] },
    corText_h5: { fontFamily: 'Inter-Regular', fontSize: 11, lineHeight: 17, color: colors['color-text-primary'] },
    corText_p1: {
      fontFamily: 'Inter-Regular',
      fontSize: 14,
      lineHeight: 16,
      fontWeight: 'normal',
      color: colors['color-text-primary'],
    },
    corText_p2: {
      fontFamily: 'Inter-Medium',
      fontSize: 11.66,
      lineHeight: 15.66,
      fontWeight: '500',
      color: colors['color-text-primary'],
    },
    corText_p3: {
      fontFamily: 'Inter-Medium',
      fontSize: 16,
      lineHeight: 22,
      fontWeight: '500',
      color: colors['color-text-primary'],
    },
    corText_fs24: {
      fontFamily: 'Inter-Bold',
      fontSize: 24,
      lineHeight: 32,
      fontWeight: 'bold',
      color: colors['color-text-primary'],
    },
    corText_c3: { fontFamily: 'Inter-Medium', fontSize: 9, fontWeight: '500', color: 'black' },
  })

/**
 * The text entries set nothing but a colour, so font and size have to come from another style.
 */
export const textButtonStyle = (colors: TokenColors) =>
  StyleSheet.create({
    atoTextButton_container: { justifyContent: 'center' },
    atoTextButton_module: { padding: 7 },
    atoTextButton_text_primary: { color: colors['color-text-label-focus'] },
    atoTextButton_text_attention: { color: colors['color-text-label-error'] },
  })

/**
 * The disabled and active entries hold only a tint. The size comes from `corIcon`, which has to
 * stand before them in the list, or its own tint would win.
 */
export const iconStyle = (colors: TokenColors) =>
  StyleSheet.create({
    corIcon: { width: 25, height: 25, tintColor: colors['color-tint-icon'] },
    corIconDisabled: { tintColor: colors['color-tint-icon-disabled'] },
    corIconActive: { tintColor: colors['color-text-button-secondary-active'] },
  })

/**
 * The module cuts off whatever its content draws beyond its bounds. Neither the module nor the
 * inner view has a size here: `flex: 1` only fills what the module is given, so the caller's style
 * has to supply the dimensions.
 */
export const placeholderStyle = (colors: TokenColors) =>
  StyleSheet.create({
    corPlaceholder_module: { overflow: 'hidden' },
    corPlaceholder_inner: { flex: 1 },
    corPlaceholder_1: { backgroundColor: colors['color-background-placeholder-1'] },
    corPlaceholder_2: { backgroundColor: colors['color-background-placeholder-2'] },
    corPlaceholder_3: { backgroundColor: colors['color-background-placeholder-3'] },
    corPlaceholder_4: { backgroundColor: colors['color-background-placeholder-4'] },
  })

/**
 * React Native counts the border as part of the width: 24 less a border of 1 on both sides leaves
 * 22, and the centred mark of 16 keeps a gap of 3 all round. The colours don't depend on the
 * theme.
 */
const checkbox = StyleSheet.create({
  corCheckbox_module: {
    width: 24,
    height: 24,
    borderWidth: 1,
    borderRadius: 5,
    backgroundColor: 'rgb(239, 239, 239)',
    borderColor: 'rgb(221, 221, 221)',
    alignItems: 'center',
    justifyContent: 'center',
  },
  corCheckbox_inner: { width: 16, height: 16, backgroundColor: MainColor, borderRadius: 2 },
})
/**
 * Returns the same object at each call, so its identity is stable between renders. It can be
 * called like the sheets that take colours; an argument would simply be ignored.
 */
export const checkboxStyle = () => checkbox

/**
 * The padding lies within the 100% width, so the row doesn't grow wider than its parent.
 */
const headLine = StyleSheet.create({
  orgHeadLine_module: { width: '100%', paddingHorizontal: 10, paddingVertical: 5, flexDirection: 'row' },
})
export const headLineStyle = () => headLine

/**
 * The two heights are equal but independent: a change to one doesn't reach the other.
 */
const security = StyleSheet.create({
  containerSecurityHeader_conteneur: { height: 70 },
  containerSecurityNavBar_conteneur: { height: 70 },
})
export const securityStyle = () => security

/**
 * This is the sheet itself, not a function. The image takes its size from the parent, which
 * therefore needs one of its own.
 */
export const imageStyle = StyleSheet.create({
  corImage_module: { backgroundColor: 'transparent', width: '100%', height: '100%' },
})

/**
 * The shadow properties serve iOS, `elevation` serves Android. `field` copies the entry by
 * spreading it.
 */
const shadow = StyleSheet.create({
  pattern: {
    shadowColor: '#000',
    shadowOffset: { width: 0, height: 3 },
    shadowOpacity: 0.06,
    shadowRadius: 6,
    elevation: 4,
  },
})

/**
 * `as const` keeps '500' a literal type; widened to string, it would no longer fit `fontWeight`.
 */
const medium = { fontFamily: 'Inter-Medium', fontWeight: '500' } as const
/**
 * Covers the whole parent. Android draws siblings in the order of their elevation, so this must
 * not be lower than the 5 of `field`, or an overlay beside the field would vanish behind it.
 */
const overAll: ViewStyle = { position: 'absolute', elevation: 5, width: '100%', height: '100%' }

/**
 * The order matters: `elevation` comes after the spread and replaces the 4 of the shadow. Equal
 * minimum and maximum heights fix the field at 50, so a taller variant has to override both. The
 * more specific `paddingRight` beats `paddingHorizontal`, giving 10 on the left and 50 on the
 * right. That leaves room for `iconRight`: 10 + 20 + 10 = 40 for an input's icon, 45 for the
 * select's icon of 25. The border has no colour until a state entry adds one.
 */
const field = (colors: TokenColors): TextStyle => ({
  ...medium,
  ...shadow.pattern,
  elevation: 5,
  minHeight: 50,
  maxHeight: 50,
  borderRadius: 8,
  borderWidth: 1,
  paddingHorizontal: 10,
  paddingRight: 50,
  fontSize: 11.66,
  color: colors['color-text-field-content'],
  backgroundColor: colors['color-background-field-default'],
})
/**
 * It spans the whole parent, not just the text, so the view that uses it decides through
 * `pointerEvents` whether touches get through to the field.
 */
const label: ViewStyle = { ...overAll, justifyContent: 'flex-start' }
/**
 * Margin 1 and left padding 9 add up to the field's left padding of 10. The margin is also as wide
 * as the field's border, which keeps the background off it, and the upper corners repeat the
 * field's radius of 8.
 */
const hairclip = (colors: TokenColors): ViewStyle => ({
  paddingHorizontal: 9,
  paddingTop: 8,
  paddingRight: 22,
  margin: 1,
  borderTopLeftRadius: 8,
  borderTopRightRadius: 8,
  borderColor: 'rgba(0,0,0,0)',
  backgroundColor: colors['color-background-field-default'],
})
/**
 * There is no `right: 0`: in a column parent, `alignSelf` moves the absolute view to the right
 * edge. In a row it would act vertically instead. Full height with centred content keeps the icon
 * in the middle.
 */
const iconRight: ViewStyle = {
  position: 'absolute',
  elevation: 5,
  backgroundColor: 'rgba(0,0,0,0)',
  alignSelf: 'flex-end',
  height: '100%',
  justifyContent: 'center',
  paddingHorizontal: 10,
}

/**
 * The textarea entry follows `atoInput_field` and lifts both height limits from 50 to 96. The
 * label text has no size of its own: it takes 11.66, like the field's text, or the smaller 9.69.
 * The error line begins with opacity 0 but still takes up its height, so showing a message doesn't
 * shift the layout; whoever shows it has to raise the opacity.
 */
export const inputStyle = (colors: TokenColors) =>
  StyleSheet.create({
    atoInput_module: { margin: 5 },
    atoInput_field: field(colors),
    atoInput_fieldPT: { paddingTop: 20 },
    atoInput_textarea: { minHeight: 96, maxHeight: 96, lineHeight: 15.66, textAlignVertical: 'top' },
    atoInput_textareaPT: { paddingTop: 24 },
    atoInput_field_default: { borderColor: colors['color-border-field-default'] },
    atoInput_field_focus: { borderColor: colors['color-border-field-focus'] },
    atoInput_field_error: { borderColor: colors['color-border-field-error'] },
    atoInput_label: label,
    atoInput_label_hairclip: hairclip(colors),
    atoInput_label_hairclipPB: { paddingBottom: 4 },
    atoInput_label_text: medium,
    atoInput_label_default: { color: colors['color-text-label-default'] },
    atoInput_label_focus: { color: colors['color-text-label-focus'] },
    atoInput_label_error: { color: colors['color-text-label-error'] },
    atoInput_placeholder_focus: { color: colors['color-text-field-placeholder-focus'] },
    atoInput_icon_default: { tintColor: colors['color-icon-field-default'] },
    atoInput_icon_error: { tintColor: colors['color-icon-field-error'] },
    atoInput_placeholder_size: { fontSize: 11.66 },
    atoInput_label_size: { fontSize: 9.69 },
    atoInput_error: {
      ...medium,
      paddingHorizontal: 10,
      fontSize: 9.69,
      lineHeight: 13.7,
      color: colors['color-text-field-error-message'],
      marginTop: -2,
      opacity: 0,
    },
    atoInput_iconRight: iconRight,
    atoInput_icon: { width: 20, height: 20 },
  })

/**
 * `paddingTop: 5` has to follow the spread of `hairclip` to replace its 8. In the modal, the
 * discard area takes all the free height and so pushes the picker to the bottom. Picker ground and
 * default item colour are fixed to white and black under both themes, so they have to be changed
 * together.
 */
export const selectStyle = (colors: TokenColors) =>
  StyleSheet.create({
    orgSelect_title: {
      paddingHorizontal: 5,
      color: colors['color-text-primary'],
      fontFamily: 'Inter-Bold',
      fontSize: 12,
      fontWeight: 'bold',
      height: 15,
    },
    orgSelect_module: { padding: 5 },
    orgSelect_field: field(colors),
    orgSelect_leftInner: { flexGrow: 1, paddingRight: 40 },
    orgSelect_iconRight: iconRight,
    orgSelect_icon: { width: 25, height: 25 },
    orgSelect_input: { ...overAll, justifyContent: 'center', paddingHorizontal: 9, paddingTop: 8, margin: 1 },
    orgSelect_input_text: { ...medium, fontSize: 11.66 },
    orgSelect_label: label,
    orgSelect_label_hairclip: { ...hairclip(colors), paddingTop: 5 },
    orgSelect_label_text: medium,
    orgSelect_field_default: { borderColor: colors['color-border-field-default'] },
    orgSelect_field_focus: { borderColor: colors['color-border-field-focus'] },
    orgSelect_label_default: { color: colors['color-text-label-default'] },
    orgSelect_label_focus: { color: colors['color-text-label-focus'] },
    orgSelect_placeholder_default: { color: colors['color-text-field-placeholder-default'] },
    orgSelect_placeholder_focus: { color: colors['color-text-field-placeholder-focus'] },
    orgSelect_item_default: { color: 'black' },
    orgSelect_item_focus: { color: MainColor },
    orgSelect_input_default: { color: colors['color-text-field-content'] },
    orgSelect_icon_default: { tintColor: colors['color-icon-field-arrow'] },
    orgSelect_placeholder_size: { fontSize: 11.66 },
    orgSelect_label_size: { fontSize: 9.69 },
    orgSelect_picker: { backgroundColor: 'white' },
    orgSelect_modal_overlay: {
      position: 'absolute',
      top: 0,
      right: 0,
      bottom: 0,
      left: 0,
      backgroundColor: 'rgba(0,0,0,.5)',
      justifyContent: 'flex-end',
    },
    orgSelect_modal_discard: { flex: 1 },
    orgSelect_picker_select: { width: 0, height: 0 },
  })
