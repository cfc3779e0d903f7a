/*
 * Loads, counts and changes the user's projects, and handles invitations, conversations and
 * proposed rooms. Calls fail in two ways: those that return an Answer give a kind, while the
 * others throw, and a boolean false among them means that the server accepted the request with
 * another status than the expected one. Responses about a project mostly pass ofOpenProject before
 * their body is taken, so that a closed or deleted project gets its own error. The shared
 * `invitations` supply headers for opening and joining a project; they are kept by project id, or
 * by alias until the id is known, and ended once they are used up or over.
 */
import type { ApiResponse } from 'apisauce'

import { lastRequest } from '@/platform/lastRequest'

import { invitations, keyOf } from '../invitations'
import type { ApiClient } from './ApiClient'
import { address } from './address'
import { appUseHeader } from './appUse'
import { WEB_SERVICE_URL } from './config'
import {
  type Answer,
  answerOf,
  bodyOf,
  DeletedIntentError,
  handleConversationError,
  isInvitationOver,
  ofOpenProject,
  UnknownOrDeletedProjectError,
} from './problem'
import type { Intent, IntentContent, Project } from './types'

export type ProjectPage = { count: number; rows: Project[] }
/** Fields that the owner can change; those that are left out stay as they are. */
export type ProjectFields = Pick<Project, 'userID'> &
  Partial<
    Pick<Project, 'projectName' | 'description' | 'image' | 'projectBuildingTypeID' | 'projectTypeID' | 'private'>
  >
type Conversation = { convId: number }
type InvitationAnswer = 'Approved' | 'Refused'
type UserPreview = { id: number; displayName: string; avatar: string | null }

/**
 * The counting and both lists of projects use the same order. Object spread copies it into each
 * request.
 */
const latestFirst = { sort: 'dateUpdate', sortOrder: 'desc' }
/**
 * Only the id goes through `address`. The base is joined outside the template, so its slashes
 * aren't escaped as if they were part of an id.
 */
const share = (projectId: number | string) => WEB_SERVICE_URL + address`/service/project/${projectId}/share`
const conversation = (projectId: number | string) => WEB_SERVICE_URL + address`/ajax/project/${projectId}/conversation`
const intent = (intentId: string) => address`/api/3/intents/${intentId}`

