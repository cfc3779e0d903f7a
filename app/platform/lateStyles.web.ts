import { StyleSheet } from 'react-native'

const { create } = StyleSheet

// In a browser, each style adds rules to the page's style sheet. They are written when a style is first used, so that
// screens that nobody has opened don't slow down the start.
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
