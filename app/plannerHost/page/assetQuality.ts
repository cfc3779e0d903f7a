import { useEffect, useState } from 'react'

import { Logger } from '@/services/Logger'
import { AssetQuality } from '@/services/planner/vocabulary'
import { loadString, saveString } from '@/services/storage'

const ASSET_QUALITY_KEY = '@ASSET_QUALITY'
let kept: AssetQuality | undefined

export async function readAssetQuality(): Promise<AssetQuality> {
  if (kept !== undefined) return kept
  const stored = Number(await loadString(ASSET_QUALITY_KEY).catch(() => null))
  return (kept ??= stored in AssetQuality ? stored : AssetQuality.Low)
}

/** The setting, undefined until it was read, and a function that changes it. The caller tells the page. */
export function useAssetQuality(): [AssetQuality | undefined, (quality: AssetQuality) => void] {
  const [quality, setQuality] = useState(kept)
  useEffect(() => void readAssetQuality().then(setQuality), [])
  return [
    quality,
    newAssetQuality => {
      kept = newAssetQuality
      setQuality(newAssetQuality)
      saveString(ASSET_QUALITY_KEY, String(newAssetQuality)).catch(error =>
        Logger.captureException('useAssetQuality', error),
      )
      Logger.addBreadcrumb({ level: 'info', message: 'User change AssetQuality', data: { newAssetQuality } })
    },
  ]
}
