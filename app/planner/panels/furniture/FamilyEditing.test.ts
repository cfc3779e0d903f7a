/*
 * Walks through a small family of sofas by changing one parameter at a time. Each step checks the
 * product it leads to and which variations are then on offer.
 */
import { expect, test } from 'vitest'

import { FamilyEditing } from './FamilyEditing'
import { setValue } from '../editedParameter'

test('a sofa in another colour, then in another size, is one that has both; and back again it is the selected one', () => {
  const product = (productID: string, color: string, size: string) => ({
    productID,
    values: { color, size },
    brand: {},
  })
  // There is no small sofa in green, so green should be offered only while the size is large.
  const products = [
    product('selected', 'red', 'small'),
    product('2', 'red', 'large'),
    product('3', 'blue', 'small'),
    product('4', 'blue', 'large'),
    product('5', 'green', 'large'),
  ]
  const sofa = new FamilyEditing({ paramIDs: ['color', 'size'], products, valueInfos: {} }, 'selected')
  // Sets a value as a control would, then reads the target before takeChosen moves on to it and
  // rebuilds the parameters.
  const choose = (parameter: string, dbId: string) => {
    const chosen = sofa.parameters.find(({ id }) => id === parameter)
    if (chosen) setValue(chosen, { dbId, type: 'productMaterial' })
    const { target } = sofa
    sofa.takeChosen()
    const offered = sofa.parameters.map(({ variationItems = [] }) => variationItems.map(({ id }) => id).join(' '))
    return [target, sofa.product?.productID, ...offered]
  }
  expect(choose('color', 'blue')).toEqual(['3', '3', 'red blue', 'small large'])
  expect(choose('size', 'large')).toEqual(['4', '4', 'red blue green', 'small large'])
  expect(choose('color', 'red')).toEqual(['2', '2', 'red blue green', 'small large'])
  // Back at the selected sofa, product is undefined because nothing replaces it, and green is gone
  // again.
  expect(choose('size', 'small')).toEqual(['selected', undefined, 'red blue', 'small large'])
})
