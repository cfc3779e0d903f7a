/*
 * Lays out what is known of a product as one column: colour swatches on top, then a row for each
 * size or list of tags, then the description. useRows turns the product and the user's choice of
 * units into plain row objects, and ProductFacts draws them with thin lines between, so a further
 * kind of fact needs only another entry there. A tap on a swatch leaves through onColorSelect, and
 * which one is marked comes from the variation itself, not from state kept here. Parts without
 * data leave no title behind.
 */
import { observer } from 'mobx-react-lite'
import { Fragment, type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Chip, NimoMiniItemPicker, testProp, TText } from '@/components'
import { sizeTexts } from '@/components/lists/productCardTexts'
import { translate } from '@/i18n/translate'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import type { Product } from '@/models/catalog/Product'
import { useUserStore } from '@/models/stores'
import type { VariationValue } from '@/services/catalog/product'
import { useThemedColors } from '@/theme'

interface Props {
  product: Product
  /**
   * Gets the whole variation. The mark on a swatch follows variation.selected, so a tap changes
   * nothing here until the caller passes in other data.
   */
  onColorSelect: (variation: VariationValue) => void
}

/** Colours, size, materials and description of a product. */
export const ProductFacts = observer(function ProductFacts({ product, onColorSelect }: Props) {
  const colors = useThemedColors()
  // A product without variations counts as having none. The swatches need at least two, since a
  // single colour leaves nothing to choose.
  const { colorVariations = [], commercialDescription } = product
  // One element serves at several places, which React allows. Three rows get it above the second
  // and the third, and a description adds one more above itself.
  const line = <View style={[styles.line, { backgroundColor: colors.grey100 }]} />
  // This calls a hook, so it has to run on each render, before anything conditional. The number of
  // rows also decides whether the description needs a line above it.
  const rows = useRows(product)
  return (
    <View style={styles.facts}>
      {colorVariations.length > 1 && (
        <View style={styles.block}>
          <Title>{translate('catalog.productSheet.description.color_other')}</Title>
          <View style={styles.swatches}>
            {colorVariations.map((variation, index) => (
              <NimoMiniItemPicker
                key={variation.id}
                {...testProp(`color${index}BT`, variation.name ?? undefined)}
                index={index}
                content={{ kind: 'url', url: variation.thumbnail ?? '' }}
                isSelected={variation.selected}
                onPress={() => onColorSelect(variation)}
                colors={colors}
              />
            ))}
          </View>
        </View>
      )}
      {rows.map(({ id, title, value }, index) => (
        <Fragment key={id}>
          {index > 0 && line}
          <View style={styles.row}>
            <Title>{title}</Title>
            {value}
          </View>
        </Fragment>
      ))}
      {commercialDescription && (
        <>
          {rows.length > 0 && line}
          <View style={styles.block}>
            <Title>{translate('catalog.productSheet.description.title')}</Title>
            <TText category="desc" color={colors.text} style={styles.description}>
              {commercialDescription}
            </TText>
          </View>
        </>
      )}
    </View>
  )
})

/**
 * The id becomes the React key of the row, so it must be unique among sizes and tags together. The
 * value is a finished element, which lets texts and chips share one layout.
 */
type Row = { id: string; title: string; value: ReactNode }

/**
 * The order of this list is the order on the screen: sizes, then materials, then colours.
 */
function useRows({ parameters, classification }: Product): Row[] {
  const { isMetric } = useUserStore()
  // The defaults work in two steps: no classification gives an empty object, and a list absent
  // from it gives an empty array, so tagRow can read the length in either case.
  const { materialTagIDs = [], colorTagIDs = [] } = classification ?? {}
  return [
    ...sizeTexts(parameters, isMetric).map(({ id, text }) => ({
      id,
      title: translate(`catalog.productSheet.description.${id}`),
      value: <Size>{text}</Size>,
    })),
    ...tagRow('material', materialTagIDs, 'rgba(210, 243, 205, 1)'),
    ...tagRow('color', colorTagIDs, 'rgba(186, 208, 246, 1)'),
  ]
}
/**
 * Returns a list of no row or one, so that the caller can spread it without a test. The count
 * picks the title: one material asks for 'material_one', three ask for 'material_other'.
 */
const tagRow = (id: 'material' | 'color', tags: readonly number[], borderColor: string): Row[] =>
  tags.length
    ? [
        {
          id,
          title: translate(`catalog.productSheet.description.${id}_${tags.length > 1 ? 'other' : 'one'}`),
          value: <Tags ids={tags} borderColor={borderColor} />,
        },
      ]
    : []

const Title = ({ children }: { children: string }) => (
  <TText category="desc" color={useThemedColors().text} style={styles.title}>
    {children}
  </TText>
)
const Size = ({ children }: { children: string }) => (
  <TText category="desc" color={useThemedColors().text} textAlign="right" style={styles.size}>
    {children}
  </TText>
)

/**
 * An observer of its own, because the names are read while the chips render and not while useRows
 * builds the row. A tag without a name shows its number, so 12 becomes "12". The ids are keys as
 * well and must not repeat within a list.
 */
const Tags = observer(function Tags({ ids, borderColor }: { ids: readonly number[]; borderColor: string }) {
  const colors = useThemedColors()
  const catalog = useCatalogStore()
  return (
    <View style={styles.tags}>
      {ids.map(id => (
        <Chip
          key={id}
          text={catalog.getClosedTagName(id) ?? String(id)}
          color={colors.text}
          backgroundColor={colors.backgroundSelector}
          borderColor={borderColor}
          textStyle={styles.tagText}
          style={styles.tag}
        />
      ))}
    </View>
  )
})

/**
 * The tags take the width that the title leaves and wrap within it, so a long list grows downwards
 * instead of pushing out of the row.
 */
const styles = StyleSheet.create({
  facts: { marginHorizontal: 20, marginBottom: 20 },
  block: { gap: 8, paddingVertical: 16 },
  title: { fontWeight: '700' },
  swatches: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  line: { height: 1 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 16, paddingVertical: 8 },
  size: { lineHeight: 32, fontWeight: '400' },
  tags: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 4 },
  tag: { paddingHorizontal: 8 },
  tagText: { fontSize: 14 },
  description: { lineHeight: 21, fontWeight: '400' },
})
