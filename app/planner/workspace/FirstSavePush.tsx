import type { ReactNode } from 'react'
import { Pressable, View } from 'react-native'

/** Stands in front of a button that needs a stored plan: the touch asks to save first. */
export const FirstSavePush = ({ push, children }: { push?: () => void; children: ReactNode }) => (
  <Pressable accessible={false} disabled={!push} onPress={push} style={{ pointerEvents: push ? 'auto' : 'box-none' }}>
    <View style={{ pointerEvents: push ? 'none' : 'box-none' }}>{children}</View>
  </Pressable>
)
