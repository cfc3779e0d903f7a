/*
 * Holds one quality setting in a module variable, backed by storage that is read only while the
 * variable is unset. A failed save is logged, and the new value still holds until the app ends.
 */
import { useEffect, useState } from 'react'

import { Logger } from '@/services/Logger'
import { AssetQuality } from '@/services/planner/vocabulary'
import { loadString, saveString } from '@/services/storage'

const ASSET_QUALITY_KEY = '@ASSET_QUALITY'
let kept: AssetQuality | undefined

export async function readAssetQuality(): Promise<AssetQuality> {
  if (kept !== undefined) return kept
  const stored = Number(await loadString(ASSET_QUALITY_KEY).catch(() => null))
  // A quality chosen while storage was being read wins over the stored one; text that is no number
  // becomes NaN and gives Low.
  return (kept ??= stored in AssetQuality ? stored : AssetQuality.Low)
}

/** The caller tells the page. */
export function keepAssetQuality(quality: AssetQuality): void {
  kept = quality
  saveString(ASSET_QUALITY_KEY, String(quality)).catch(error => Logger.captureException('keepAssetQuality', error))
  Logger.addBreadcrumb({ level: 'info', message: 'User change AssetQuality', data: { newAssetQuality: quality } })
}

/** The setting; undefined until it was read. */
export function useAssetQuality(): AssetQuality | undefined {
  const [quality, setQuality] = useState(kept)
  useEffect(() => void readAssetQuality().then(setQuality), [])
  return quality
}
