/*
 * Builds two gallery pages, one of product cards and one of small swatches, from catalog records
 * joined with pictures bundled into the build. `recordOf` turns a uuid and a portrait into a
 * record, `makeSofa` adds colour variations to it, and `CardsDemo` wraps the results in `Product`
 * objects that live as long as the page does. The cards read their store from `RootStoreProvider`,
 * which here gets the stub `shops`. Their press handlers write a line into one shared state, shown
 * above the cards, so that the effect of each press can be seen. `products` hands both pages to
 * the list of families.
 */
import { useState } from 'react'

import {
  DefaultProductCardSize,
  NimoItemPicker,
  type NimoItemPickerProps,
  NimoMiniItemPicker,
  TText,
} from '@/components'
import type { RootStore } from '@/models/RootStore'
import { Product } from '@/models/catalog/Product'
import { RootStoreProvider } from '@/models/stores'
import { convertProduct } from '@/services/api/productRecords'
import type { ProductRecord, VariationValue } from '@/services/catalog/product'
import { useThemedColors } from '@/theme'

import { loadProducts } from '../../sandbox/data/catalog'
import type { Family } from '../families'
import { Example, Group } from '../parts'

/** The gallery runs without services: the portraits of these products are part of its build. */
const sofas: [uuid: string, portrait: unknown, cloth: unknown][] = [
  [
    'f260fd89-9be7-43a1-a649-3a717a09e92f',
    require('../../sandbox/data/thumbnails/f260fd89-9be7-43a1-a649-3a717a09e92f.webp'),
    require('../../sandbox/data/thumbnails/7a098964-369c-4176-a3d8-e2ba6223a36d.webp'),
  ],
  [
    'cceb9e83-7eea-46d5-a8e9-fc4661419f2c',
    require('../../sandbox/data/thumbnails/cceb9e83-7eea-46d5-a8e9-fc4661419f2c.webp'),
    require('../../sandbox/data/thumbnails/78b22fd3-120f-46f8-a719-c1fbdaa14b57.webp'),
  ],
  [
    '0333fdd0-b54c-469e-ab7a-a4a85cf4ad67',
    require('../../sandbox/data/thumbnails/0333fdd0-b54c-469e-ab7a-a4a85cf4ad67.webp'),
    require('../../sandbox/data/thumbnails/83241ce1-5340-4c54-a41c-43e665b85740.webp'),
  ],
]
/**
 * The armchair has no cloth picture, so this tuple is one shorter than a sofa's. It is spread
 * straight into the parameters of `recordOf`.
 */
const armchair: [uuid: string, portrait: unknown] = [
  'a72d614d-27a8-47a6-a626-d877e631363c',
  require('../../sandbox/data/thumbnails/a72d614d-27a8-47a6-a626-d877e631363c.webp'),
]
/**
 * `require` must give an object with a `uri` here. The cast checks nothing, and a plain asset
 * number would yield undefined.
 */
const addressOf = (picture: unknown) => (picture as { uri: string }).uri

/**
 * Converts the catalog product, then replaces its `presentation` by one built from the bundled
 * portrait. The spread has to come first, or the converted presentation would win.
 */
function recordOf(uuid: string, portrait: unknown): ProductRecord {
  const product = loadProducts().find(({ nk3UUID }) => nk3UUID === uuid)
  // A uuid that is missing from the catalog stops the page here, with its name in the message,
  // rather than later inside a card.
  if (!product) throw new Error(`The catalog has no product ${uuid}`)
  const uri = addressOf(portrait)
  // One picture serves all three resolutions, so whichever size a card asks for, it gets the same
  // address.
  const thumbnail = { largeResolutionURL: uri, mediumResolutionURL: uri, smallResolutionURL: uri }
  return { ...convertProduct(product), presentation: { thumbnail, processingStatus: null } }
}

/** A sofa that comes in all its colours, `times` over. */
function makeSofa(times = 1): Product {
  const records = sofas.map(([uuid, portrait]) => recordOf(uuid, portrait))
  // Each round repeats the three sofas, so `times` = 2 gives six variations. The round is part of
  // the id ("0 2", "1 2") to keep ids distinct, while names and product IDs repeat. Only round 0,
  // place 0 adds up to 0, so exactly one variation is selected.
  const colorVariations = Array.from({ length: times }, (_, round) =>
    records.map((product, place): VariationValue => ({
      id: `${round} ${place}`,
      name: `Colour ${place + 1}`,
      thumbnail: addressOf(sofas[place]?.[2]),
      productThumbnail: null,
      productID: product.productID,
      selected: round + place === 0,
      product,
    })),
  ).flat()
  return new Product({ ...recordOf(...sofaInFirstColour), colorVariations })
}
/**
 * Matches the variation that `makeSofa` marks as selected: both come from the first row of
 * `sofas`. The function reads this constant only when it is called, during a render, so it may
 * stand below it.
 */
const sofaInFirstColour = [sofas[0]?.[0] ?? '', sofas[0]?.[1]] as const

