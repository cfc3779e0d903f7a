/*
 * Draws a titled section with shimmering cards of the given size in place of pictures, so the
 * section holds its place until the data arrives.
 */
import { StyleSheet } from 'react-native'

import { RVLHorizontalList } from '@/components'
import { Shimmer } from '@/screens/projects/Shimmer'
import { getSizeStyle, type Size } from '@/theme'

import { SECTION_INSET } from './section'

interface Props {
  testID: string
  title: string
  onShowMore: () => void
  size: Size
}

/** A section whose pictures are still loading. */
export const ComingCards = ({ size, ...list }: Props) => (
  <RVLHorizontalList
    key="coming"
    {...list}
    paddingHorizontal={SECTION_INSET}
    data={COMING}
    renderItem={() => <Shimmer style={[getSizeStyle(size), styles.card]} />}
  />
)

/**
 * Four items give four cards; ProjectLevelProductList uses the same array for its loading state.
 */
export const COMING = [{ id: 1 }, { id: 2 }, { id: 3 }, { id: 4 }]
const styles = StyleSheet.create({ card: { borderRadius: 5 } })
