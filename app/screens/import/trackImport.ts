/*
 * Reports the steps of an import to analytics, as labels of a single event.
 */
import { trackAction } from '@/services/analytics/Analytics'

const event = 'application_geometry_editor'

export const trackImport = (
  label:
    | 'file_loaded'
    | 'start_import'
    | 'need_login'
    | `upload_${'start' | 'success' | 'failed' | 'cancel'}`
    | `import_${'success' | 'failure'}`,
): void => trackAction(event, label)
