import type { ProjectV2 } from '@/models/projects/ProjectModelV2'

/** The space at the left and right of every section. */
export const SECTION_INSET = 20

export interface LevelProps {
  project: ProjectV2
  levelIndex: number
}
export interface SectionProps extends LevelProps {
  /** The content is loading for the first time. */
  isComing: boolean
}
