/*
 * Draws the bar at the top of a screen in three parts: left, middle and right. In each part a
 * component from the caller takes the place of the built-in content, which is otherwise made from
 * the title, icon and handler props. The tint and shadow colour are settled once and handed to the
 * built-in items, and the title takes the same tint. An item finds its picture and its spoken
 * words in one table, by the name of the icon.
 */
import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { KeptClear } from '@/components/banners/KeptClear'
import { PPressable } from '@/components/buttons/PPressable'
import { ContainerSafeTopHorizontal, type AnimatedSafeAreaViewProps } from '@/components/frames/AnimatedSafeAreaView'
import { barEdges } from '@/components/frames/insets'
import { Text as LegacyText } from '@/components/legacy/Text'
import { IImage } from '@/components/pictures/IImage'
import { testProp } from '@/components/testProp'
import { BetaLabel } from '@/components/texts/BetaLabel'
import { translate } from '@/i18n/translate'
import { MainColor, TransparentColor, useThemedColors } from '@/theme'
import { pictures } from '@/theme/icons/pictures'

/** The pictures of the bar, each with the words that screen readers say of it. */
const ITEMS = {
  back: [pictures['arrow-ios-back'], 'common.back'],
  close: [pictures.close, 'common.close'],
  search: [pictures.search, 'catalog.search'],
  filter: [pictures.iconfinder_ic_filter_list, 'search.filter'],
  more: [pictures.more, 'spoken.more'],
  settings: [pictures.settings, 'common.preferences'],
  share: [pictures['action-share'], 'discoverScreen.share'],
} as const
/**
 * Taken from the keys of the table, so an icon added there is at once allowed as a prop, and an
 * unknown name doesn't compile.
 */
export type NavigationBarIcon = keyof typeof ITEMS

interface ItemLook {
  /**
   * Colours the pictures and the title; the bar falls back on the text colour of the theme.
   */
  tintColor?: string
  /** Gives every picture a shadow of this colour. */
  iconShadowColor?: string
}

export interface NavigationBarProps extends Omit<AnimatedSafeAreaViewProps, 'children'>, ItemLook {
  /** null leaves the place of the title free. */
  title?: string | null
  /**
   * Stands in for the whole title, so `title`, `isBeta` and `titleAlignLeft` have no effect beside
   * it.
   */
  titleComponent?: ReactNode
  titleAlignLeft?: boolean
  isBeta?: boolean
  /**
   * Wins over `goBack`, which wins over `close`, so the left part shows one of the three at most.
   * null counts as not given, but false leaves the part empty.
   */
  leftComponent?: ReactNode
  goBack?: () => void
  close?: () => void
  /**
   * Replaces both accessories and the right close button together.
   */
  rightComponent?: ReactNode
  /**
   * Needs `accessoryFunc` as well: an icon without its handler isn't drawn.
   */
  accessoryIcon?: NavigationBarIcon
  accessoryFunc?: () => void
  /**
   * Shown in a badge and spoken with the label when above 0; at 0 there is no badge.
   */
  accessoryNotifCount?: number
  /**
   * Stands to the left of the first accessory, since the right part is laid out from right to
   * left.
   */
  accessoryBisIcon?: NavigationBarIcon
  accessoryBisFunc?: () => void
  accessoryBisNotifCount?: number
  /**
   * Comes last in that reversed row, so its cross stands to the left of the accessories, not at
   * the edge.
   */
  rightClose?: () => void
  /** Heads a screen shown as a modal, which the status bar doesn't touch. */
  modalMode?: boolean
  transparent?: boolean
  /** The sides are as wide as their content; otherwise they are equal, which keeps the title in the middle. */
  removeAccessoryMinSpaces?: boolean
}

/**
 * An undefined `title` still draws the heading, with no text in it; null alone leaves it out.
 */
