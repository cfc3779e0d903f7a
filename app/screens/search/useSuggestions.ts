import { useEffect, useState } from 'react'

import { noSuggestions, type Suggestions, useSearchStore } from '@/models/search/SearchStore'

/** Suggestions are loaded when nothing was typed for this long, as nobody reads them while typing. */
const PAUSE_MS = 200

/** Categories and brands with a word that begins with the typed text, loaded at each pause. */
export function useSuggestions(typed: string): Suggestions {
  const store = useSearchStore()
  const text = typed.trim()
  const [found, setFound] = useState({ text: '', suggestions: noSuggestions })
  useEffect(() => {
    if (!text) return
    let isLate = false
    const pause = setTimeout(async () => {
      const suggestions = await store.getAutoCompleteSuggestions(text)
      if (!isLate) setFound({ text, suggestions })
    }, PAUSE_MS)
    return () => {
      isLate = true
      clearTimeout(pause)
    }
  }, [store, text])

  return suggestionsFor(text, found)
}

/** Until the suggestions for a text come, those found for the text before that still fit are shown. */
export function suggestionsFor(text: string, found: { text: string; suggestions: Suggestions }): Suggestions {
  if (!text) return noSuggestions
  if (found.text === text) return found.suggestions
  const fits = (name: string) => placeOfWord(name, text) >= 0
  return { categories: found.suggestions.categories.filter(fits), brands: found.suggestions.brands.filter(fits) }
}

/** Where in a name the word stands that begins with the typed text. -1 if there is none. */
export const placeOfWord = (name: string, typed: string): number =>
  ` ${name}`.toLowerCase().indexOf(` ${typed.toLowerCase()}`)
