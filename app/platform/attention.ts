import { AppState, Platform } from 'react-native'

export type Attention = 'active' | 'background'

/** Whether the app is in front. */
export const isAppActive = (): boolean => AppState.currentState === 'active'

/** Calls when the app loses and regains the user's attention: by another app, a call or the notification panel. */
export function onAttention(listener: (attention: Attention) => void): () => void {
  const subscriptions =
    Platform.OS === 'android'
      ? [
          AppState.addEventListener('blur', () => listener('background')),
          AppState.addEventListener('focus', () => listener('active')),
        ]
      : [AppState.addEventListener('change', state => listener(state === 'active' ? 'active' : 'background'))]
  return () => subscriptions.forEach(subscription => subscription.remove())
}
