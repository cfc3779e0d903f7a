import { StyleSheet } from 'react-native'

import { Style, TABLET_MAX_WIDTH } from '@/theme'

const { small } = Style.spacing

/** Styles that both screens of the panel share: cards between a title and a row of buttons. */
export const panelStyles = StyleSheet.create({
  screen: { flex: 1 },
  actions: {
    flexDirection: 'row',
    alignSelf: 'center',
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    gap: small.x6,
    paddingHorizontal: small.x6,
  },
})
