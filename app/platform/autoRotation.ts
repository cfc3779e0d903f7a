import { requireOptionalNativeModule } from 'expo'

const setting = requireOptionalNativeModule<{ isOn(): boolean }>('AutoRotation')

/** Whether the user lets the screen turn with the device. Only Android tells; other systems enforce it themselves. */
export const isAutoRotationOn = (): boolean => setting?.isOn() ?? true
