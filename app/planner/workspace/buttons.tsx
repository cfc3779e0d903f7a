/*
 * The planner's own controls: square icon buttons, an undo and redo pill, and a button that
 * reframes the plan. The catalog buttons are presets of the one square button, and they and the
 * pill leave all action to the caller's callbacks. The reframing button instead works through the
 * planner's services: it listens to the page's messages, keeps its own shown state and asks for
 * the focus itself.
 */
import { useEffect, useState } from 'react'
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated'

import { FocusComponent, Icon, type IconName, NimoAppIconButton, NimoButton, PPressable, testProp } from '@/components'
import { KeptClear } from '@/components/banners/KeptClear'
import { translate } from '@/i18n/translate'
import type { FocusKey } from '@/plannerHost/OnboardingStep'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { Style, useThemedColors } from '@/theme'

import { useIsPointedAt } from '../useIsPointedAt'

/**
 * Props that the component doesn't pick out, such as disabled, isLoading and pastilleCount, go on
 * to the icon button unchanged.
 */
interface PlannerButtonProps {
  icon: IconName
  /** What screen readers say of the icon. */
  title: string
  testID: string
  onPress: () => void
  /** The name by which a tutorial points at it. */
  focusKey?: FocusKey
  disabled?: boolean
  isLoading?: boolean
  /** For a button that stays pressed until the next press. */
  isPressed?: boolean
  pastilleCount?: string
}

/** A square button of the planner's own controls. */
export function PlannerButton({ testID, title, focusKey, isPressed, ...button }: PlannerButtonProps) {
  // Gives a function to ask about a name. A button without a focusKey never asks, and so never
  // shows the mark.
  const isPointedAt = useIsPointedAt()
  return (
    <View>
      <NimoAppIconButton
        {...testProp(testID, title)}
        {...button}
        aria-pressed={isPressed}
        size="planner"
        colors={useThemedColors()}
      />
      {focusKey && isPointedAt(focusKey) && <FocusComponent />}
    </View>
  )
}

/**
 * Fixes the icon, the label and the names, so the caller supplies nothing but the press.
 */
export const AddFromCatalogButton = ({ onCatalog }: { onCatalog: () => void }) => (
  <PlannerButton
    icon="furnish"
    title={translate('catalog.category.furnitures')}
    testID="addFromCatalogBT"
    focusKey="furnishCatalog"
    onPress={onCatalog}
  />
)
export const AddFromBuildCatalogButton = ({ onBuildCatalog }: { onBuildCatalog: () => void }) => (
  <PlannerButton
    icon="openings"
    title={translate('spoken.doorsAndWindows')}
    testID="addFromBuildCatalogBT"
    focusKey="buildCatalog"
    onPress={onBuildCatalog}
  />
)
export const AddFromMaterailCatalogButton = ({ onMaterialCatalog }: { onMaterialCatalog: () => void }) => (
  <PlannerButton
    icon="covering"
    title={translate('catalog.materials')}
    testID="addFromMaterialCatalogBT"
    focusKey="materialCatalog"
    onPress={onMaterialCatalog}
  />
)

interface UndoRedoButtonsProps {
  canUndo: boolean
  undo: () => void
  canRedo: boolean
  redo: () => void
  style?: StyleProp<ViewStyle>
}

/**
 * Keeps no history of its own: a half is disabled while the caller's flag for it is false, and the
 * two halves don't affect each other.
 */
export function UndoRedoButtons({ canUndo, undo, canRedo, redo, style }: UndoRedoButtonsProps) {
  const { backgroundSelector: backgroundColor, border: borderColor, text } = useThemedColors()
  return (
    <View style={[styles.pill, { backgroundColor, borderColor }, style]}>
      <PPressable
        {...testProp('undoBT', translate('spoken.undo'))}
        disabled={!canUndo}
        onPress={undo}
        style={styles.half}
      >
        <Icon name="undo" size={24} color={text} />
      </PPressable>
      <PPressable
        {...testProp('redoBT', translate('spoken.redo'))}
        disabled={!canRedo}
        onPress={redo}
        style={styles.half}
      >
        <Icon name="redo" size={24} color={text} />
      </PPressable>
    </View>
  )
}

/** Brings the plan back into view. Shown while the page asks for it. */
export function FocusButton() {
  const { addMessageListener, focus } = usePlannerServices()
  const colors = useThemedColors()
  // Set anew by each PlannerReframer message. Only a field that is exactly true shows the button,
  // so a message without it hides the button.
  const [isShown, setShown] = useState(false)
  useEffect(
    () =>
      addMessageListener('PlannerReframer', data =>
        setShown((data as { shouldDisplayReframer?: boolean }).shouldDisplayReframer === true),
      ),
    [addMessageListener],
  )
  // Must stay below the hooks, which React needs in the same order on every render. The component
  // itself stays mounted while hidden, so it goes on listening.
  if (!isShown) return null
  const reframe = () => {
    // Hides the button at once, without waiting for the page to answer. A later message can bring
    // it back.
    setShown(false)
    focus()
  }
  return (
    <Animated.View entering={FadeIn.duration(500)} exiting={FadeOut.duration(500)}>
      <KeptClear />
      <NimoButton
        color="standard"
        title={translate('common.reframe')}
        headIcon="focus"
        colors={colors}
        onPress={reframe}
      />
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  pill: { flexDirection: 'row', height: 44, borderWidth: Style.border.standard, borderRadius: Style.borderRadius.x1 },
  half: { width: 44, alignItems: 'center', justifyContent: 'center' },
})
