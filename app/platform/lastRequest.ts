import type { AxiosRequestConfig } from 'axios'

/** For requests that begin as the user leaves: they arrive though the app goes at that moment. */
export const lastRequest: AxiosRequestConfig = {}
