import type { ReactNode } from 'react'
import { Pressable, StyleSheet, View } from 'react-native'

/** Stands in front of a button that needs a stored plan: the touch asks to save first. */
export const FirstSavePush = ({ push, children }: { push?: () => void; children: ReactNode }) => (
  <View>
    {children}
    {push && <Pressable accessible={false} onPress={push} style={StyleSheet.absoluteFill} />}
  </View>
)
