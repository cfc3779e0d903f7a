import { useEffect, useRef, useState } from 'react'

import { useProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import { personOf } from '@/models/projects/people'
import { usePlannerServices, usePlannerState } from '@/plannerHost/plannerContext'
import type { PlannerInputs } from '@/plannerHost/plannerInputs'

/** The owner of the plan that a visitor looks at, fetched once if the planner was opened without it. */
export function usePlannerOwner(): PlannerInputs['ownerInfo'] {
  const {
    plannerInputs: { ownerInfo, projectID },
  } = usePlannerServices()
  const { isReady, readonly } = usePlannerState()
  const { fetchProjectInfos } = useProjectsStoreV2()
  const [owner, setOwner] = useState(ownerInfo)
  const isAsked = useRef(false)
  useEffect(() => {
    if (!isReady || !readonly || owner?.displayName || projectID === undefined || isAsked.current) return
    isAsked.current = true
    fetchProjectInfos(projectID)
      .then(project => {
        const { name, avatarFullURL } = personOf(project.owner)
        setOwner({ displayName: name ?? undefined, avatarURL: avatarFullURL })
      })
      // After a failure, which the store has reported, the plan shows without its owner.
      .catch(() => {})
  }, [isReady, readonly, owner, projectID, fetchProjectInfos])
  return owner
}
