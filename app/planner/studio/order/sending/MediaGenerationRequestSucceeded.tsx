/*
 * Confirms a sent order with a check mark in a ring. The texts depend on the render mode in the
 * order context, so this must be rendered inside an order; OrderMessage handles the button and
 * Back.
 */
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components'
import { translate } from '@/i18n/translate'
import { MainColor } from '@/theme'

import { useOrder } from '../orderRoutes'
import { OrderMessage } from './OrderMessage'
import { textsOf } from './orderTexts'

export function MediaGenerationRequestSucceeded() {
  const { sent, whatFollows } = textsOf(useOrder())
  return (
    <OrderMessage
      testID="orderSentScreen"
      picture={
        <View style={styles.ring}>
          <Icon name="check" size={55} color={MainColor} />
        </View>
      }
      title={sent}
      message={whatFollows}
      button={{ title: translate('studio.success.button') }}
    />
  )
}

/**
 * The radius of 42 is half the side of 84, which makes the ring a circle.
 */
const styles = StyleSheet.create({
  ring: {
    width: 84,
    height: 84,
    borderRadius: 42,
    borderWidth: 6,
    borderColor: MainColor,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
