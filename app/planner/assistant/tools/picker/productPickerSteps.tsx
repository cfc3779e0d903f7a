/*
 * Turns the state of a product pick into the steps that a tool card shows. Without an interaction
 * there are none; while the search runs there is a skeleton, then the query line with a grid to
 * pick from, and at the end the query line with a recap. Nothing is stored here, so the steps are
 * right only if the caller builds them anew whenever the interaction changes.
 */
import { translate, translateWithVars } from '@/i18n/translate'

import { ProductPickerGrid, ProductPickerGridSkeleton } from './ProductPickerGrid'
import { RecapStrip } from './RecapStrip'
import type { PickedProduct, PickerData } from './letUserPick'
import { type ProductSummary, summaryOf } from './productSummary'
import type { ToolCardStep } from '../../cards/ToolCardStepView'
import type { Interaction } from '../../session/Interaction'

interface ProductPicker {
  interaction: Interaction<PickerData, PickedProduct> | undefined
  onPick: (product: PickedProduct) => void
  toolName: string
  /** The step that shows the user's choice, if it needs more than the product. */
  pickedStep?: (product: ProductSummary) => ToolCardStep | undefined
}

/** The steps of a card on which the user searches and picks a product. */
export function productPickerSteps({ interaction, onPick, toolName, pickedStep }: ProductPicker): ToolCardStep[] {
  if (!interaction) return []
  const { query, search } = interaction.data
  const searched: ToolCardStep = {
    key: 'search',
    kind: 'line',
    label: translate('plannerAssistant.ui.search.label'),
    value: `« ${query} »`,
  }
  // Must come before the check for a search: letUserPick cancels a search without hits and never
  // puts it in the data, so such a card would otherwise show the skeleton for good.
  if (interaction.lifecycle === 'resolved') {
    const { result } = interaction
    if (result.cancelled) return [searched]
    const picked: ProductSummary = {
      productId: result.productId,
      name: result.productName,
      brand: result.productBrand,
      thumbnail: result.productThumbnail,
    }
    // Stands in when the caller gives no pickedStep, or when that answers undefined.
    const recap: ToolCardStep = { key: 'pick', kind: 'recap', content: <RecapStrip into={picked} /> }
    return [searched, pickedStep?.(picked) ?? recap]
  }
  if (!search)
    return [
      {
        key: 'search',
        kind: 'perform',
        title: translateWithVars('plannerAssistant.ui.search.title', { query }),
        control: <ProductPickerGridSkeleton />,
      },
    ]
  const pick = (productId: string) => {
    const products = search.searchResults.flatMap(({ product }) => product)
    // The grid reports just an id, so the name, brand and picture are looked up in the results. If
    // the id isn't among them, the pick still goes through with the id alone.
    const found = products.find(({ productID }) => productID === productId)
    const { name, brand, thumbnail } = found ? summaryOf(found) : {}
    onPick({ productId, productName: name, productBrand: brand, productThumbnail: thumbnail })
  }
  return [
    searched,
    {
      key: 'pick',
      kind: 'ask',
      title: translate(`plannerAssistant.ui.pick.${toolName === 'replace_products' ? 'replace' : 'insert'}`),
      control: <ProductPickerGrid search={search} onSelect={pick} />,
    },
  ]
}
