/** Events of the product analytics, as screens send them. */
export type ProductAnalytics = {
  track(event: string, params?: Record<string, unknown>): unknown
  screen(name: string): unknown
  setUserId(userId: string | null): unknown
  setUserProperties(properties: Record<string, string | null>): unknown
}

let installed: ProductAnalytics | undefined

/** Absent until the user's tracking choice is known: `Analytics()?.track(…)`. */
export const Analytics = (): ProductAnalytics | undefined => installed

/** Called by the start of analytics, with calls that do nothing when the user refused. */
export const installAnalytics = (analytics: ProductAnalytics): void => {
  installed = analytics
}

/**
 * What a user did, by its event: the product analytics count presses (`cta`) and ways through the app (`navigation`) in
 * this form. A new event goes here, as a line of `ActionEvent`. The data lake's events have records of their own and go
 * through `useSendEvent`; `Analytics()?.track` is left for the older events with other fields.
 */
export function trackAction(
  event: ActionEvent,
  label: string,
  more: { category?: ActionCategory; [field: string]: unknown } = {},
): void {
  Analytics()?.track(event, { action: event, category: 'cta', label, ...more })
}

export type ActionCategory =
  'cta' | 'navigation' | 'offline' | 'pending_scan' | 'offline_mode' | 'header_banner' | 'project_page'

/** `_cancel`: the user shared nothing. */
export type ShareEvent = `application_${'image' | 'collection' | 'product' | 'project' | 'screenshot' | 'video'}_share`

export type ActionEvent =
  | ShareEvent
  | `${ShareEvent}_cancel`
  | 'application_auto_furnish'
  | 'application_auto_furnish_rate'
  | 'application_catalog'
  | 'application_catalog_tab_brands'
  | 'application_catalog_tab_favorites'
  | 'application_catalog_tab_product'
  | 'application_collection_image'
  | 'application_collection_product'
  | 'application_community'
  | 'application_create_room'
  | 'application_feed'
  | 'application_feed_filter'
  | 'application_furniture_detection_rate'
  | 'application_geoloc_catalog'
  | 'application_geometry_editor'
  | 'application_inspiration_page'
  | 'application_media'
  | 'application_media_product'
  | 'application_planner'
  | 'application_planner_catalog'
  | 'application_planner_moveCells'
  | 'application_pop_in_add_favorite'
  | 'application_pop_in_favorites'
  | 'application_product_sheet'
  | 'application_profile_page'
  | 'application_project_product'
  | 'application_project_room_product'
  | 'application_rating'
  | 'application_registration'
  | 'application_related_product'
  | 'application_room_page'
  | 'application_scan_room'
  | 'application_search_product'
  | 'application_share_and_collab'
  | `application_studio_${'photo' | 'renderHQ' | '360' | 'aerian' | 'video' | 'plan2D'}`
  | 'application_tab_product'
  | 'application_upload_material'
  | 'pending_scan_continued'
  | 'pending_scan_deleted_with_file'
  | 'pending_scans_loaded'
