/*
 * Fills the window with one photograph, numbered pins on it and a list of the same things beside
 * or below. Picture and list share the state `shown`, so a press in either marks the thing in both
 * and draws its bounds. Moving to another photograph and closing are left to the caller through
 * `turn` and `close`.
 */
import { useState } from 'react'
import { Modal, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'

import { HStack, IImage, NimoIconButton, PPressable, SafeContainer, TText } from '@/components'
import { MainColor, useThemedColors, WhiteColor } from '@/theme'

import type { Photograph, Thing } from './photographs'

/**
 * Positions are shares of the picture from 0 to 1, so 0.25 becomes "25%". As percentages they hold
 * at any size of the picture.
 */
const percent = (share: number): `${number}%` => `${share * 100}%`
/**
 * The width kept free for the list in a wide window. The list itself takes 16 less, which is 244.
 */
const LIST = 260

/**
 * One photograph as large as the window, with its pins and the product of each. Pressing one of them shows the thing's
 * bounds.
 */
export function RoomPage({
  photograph: { id, source, ratio, title, interior, room, isCurrent, things },
  turn,
  close,
}: {
  photograph: Photograph
  /**
   * Takes a step, -1 or 1, not a position; what happens at either end is up to the caller.
   */
  turn: (by: number) => void
  close: () => void
}) {
  const colors = useThemedColors()
  const window = useWindowDimensions()
  const isWide = window.width >= 800
  // Holds the thing itself and is compared by identity, so it only matches objects from the
  // current `things`. A pin always selects its thing, while pressing the selected name in the list
  // clears it.
  const [shown, show] = useState<Thing>()
  // The largest width at which the picture fits both ways, with 32 left for the sides and 90 for
  // the height of what surrounds it. In a window of 1280 by 800 with a ratio of 1.5, the width
  // allows 988 and the height 1065, so it becomes 988. In a narrow window the list goes below and
  // takes no width.
  const width = Math.min(window.width - (isWide ? LIST : 0) - 32, (window.height - 90) * ratio)
  // `as const` keeps the literal types; otherwise `variant` and `color` would widen to string when
  // spread into the buttons.
  const button = { colors, variant: 'text', color: 'standard' } as const
  // Undefined until something is selected, which also leaves out the frame. The percentages refer
  // to the box that has the picture's ratio, so frame and pins fall on the right spot. The frame
  // is drawn before the pins and so stays beneath them.
  const bounds = shown && {
    left: percent(shown.x),
    top: percent(shown.y),
    width: percent(shown.width),
    height: percent(shown.height),
  }
  return (
    <Modal animationType="fade" onRequestClose={close}>
      <SafeContainer backgroundColor={colors.background} style={styles.fill}>
        <HStack fullWidth hAlignment="left" gap={4} padding={[12, 6]}>
          <View style={styles.fill}>
            <TText category="h3" color={colors.text} numberOfLines={1}>
              {title}
            </TText>
            <TText category="detail" color={colors.grey700} numberOfLines={1}>{`${interior} · ${room} · ${id}`}</TText>
          </View>
          <NimoIconButton {...button} icon="chevronLeft" accessibilityLabel="Room before" onPress={() => turn(-1)} />
          <NimoIconButton {...button} icon="chevronRight" accessibilityLabel="Next room" onPress={() => turn(1)} />
          <NimoIconButton {...button} icon="close" accessibilityLabel="Close" onPress={close} />
        </HStack>
        <ScrollView contentContainerStyle={[styles.content, isWide && styles.row]}>
          <View style={{ width, aspectRatio: ratio }}>
            <IImage source={source} resizeMode="cover" style={styles.picture} />
            {bounds && <View style={[styles.bounds, bounds]} />}
            {things.map((thing, i) => (
              <PPressable
                key={thing.item}
                accessibilityLabel={`Pin ${i + 1}`}
                onPress={() => show(thing)}
                style={[
                  styles.pin,
                  styles.onPicture,
                  { left: percent(thing.pin.x), top: percent(thing.pin.y) },
                  thing === shown && styles.chosen,
                ]}
              >
                <TText category="detail" color={thing === shown ? WhiteColor : '#222'} style={styles.number}>
                  {i + 1}
                </TText>
              </PPressable>
            ))}
          </View>
          <View style={{ width: isWide ? LIST - 16 : width }}>
            {!isCurrent && (
              <TText category="detail" color={colors.warning} style={styles.note}>
                The room has changed since: names may be wrong until it is photographed anew.
              </TText>
            )}
            {things.map((thing, i) => (
              <PPressable
                key={thing.item}
                onPress={() => show(thing === shown ? undefined : thing)}
                style={[styles.name, thing === shown && { backgroundColor: colors.primaryLight }]}
              >
                <View style={[styles.pin, thing === shown && styles.chosen]}>
                  <TText category="detail" color={thing === shown ? WhiteColor : '#222'} style={styles.number}>
                    {i + 1}
                  </TText>
                </View>
                <TText category="normal" color={colors.text} style={styles.fill}>
                  {thing.name}
                </TText>
              </PPressable>
            ))}
          </View>
        </ScrollView>
      </SafeContainer>
    </Modal>
  )
}

/**
 * The pin's position names its centre, but `left` and `top` place its corner. Negative margins of
 * half this size, 10, shift it back, so the margins must follow the size.
 */
const PIN = 20
/**
 * `pin` is the disc used in both picture and list. `onPicture` adds the absolute position for the
 * picture only; in the list the disc stays in the flow of its row.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { padding: 12, gap: 12, alignItems: 'center' },
  row: { flexDirection: 'row', alignItems: 'flex-start', justifyContent: 'center' },
  picture: { width: '100%', height: '100%', borderRadius: 3 },
  pin: {
    width: PIN,
    height: PIN,
    borderRadius: PIN / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: WhiteColor,
    borderWidth: 1,
    borderColor: 'rgba(0, 0, 0, 0.25)',
  },
  onPicture: { position: 'absolute', marginLeft: -PIN / 2, marginTop: -PIN / 2 },
  chosen: { backgroundColor: MainColor, borderColor: WhiteColor },
  number: { fontSize: 10, lineHeight: 12 },
  bounds: { position: 'absolute', borderWidth: 2, borderColor: MainColor, borderRadius: 3 },
  note: { padding: 6 },
  name: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 6,
    paddingVertical: 4,
    borderRadius: 7,
  },
})
