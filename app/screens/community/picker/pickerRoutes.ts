import type { ScreenOptions } from '@/platform/stack'

/** `dm_uri`: what is picked goes into this conversation. */
export type PickerRoute = { tavioMediaPicker: { dm_uri?: string } | undefined }

export type PickerRoutes = {
  projectSelection: undefined
  mediasSelection: { projectId: number }
  mediasUpload: { projectId: number; shareProject: boolean; mediasIDs?: number[]; dm_uri?: string }
}

/** The page below waits for what is picked. */
export const pickerPresentation: ScreenOptions = { presentation: 'transparentModal' }
