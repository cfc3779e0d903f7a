/*
 * Draws the rating as tinted stars and passes a new choice to `onChange`. The rate is kept by the
 * caller, and stars are coloured up to and including it: with 3, the star of value 3 is coloured
 * and that of 4 grey.
 */
import { StyleSheet, View } from 'react-native'

import { IImage } from '@/components'
import { RateRow } from '@/components/fields/RateRow'
import { STAR_SIZE } from '@/components/fields/starAt'
import { translateWithVars } from '@/i18n/translate'
import { MainColor, useThemedColors } from '@/theme'
import { pictures } from '@/theme/icons/pictures'

export function Stars({ rate, onChange }: { rate: number; onChange: (rate: number) => void }) {
  const colors = useThemedColors()
  return (
    <View style={styles.frame}>
      <RateRow rate={rate} onChange={onChange} labelOf={x => translateWithVars('spoken.stars', { x })}>
        {value => (
          <IImage source={pictures.star} size={STAR_SIZE} tintColor={value <= rate ? MainColor : colors.grey200} />
        )}
      </RateRow>
    </View>
  )
}

const styles = StyleSheet.create({ frame: { marginVertical: 30 } })
