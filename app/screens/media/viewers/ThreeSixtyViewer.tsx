/*
 * Fills its space with the still and puts the button in a bar at the lower edge. Pressing it opens
 * `threeSixtyScreen` with the address of the view, so this component itself loads nothing but the
 * still.
 */
import { StyleSheet, View } from 'react-native'

import { NetworkImage, NimoButton, SafeContainer } from '@/components'
import { translate } from '@/i18n/translate'
import { container } from '@/navigation/routes'
import { useThemedColors } from '@/theme'

/** A still of a 360° view, with a button that opens it. */
export function ThreeSixtyViewer({ mediaURL, thumbnailURL }: { mediaURL: string; thumbnailURL: string }) {
  const colors = useThemedColors()
  return (
    <View style={styles.viewer}>
      <NetworkImage uri={thumbnailURL} resizeMode="cover" style={StyleSheet.absoluteFill} />
      <SafeContainer edges={EDGES} style={styles.bar}>
        <NimoButton
          title={translate('project.threeSixty')}
          colors={colors}
          onPress={() => container.navigate('threeSixtyScreen', { mediaURL })}
        />
      </SafeContainer>
    </View>
  )
}

/**
 * The top edge is left out because the bar stands at the bottom. Being outside the component, the
 * array stays the same between renders.
 */
const EDGES = ['left', 'bottom', 'right'] as const
const styles = StyleSheet.create({
  viewer: { flex: 1, justifyContent: 'flex-end' },
  bar: { alignItems: 'center', paddingVertical: 16 },
})
