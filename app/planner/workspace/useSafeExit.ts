import { translate } from '@/i18n/translate'
import { useRootReseter } from '@/navigation/useRootReseter'
import { alert } from '@/platform/alert'

/** "signup" leads to the profile tab, where the user can make an account. */
export type LeaveAction = 'close' | 'signup'
interface Leaving {
  exit: (projectId?: string | number) => void
  cleanBackup: () => Promise<void>
  /** Saves the plan and answers whether it is stored. */
  save: () => Promise<boolean>
  canSave: () => boolean
}

/** Asks about unsaved changes before the planner is left: only the user decides whether to save or drop them. */
export function useSafeExit({
  exit,
  cleanBackup,
  save,
  canSave,
}: Leaving): (action: LeaveAction | (() => void), projectId?: string | number) => void {
  const resetRoot = useRootReseter()
  return (action, projectId) => {
    const leave = () => {
      if (typeof action === 'function') action()
      else if (action === 'close') exit(projectId)
      else resetRoot({ removeModals: true, tabsToReset: ['Projects'], selectedTab: 'Profile' })
    }
    if (!canSave()) return leave()
    alert(
      translate('planner.quitSavePopinTitle'),
      translate('planner.quitSavePopinContent'),
      [
        { text: translate('common.no'), style: 'destructive', onPress: () => void cleanBackup().then(leave) },
        {
          text: translate('common.yes'),
          onPress: () =>
            void save().then(isSaved => {
              if (isSaved) leave()
            }),
        },
      ],
      { cancelable: true },
    )
  }
}
