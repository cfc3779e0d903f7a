import { useRef, useState } from 'react'

import { useDetectionSessionStore } from '@/models/detection/DetectionSessionStore'

import { pickDetectionImage } from './pickDetectionImage'

type Source = Parameters<typeof pickDetectionImage>[0]

/** Lets the user pick a picture and starts a search with it. `onPick` is told whether there was one. */
export function useDetectionPick(onPick: (hasPicture: boolean) => void) {
  const session = useDetectionSessionStore()
  const [source, setSource] = useState<Source>()
  // Keeps a second press from opening another picker, which would close what the first one has opened.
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
