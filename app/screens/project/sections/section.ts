import type { ProjectV2 } from '@/models/projects/ProjectModelV2'

/** Left and right of every section. */
export const SECTION_INSET = 20

export interface LevelProps {
  project: ProjectV2
  levelIndex: number
}
export interface SectionProps extends LevelProps {
  /** What it lists is on its way for the first time. */
  isComing: boolean
}
