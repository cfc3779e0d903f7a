/*
 * Passes its props unchanged to React Native's own pull-to-refresh control.
 */
import { RefreshControl as Native, type RefreshControlProps } from 'react-native'

export const RefreshControl = (props: RefreshControlProps) => <Native {...props} />
