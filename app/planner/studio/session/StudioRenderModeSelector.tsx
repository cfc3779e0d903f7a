/*
 * Shows the current render mode as a row that opens a menu of all modes. `Row` draws both: the one
 * that opens the menu gets `isOpen`, those in the menu get `isCurrent`, and these props decide
 * between chevron and check mark. The mode belongs to the caller; only the state of the menu is
 * kept here.
 */
import { useNavigation } from '@react-navigation/core'
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated'

import { Icon, PPressable, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { Style, useThemedColors } from '@/theme'

import { lookOf, type RenderMode, renderModes } from './renderModes'
import { useBack } from '../../useBack'

interface StudioRenderModeSelectorProps {
  renderMode: RenderMode
  setRenderMode: (mode: RenderMode) => void
}

/** Chooses what to make of the view: a picture, a film or a plan. */
export function StudioRenderModeSelector({ renderMode, setRenderMode }: StudioRenderModeSelectorProps) {
  const { backgroundSelector: backgroundColor, border: borderColor } = useThemedColors()
  const navigation = useNavigation()
  const [isOpen, setOpen] = useState(false)
  // `addListener` returns the function that unsubscribes, which the effect hands back as its
  // cleanup.
  useEffect(() => navigation.addListener('blur', () => setOpen(false)), [navigation])
  // `isOpen` is the value of the last render, which `setOpen` doesn't alter at once. A Back that
  // closes the menu therefore returns true, and one that finds it closed returns false.
  useBack(() => {
    setOpen(false)
    return isOpen
  })
  // Picking the current mode again sets the same value, so it merely closes the menu.
  const choose = (mode: RenderMode) => {
    setRenderMode(mode)
    setOpen(false)
  }
  return (
    <View style={styles.selector}>
      <View style={[styles.box, { backgroundColor, borderColor }]}>
        <Row mode={renderMode} isOpen={isOpen} onPress={() => setOpen(!isOpen)} />
      </View>
      {isOpen && (
        <Animated.View
          entering={FadeIn.duration(100)}
          exiting={FadeOut.duration(100)}
          style={[styles.box, styles.menu, { backgroundColor, borderColor }]}
        >
          {renderModes.map(mode => (
            <Row key={mode} mode={mode} isCurrent={mode === renderMode} onPress={() => choose(mode)} />
          ))}
        </Animated.View>
      )}
    </View>
  )
}

interface RowProps {
  mode: RenderMode
  /** State of the row that opens the menu. */
  isOpen?: boolean
  /**
   * Left out by the row that opens the menu, which thus has no check mark. False becomes undefined
   * for `aria-current`, so the attribute is set on the chosen entry alone.
   */
  isCurrent?: boolean
  onPress: () => void
}
/**
 * `isOpen` has three states: undefined for a row in the menu, true or false for the one that opens
 * it. It must not get a default of false, or the entries of the menu would show a chevron too.
 */
function Row({ mode, isOpen, isCurrent = false, onPress }: RowProps) {
  const { text, primaryMain } = useThemedColors()
  const color = isCurrent ? primaryMain : text
  return (
    <PPressable
      {...testProp(`${mode}Mode`)}
      accessibilityRole="button"
      aria-expanded={isOpen}
      aria-current={isCurrent || undefined}
      onPress={onPress}
      style={styles.row}
    >
      <Icon name={lookOf[mode].icon} size={22} color={color} />
      <TText category="normal" color={color} numberOfLines={1} style={styles.label}>
        {translate(`studio.renderMode.${mode}`)}
      </TText>
      {isCurrent && <Icon name="check" size={20} color={color} />}
      {isOpen !== undefined && <Icon name={isOpen ? 'chevronTop' : 'chevronBottom'} size={18} color={color} />}
    </PPressable>
  )
}

const { small } = Style.spacing
/**
 * The borders lie within the width, so they are added to leave 200 points for the rows. With a
 * border of 1 the box is 202 wide.
 */
const WIDTH = 200 + 2 * Style.border.standard
const styles = StyleSheet.create({
  box: { borderWidth: Style.border.standard, borderRadius: Style.borderRadius.x2 },
  // On a narrow phone the button may shrink, but not its menu.
  selector: { width: WIDTH, flexShrink: 1 },
  menu: { position: 'absolute', top: 44 + small.x2, left: 0, width: WIDTH },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: small.x4,
    height: 42,
    paddingHorizontal: small.x4,
  },
  label: { flex: 1 },
})
