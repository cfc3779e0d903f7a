/*
 * Ties each of the studio's panels to the button that opens it and to the component drawn in the
 * sheet. `StudioCommand` looks both up here by the panel's name.
 */
import type { ComponentType } from 'react'

import type { IconName } from '@/components'
import type { TextKey } from '@/i18n/translate'

import { StudioCamerasPanel } from '../cameras/StudioCamerasPanel'
import { StudioRecordsPanel } from '../film/StudioRecordsPanel'
import { StudioMoodsPanel } from '../light/StudioMoodsPanel'
import { StudioPlan2DSettings } from '../plan2d/StudioPlan2DSettings'

/**
 * The record below needs an entry for every name, so a name added here doesn't compile until the
 * table has it.
 */
export type StudioPanel = 'moods' | 'viewpoints' | 'plan2d-settings' | 'records'

/**
 * An entry without `Panel` gets no button at all. The `close` that a panel receives starts the
 * slide out; the panel stays mounted until that ends.
 */
interface StudioPanelEntry {
  icon: IconName
  title: TextKey
  /** Test id of the button that opens it. */
  testID: string
  /** Mounted anew each time it opens. */
  Panel?: ComponentType<{ close: () => void }>
}

/** The panels that slide in beside the framed view. */
export const studioPanels: Record<StudioPanel, StudioPanelEntry> = {
  moods: { icon: 'lightOn', title: 'studio.moods.title', testID: 'showMoodsBt', Panel: StudioMoodsPanel },
  viewpoints: { icon: 'map', title: 'studio.cameras', testID: 'showMapBt', Panel: StudioCamerasPanel },
  'plan2d-settings': {
    icon: 'settings',
    title: 'common.preferences',
    testID: 'showPlan2dSettingsBt',
    Panel: StudioPlan2DSettings,
  },
  records: { icon: 'media', title: 'studio.video', testID: 'showRecordsBt', Panel: StudioRecordsPanel },
}
