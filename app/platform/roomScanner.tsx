import { requireNativeView, requireOptionalNativeModule } from 'expo'
import type { ComponentType, Ref } from 'react'
import type { ViewProps } from 'react-native'

import { NoRoomScanner } from './NoRoomScanner'

/** The native module for scans. Only builds for phones that can measure a room with their camera have it. */
interface ScannerModule {
  isSupported(): boolean
  isCameraAllowed(): boolean
  askForCamera(): Promise<boolean>
}
const scanner = requireOptionalNativeModule<ScannerModule>('RoomScanner')

export const roomScanner = {
  isSupported: (): boolean => scanner?.isSupported() ?? false,
  isCameraAllowed: (): boolean => scanner?.isCameraAllowed() ?? false,
  /** Asks for the use of the camera, and resolves with the user's answer. */
  askForCamera: async (): Promise<boolean> => (await scanner?.askForCamera()) ?? false,
}

export interface ScanFailure {
  /** 0 or less for none. */
  code: number
  /** A text for the user; empty for none. */
  localizedDescription: string
}
export interface ComputedRoom {
  wallsCount: number
  /** Path of the file that describes the room. The device keeps it until the app deletes it. */
  scanOutput: string
  hasFurniture: boolean
  /** A scan can end with a room and a failure at the same time. */
  withError: ScanFailure
  /** "bathroom", "bedroom", "diningRoom", "kitchen", "livingRoom" or something else. */
  roomLabel: string
  /** Square metres. */
  roomSurface: number
}
export interface ScanRoomHandle {
  startSession(id: string): void
  /** Ends the scan; the view then calls `onRoomComputed` or `onError`. */
  stopSession(): void
}
export interface ScanRoomViewProps extends ViewProps {
  /** null follows the system. */
  appearance: 'light' | 'dark' | null
  /** JSON with the product that stands for each kind of thing. */
  productsMap: string
  onReady: () => void
  /** Whether the capture can be ended now. */
  onCaptureUpdate: (isComplete: boolean) => void
  onRoomComputed: (room: ComputedRoom) => void
  onError: (failure: ScanFailure) => void
  ref?: Ref<ScanRoomHandle>
}

type Told<Value> = (event: { nativeEvent: Value }) => void
type NativeProps = ViewProps &
  Pick<ScanRoomViewProps, 'appearance' | 'productsMap' | 'ref'> & {
    onReady: Told<object>
    onCaptureUpdate: Told<{ complete: boolean }>
    onRoomComputed: Told<ComputedRoom>
    onError: Told<ScanFailure>
  }
const NativeScanner = scanner && requireNativeView<NativeProps>('RoomScanner')

/** The picture of the camera, with what the scan has recognised in it. */
export const ScanRoomView: ComponentType<ScanRoomViewProps> = ({
  onReady,
  onCaptureUpdate,
  onRoomComputed,
  onError,
  ...view
}) =>
  NativeScanner ? (
    <NativeScanner
      {...view}
      onReady={() => onReady()}
      onCaptureUpdate={({ nativeEvent }) => onCaptureUpdate(nativeEvent.complete)}
      onRoomComputed={({ nativeEvent }) => onRoomComputed(nativeEvent)}
      onError={({ nativeEvent }) => onError(nativeEvent)}
    />
  ) : (
    <NoRoomScanner {...view} />
  )
