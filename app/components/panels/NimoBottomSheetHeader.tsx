/*
 * Draws the top row of a panel in one of three layouts, picked by `variant`. The outer component
 * sets the width and padding and hands the remaining props to the chosen layout, which uses those
 * it needs. The left and right buttons are components of their own, exported for use elsewhere,
 * and build their test ids from the button's `key`.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { KeptClear } from '@/components/banners/KeptClear'
import { NimoButton } from '@/components/buttons/NimoButton'
import { NimoIconButton } from '@/components/buttons/NimoIconButton'
import { Icon, type IconName } from '@/components/pictures/Icon'
import { testProp } from '@/components/testProp'
import { TText } from '@/components/texts/TText'
import { GlobalStyles, Style, type ThemeColors } from '@/theme'

/**
 * Shared with the bottom sheet, which limits its content to the same width, so that header and
 * content line up on wide screens.
 */
export const SHEET_CONTENT_MAX_WIDTH = 776
/**
 * Applies to the "header" layout, which shows the first two of a longer list. The "full" layout
 * shows all it is given.
 */
const MAX_HEADER_BUTTONS = 2

interface LeftButton {
  /**
   * Becomes the test id with "BT" appended: "back" gives "backBT".
   */
  key: string
  title?: string | null
  /** What a screen reader says, if the title names the panel and not what a press does. */
  label?: string
  onPress?: () => void
}
/**
 * The `key` serves both as React key and as part of the test id, so it has to be unique within one
 * header.
 */
interface RightButton {
  key: string
  /** What a screen reader says. */
  title?: string
  icon: IconName
  disabled?: boolean
  isLoading?: boolean
  onPress: () => void
}

export interface NimoBottomSheetHeaderProps {
  /** "full" centres its title between buttons, "header" puts it at the left, "section" leads back. */
  variant?: 'full' | 'section' | 'header'
  /**
   * Read by "full" and "header". The "section" layout shows the title of `leftBT` instead.
   */
  title?: string | null
  /**
   * Shown by the "header" layout alone, right after the title.
   */
  icon?: IconName
  leftBT?: LeftButton
  rightBTs?: readonly RightButton[]
  fullWidth?: boolean
  colors: ThemeColors
}

export function NimoBottomSheetHeader({ variant = 'full', fullWidth = false, ...content }: NimoBottomSheetHeaderProps) {
  // The layouts are declared at module level, so a new render finds the same component here and
  // keeps its state, such as the width measured in `FullHeader`.
  const Content = { full: FullHeader, section: SectionHeader, header: TitleHeader }[variant]
  return (
    <View style={[styles.header, fullWidth ? styles.wide : styles.narrow]}>
      <KeptClear />
      <Content {...content} />
    </View>
  )
}

type Content = Omit<NimoBottomSheetHeaderProps, 'variant' | 'fullWidth'>

function SectionHeader({ leftBT, colors }: Content) {
  // Without a title or an action there is nothing to lead back to, and the row stays empty but
  // keeps its height.
  if (!leftBT?.onPress || !leftBT.title) return null
  return (
    <View style={styles.title}>
      <NimoIconButton
        {...testProp(`${leftBT.key}BT`, leftBT.label ?? leftBT.title)}
        icon="chevronLeft"
        variant="text"
        color="standard"
        size="small"
        colors={colors}
        onPress={leftBT.onPress}
      />
      <TText category="h3" color={colors.text} numberOfLines={1} style={styles.bold}>
        {leftBT.title}
      </TText>
    </View>
  )
}

/**
 * The title takes the free width and shrinks to one line, so a long one can't push out the icon or
 * the buttons.
 */
function TitleHeader({ title, icon, rightBTs = [], colors }: Content) {
  return (
    <>
      <View style={[styles.title, styles.indented]}>
        <TText category="h3" color={colors.text} numberOfLines={1} style={styles.bold}>
          {title}
        </TText>
        {icon && <Icon name={icon} size={20} color={colors.text} />}
      </View>
      {rightBTs.length > 0 && <HeaderRightButtons rightBTs={rightBTs.slice(0, MAX_HEADER_BUTTONS)} colors={colors} />}
    </>
  )
}

/**
 * Balances the two sides around a flexible title. The right side is measured after layout and its
 * width becomes the minimum of the left: 95.6 points give 96. Rounding keeps tiny differences in
 * layout from causing more renders. With a left button but none at the right, a fixed spacer 44
 * wide takes the place of the buttons.
 */
function FullHeader({ title, leftBT, rightBTs = [], colors }: Content) {
  // As wide as the buttons at the right, so that the title stands in the middle.
  const [leftMinWidth, setLeftMinWidth] = useState(0)
  return (
    <>
      <View style={[styles.left, { minWidth: leftMinWidth }]}>
        <HeaderLeftButton leftBT={leftBT} colors={colors} />
      </View>
      <View style={styles.centre}>
        <TText
          category="h3"
          textAlign="center"
          color={colors.text}
          numberOfLines={2}
          showMoreMode={false}
          ellipsizeMode="tail"
          style={styles.bold}
        >
          {title}
        </TText>
      </View>
      {rightBTs.length > 0 ? (
        <View
          style={styles.right}
          onLayout={({ nativeEvent }) => setLeftMinWidth(Math.round(nativeEvent.layout.width))}
        >
          <HeaderRightButtons rightBTs={rightBTs} colors={colors} />
        </View>
      ) : (
        leftBT && <View style={styles.counterweight} />
      )}
    </>
  )
}

/**
 * A button without a title is announced by its `key`.
 */
export function HeaderLeftButton({ leftBT, colors }: { leftBT?: LeftButton; colors: ThemeColors }) {
  if (!leftBT) return null
  return (
    <View style={styles.shrink}>
      <NimoButton
        {...testProp(`${leftBT.key}BT`, leftBT.title ?? leftBT.key)}
        title={leftBT.title}
        headIcon="chevronLeft"
        variant="text"
        color="standard"
        size="small"
        colors={colors}
        onPress={leftBT.onPress}
      />
    </View>
  )
}

/**
 * These buttons show nothing but an icon, so `title` goes only to `testProp`, with `key` in its
 * place if it is absent.
 */
export function HeaderRightButtons({ rightBTs, colors }: { rightBTs: readonly RightButton[]; colors: ThemeColors }) {
  return (
    <View style={styles.buttons}>
      {rightBTs.map(({ key, title, icon, disabled, isLoading, onPress }) => (
        <NimoIconButton
          {...testProp(`${key}BT`, title ?? key)}
          key={key}
          icon={icon}
          variant="text"
          size="small"
          color="standard"
          colors={colors}
          disabled={disabled}
          isLoading={isLoading}
          onPress={onPress}
        />
      ))}
    </View>
  )
}

/**
 * The fixed height keeps all three layouts equally high. The left side may take at most 40% of the
 * row, which leaves room for the title beside a long button text.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', width: '100%', height: 44 },
  narrow: { maxWidth: SHEET_CONTENT_MAX_WIDTH, paddingHorizontal: Style.spacing.small.x4 },
  wide: { paddingHorizontal: Style.spacing.medium.x16 },
  title: { ...GlobalStyles.flex, flexDirection: 'row', alignItems: 'center', gap: 4 },
  indented: { marginLeft: 12 },
  bold: { fontWeight: '700', flexShrink: 1 },
  left: { maxWidth: '40%', justifyContent: 'center' },
  centre: { ...GlobalStyles.flex, paddingHorizontal: 4 },
  right: { flexDirection: 'row' },
  counterweight: { width: 44 },
  shrink: { flexShrink: 1 },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: Style.spacing.small.root },
})
