/*
 * Arranges the photographs in columns of even height and opens a pressed one in `RoomPage`. The
 * page measures its own width first, then `inColumns` spreads the pictures and a `Tile` draws
 * each. The open photograph is kept as an index into `taken`, through which the room page steps.
 */
import { useMemo, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { IImage, PPressable, TText } from '@/components'
import { useThemedColors } from '@/theme'

import { RoomPage } from './RoomPage'
import { photographs, type Photograph } from './photographs'

/**
 * The width aimed at for a column. A page of 1100 gets four; one of 400 still gets two, the
 * minimum, each narrower than this.
 */
const COLUMN = 250
const GAP = 10

/** All photographs of rooms in their own shapes, as on the index page of a magazine. */
export default function RoomsDemo() {
  // Kept over renders, so that `indexOf` finds a pressed photograph by identity.
  const { taken, rooms } = useMemo(() => photographs(), [])
  const colors = useThemedColors()
  // Zero until the first layout, and no columns are drawn before that.
  const [width, setWidth] = useState(0)
  // Index 0 is a valid photograph, hence the comparison with undefined. Adding the length before
  // the remainder makes steps wrap: with 12 photographs, -1 from 0 leads to 11. The index is also
  // the key of `RoomPage`, so each step mounts it anew and clears its selected thing.
  const [open, setOpen] = useState<number>()
  return (
    <View onLayout={event => setWidth(event.nativeEvent.layout.width)} style={styles.page}>
      <TText
        category="detail"
        color={colors.grey700}
      >{`${taken.length} of ${rooms} rooms are photographed. Press one to see what its pins point at.`}</TText>
      {width > 0 && (
        <View style={styles.columns}>
          {inColumns(taken, Math.max(2, Math.floor(width / COLUMN))).map((column, i) => (
            <View key={i} style={styles.column}>
              {column.map(photograph => (
                <Tile key={photograph.id} photograph={photograph} open={() => setOpen(taken.indexOf(photograph))} />
              ))}
            </View>
          ))}
        </View>
      )}
      {open !== undefined && (
        <RoomPage
          key={open}
          photograph={taken[open]}
          turn={by => setOpen((open + by + taken.length) % taken.length)}
          close={() => setOpen(undefined)}
        />
      )}
    </View>
  )
}

function Tile({
  photograph: { source, ratio, title, interior, room },
  open,
}: {
  photograph: Photograph
  open: () => void
}) {
  const colors = useThemedColors()
  return (
    <PPressable onPress={open}>
      <IImage source={source} resizeMode="cover" style={{ width: '100%', aspectRatio: ratio, borderRadius: 3 }} />
      <View style={styles.caption}>
        <TText category="normal" color={colors.text} style={styles.title}>
          {title}
        </TText>
        <TText category="detail" color={colors.grey700}>{`${interior} · ${room}`}</TText>
      </View>
    </PPressable>
  )
}

/** Spreads the pictures over columns: each goes into the shortest one. */
function inColumns(photographs: Photograph[], count: number) {
  const columns = Array.from({ length: count }, () => ({ height: 0, own: [] as Photograph[] }))
  for (const photograph of photographs) {
    // On a tie the column further left wins, since only a smaller height replaces it. Without a
    // starting value `reduce` needs at least one column; the caller asks for two or more.
    const shortest = columns.reduce((best, column) => (column.height < best.height ? column : best))
    shortest.own.push(photograph)
    // Heights are counted in column widths, with 0.2 for the caption. With ratios 1.5, 0.75 and
    // 1.5 in two columns, the first picture brings the left to 0.87, the second the right to 1.53,
    // and the third goes left again.
    shortest.height += 1 / photograph.ratio + 0.2
  }
  return columns.map(({ own }) => own)
}

const styles = StyleSheet.create({
  page: { gap: 12 },
  columns: { flexDirection: 'row', gap: GAP },
  column: { flex: 1, gap: GAP },
  caption: { paddingTop: 5, paddingBottom: 8 },
  title: { fontFamily: 'Roboto Serif', fontWeight: '800' },
})
