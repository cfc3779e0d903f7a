import { type ReactNode, use, useEffect } from 'react'
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native'
import Animated, { useAnimatedStyle } from 'react-native-reanimated'

import { PlannerPage } from '@/plannerHost/page/PlannerPage'
import { PlannerContext, usePlannerServices } from '@/plannerHost/plannerContext'
import { GlobalStyles } from '@/theme'

import { PlannerLoader } from './PlannerLoader'

interface PlannerViewProps {
  /** Drawn over the page. It must let touches pass where it shows nothing. */
  overlay?: ReactNode
  footer?: ReactNode
  fullscreenOverlay?: ReactNode
}

/** The frame that holds the planner's page. From the moment it is shown, the page may load. */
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

/** The page, which moves up when a panel opens below it. */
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
