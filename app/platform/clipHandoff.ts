export const CLIP_HANDOFF_KEY = 'rvl.appClipHandoff'
export const CLIP_HANDOFF_TTL_S = 86400

/**
 * The link that the light variant of the app left for the full one. Only some systems have such a variant; this build
 * knows none.
 */
export const consumeAppClipHandoff = async (): Promise<string | undefined> => undefined
