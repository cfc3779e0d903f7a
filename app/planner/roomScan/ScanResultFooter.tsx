/*
 * Shows what the scan found and lets the user set the room type, choose about the furniture, and
 * then continue or scan again. It keeps no state of its own: the result and the furniture choice
 * live in the capture, the room type in RoomScanContext, and the progress of saving comes in as
 * isSaving. As an observer it renders again when the capture changes, for instance when the answer
 * about the connection arrives after the result.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { use } from 'react'
import { StyleSheet, Switch, View } from 'react-native'
import Animated, { SlideInDown } from 'react-native-reanimated'

import { getRoomIconFromType, NimoButton, NimoForwardButton, SafeContainer, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { displayArea } from '@/models/projects/plan'
import { useUserStore } from '@/models/stores'
import { roomNameOf } from '@/plannerHost/plannerInputs'
import { GlobalStyles, MainColor, TABLET_MAX_WIDTH, useThemedColors, WhiteColor } from '@/theme'

import type { RoomCapture } from './RoomCapture'
import { RoomScanContext } from './RoomScanContext'
import type { ScanRoutes } from './scanRoutes'

interface ScanResultFooterProps {
  capture: RoomCapture
  /**
   * While this is true, the continue button shows as loading and the restart button is disabled. A
   * restart deletes the scan's output file, which mustn't happen during saving.
   */
  isSaving: boolean
  handOff: () => Promise<void>
}

/** The result of the scan, and what to do with it. */
export const ScanResultFooter = observer(function ScanResultFooter({
  capture,
  isSaving,
  handOff,
}: ScanResultFooterProps) {
  const colors = useThemedColors()
  const navigation = useNavigation<NavigationProp<ScanRoutes>>()
  // displayArea gets the negated flag, so its second argument is true for users without imperial
  // units.
  const { isImperial } = useUserStore()
  // A negative type means that none is known, and the button then asks for a choice from the list.
  // The label 'cave' gives -1 and so this request, while 'kitchen' gives 12 and the name of that
  // type. A choice in the list changes the context, so the title and icon follow it.
  const { roomType } = use(RoomScanContext)
  // The furniture switch needs both furniture in the scan and a connection. toggleFurnish flips
  // the stored choice and ignores the value that the Switch passes, which comes to the same
  // because the Switch displays that stored choice.
  const { room, canFurnish, isOnline, shallFurnish, toggleFurnish, restart } = capture
  // A missing room counts as 0, and the line with the surface is then left out instead of showing
  // a zero.
  const surface = room?.roomSurface ?? 0
  const next = translate('common.continue')
  const again = translate('scanRoom.finish.restart')
  return (
    <Animated.View entering={SlideInDown.duration(800)} style={styles.place}>
      <SafeContainer
        edges={['left', 'bottom', 'right']}
        backgroundColor={colors.backgroundPaperPanel}
        style={styles.footer}
      >
        <View style={styles.rows}>
          {surface > 0 && (
            <TText category="normal" textAlign="center" color={colors.text}>
              {translate('scanRoom.finish.surfaceArea')} :{' '}
              <TText style={styles.bold}>{displayArea(surface, !isImperial)}</TText>
            </TText>
          )}
          <TText category="normal" color={colors.text}>
            {translate('scanRoom.finish.roomType')}
          </TText>
          <NimoForwardButton
            {...testProp('scanSelectRoomTypeBT')}
            icon={getRoomIconFromType(String(roomType))}
            title={roomType < 0 ? translate('scanRoom.finish.selectFromList') : roomNameOf(roomType)}
            colors={colors}
            onPress={() => navigation.navigate('roomScanSelectRoomType')}
          />
          {canFurnish && isOnline && (
            <View style={styles.choice}>
              <View style={GlobalStyles.flex}>
                <TText category="h3" color={colors.text}>
                  {translate('scanRoom.furnishSelector.title')}
                </TText>
                <TText category="desc" color={colors.text}>
                  {translate(`scanRoom.furnishSelector.${shallFurnish ? 'yes' : 'no'}`)}
                </TText>
              </View>
              <Switch
                {...testProp('toggleAddScannedProductsBT', translate('scanRoom.furnishSelector.title'))}
                value={shallFurnish}
                onValueChange={toggleFurnish}
                trackColor={{ false: colors.grey100, true: MainColor }}
                thumbColor={WhiteColor}
                {...{ activeThumbColor: WhiteColor }}
              />
            </View>
          )}
          <NimoButton
            {...testProp('continueScanBT', next)}
            title={next}
            isLoading={isSaving}
            colors={colors}
            onPress={() => void handOff()}
            style={styles.first}
          />
          <NimoButton
            {...testProp('restartScanBT', again)}
            title={again}
            variant="outlined"
            disabled={isSaving}
            colors={colors}
            onPress={restart}
          />
        </View>
      </SafeContainer>
    </Animated.View>
  )
})

/**
 * The footer's background spans the whole width, while rows stops at TABLET_MAX_WIDTH and stays
 * centred on wide screens.
 */
const styles = StyleSheet.create({
  place: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  footer: { padding: 20, alignItems: 'center', borderTopLeftRadius: 12, borderTopRightRadius: 12 },
  rows: { width: '100%', maxWidth: TABLET_MAX_WIDTH, gap: 10 },
  bold: { fontWeight: '700' },
  choice: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  first: { marginTop: 20 },
})
