import type { ApiResponse } from 'apisauce'

/** For requests that begin as the user leaves: they arrive though the app goes at that moment. */
export const lastRequest: NonNullable<ApiResponse<unknown>['config']> = {}
