import { computed, makeObservable, observable, runInAction } from 'mobx'

import { currentLanguage } from '@/i18n/language'
import { Logger } from '@/services/Logger'
import type { ApiClient } from '@/services/api/ApiClient'
import { ClosedTagPrediction, type PredictedTags, type TagProposal } from '@/services/api/ClosedTagPrediction'
import { laterCalls } from '@/services/api/laterCalls'
import type { Tag } from '@/services/api/types'
import type { ProductUpload } from '@/services/planner/records'

import type { Status } from '../mixins'

/** What the page does: loads the file, shows it, shows what the cover picture will be, or uploads. */
export type EditorState = 'loading' | 'viewing' | 'screenshotting' | 'uploading'
export interface ClosedTags {
  types: Tag[]
  colors: Tag[]
  materials: Tag[]
}

/** What the user says about a 3D model that they import. It lives as long as the screens that show it. */
export class GeometryEditorModel {
  state: EditorState = 'loading'
  /** Address of the cover picture. */
  preview: string | null = null
  name: string | null = null
  description: string | null = null
  isPrivate = false
  /** All categories; null until they have come. */
  categoriesTags: ClosedTags | null = null
  predictions: PredictedTags | null = null
  predictedTypesTags: readonly Tag[] = []
  selectedType: Tag | null = null
  selectedColors: readonly Tag[] = []
  selectedMaterials: readonly Tag[] = []
  /** Status of the prediction. */
  status: Status = 'idle'

  constructor(private readonly api: ApiClient) {
    makeObservable(this, {
      state: observable,
      preview: observable,
      name: observable,
      description: observable,
      isPrivate: observable,
      categoriesTags: observable.ref,
      predictions: observable.ref,
      predictedTypesTags: observable.ref,
      selectedType: observable.ref,
      selectedColors: observable.ref,
      selectedMaterials: observable.ref,
      status: observable,
      isFetching: computed,
    })
  }

  get isFetching(): boolean {
    return this.status === 'pending'
  }

  /** What the page has to upload; null while the name or the category is missing. */
  get completeUploadModel(): ProductUpload | null {
    const { name, selectedType } = this
    if (!name || !selectedType) return null
    const idOf = ({ id }: Tag) => String(id)
    return {
      name,
      description: this.description,
      isPrivate: this.isPrivate,
      defaultLanguage: currentLanguage().languageTag,
      categoryTagID: idOf(selectedType),
      colorTagIDs: this.selectedColors.map(idOf),
      materialTagIDs: this.selectedMaterials.map(idOf),
    }
  }

  setState = (state: EditorState): void => void runInAction(() => (this.state = state))
  setPreview = (address: string): void => void runInAction(() => (this.preview = address))
  /** Removes spaces at the beginning of the name. */
  setName = (text: string): void => void runInAction(() => (this.name = text.startsWith(' ') ? '' : text))
  setDescription = (text: string): void => void runInAction(() => (this.description = text))
  setStatus = (status: Status): void => void runInAction(() => (this.status = status))
  toggleIsPrivate = (): void => void runInAction(() => (this.isPrivate = !this.isPrivate))
  setSelectedType = (tag: Tag): void => void runInAction(() => (this.selectedType = tag))
  addColor = (tag: Tag): void => void runInAction(() => (this.selectedColors = withTag(this.selectedColors, tag)))
  toggleColor = (tag: Tag): void => void runInAction(() => (this.selectedColors = toggled(this.selectedColors, tag)))
  addMaterial = (tag: Tag): void =>
    void runInAction(() => (this.selectedMaterials = withTag(this.selectedMaterials, tag)))
  toggleMaterial = (tag: Tag): void =>
    void runInAction(() => (this.selectedMaterials = toggled(this.selectedMaterials, tag)))

  /** Loads the categories once for each import, and again after a failure. */
  async fetchCategoriesTags(): Promise<void> {
    if (this.categoriesTags) return
    try {
      const answer = await laterCalls(this.api).getAllClosedTags()
      if (answer.kind !== 'ok') return
      const { types, colors, materials } = answer
      runInAction(() => (this.categoriesTags = { types, colors, materials }))
    } catch (error) {
      Logger.captureException('GeometryEditorModel::fetchCategoriesTags', error)
    }
  }

  /** Proposes tags for a picture if the service is sure of them. Apart from the category, what the user chose stays. */
  async computePrediction(snapshot: string, allowTracking: boolean): Promise<void> {
    this.setStatus('pending')
    runInAction(() => (this.selectedType = null))
    try {
      const token = await this.api.getValidPlatformToken()
      const predictions = await ClosedTagPrediction.GetClosedTag(snapshot, token, allowTracking)
      runInAction(() => this.propose(predictions))
    } catch (error) {
      Logger.captureException('GeometryEditorModel::computePrediction', error)
    }
    this.setStatus('done')
  }

  private propose(predictions: PredictedTags) {
    const { types = [], colors = [], materials = [] } = this.categoriesTags ?? {}
    this.predictions = predictions
    this.predictedTypesTags = tagsOf(predictions.categories, types)
    tagsOf(predictions.colors, colors).forEach(this.addColor)
    tagsOf(predictions.materials, materials).forEach(this.addMaterial)
  }
}

const tagsOf = (proposals: readonly TagProposal[], tags: readonly Tag[]): Tag[] =>
  proposals.flatMap(({ id }) => tags.find(tag => tag.id === parseInt(String(id), 10)) ?? [])

const has = (tags: readonly Tag[], { id }: Tag) => tags.some(tag => tag.id === id)
const withTag = (tags: readonly Tag[], tag: Tag) => (has(tags, tag) ? tags : [...tags, tag])
const toggled = (tags: readonly Tag[], tag: Tag) =>
  has(tags, tag) ? tags.filter(({ id }) => id !== tag.id) : [...tags, tag]
