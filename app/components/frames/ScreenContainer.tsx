import { Children, cloneElement, isValidElement, memo, type ReactElement, type ReactNode } from 'react'
import { ScrollView, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'
import { SafeAreaProvider, SafeAreaView } from 'react-native-safe-area-context'

import { testProp } from '@/components/testProp'
import { AboveKeyboard } from '@/platform/AboveKeyboard'
import { TABLET_MAX_WIDTH } from '@/theme'

import type { Edge } from './insets'

interface ScreenContainerProps {
  name?: string
  navBar?: ReactNode
  bottomBar?: ReactNode
  /** A bar below the screen takes the bottom inset: the app's tabs, usually. */
  hasBottomNavBar?: boolean
  /** Edges of the content that keep clear of notches and bars; the header and the footer look after their own. */
  edges?: Edge[]
  /** Centres the children and caps their width. */
  maxWidth?: number
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

export const ScreenContainer = memo(function ScreenContainer({
  name,
  navBar,
  bottomBar,
  hasBottomNavBar = true,
  edges,
  maxWidth,
  style,
  children,
}: ScreenContainerProps) {
  const ownEdges: Edge[] = bottomBar || hasBottomNavBar ? ['left', 'right'] : ['left', 'bottom', 'right']
  return (
    <SafeAreaProvider>
      <View {...testProp(name)} style={[styles.fill, style]}>
        {navBar}
        <SafeAreaView edges={edges ?? ownEdges} style={[styles.fill, maxWidth !== undefined && styles.centred]}>
          {maxWidth === undefined ? children : renderMaxWidthChildren(children, maxWidth)}
        </SafeAreaView>
        {bottomBar}
      </View>
    </SafeAreaProvider>
  )
})

interface ScrollableScreenContainerProps extends ScreenContainerProps {
  contentMarginBottom?: number
  contentStyle?: StyleProp<ViewStyle>
  /** Centres content that is shorter than the screen. */
  centerContent?: boolean
}

export const ScrollableScreenContainer = memo(function ScrollableScreenContainer({
  maxWidth = TABLET_MAX_WIDTH,
  contentMarginBottom = 16,
  contentStyle,
  centerContent = true,
  children,
  ...container
}: ScrollableScreenContainerProps) {
  return (
    <ScreenContainer {...container}>
      <AboveKeyboard>
        <ScrollView
          centerContent={centerContent}
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          style={styles.fill}
          contentContainerStyle={[styles.content, contentStyle, { paddingBottom: contentMarginBottom }]}
        >
          {renderMaxWidthChildren(children, maxWidth)}
        </ScrollView>
      </AboveKeyboard>
    </ScreenContainer>
  )
})

/** The children as wide as their parent, but no wider than this. */
export function renderMaxWidthChildren(children: ReactNode, maxWidth: number): ReactNode {
  return Children.map(children, child => {
    if (!isValidElement(child)) return child
    const element = child as ReactElement<{ style?: StyleProp<ViewStyle> }>
    return cloneElement(element, { style: [element.props.style, { width: '100%', maxWidth }] })
  })
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  centred: { alignItems: 'center' },
  content: { paddingHorizontal: 16, alignItems: 'center' },
})
