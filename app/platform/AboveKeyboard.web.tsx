import { View, type ViewProps } from 'react-native'

/** Browsers bring the field that is written in into sight themselves. */
export const AboveKeyboard = ({ style, ...props }: ViewProps) => <View {...props} style={[{ flex: 1 }, style]} />
