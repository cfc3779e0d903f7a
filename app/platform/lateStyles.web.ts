import { StyleSheet } from 'react-native'

const { create } = StyleSheet

// In a browser each style becomes rules of the page's style sheet. Written when a style is first used, those of screens
// that nobody has opened don't hold up the start.
StyleSheet.create = styles => {
  for (const [name, style] of Object.entries(styles))
    Object.defineProperty(styles, name, {
      configurable: true,
      enumerable: true,
      get() {
        Object.defineProperty(styles, name, { value: style, enumerable: true })
        create({ [name]: style })
        return style
      },
    })
  return styles
}
