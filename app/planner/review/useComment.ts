import { useState } from 'react'

import { keptWithPlanner } from '@/plannerHost/keptWithPlanner'
import { usePlannerServices } from '@/plannerHost/plannerContext'

const draftOf = keptWithPlanner(() => ({ text: '' }))

/** What the user writes about the open proposal. It outlasts its screen, which a lost connection closes. */
export function useComment(): [text: string, change: (text: string) => void] {
  const draft = draftOf(usePlannerServices())
  const [text, setText] = useState(draft.text)
  const change = (changed: string) => {
    draft.text = changed
    setText(changed)
  }
  return [text, change]
}
