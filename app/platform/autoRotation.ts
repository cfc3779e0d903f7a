import { requireOptionalNativeModule } from 'expo'

const setting = requireOptionalNativeModule<{ isOn(): boolean }>('AutoRotation')

/** Whether the user lets the screen turn with the device. Only Android tells; elsewhere the system sees to it. */
export const isAutoRotationOn = (): boolean => setting?.isOn() ?? true
