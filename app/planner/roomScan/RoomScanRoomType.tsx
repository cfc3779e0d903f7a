/*
 * Lists the indoor room types as radio rows, those with the greatest weight first, and marks the
 * one held in RoomScanContext. Pressing a row writes its type to that context and goes back, so
 * the scan's footer shows the new choice. The close button goes back without a change.
 */
import { useNavigation } from '@react-navigation/core'
import { use } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import {
  ContentTopBar,
  getRoomIconFromType,
  Icon,
  NimoAppIconButton,
  PPressable,
  SafeContainer,
  testProp,
  TText,
} from '@/components'
import { translate } from '@/i18n/translate'
import { roomTypes } from '@/models/catalog/roomTypes'
import { roomNameOf } from '@/plannerHost/plannerInputs'
import { Style, TABLET_MAX_WIDTH, transformAlpha, MainColor, useThemedColors } from '@/theme'

import { RoomScanContext } from './RoomScanContext'

/**
 * The bound is exclusive: a type of 29 would stay in the list, and one of 30 or more is left out.
 */
const OUTDOORS = 30
/**
 * Worked out once, when the module loads. filter returns a new array, so the sort, which works in
 * place, doesn't reorder the shared roomTypes. Weights of 5, 20 and 10 come out as 20, 10, 5, and
 * equal weights keep the order of roomTypes because the sort is stable.
 */
const indoors = roomTypes
  .filter(({ roomType }) => roomType < OUTDOORS)
  .sort((a, b) => b.priorityWeight - a.priorityWeight)

/** Lets the user correct the type of room that the scanner has recognised. */
export function RoomScanRoomType() {
  const colors = useThemedColors()
  const navigation = useNavigation()
  // The same comparison with current sets both the visible check mark and aria-checked, so the two
  // agree.
  const { roomType: current, setRoomType } = use(RoomScanContext)
  // One press is enough, with no separate confirmation. The state behind the setter lives in
  // RoomScanStack, so the choice outlasts this screen.
  const choose = (roomType: number) => {
    setRoomType(roomType)
    navigation.goBack()
  }
  return (
    <SafeContainer
      edges={['left', 'right', 'bottom']}
      backgroundColor={colors.backgroundPaperPanel}
      style={styles.page}
    >
      <ContentTopBar
        title={translate('autoFurnish.roomTypeSelector.question')}
        rightComponent={
          <NimoAppIconButton
            {...testProp('closeBT', translate('common.close'))}
            icon="close"
            colors={colors}
            onPress={() => navigation.goBack()}
          />
        }
      />
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.list}>
        {indoors.map(({ roomType }) => (
          <PPressable
            key={roomType}
            {...testProp(`roomType${roomType}BT`, roomNameOf(roomType))}
            accessibilityRole="radio"
            aria-checked={roomType === current}
            onPress={() => choose(roomType)}
            style={[styles.row, { borderColor: colors.border, backgroundColor: colors.backgroundSelector }]}
          >
            <View style={styles.tile}>
              <Icon name={getRoomIconFromType(String(roomType))} size={24} color={MainColor} />
            </View>
            <TText category="h3" numberOfLines={2} color={colors.text} style={styles.name}>
              {roomNameOf(roomType)}
            </TText>
            {roomType === current && <Icon name="check" size={24} color={MainColor} />}
          </PPressable>
        ))}
      </ScrollView>
    </SafeContainer>
  )
}

const { small, medium } = Style.spacing
const styles = StyleSheet.create({
  page: { flex: 1 },
  list: { alignSelf: 'center', width: '100%', maxWidth: TABLET_MAX_WIDTH, paddingVertical: medium.x8 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: small.x6,
    minHeight: 56,
    marginHorizontal: 12,
    marginVertical: 5,
    padding: small.x4,
    borderWidth: Style.border.standard,
    borderRadius: 12,
  },
  tile: { padding: small.x4, borderRadius: Style.borderRadius.x1, backgroundColor: transformAlpha(MainColor, 0.1) },
  name: { flex: 1 },
})
