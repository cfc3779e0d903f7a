/*
 * Runs the import model against the sandbox services and checks what a prediction proposes, what
 * the user's own choices become and when an upload is complete. Before each test the services and
 * storage are reset and a new model loads its categories, so no choice carries over to the next
 * test.
 */
import { beforeEach, expect, test } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import { emptyStorage } from '@/services/storageInTests'

import { runServices } from '../../../sandbox/services/runServices'
import '../laterStores'
import { setupRootStore } from '../setupRootStore'
import { control } from '../signedInTests'
import { type ClosedTags, GeometryEditorModel } from './GeometryEditorModel'

runServices()
let model: GeometryEditorModel
let tags: ClosedTags
const first = <Value>([value]: readonly Value[]): Value => {
  if (value === undefined) throw new Error('There is none')
  return value
}
beforeEach(async () => {
  await control('reset')
  await emptyStorage()
  await setI18nConfig()
  model = new GeometryEditorModel((await setupRootStore()).userStore.environment.api)
  // A failed load is caught inside the model and leaves the tags null, so the check below stops
  // the test here.
  await model.fetchCategoriesTags()
  if (!model.categoriesTags) throw new Error('There are no tags')
  tags = model.categoriesTags
})

const answer = (path: string, fault: object) =>
  control('faults', { service: 'ai', path: `/furnituretags/${path}`, times: 1, ...fault })
const picture =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAIAAACQd1PeAAAACXBIWXMAAAPoAAAD6AG1e1JrAAAADElEQVR4nGP4//8/AAX+Av4N70a4AAAAAElFTkSuQmCC'

test('tags that the service is sure of are proposed beside those that the user has chosen', async () => {
  const { types, colors, materials } = tags
  const propose = (type: string, id: string | number | undefined, score: number) => ({ type, id, score })
  model.setSelectedType(first(types))
  model.toggleColor(first(colors.slice(1)))
  // The scores lie close to the limits: a category at 0.7 is dropped and one at 0.71 kept, a
  // colour at 0 dropped and one at 0.01 kept. An id may come as text because the model parses it;
  // 'nothing' gives NaN, which matches no tag.
  await answer('tags', {
    status: 200,
    body: [
      propose('category', types[0]?.id, 0.7),
      propose('category', String(types[1]?.id), 0.71),
      propose('category', 'nothing', 0.9),
      propose('color', colors[0]?.id, 0),
      propose('color', colors[1]?.id, 0.8),
      propose('color', colors[2]?.id, 0.01),
    ],
  })
  await answer('tags', {
    status: 200,
    body: [propose('material', materials[0]?.id, 0.5), propose('material', materials[1]?.id, 0.6)],
  })
  await model.computePrediction(picture, false)
  expect(model.predictedTypesTags).toEqual([types[1]])
  // The second colour was chosen before and is proposed again, yet appears once, since adding
  // skips a tag that is already selected.
  expect(model.selectedColors).toEqual([colors[1], colors[2]])
  expect(model.selectedMaterials).toEqual([materials[1]])
  // The prediction clears the chosen category before it asks, and proposals never select a new
  // one.
  expect(model.selectedType).toBeNull()
})

test('without an answer the user goes on alone', async () => {
  await answer('presigned', { status: 500, body: 'Sorry' })
  const asked = model.computePrediction(picture, true)
  // The status becomes pending before the first await, so it shows without waiting.
  expect(model.isFetching).toBe(true)
  await asked
  expect(model).toMatchObject({ isFetching: false, predictedTypesTags: [], selectedColors: [] })
})

test('only a thing with a name and a category can be uploaded', () => {
  const type = first(tags.types)
  const [color, material] = [first(tags.colors), first(tags.materials)]
  // A leading space empties the whole name, so the upload stays null although a category is set.
  model.setName(' chair')
  model.setSelectedType(type)
  expect(model.completeUploadModel).toBeNull()
  model.setName('My chair ')
  model.setDescription('From my grandmother')
  model.toggleColor(color)
  model.toggleMaterial(material)
  model.toggleIsPrivate()
  expect(model.completeUploadModel).toEqual({
    name: 'My chair ',
    description: 'From my grandmother',
    isPrivate: true,
    defaultLanguage: 'en-GB',
    categoryTagID: String(type.id),
    colorTagIDs: [String(color.id)],
    materialTagIDs: [String(material.id)],
  })
})
