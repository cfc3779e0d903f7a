import type { TextStyle } from 'react-native'

/** A field of several lines is as high as its text. Phones need not be told. */
export const growingField: TextStyle = {}
