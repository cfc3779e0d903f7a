/** Degrees, of somebody who looks around in a room. */
export const DEFAULT_FOV = 70
/** Of a view all around. */
export const SPHERICAL_FOV = 92
