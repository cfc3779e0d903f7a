import { languageModel } from '@/platform/languageModel'
import { useFeatureFlag } from '@/services/release/remoteConfig'

export const isAssistantAvailable = (): boolean =>
  (['system', 'pcc'] as const).some(kind => languageModel.availability(kind).status === 'available')

/**
 * Whether a scripted model stands in for the device's. For trying the assistant out; off unless the configuration file
 * says otherwise.
 */
export const useIsScripted = (): boolean => useFeatureFlag('enable_scripted_assistant') === true
export const useIsAssistantAvailable = (): boolean => useIsScripted() || isAssistantAvailable()
