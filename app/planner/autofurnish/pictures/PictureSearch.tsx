/*
 * Draws the search field and, below it, a chip for each filter in force. The text and the filters
 * belong to useRoomPictures, so the landing page, the messages and the grid can each show this
 * component without losing what was typed. Typing only changes the text; submitting starts the
 * search, and so does removing a filter while there is text.
 */
import { StyleSheet, View } from 'react-native'

import { Chip, testProp, TText } from '@/components'
import { translate, translateWithVars } from '@/i18n/translate'
import { roomNameOf } from '@/plannerHost/plannerInputs'
import { Style, useThemedColors } from '@/theme'

import { SemanticSearchInput } from './SemanticSearchInput'
import type { RoomPictures } from './useRoomPictures'

/** The search field with its filters below it. */
export function PictureSearch({ text, setText, search, state, filters, removeFilter }: RoomPictures) {
  const colors = useThemedColors()
  // A filter is in force when it isn't undefined. Zero would count as a filter here, which is why
  // useRoomPictures turns a zero room type or area into undefined at the start.
  const { roomType, areaMax } = filters
  // The whole chip is the button: a press anywhere on it removes the filter, not just one on the
  // cross.
  const chip = (id: string, name: string, remove: () => void) => (
    <Chip
      {...testProp(id, name)}
      text={name}
      tailIcon="close"
      borderRadius={50}
      color={colors.text}
      backgroundColor={colors.backgroundSelector}
      borderColor={colors.border}
      onPress={remove}
    />
  )
  // Search is called without arguments so that it takes the current text and filters. Passed on
  // directly, it would receive the submit event as its text. The area is rounded for display only:
  // 24.6 reads as 25 m², while the filter keeps 24.6.
  return (
    <View style={styles.search}>
      <SemanticSearchInput
        value={text}
        onChangeText={setText}
        onClear={() => setText('')}
        onSubmit={() => search()}
        loading={state === 'searching'}
        textColor={colors.text}
        backgroundColor={colors.backgroundSelector}
        borderColor={colors.border}
      />
      {(roomType !== undefined || areaMax !== undefined) && (
        <>
          <TText category="desc" color={colors.text}>
            {translate('autoFurnish.selectMedias.filters.title')}
          </TText>
          <View style={styles.chips}>
            {roomType !== undefined && chip('filterChipRoomType', roomNameOf(roomType), () => removeFilter('roomType'))}
            {areaMax !== undefined &&
              chip(
                'filterChipArea',
                translateWithVars('autoFurnish.selectMedias.filters.surface', { value: `${Math.round(areaMax)} m²` }),
                () => removeFilter('areaMax'),
              )}
          </View>
        </>
      )}
    </View>
  )
}

const { small } = Style.spacing
const styles = StyleSheet.create({
  search: { width: '100%', gap: small.x4 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: small.x4 },
})
