import { useState } from 'react'

/** Which of the tabs is chosen, where tabs come and go with what they hold: the chosen one stays. */
export function useChosenTab(tabs: readonly { key: string }[]) {
  const [chosen, choose] = useState<string>()
  return {
    selectedIndex: Math.max(
      0,
      tabs.findIndex(({ key }) => key === chosen),
    ),
    onIndexChange: (index: number) => choose(tabs[index]?.key),
  }
}
