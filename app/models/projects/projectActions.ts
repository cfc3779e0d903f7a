import { applySnapshot, getEnv, getType, type IAnyType, typecheck } from 'mobx-state-tree'

import { Logger } from '@/services/Logger'
import { trackAction } from '@/services/analytics/Analytics'
import { laterCalls } from '@/services/api/laterCalls'
import type { ProjectFields } from '@/services/api/projects'
import type * as Wire from '@/services/api/types'
import { onceConnected } from '@/services/reachability'

import type { HousingType, ProjectEnvironment, ProjectRecord, ProjectType } from './ProjectModelV2'
import { readHistory } from './intents'
import type { ProjectCollaborator } from './people'
import { furnitureRefsOf, materialIDsOf } from './projectContents'
import { applyCorrectedIntentSnapshot } from './projectRecord'

type Parameters = Omit<ProjectFields, 'projectTypeID' | 'projectBuildingTypeID'> & {
  projectTypeID?: ProjectType
  projectBuildingTypeID?: HousingType
}

/** What people do with a project on the server. Each sets the status, and fails with the server's reason. */
export const projectActions = (self: ProjectRecord) => {
  const calls = () => laterCalls(self.api)
  /** Ends when the server has answered all changes of the record. */
  let saving: Promise<unknown> = Promise.resolve()

  async function act<Result>(
    operation: string,
    request: () => Promise<Result>,
    apply?: (answer: Result) => void,
  ): Promise<Result> {
    self.setStatus('pending')
    try {
      const answer = await request()
      self.change(() => apply?.(answer))
      self.setStatus('done')
      return answer
    } catch (error) {
      self.setStatus('error')
      Logger.devLog(`ProjectModelV2::${operation}`, error)
      throw error
    }
  }

  /** Makes a change for which `latest` waits. */
  async function save(change: Promise<unknown>): Promise<void> {
    saving = Promise.allSettled([saving, change])
    await change
  }

  /** Fetches the record as it is after all changes: whoever makes one goes back to a page that refreshes. */
  async function latest(): Promise<Wire.Project> {
    const known = saving
    await known
    const project = await calls().getRvlProject(self.projectID)
    return known === saving ? project : latest()
  }

  /** A newer record replaces all collaborators, so each is looked up when a request has come back. */
  const collaborator = (id: string) => self.collaborators.find(({ userId }) => userId === id)

  /** Takes over a newer record. Quietly: the products and pictures stay in sight until newer ones come. */
  function take(project: Wire.Project, isQuiet: boolean) {
    const snapshot = applyCorrectedIntentSnapshot(project)
    typecheck(getType(self) as IAnyType, snapshot)
    const before = contentsOf(self)
    applySnapshot(self, snapshot)
    self.areMediasLoaded = false
    if (isQuiet) self.needSilentRefreshMedias = true
    else self.medias = []
    // The products stay in sight either way, but are loaded again if the plan holds others or some are missing.
    if (before !== contentsOf(self) && (isQuiet || self.furnituresMap)) self.needSilentRefreshFurniture = true
  }

  return {
    actions: {
      /** Takes over the fields of a newer record while screens show the project. */
      update: (project: Wire.Project) => take(project, self.areMediasLoaded),
      refresh: async (): Promise<void> => void (await act('refresh', latest, project => take(project, false))),
      silentRefresh: async (): Promise<void> =>
        void (await act('silentRefresh', latest, project => take(project, true))),

      /**
       * Changes the given parameters. The others aren't sent: another device may have changed them since this one loaded
       * the project, and would find a private project public again.
       */
      async updateParameters(parameters: Parameters): Promise<void> {
        const fields = Object.fromEntries(
          Object.entries(parameters).filter(([, value]) => value !== null && value !== undefined),
        ) as ProjectFields
        // The server takes what comes last.
        const before = saving
        await save(
          act(
            'updateParameters',
            () => before.then(() => calls().updatePlatformProject(self.projectID, fields)),
            isSaved => {
              const { userID: _owner, ...changed } = fields
              if (isSaved) Object.assign(self, changed)
            },
          ),
        )
      },

      /** Tells the server of a new invitation link. Until then, the link lets nobody in. */
      async openToInvited(link: string): Promise<void> {
        // Removing somebody ends all links that were made before.
        await saving
        const made = Date.now()
        await onceConnected(() => calls().openToInvited(self.projectID, link, Math.max(0, Date.now() - made)))
      },

      /** Opens the conversation of those who work on the project. */
      async startCollaboration(create = false): Promise<void> {
        if (!create || self.conversationID !== null) return
        await act(
          'startCollaboration',
          () => calls().addProjectConversationV2(self.projectID, self.projectName),
          ({ convId }) => {
            self.conversationID = convId
            trackAction('application_share_and_collab', 'conversation_created')
          },
        )
      },
      removeCollaborator: ({ userId }: ProjectCollaborator): Promise<void> =>
        save(
          act(
            'removeCollaborator',
            () => calls().removeUserFromMySharedProject(self.projectID, userId),
            isRemoved => {
              if (isRemoved) collaborator(userId)?.markAsRemoved()
            },
          ),
        ),

      /** Accepts or declines an invitation. */
      respondToSharedProject: async (accept: boolean): Promise<void> =>
        void (await act(
          'respondToSharedProject',
          () => calls().addMeToSharedProject(self.projectID, accept ? 'Approved' : 'Refused'),
          answer => {
            if (accept && typeof answer === 'object' && answer?.convId) self.conversationID = answer.convId
          },
        )),
      /** The user leaves a project of somebody else. */
      removeMeToSharedProject: (userId: string): Promise<void> =>
        save(
          act(
            'removeMeToSharedProject',
            () => calls().updateMeToSharedProject(self.projectID, 'Refused'),
            hasLeft => {
              if (!hasLeft) return
              self.conversationID = null
              collaborator(userId)?.updateStatus('Refused')
              leaveShared(self)
            },
          ),
        ),
      removeToSharedProject: () => leaveShared(self),

      /** The proposal stays listed until the project is loaded anew. */
      removeProposal: async (intentId: string): Promise<void> =>
        void (await act('removeProposal', () => calls().deleteDesignIntent(intentId))),
      /** Fetches the state of a proposal's review. */
      refreshProposal: (intentId: string): Promise<Wire.Intent> =>
        act(
          'refreshProposal',
          () => calls().getDesignIntent(intentId),
          ({ metaContent }) => {
            const { description = null, reviewStatus, thumbnail = null, reviewHistory } = metaContent.SCdata ?? {}
            self.intents =
              self.intents?.map(intent => {
                if (intent.id !== intentId || !intent.SCdata || !reviewStatus) return intent
                return {
                  ...intent,
                  SCdata: {
                    ...intent.SCdata,
                    description,
                    reviewStatus,
                    thumbnail,
                    reviewHistory: readHistory(reviewHistory, intent.userID, self),
                  },
                }
              }) ?? null
          },
        ),
    },
  }
}

const leaveShared = (project: ProjectRecord) => getEnv<ProjectEnvironment>(project).leaveShared?.(project.projectID)

/** Identifies the products of a plan. Comparing their number would miss a product that was replaced. */
const contentsOf = (project: ProjectRecord): string =>
  [
    project.metadata?.totalNbFurnitures,
    ...[
      ...furnitureRefsOf(project).map(({ id, isUserProduct }) => `${id}${isUserProduct ? ' own' : ''}`),
      ...materialIDsOf(project),
    ].sort(),
  ].join()
