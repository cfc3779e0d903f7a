import { ask, inTime, UPLOAD_PATIENCE_MS } from '@/platform/patience'
import { settings } from '@/services/settings'

const VERSION = '2.1.0'

/**
 * A tag that the service has recognised in a picture. `id` is a text or a number; `score` is the certainty, up to 1.
 */
export interface TagProposal {
  type: 'category' | 'color' | 'material'
  id: string | number
  score: number
}
export interface PredictedTags {
  categories: TagProposal[]
  colors: TagProposal[]
  materials: TagProposal[]
}
type Thresholds = Record<TagProposal['type'], number>

/** Recognises the category, colours and materials in a picture. Failures are thrown to the caller. */
export const ClosedTagPrediction = {
  /** The picture is a data address. A proposal counts when its score is above the threshold of its kind. */
  async GetClosedTag(
    dataUrl: string,
    token: string | null,
    allowTracking = false,
    thresholds: Thresholds = { category: 0.7, color: 0, material: 0.5 },
  ): Promise<PredictedTags> {
    const bytes = canvasDataUrlToArrayBuffer(dataUrl)
    const { url, uuid } = await ClosedTagPrediction.GetPresigned(token)
    await ClosedTagPrediction.PutImage(url, bytes, token)
    const sure = (proposals: TagProposal[], kind: TagProposal['type']) =>
      proposals.filter(({ score }) => score > thresholds[kind])
    const seen = await ClosedTagPrediction.GetPredictedTags(uuid, token, ['category', 'color'], allowTracking)
    const ofKind = (kind: TagProposal['type']) => sure(seen, kind).filter(({ type }) => type === kind)
    const materials = await ClosedTagPrediction.GetPredictedTags(uuid, token, ['material'], allowTracking)
    return { categories: ofKind('category'), colors: ofKind('color'), materials: sure(materials, 'material') }
  },

  /** The address for uploading the picture, and the name by which the service then knows it. */
  GetPresigned: (token: string | null): Promise<{ url: string; uuid: string }> =>
    post('presigned', token, { version: VERSION }),

  async PutImage(url: string, body: Uint8Array<ArrayBuffer>, token: string | null): Promise<void> {
    // The address comes from the service's answer, so the token is only sent if it is the service's own.
    const isOwn = new URL(url).origin === new URL(settings.aiURL).origin
    const headers = tokenOf(isOwn ? token : null)
    // Android's XMLHttpRequest can't send bytes without a content type, which the service refuses.
    const { ok } = await inTime(fetch(url, { method: 'PUT', headers, body }), UPLOAD_PATIENCE_MS)
    if (!ok) throw new Error('Prediction: _PutImage failed')
  },

  GetPredictedTags: (
    uuid: string,
    token: string | null,
    tagType: TagProposal['type'][],
    allowTracking = false,
  ): Promise<TagProposal[]> =>
    post('tags', token, { version: VERSION, tagType, uuid, allowTracking }, { 'X-Api-Version': VERSION }),
}

async function post<Answer>(path: string, token: string | null, body: object, headers?: object): Promise<Answer> {
  const response = await ask(`${settings.aiURL}/furnituretags/${path}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', ...tokenOf(token), ...headers },
    body: JSON.stringify(body),
  })
  return (await response.json()) as Answer
}

const tokenOf = (token: string | null): Record<string, string> => (token ? { token } : {})

export const canvasDataUrlToArrayBuffer = (dataUrl: string): Uint8Array<ArrayBuffer> =>
  Uint8Array.from(atob(dataUrl.split(',')[1] ?? ''), char => char.charCodeAt(0))
