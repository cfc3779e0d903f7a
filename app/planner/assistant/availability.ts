import { languageModel } from '@/platform/languageModel'
import { useFeatureFlag } from '@/services/release/remoteConfig'

export const isAssistantAvailable = (): boolean =>
  (['system', 'pcc'] as const).some(kind => languageModel.availability(kind).status === 'available')

/** Lets the assistant be tried where the device has no language model. Off unless the configuration file says so. */
export const useIsScripted = (): boolean => useFeatureFlag('enable_scripted_assistant') === true
export const useIsAssistantAvailable = (): boolean => useIsScripted() || isAssistantAvailable()
