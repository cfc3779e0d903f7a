import { memo } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'

import { ManipViewer } from '../viewers/ManipViewer'

interface Props extends ViewProps {
  /** False: a double tap does nothing. */
  manipEnable: boolean
  width: number
  height: number
}

/** A black frame of a given size whose content can be enlarged and moved. */
export const MediaContainer = memo(function MediaContainer({
  manipEnable,
  width,
  height,
  children,
  style,
  ...view
}: Props) {
  return (
    <View {...view} style={[styles.frame, { width, height }, style]}>
      <ManipViewer manipEnable={manipEnable}>{children}</ManipViewer>
    </View>
  )
})

const styles = StyleSheet.create({
  frame: { flexGrow: 1, flexShrink: 0, paddingHorizontal: 1, backgroundColor: 'black' },
})
