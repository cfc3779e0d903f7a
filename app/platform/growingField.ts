import type { TextStyle } from 'react-native'

/** Makes a field of several lines as high as its text. Phones do that by themselves. */
export const growingField: TextStyle = {}
