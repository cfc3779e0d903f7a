import { useCallback, useEffect, useRef, useState } from 'react'
import { Dimensions, Keyboard, Platform, View, type ViewProps } from 'react-native'

const [SHOWS, HIDES] =
  Platform.OS === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const)

/**
 * Keeps what it holds above the keyboard, wherever on the screen it stands: React Native's own view for that takes
 * itself to begin at the top, and under a header or in a sheet leaves the last fields covered.
 */
export function AboveKeyboard({ style, ...props }: ViewProps) {
  const view = useRef<View>(null)
  const [covered, setCovered] = useState(0)
  const makeRoom = useCallback((keyboardTop: number) => {
    // An iPhone that fades its keyboard in says 0.
    const most = keyboardTop > 0 ? Dimensions.get('screen').height - keyboardTop : 0
    view.current?.measureInWindow((_x, y, _width, height) =>
      // A sheet may still be on its way up.
      setCovered(Math.max(0, Math.min(y + height - keyboardTop, most))),
    )
  }, [])
  useEffect(() => {
    const listening = [
      Keyboard.addListener(SHOWS, event => {
        Keyboard.scheduleLayoutAnimation(event)
        makeRoom(event.endCoordinates.screenY)
      }),
      Keyboard.addListener(HIDES, event => {
        Keyboard.scheduleLayoutAnimation(event)
        setCovered(0)
      }),
    ]
    return () => listening.forEach(listener => listener.remove())
  }, [makeRoom])
  return (
    <View
      {...props}
      ref={view}
      onLayout={() => {
        const keyboard = Keyboard.metrics()
        if (keyboard) makeRoom(keyboard.screenY)
      }}
      style={[{ flex: 1 }, style, covered > 0 && { paddingBottom: covered }]}
    />
  )
}
