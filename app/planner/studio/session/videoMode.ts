/**
 * How far a film of the camera's path has come. "ready": the first move begins the recording. "edit": one moment of the
 * path is being corrected. Absent: nobody is filming.
 */
export type VideoMode = 'ready' | 'recording' | 'replay' | 'edit' | undefined
