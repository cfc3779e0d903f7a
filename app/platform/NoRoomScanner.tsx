import { StyleSheet, Text, View, type ViewProps } from 'react-native'

/** Stands in for the camera's view on devices that can't measure a room, where no screen uses it. */
export const NoRoomScanner = ({ style }: Pick<ViewProps, 'style'>) => (
  <View style={[styles.area, style]}>
    <Text numberOfLines={1} style={styles.text}>
      The room-scan module does not support this platform
    </Text>
  </View>
)

const styles = StyleSheet.create({
  area: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'red' },
  text: { fontSize: 24, color: 'black' },
})
