/*
 * Opens a project's details through `container`, so callers need no `navigation` prop.
 */
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { container } from '@/navigation/routes'

export const openProject = ({ id }: ProjectV2): void => container.navigate('projectDetails', { projectIDorUUID: id })