/**
 * Stands in for the catalog's store, with all that the card reads from it. Its brands sell everywhere, and pay for each
 * visitor.
 */
const shops = {
  catalogStore: {
    // The two fetches resolve at once without data, because `getBrandByID` already answers with a
    // complete brand for any ID.
    fetchBrandsUtmParams: async () => {},
    getProductSheetURLWithUtm: () => 'https://brand.example/sofa',
    getBrandByID: () => brand,
    getBrandSponsorData: async () => {},
  },
} as unknown as RootStore
/**
 * Read only when `getBrandByID` runs, so its place after `shops` does no harm.
 */
const brand = { sponsorData: { offers: { 15: true }, geos: null } }

function CardsDemo() {
  const colors = useThemedColors()
  const [last, tell] = useState('Nothing pressed')
  // The initialiser functions run on the first render only. Each `Product` thus keeps its identity
  // when a press changes `last`, and the catalog isn't searched again.
  const [sofa] = useState(() => makeSofa())
  const [manyColours] = useState(() => makeSofa(2))
  const [chair] = useState(() => new Product(recordOf(...armchair)))
  const [editable] = useState(() => new Product({ ...recordOf(...armchair), editableParamsCount: 2 }))
  // Copies the definition before blanking the brand name, and gives the record another
  // `configuratorName`. This makes the card for a user's own product out of the same armchair.
  const [uploaded] = useState(() => {
    const record = recordOf(...armchair)
    const definition = { ...record.definition, brandName: undefined }
    return new Product({ ...record, configuratorName: '3dEditor', definition })
  })
  // An item is either a picture or a product, and only the former is expected to have a `uri`. The
  // picture below therefore reports its `id`, "Card 7", and a product its `productID`.
  const name = (item: Parameters<NimoItemPickerProps['onItemPress']>[0]) => ('uri' in item ? item.id : item.productID)
  // The least a card needs. The editable and the disabled example use it as it is, and so show a
  // card without handlers for heart, info and shop.
  const card: Omit<NimoItemPickerProps, 'item'> = {
    index: 0,
    colors,
    onItemPress: item => tell(`Card ${name(item)}`),
    style: { width: DefaultProductCardSize },
  }
  const all = {
    ...card,
    onFavoritePress: (id: string | number) => tell(`Heart ${id}`),
    onInfoPress: (item: Parameters<NimoItemPickerProps['onItemPress']>[0]) => tell(`Info ${name(item)}`),
    onBuyPress: (id: string, address: string) => tell(`Shop ${id} ${address}`),
  }
  const picture = { id: 7, uri: addressOf(sofas[1]?.[1]), username: 'Ada', mediaName: 'Living room by the sea' }
  return (
    <RootStoreProvider value={shops}>
      <TText category="desc" color={colors.text} testID="pressed">
        {last}
      </TText>
      <Group>
        <Example note="All buttons">
          <NimoItemPicker {...all} testID="sofa" item={sofa} />
        </Example>
        <Example note="More colours than fit">
          <NimoItemPicker {...all} item={manyColours} isFavorite />
        </Example>
        <Example note="Sponsored, in feet and inches">
          <NimoItemPicker {...all} item={chair} isSponsored isMetric={false} />
        </Example>
        <Example note="Editable">
          <NimoItemPicker {...card} item={editable} />
        </Example>
        <Example note="A user's own">
          <NimoItemPicker {...all} item={uploaded} />
        </Example>
        <Example note="A picture">
          <NimoItemPicker {...all} item={picture} />
        </Example>
        <Example note="Loading">
          <NimoItemPicker {...all} item={null} />
        </Example>
        <Example note="Disabled">
          <NimoItemPicker {...card} item={chair} isDisabled />
        </Example>
      </Group>
    </RootStoreProvider>
  )
}

/**
 * Shows one swatch for each kind of content: a plain colour, a picture of cloth and a number. The
 * kinds differ, so they can serve as keys.
 */
function SwatchesDemo() {
  const colors = useThemedColors()
  // Holds the position of the chosen swatch. `choose` is passed on directly as `onPress`, so the
  // swatch has to call it with its `index` for the comparison to work.
  const [chosen, choose] = useState(0)
  const url = addressOf(sofas[0]?.[2])
  return (
    <Group style={{ gap: 12 }}>
      {[
        { kind: 'color' as const, color: '#71896a' },
        { kind: 'url' as const, url },
        { kind: 'number' as const, value: 12 },
      ].map((content, index) => (
        <NimoMiniItemPicker
          key={content.kind}
          accessibilityLabel={content.kind === 'number' ? undefined : content.kind}
          index={index}
          content={content}
          isSelected={chosen === index}
          onPress={choose}
          colors={colors}
        />
      ))}
    </Group>
  )
}

export const products: Family = {
  title: 'Products',
  entries: [
    { name: 'NimoItemPicker', Demo: CardsDemo },
    { name: 'NimoMiniItemPicker', Demo: SwatchesDemo },
  ],
}
