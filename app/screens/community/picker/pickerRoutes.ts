import type { ScreenOptions } from '@/platform/stack'

/** `dm_uri`: the conversation for which the user picks. */
export type PickerRoute = { tavioMediaPicker: { dm_uri?: string } | undefined }

export type PickerRoutes = {
  projectSelection: undefined
  mediasSelection: { projectId: number }
  mediasUpload: { projectId: number; shareProject: boolean; mediasIDs?: number[]; dm_uri?: string }
}

/** A modal, as the page below waits for the result. */
export const pickerPresentation: ScreenOptions = { presentation: 'transparentModal' }