/** Calls for the signed-in user's projects, their collaborators, and proposed rooms. */
export const projectCalls = (client: ApiClient) => ({
  // Asks for a page of zero projects, as nothing but the count is used. A failed request throws in
  // bodyOf, and an empty body throws in countOf, so 0 always comes from the server.
  countUserProjects: async (): Promise<number> =>
    countOf(
      bodyOf(
        await client.platformServiceClient.get<{ count?: unknown } | null>('/api/3/projects/user', {
          page: '1',
          limit: '0',
          ...latestFirst,
        }),
      )?.count,
    ),
  // The same for projects shared with the user, but this service puts its total under `pageInfo`.
  countUserSharedProjects: async (): Promise<number> =>
    countOf(
      bodyOf(
        await client.platformServiceClient.get<{ pageInfo?: { totalResults?: unknown } } | null>(
          '/api/3/users/projects/shareWith',
          { page: '1', pageSize: '1' },
        ),
      )?.pageInfo?.totalResults,
    ),

  /** Pages count from 1. */
  getUserProjectsList: async (page: number, limit: number): Promise<ProjectPage> =>
    pageOf(
      await client.platformServiceClient.get<ProjectPage>(`${WEB_SERVICE_URL}/service/my-projects`, {
        page,
        limit,
        ...latestFirst,
      }),
    ),
  getUserSharedProjectsList: async (page: number, limit: number): Promise<ProjectPage> =>
    pageOf(
      await client.platformServiceClient.get<ProjectPage>(`${WEB_SERVICE_URL}/service/shared-projects`, {
        page,
        limit,
        ...latestFirst,
      }),
    ),

  // These two also work without a signed-in user, as links lead here: then they send the anonymous token.
  getRvlProject: async (projectId: number | string): Promise<Project> =>
    existing(
      await client.platformClient.get<Project>(
        WEB_SERVICE_URL + address`/service/project/${projectId}`,
        {},
        { headers: invitations.headers(projectId) },
      ),
      projectId,
    ),
  async getRvlProjectFromSlug(userAlias: string, projectAlias: string): Promise<Project> {
    // The invitation's key until the project has loaded, for example 'anna/loft'. The address
    // takes the two aliases apart from each other, as a slash inside one value would be escaped.
    const name = `${userAlias}/${projectAlias}`
    const project = existing(
      await client.platformClient.get<Project>(
        WEB_SERVICE_URL + address`/service/project/${userAlias}/${projectAlias}`,
        {},
        { headers: invitations.headers(name) },
      ),
      name,
    )
    // Later calls know the project by its id, so the invitation has to move to that key or its
    // headers would no longer be found. A failed load throws above and never gets here.
    invitations.rename(name, project.projectID)
    return project
  },

  // ofOpenProject has to come before bodyOf here and below. The other way round, bodyOf would
  // throw a plain Error for 403 and 404, and callers couldn't tell a closed or deleted project
  // from a lost connection.
  duplicateRvlProject: async (projectId: number | string, name: string): Promise<Project> =>
    bodyOf(
      ofOpenProject(
        await client.platformServiceClient.post<Project>(
          WEB_SERVICE_URL + address`/service/project/${projectId}/duplicate`,
          { name },
        ),
      ),
    ),
  /** Answers whether the platform has changed the project: only status 200 means that it has. */
  updatePlatformProject: async (projectId: number | string, fields: ProjectFields): Promise<boolean> =>
    succeeded(
      ofOpenProject(
        await client.platformServiceClient.put(address`/api/3/projects/${projectId}/`, fields, lastRequest),
      ),
      200,
    ),
  // True for status 200 only. Another successful status, such as 204, gives false, and a failed
  // request throws.
  deletePlatformProject: async (userId: string, projectId: number | string): Promise<boolean> =>
    succeeded(
      ofOpenProject(await client.platformServiceClient.delete(address`/api/3/projects/${projectId}/user/${userId}`)),
      200,
    ),

  /** For projects that earlier versions kept on the device. */
  updateProject: async (
    projectId: string,
    userID: string,
    projectName: string,
    description: string,
    projectTypeID: string,
    projectBuildingTypeID: string,
  ): Promise<Answer<{ project: Project }>> =>
    answerOf(
      'updateProject',
      await client.platformServiceClient.put<Project>(address`/api/3/projects/${projectId}/`, {
        userID,
        projectName,
        description,
        projectTypeID: parseInt(projectTypeID, 10),
        projectBuildingTypeID: parseInt(projectBuildingTypeID, 10),
      }),
      project => ({ project }),
    ),

  /** Accepts or declines an invitation. Answers true or false if an earlier answer was changed. */
  async addMeToSharedProject(
    projectId: number | string,
    status: InvitationAnswer,
  ): Promise<{ convId?: number } | boolean> {
    const response = await client.platformServiceClient.post<{ convId?: number }>(
      share(projectId),
      { status },
      { headers: invitations.headers(projectId) },
    )
    // The invitation was answered before. This must be tested before bodyOf, which would throw for
    // 409; the earlier answer is then changed with a PATCH, and the result is a boolean instead of
    // a body.
    if (response.status === 409) return changeAnswer(client, projectId, status)
    const answer = bodyOf(ofOpenProject(response))
    // Reached only when the server has accepted the answer, because a failure throws in the line
    // above. After "Refused" the invitation is kept, so the user can still change their mind.
    if (status === 'Approved') invitations.end(projectId)
    return answer
  },
  updateMeToSharedProject: (projectId: number | string, status: InvitationAnswer): Promise<boolean> =>
    changeAnswer(client, projectId, status),
  /**
   * Tells the web service of an invitation link. While it is valid, anybody who has it may see the project and join.
   * `age` (ms): a link that was made before somebody was removed from the project stays closed.
   */
  openToInvited: async (projectId: number | string, link: string, age: number): Promise<boolean> =>
    succeeded(
      await client.platformServiceClient.post(WEB_SERVICE_URL + address`/service/project/${projectId}/invitation`, {
        key: keyOf(link),
        age,
      }),
      204,
    ),
  // Uses the same address as answering an invitation, but here the server confirms with 204.
  removeUserFromMySharedProject: async (projectId: number | string, userId: string): Promise<boolean> =>
    succeeded(ofOpenProject(await client.platformServiceClient.delete(share(projectId), { userId })), 204),

  /** Opens the conversation of those who work on a project. Throws the service's reason if it fails. */
  addProjectConversationV2: async (projectId: number | string, title: string): Promise<Conversation> =>
    conversationOf(await client.platformServiceClient.post<Conversation>(conversation(projectId), { title })),
  addMeToProjectConversationV2: async (projectId: number | string): Promise<Conversation> =>
    conversationOf(await client.platformServiceClient.post<Conversation>(`${conversation(projectId)}/members`)),

  // Passes on the one field it needs. An empty body can't be destructured, which answerOf turns
  // into "bad-data".
  getProjectPrivacy: async (projectId: number | string): Promise<Answer<{ is_private: boolean }>> =>
    answerOf(
      'getProjectPrivacy',
      await client.platformClient.get<{ is_private: boolean }>(WEB_SERVICE_URL + address`/ajax/project/${projectId}`),
      ({ is_private }) => ({ is_private }),
    ),

  // The id may come as text, but is sent as a number: '42' becomes 42. The answer's list is empty
  // on success whatever the server sends, so callers learn no more than that it worked.
  createDesignIntent: async (
    intentId: string,
    projectId: number | string,
    metaContent: IntentContent,
    designContentUploadKey?: string,
  ): Promise<Answer<{ designIntents: [] }>> =>
    answerOf(
      'createDesignIntent',
      await client.platformClient.post(intent(intentId), {
        projectID: Number(projectId),
        metaContent,
        designContentUploadKey,
      }),
      () => ({ designIntents: [] }),
    ),
  updateDesignIntent: async (
    intentId: string,
    metaContent: IntentContent,
    designContentUploadKey?: string,
  ): Promise<Answer<{ designIntents: [] }>> =>
    answerOf(
      'updateDesignIntent',
      await client.platformClient.put(intent(intentId), { metaContent, designContentUploadKey }),
      () => ({ designIntents: [] }),
    ),
  // Throws instead of giving a kind. 404 is tested first so that a deleted room has its own error;
  // an aborted request isn't "ok" either and ends as the plain Error of bodyOf.
  async getDesignIntent(intentId: string, signal?: AbortSignal): Promise<Intent> {
    const response = await client.platformClient.get<Intent>(intent(intentId), {}, { signal })
    if (response.status === 404) throw new DeletedIntentError()
    return bodyOf(response)
  },
  // Unlike loading, a room that is already gone isn't told apart here: 404 throws the plain Error
  // of bodyOf.
  deleteDesignIntent: async (intentId: string): Promise<boolean> =>
    succeeded(await client.platformClient.delete(intent(intentId)), 200),

  async getUsersInformation(userIds: (number | string)[]): Promise<Answer<{ data: UserPreview[] }>> {
    // Without ids there is nothing to ask for, so no request is sent. Callers get "bad-data" here,
    // not an empty list.
    if (!userIds.length) return { kind: 'bad-data' }
    const response = await client.platformServiceClient.get<UserPreview[]>(
      `${WEB_SERVICE_URL}/service/user/user-preview`,
      { users: userIds },
      { headers: appUseHeader() },
    )
    return answerOf('getUsersInformation', response, data => ({ data }))
  },
})

