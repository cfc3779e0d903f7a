/*
 * Checks openProduct without rendering anything. tap runs it with functions that just note their
 * name and arguments, and each case compares the whole list, so a missing, extra or misplaced call
 * fails. The taps run while the table is being built, before the first test starts.
 */
import { expect, test } from 'vitest'

import { openProduct } from './useOnProductDetails'

/**
 * The other products copy this one and change flags, and its type is what tap accepts.
 */
const sofa = {
  productID: '7',
  isUserProduct: false,
  isMaterial: false,
  isBay: false,
  isEditable: false,
  isUserProductProcessing: false,
  name: 'Thing',
  mediumThumbnail: 'thing.jpg',
}
/**
 * Both flags are needed for the way through the measuring screen.
 */
const door = { ...sofa, isBay: true, isEditable: true }
const paint = { ...sofa, isMaterial: true }
const mine = { ...sofa, isUserProduct: true }

/** Taps a product, and lists all that this calls, in order. */
function tap(product: typeof sofa, { isReplace = false, over = 'searchResults', isInit = true, isInner = false } = {}) {
  const done: unknown[] = []
  const note =
    (name: string) =>
    (...said: unknown[]) =>
      void done.push([name, ...said])
  const catalog = {
    navigate: note('open'),
    // The last route decides the source that is reported, and the route names make the measuring
    // screen reachable from here.
    getState: () => ({ routes: [{ name: over }], routeNames: ['prepareBayDimensions'] }),
    getParent: () => undefined,
  }
  // Knows no routes itself, so the screen must be found through the parent. Its navigate is the
  // same noting function.
  const inner = { ...catalog, getState: () => ({ routes: [], routeNames: [] }), getParent: () => catalog }
  openProduct(product, {
    navigation: (isInner ? inner : catalog) as never,
    planner: {
      // Answers without being noted, so it doesn't appear in the expected lists.
      isInit: () => isInit,
      run: note('run'),
      addProducts: note('add'),
      replaceItem: note('replace'),
      backToPlanner: note('back'),
    },
    // Keeps the source alone: the event's name and its other data aren't checked.
    sendEvent: (_, data) => note('event')((data as { source_type: string }).source_type),
    isReplace,
  })
  return done
}

// A model in the making ends after the event, with no way back to the plan, and replacing sends no
// event at all.
test.each([
  [
    'before the page has started',
    tap(sofa, { isInit: false }),
    [['open', 'productInfo', { productID: '7', isUserProduct: false }]],
  ],
  ['a thing', tap(sofa), [['event', 'catalog'], ['add', ['7'], false, 'catalog'], ['back']]],
  [
    'out of a collection',
    tap(mine, { over: 'collectionDetails' }),
    [['event', 'favorites'], ['add', ['7'], true, 'favorites'], ['back']],
  ],
  ['a material', tap(paint), [['event', 'catalog'], ['run', 'enableMaterialManip', true, '7'], ['back']]],
  [
    'a door of one size',
    tap({ ...door, isEditable: false }),
    [['event', 'catalog'], ['run', 'enableBayManip', true, '7'], ['back']],
  ],
  [
    'a door to measure',
    tap(door),
    [
      ['event', 'catalog'],
      ['open', 'prepareBayDimensions', { productID: '7', name: 'Thing', imgURL: 'thing.jpg' }],
    ],
  ],
  [
    'a door to measure that a picture led to',
    tap(door, { isInner: true }),
    [
      ['event', 'catalog'],
      ['open', 'prepareBayDimensions', { productID: '7', name: 'Thing', imgURL: 'thing.jpg' }],
    ],
  ],
  ['a model in the making', tap({ ...mine, isUserProductProcessing: true }), [['event', 'catalog']]],
  ['in place of another', tap(door, { isReplace: true }), [['replace', '7'], ['back']]],
  ['a material in place of another', tap(paint, { isReplace: true }), [['add', ['7']], ['back']]],
])('%s', (_, done, expected) => expect(done).toEqual(expected))
