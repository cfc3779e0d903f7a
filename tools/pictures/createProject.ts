import sharp from 'sharp'

import { modelOf } from './model/room'
import { roomPictures } from '../../sandbox/data/models.ts'
import { projectSeed } from '../../sandbox/data/projects'

/** Makes the picture that invites people to a first project: `npx tsx tools/pictures/createProject.ts` */
const [width, height] = [616, 800]

projectSeed()
const picture = roomPictures().find(({ cut }) => cut.room.name === 'Dining room' && cut.items.length > 11)
if (!picture) throw new Error('No seeded project has a furnished dining room')
const drawn = modelOf(picture.cut, { width: width * 2, height: height * 2, turn: picture.turn })
await sharp(Buffer.from(drawn.pixels), { raw: { width: drawn.width, height: drawn.height, channels: 3 } })
  .resize(width, height).webp({ quality: 84 }).toFile('app/assets/images/source/png/createProject.webp')
