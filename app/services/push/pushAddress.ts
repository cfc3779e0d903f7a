/*
 * Turns the data of a push message into an address inside the app, or undefined if nothing in it
 * names a target. The checks run in a fixed order and the first match wins, so a container id
 * outranks product or brand fields.
 */
import type { PushMessage } from '@/platform/push'

/** The address of the app to which a push message leads. */
export function getUrlFromNotification({ data }: PushMessage): string | undefined {
  if (!data) return undefined
  // Looks for nested objects first, then for one flat key with dots in its name.
  const container = (key: string) =>
    text(nested(data, ['data', 'message', 'data', key])) ?? text(data[`data.message.data.${key}`])
  const id = container('containerId')
  const url = container('url')
  // A missing type also leads here, as only the exact text 'community' is excluded.
  if (id && container('containerType') !== 'community') return `rvl://en/tavioDM/${segment(id)}`
  if (id && url) return `rvl://en/community-notif/${encodeURIComponent(url)}`
  if (id) return `rvl://en/community/${segment(id)}`
  if (data.inspirations) return 'rvl://en/inspirations'
  if (data.latestProducts) return 'rvl://en/catalog'
  if (data.productID) return `rvl://en/product/product-sheet/${segment(data.productID)}`
  if (data.brandID) return `rvl://en/brand/${segment(data.brandID)}`
  if (data.type === 'renderReadyNotification')
    return `rvl://en/project-notifs/${segment(data.projectId)}/media/${segment(data.mediaId)}`
  return undefined
}

/**
 * A step through anything but an object gives undefined, so incomplete data doesn't throw.
 */
const nested = (record: unknown, keys: string[]): unknown =>
  keys.reduce(
    (value, key) => (typeof value === 'object' && value !== null ? (value as Record<string, unknown>)[key] : undefined),
    record,
  )
const text = (value: unknown) => (value === undefined || value === null || value === '' ? undefined : String(value))

/** Escapes a value of the message, so that it fills exactly one segment of the path. */
const segment = (value: unknown) => String(value).replace(/[/?#%]/g, encodeURIComponent)
