/** Times in milliseconds, sizes in bytes. A whole batch is small enough to be sent while a page closes (64 KB). */
export const Config = {
  REQUEST_TIMEOUT: 10_000,
  EVENT_MAX_BYTE_COUNT: 16 * 1024,
  BATCH_MAX_BYTE_COUNT: 60 * 1024,
  SEND_TIMER: 5_000,
  RETRY_MAX_TIME: 120_000,
  SERIALIZER: 'json+gzip' as string,
}

export const LocalStorageKeys = { USER_ID: 'nk-analytics-user-id' }
