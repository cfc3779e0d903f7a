import { type ReactNode, use, useEffect } from 'react'
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native'
import Animated, { useAnimatedStyle } from 'react-native-reanimated'

import { PlannerPage } from '@/plannerHost/page/PlannerPage'
import { PlannerContext, usePlannerServices } from '@/plannerHost/plannerContext'
import { GlobalStyles } from '@/theme'

import { PlannerLoader } from './PlannerLoader'

interface PlannerViewProps {
  /** Over the page. Touches pass where it draws nothing. */
  overlay?: ReactNode
  footer?: ReactNode
  fullscreenOverlay?: ReactNode
}

/** The planner's page in its frame. The page may load from the moment this is shown. */
export function PlannerView({ overlay, footer, fullscreenOverlay }: PlannerViewProps) {
  const planner = use(PlannerContext)
  const authorize = planner?.authorizePlannerInit
  useEffect(() => authorize?.(), [authorize])
  if (!planner) return <PlannerLoader />
  return (
    <View style={GlobalStyles.flex}>
      <View style={styles.area}>
        <Page />
        <View style={styles.over}>{overlay}</View>
      </View>
      {footer}
      {fullscreenOverlay}
    </View>
  )
}

/** Panels at the bottom move the page up. */
function Page() {
  const planner = use(PlannerContext)
  const { plannerState, plannerTranslateY } = usePlannerServices()
  const moved = useAnimatedStyle(() => ({ transform: [{ translateY: plannerTranslateY.get() }] }))
  const measured = ({ nativeEvent: { layout } }: LayoutChangeEvent) => plannerState.set({ plannerLayout: layout })
  return (
    <Animated.View onLayout={measured} style={[GlobalStyles.flex, moved]}>
      {planner?.plannerProps && <PlannerPage {...planner.plannerProps} />}
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  area: { flex: 1, overflow: 'hidden' },
  over: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
})
