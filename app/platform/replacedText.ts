import type { TextInputProps } from 'react-native'

/**
 * For fields whose text is replaced more often than mended, such as numbers: the press that enters one selects all of
 * it, and the next one places the cursor.
 */
export const replacedText: Pick<TextInputProps, 'selectTextOnFocus' | 'onTouchStart'> = { selectTextOnFocus: true }
