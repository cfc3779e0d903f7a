/*
 * Checks `Product` on one base record: first the values worked out from it, then how `updateData`
 * behaves when the server refuses, throws or accepts. Each picture case spreads a few changed
 * fields over that record and makes a new `Product`. The edit cases share one product and a faked
 * client, so their order matters.
 */
import { beforeAll, expect, test, vi } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import { preferLanguages } from '@/platform/locale.node'
import type { ApiClient } from '@/services/api/ApiClient'
import type { ProductRecord } from '@/services/catalog/product'
import { settings } from '@/services/settings'

import { Product } from './Product'

beforeAll(() => setI18nConfig())

const text = (languageCode: string, name: string, productSheetUrl: string | null = null) => ({
  languageCode,
  name,
  productSheetUrl,
  commercialDescription: null,
})
/**
 * The French text comes first and alone has a sheet, so the name has to be chosen by language
 * while the sheet falls back to another one. The three sizes differ (depth 900, height 901, width
 * 902), so mixing them up would show.
 */
const record: ProductRecord = {
  productID: '1',
  nk3UUID: 'n1',
  categoryID: 1,
  isDeleted: false,
  isAvailable: 1,
  presentation: { thumbnail: null, processingStatus: 0 },
  prices: [{ currency: 'EUR', price: 1299.5 }],
  editableParamsCount: 0,
  definition: {
    id: '1',
    typeID: 204,
    brandID: 7,
    translations: [text('fr-FR', 'Canapé', 'https://a.fr'), text('en-GB', 'Sofa')],
  },
  parameters: ['depth', 'height', 'width'].map((id, i) => ({ id, typeID: 1, defaultValue: 900 + i, editable: 'R' })),
  classification: null,
  familyID: null,
  colorIDs: [],
  variationKey: '',
}
const folder = (kind: string) => `${settings.storageURL}/data/${kind}/n1/Thumbnails`

test('a product is named in the user’s language and pictured by what is known of it', () => {
  const sofa = new Product(record)
  expect([sofa.name, sofa.productSheetURL, sofa.localizedPrice, sofa.getDimensions()]).toEqual([
    'Sofa',
    'https://a.fr',
    '€1,300',
    { width: 902, depth: 900, height: 901 },
  ])
  // The preferred language outlives this line, so it is set back to English before the picture
  // cases.
  preferLanguages('pt')
  expect(new Product(record).name, 'without a Portuguese name').toBe('Sofa')
  preferLanguages('en')
  // The small address is empty rather than null: it must count as absent and give way to the
  // address built from `nk3UUID`.
  const given = { largeResolutionURL: 'l', mediumResolutionURL: 'm', smallResolutionURL: '' }
  for (const [more, medium, small] of [
    [{}, `${folder('geometries')}/256.jpg`, `${folder('geometries')}/64.jpg`],
    [{ categoryID: 3 }, `${folder('materials')}/256.jpg`, `${folder('materials')}/64.jpg`],
    [{ presentation: { thumbnail: given, processingStatus: 0 } }, 'm', `${folder('geometries')}/64.jpg`],
    [
      {
        configuratorName: 'Loomara',
        presentation: { thumbnail: { ...given, mediumResolutionURL: 'm?for=1' }, processingStatus: 2 },
      },
      `${folder('geometries')}/Origin.jpg?for=1`,
      `${folder('geometries')}/64.jpg`,
    ],
    [{ nk3UUID: null, presentation: { thumbnail: given, processingStatus: 0 } }, '', ''],
  ] as [Partial<ProductRecord>, string, string][]) {
    const product = new Product({ ...record, ...more })
    expect([product.mediumThumbnail, product.smallThumbnail]).toEqual([medium, small])
  }
})

test('an edit that the server refuses leaves the product as it was', async () => {
  const put = vi.fn()
  // Editing texts makes `updateData` renew the record first. This failed answer leaves the held
  // record in place, and the edit goes on from it.
  const get = async () => ({ ok: false, problem: 'TIMEOUT_ERROR' })
  const api = { platformClient: { put, get } } as unknown as ApiClient
  const product = new Product(record)
  const edit = { texts: { name: 'Couch', commercialDescription: '' }, categoryID: 3, isAvailable: 0 }
  put.mockResolvedValueOnce({ ok: false, status: 500, problem: 'SERVER_ERROR' })
  expect([await product.updateData(api, edit), product.name, product.isAvailable]).toEqual([false, 'Sofa', 1])
  // A rejected call passes through to the caller, but the old record is put back before that.
  put.mockRejectedValueOnce(new Error('No session'))
  await expect(product.updateData(api, edit)).rejects.toThrow('No session')
  expect(product.name).toBe('Sofa')
  put.mockResolvedValueOnce({ ok: true, status: 200, problem: null })
  // Availability 0 has to survive as a real value, not be taken for a field that wasn't edited.
  expect([await product.updateData(api, edit), product.name, product.isAvailable]).toEqual([true, 'Couch', 0])
})
