import { useEffect } from 'react'

import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'

import { useOpenedProject } from './useOpenedProject'

/** The project of a screen that only its owner may use. Anybody else is told so, and the screen closes. */
export function useOwnedProject(projectID: number): ProjectV2 | null {
  const { project, role, giveUp } = useOpenedProject(projectID)
  const isOthers = project !== null && role !== 'owner'
  useEffect(() => {
    if (isOthers) giveUp(translate('project.parameters.notOwner'))
    // eslint-disable-next-line react-hooks/exhaustive-deps -- told once
  }, [isOthers])
  return isOthers ? null : project
}
