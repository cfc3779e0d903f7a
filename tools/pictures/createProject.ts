/*
 * Cuts the dining room out of the plan `family-1`, renders it as a model and writes it as a WebP
 * of 616 by 800 pixels, relative to the working directory.
 */
import sharp from 'sharp'

import { modelOf } from './model/room'
import { seedPlan } from '../../sandbox/data/plans'
import { cutOut } from '../../sandbox/planner/model/cut'

/** Makes the picture that invites people to a first project: `npx tsx tools/pictures/createProject.ts` */
const [width, height] = [616, 800]

const [level] = seedPlan('family-1').levels
const room = level.rooms.find(({ name }) => name === 'Dining room')
const cut = room && cutOut(level, room.id)
if (!cut) throw new Error('The plan has no dining room')
/**
 * Twice the size, 1232 by 1600, so that shrinking it below smooths the edges.
 */
const drawn = modelOf(cut, { width: width * 2, height: height * 2, turn: 3 })
await sharp(Buffer.from(drawn.pixels), { raw: { width: drawn.width, height: drawn.height, channels: 3 } })
  .resize(width, height).webp({ quality: 84 }).toFile('app/assets/images/source/png/createProject.webp')