/**
 * Used when the user changes an answer, and after a 409 to a first answer. A second 409 would
 * throw in `succeeded`, so the two can't call each other in a loop.
 */
async function changeAnswer(client: ApiClient, projectId: number | string, status: InvitationAnswer): Promise<boolean> {
  const headers = invitations.headers(projectId)
  const response = await client.platformServiceClient.patch(share(projectId), { status }, { headers })
  const isChanged = succeeded(ofOpenProject(response), 204)
  // Joining uses up the invitation, but only once the server has confirmed with 204. Ending it
  // earlier would lose its headers for another try.
  if (isChanged && status === 'Approved') invitations.end(projectId)
  return isChanged
}

// Throws without a count: the list would otherwise seem to be loaded.
function countOf(count: unknown): number {
  // 0 is a valid count. A count sent as text, such as '12', throws like a missing one.
  if (typeof count !== 'number') throw new Error('The server did not count the projects')
  return count
}
function pageOf(response: ApiResponse<ProjectPage>): ProjectPage {
  const page = bodyOf(response) as Partial<ProjectPage> | null
  // An empty list passes, with its count of 0. A body that is null or has no `rows` throws, so a
  // broken answer can't look like a user without projects.
  if (!Array.isArray(page?.rows)) throw new Error('The server did not list the projects')
  return { count: countOf(page.count), rows: page.rows }
}

/** The web service may answer with 500 for projects that no longer exist, but also when it is out of order. */
function existing(response: ApiResponse<Project>, project: number | string): Project {
  // An invitation that is over is forgotten first, so its headers aren't sent again. Nothing
  // returns here: ofOpenProject below finds the same mark and throws the error for it.
  if (isInvitationOver(response)) invitations.end(project)
  // False marks the error as uncertain, and isOutOfReach then answers false. After a 404 it
  // answers true, as ofOpenProject throws the same error as a certain one.
  if (response.status === 500) throw new UnknownOrDeletedProjectError(false)
  // Somebody on the same connection has tried too many links. Signed-in users are counted alone.
  if (response.status === 429) throw new Error('The invitation requires a user session')
  return bodyOf(ofOpenProject(response))
}

function conversationOf(response: ApiResponse<Conversation>): Conversation {
  // The reason is in the body's `message`, which bodyOf would ignore in favor of the transport's
  // error. A body without a message gives 'unknown'.
  if (!response.ok) throw new Error(handleConversationError(response).errorMessage)
  return bodyOf(response)
}

/**
 * Three outcomes: when 204 is expected, 204 gives true, 200 gives false, and 500 throws. Callers
 * have to handle the error as well as false.
 */
function succeeded(response: ApiResponse<unknown>, status: number): boolean {
  // Called for its error alone; the body isn't needed.
  bodyOf(response)
  return response.status === status
}
