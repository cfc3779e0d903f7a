import type { IconName } from '@/components'
import type { TextKey } from '@/i18n/translate'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { type ViewMode, ViewingModes } from '@/services/planner/vocabulary'

/** What the studio can make of a home. */
export type RenderMode = PlannerRoutes['produceMedia']['renderMode']
/** The order of the menu. */
export const renderModes: readonly RenderMode[] = ['renderHQ', '360', 'aerian', 'video', 'plan2D']

/** The formats of pictures and films. */
export const AspectRatiosTrads = ['16:9', '1:1', '9:16'] as const
export type AspectRatioIndex = 0 | 1 | 2
const ratios = [16 / 9, 1, 9 / 16] as const
export const nextFormat = (index: AspectRatioIndex): AspectRatioIndex => ([1, 2, 0] as const)[index]

interface RenderModeLook {
  icon: IconName
  /** The view that the planner shows while the picture is framed. */
  view: ViewMode
  /** The user can choose a format. */
  hasFormats: boolean
  hasFocalLength: boolean
  generate: TextKey
}
export const lookOf: Record<RenderMode, RenderModeLook> = {
  renderHQ: {
    icon: 'photo',
    view: ViewingModes.ViewFP,
    hasFormats: true,
    hasFocalLength: true,
    generate: 'studio.generate.image',
  },
  360: {
    icon: 'image360',
    view: ViewingModes.ViewFP,
    hasFormats: false,
    hasFocalLength: false,
    generate: 'studio.generate.image',
  },
  aerian: {
    icon: 'aerialView',
    view: ViewingModes.View3D,
    hasFormats: true,
    hasFocalLength: false,
    generate: 'studio.generate.image',
  },
  video: {
    icon: 'video',
    view: ViewingModes.ViewFP,
    hasFormats: true,
    hasFocalLength: true,
    generate: 'studio.generate.video',
  },
  plan2D: {
    icon: 'twoDPlan',
    view: ViewingModes.Plan2D,
    hasFormats: false,
    hasFocalLength: false,
    generate: 'studio.generate.plan2D',
  },
}

/** Width over height. Plans are printed on paper. */
export const frameRatio = (mode: RenderMode, index: AspectRatioIndex): number =>
  mode === 'plan2D' ? 99 / 70 : ratios[index]