export function NavigationBar({
  title,
  titleComponent,
  titleAlignLeft = false,
  isBeta = false,
  leftComponent,
  goBack,
  close,
  rightComponent,
  accessoryIcon,
  accessoryFunc,
  accessoryNotifCount,
  accessoryBisIcon,
  accessoryBisFunc,
  accessoryBisNotifCount,
  rightClose,
  modalMode = false,
  transparent = false,
  removeAccessoryMinSpaces = false,
  edges,
  tintColor,
  iconShadowColor,
  style,
  ...container
}: NavigationBarProps) {
  const colors = useThemedColors()
  const look = { tintColor: tintColor ?? colors.text, iconShadowColor }
  // Both grounds colour the same bottom border and leave its width alone, so switching
  // `transparent` doesn't move what is below.
  const ground = transparent
    ? styles.transparent
    : { backgroundColor: colors.backgroundPaperPanel, borderBottomColor: colors.border }
  // Each side is 88 wide, room for two items of 44. In a row of 390 the middle then gets 390 - 2 *
  // 88 = 214, centred whatever the sides hold.
  const side = !removeAccessoryMinSpaces && styles.side
  // `style` is last in the list, so a caller can override both the bar and its ground.
  return (
    <ContainerSafeTopHorizontal {...container} edges={barEdges(edges, modalMode)} style={[styles.bar, ground, style]}>
      <KeptClear />
      <View style={styles.row}>
        <View style={[styles.left, side]}>
          {leftComponent ??
            (goBack ? (
              <NavigationBarItem icon="back" func={goBack} {...look} />
            ) : (
              close && <NavigationBarItem icon="close" func={close} {...look} />
            ))}
        </View>
        <View style={styles.middle}>
          {titleComponent ??
            (title !== null && (
              <View style={styles.title}>
                {isBeta && <BetaLabel style={styles.beta} />}
                <Text
                  testID="navTitle"
                  accessibilityRole="header"
                  numberOfLines={1}
                  ellipsizeMode="tail"
                  style={[styles.titleText, titleAlignLeft && styles.titleLeft, { color: look.tintColor }]}
                >
                  {title}
                </Text>
              </View>
            ))}
        </View>
        <View style={[styles.right, side]}>
          {rightComponent ?? (
            <>
              {accessoryIcon && accessoryFunc && (
                <NavigationBarItem
                  icon={accessoryIcon}
                  func={accessoryFunc}
                  notifCount={accessoryNotifCount}
                  {...look}
                />
              )}
              {accessoryBisIcon && accessoryBisFunc && (
                <NavigationBarItem
                  icon={accessoryBisIcon}
                  func={accessoryBisFunc}
                  notifCount={accessoryBisNotifCount}
                  {...look}
                />
              )}
              {rightClose && <NavigationBarItem icon="close" func={rightClose} {...look} />}
            </>
          )}
        </View>
      </View>
    </ContainerSafeTopHorizontal>
  )
}

/**
 * One picture button of the bar, exported so that it can also be put into `leftComponent` or
 * `rightComponent`. Used that way it doesn't get the bar's look, so its colours have to be passed
 * in.
 */
export function NavigationBarItem({
  icon,
  func,
  notifCount = 0,
  tintColor,
  iconShadowColor,
}: ItemLook & { icon: NavigationBarIcon; func?: () => void; notifCount?: number }) {
  const [picture, title] = ITEMS[icon]
  // With a count of 3 the label is the translated title, a space and "3". With 0 the second entry
  // is false and is filtered out, which leaves the title alone.
  const label = [translate(title), notifCount > 0 && notifCount].filter(Boolean).join(' ')
  // The test name follows the key of the table, `filterBT` for instance, so renaming a key changes
  // it too.
  return (
    <PPressable {...testProp(`${icon}BT`, label)} activeOpacity={0.9} scaleTo={0.9} onPress={func} style={styles.item}>
      <IImage
        source={picture}
        size={22}
        tintColor={tintColor}
        style={iconShadowColor !== undefined && [styles.shadow, { shadowColor: iconShadowColor }]}
      />
      {notifCount > 0 && (
        <View style={styles.badge}>
          <LegacyText testID="nbOfAppliedFiltersText" style={styles.count}>
            {notifCount}
          </LegacyText>
        </View>
      )}
    </PPressable>
  )
}

/**
 * Height of the row and side of an item's square, so an item fills the row from top to bottom. The
 * width of the sides is worked out from it as well.
 */
const HEIGHT = 44
/**
 * `box-none` on the bar and its parts lets a touch on an empty spot through to what lies behind,
 * while the buttons still get theirs.
 */
const styles = StyleSheet.create({
  bar: { borderBottomWidth: 1, zIndex: 2, pointerEvents: 'box-none' },
  transparent: { backgroundColor: TransparentColor, borderBottomColor: TransparentColor },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: HEIGHT, maxHeight: HEIGHT, pointerEvents: 'box-none' },
  side: { width: 2 * HEIGHT, height: HEIGHT },
  left: { flexDirection: 'row', pointerEvents: 'box-none' },
  right: { flexDirection: 'row-reverse', pointerEvents: 'box-none' },
  middle: { flex: 1, pointerEvents: 'box-none' },
  title: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  titleText: { fontFamily: 'Inter', fontSize: 17, fontWeight: '700', textAlign: 'center', flexShrink: 1 },
  titleLeft: { flex: 1, textAlign: 'left' },
  beta: { marginRight: 8 },
  item: { width: HEIGHT, height: HEIGHT, alignItems: 'center', justifyContent: 'center' },
  shadow: { shadowRadius: 1, shadowOffset: { width: 0, height: 0 }, shadowOpacity: 0.5 },
  badge: {
    position: 'absolute',
    top: 3,
    right: 3,
    width: 17,
    height: 17,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: MainColor,
    elevation: 4,
  },
  count: { color: '#fff', fontSize: 10, fontWeight: '900', textAlign: 'center' },
})
