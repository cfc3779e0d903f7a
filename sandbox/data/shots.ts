import { homePanorama, homeShots } from './homes'
import { panoramaShots, type Panorama } from './panoramas'
import { roomShots, type Camera, type RoomShot } from './rooms'

/** A picture that `tools/pictures/rooms.ts` takes. */
export interface Wanted {
  file: string
  shot: Pick<RoomShot, 'doc' | 'hour' | 'outside'> & {
    /** `around`: the whole room from where the camera stands, for 360° views. */
    camera: Omit<Camera, 'shape'> & { shape: Camera['shape'] | 'around' }
  }
}

/** Every photograph of a seeded room. */
export const photographs = (): Wanted[] => [
  ...homeShots().map(({ file, ...shot }) => ({ file, shot })),
  around(homePanorama()),
  ...roomShots().map(shot => ({ file: `photographs/${shot.id}.webp`, shot })),
  ...panoramaShots().map(around),
]

const around = ({
  file,
  shot,
  camera,
}: Pick<Panorama, 'file' | 'camera'> & { shot: Omit<Wanted['shot'], 'camera'> }): Wanted => ({
  file,
  shot: { ...shot, camera: { ...camera, shape: 'around' } },
})
