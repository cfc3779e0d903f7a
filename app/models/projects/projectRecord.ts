import type { Project } from '@/services/api/types'

import { readIntents } from './intents'
import { readPlan } from './plan'

/** A project as the service sends it, with its plan and intents read. Both are replaced as a whole when it changes. */
export function applyCorrectedIntentSnapshot(project: Project) {
  const { metadata, intents, collaborators, ...fields } = project
  return {
    ...fields,
    collaborators: collaborators ?? [],
    metadata: metadata ? readPlan(metadata) : null,
    intents: intents ? readIntents(intents, project) : null,
  }
}
