import { makeAutoObservable, observable } from 'mobx'

import {
  type ChosenValues,
  type FamilyVariation,
  type FamilyVariations,
  getParamOptions,
  getProductValues,
  resolveProduct,
} from '@/services/catalog/variations'
import { ParameterTypes } from '@/services/planner/vocabulary'

import { type EditedParameter, isReference, workingCopy } from '../editedParameter'

/** The products that the selected one can be changed into, parameter by parameter. */
export class FamilyEditing {
  /** With the values of `productID`, until the user chooses another one. */
  parameters: readonly EditedParameter[] = []
  private values: ChosenValues | undefined
  private productID: string

  constructor(
    private readonly family: FamilyVariations,
    private readonly selectedID: string,
  ) {
    this.productID = selectedID
    makeAutoObservable<this, 'family' | 'selectedID' | 'values'>(this, {
      family: false,
      selectedID: false,
      values: false,
      parameters: observable.ref,
    })
    this.takeChosen()
  }

  /** The product that takes the place of the selected one. */
  get product(): FamilyVariation | undefined {
    if (this.productID === this.selectedID) return undefined
    return this.family.products.find(({ productID }) => productID === this.productID)
  }
  /** The id of the product that has the chosen values. */
  get target(): string {
    const { family, values = {}, parameters, productID } = this
    for (const { id, currentValue } of parameters) {
      const chosen = isReference(currentValue) ? currentValue.dbId : ''
      if (chosen && chosen !== values[id]) return resolveProduct(family, values, id, chosen)?.productID ?? productID
    }
    return productID
  }

  /** Goes on from the product that has the chosen values: which others there are depends on them. */
  takeChosen(): void {
    this.productID = this.target
    this.values = getProductValues(this.family, this.productID)
    this.parameters = this.values ? parametersOf(this.family, this.values) : []
  }
}

const parametersOf = (family: FamilyVariations, values: ChosenValues) =>
  family.paramIDs.flatMap((id): EditedParameter[] => {
    const variationItems = getParamOptions(family, id, values)
    if (!variationItems.length) return []
    return [
      workingCopy({
        id,
        type: ParameterTypes.PRODUCT,
        displayName: id,
        currentValue: { dbId: values[id] ?? '', type: 'productMaterial' },
        possibleValues: { set: [], range: {} },
        displayValues: {},
        isVariation: true,
        variationItems,
      }),
    ]
  })
