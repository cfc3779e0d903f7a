import { StyleSheet, Text, View, type ViewProps } from 'react-native'

import { MainColor } from '@/theme'

export const BetaLabel = (view: ViewProps) => (
  <View {...view}>
    <Text style={styles.text}>BETA</Text>
  </View>
)

const styles = StyleSheet.create({
  text: {
    fontFamily: 'Inter-Regular',
    fontWeight: '700',
    fontSize: 10,
    lineHeight: 16,
    paddingHorizontal: 3,
    textAlign: 'center',
    color: MainColor,
    borderColor: MainColor,
    borderWidth: 1,
    borderRadius: 3,
  },
})
