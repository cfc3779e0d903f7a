import { useRef, useState } from 'react'

import { useDetectionSessionStore } from '@/models/detection/DetectionSessionStore'

import { pickDetectionImage } from './pickDetectionImage'

type Source = Parameters<typeof pickDetectionImage>[0]

/** Begins a search with a picture of the user's, then says whether there was one. */
export function useDetectionPick(onPick: (hasPicture: boolean) => void) {
  const session = useDetectionSessionStore()
  const [source, setSource] = useState<Source>()
  // Two presses can come before the first one is drawn. A second picker would close what the first one has opened.
  const isPicking = useRef(false)
  const pick = async (from: Source) => {
    if (isPicking.current) return
    isPicking.current = true
    setSource(from)
    const picture = await pickDetectionImage(from)
    if (picture) session.setImage(picture)
    isPicking.current = false
    setSource(undefined)
    onPick(picture !== null)
  }
  return { pick, isPicking: source !== undefined }
}
