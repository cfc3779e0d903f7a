/** Field of view of somebody who looks around in a room, in degrees. */
export const DEFAULT_FOV = 70
/** Field of view for a 360° picture, in degrees. */
export const SPHERICAL_FOV = 92
