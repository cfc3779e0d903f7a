import type { Ref } from 'react'
import { type StyleProp, Text, View, type ViewStyle } from 'react-native'

/** Films a real object and makes a 3D model of it, on devices that can. */
export const isObjectCaptureAvailable = (): boolean => false
export const isCaptureAuthorized = (): boolean => false
export const requestCaptureAuthorization = async (): Promise<boolean> => {
  throw new Error('Not implemented on this platform')
}

type Props = {
  hideObjectReticle?: boolean
  /** Called with the address of the model's file. */
  onUSDZ?: (fileURL: string) => void
  onCancel?: () => void
  style?: StyleProp<ViewStyle>
  ref?: Ref<View>
}
export const ObjectCaptureView = ({ style, ref }: Props) => (
  <View ref={ref} style={[{ alignItems: 'flex-start' }, style]}>
    <Text style={{ color: 'red' }}>The object-capture module does not support this platform</Text>
  </View>
)
