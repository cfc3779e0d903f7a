/*
 * Repairs stored records in place: a value of the wrong type or shape is overwritten with an empty
 * or default one, and whatever passes its check stays as it is. The zod schemas are loose, so they
 * test just the fields named in them and let further keys through. Nothing is returned; the
 * caller's own records change.
 */
import { z } from 'zod'

import type { Data } from './records'

const Products = z.array(z.looseObject({ dbId: z.string() }))
const Cell = z.looseObject({ type: z.string(), furnitureProducts: Products, decorationProducts: Products })
/**
 * A picture without frustumData passes because of the optional; null does not pass and becomes
 * undefined.
 */
const Shown = z.looseObject({ frustumCells: z.array(Cell) }).optional()
const Info = z.looseObject({ name: z.string(), commercialDescription: z.string().nullable() })
const Definition = z.looseObject({ commercialInfos: z.array(Info) })
const Configuration = z.looseObject({ configuratorID: z.string() })

/**
 * Earlier versions stored names and kinds without checking them, and what a picture shows. Lists and pages fail on one
 * that is none, so it becomes empty before anything reads it.
 */
export function emptyBroken({ projects, conversations, medias, userProducts }: Data) {
  for (const project of projects) {
    if (!isText(project.projectName)) project.projectName = ''
    if (typeof project.projectTypeID !== 'number') project.projectTypeID = 0
    if (typeof project.projectBuildingTypeID !== 'number') project.projectBuildingTypeID = 0
  }
  for (const conversation of conversations) if (!isText(conversation.title)) conversation.title = ''
  for (const media of medias) {
    if (!isText(media.name)) media.name = null
    if (media.metadata && !Shown.safeParse(media.metadata.frustumData).success)
      media.metadata = { ...media.metadata, frustumData: undefined }
  }
  for (const product of userProducts) {
    // Spreading a definition that is null or undefined gives an object all the same, so the lines
    // after this one can read and set its categoryID.
    if (!Definition.safeParse(product.definition).success)
      product.definition = { ...product.definition, commercialInfos: [] }
    if (product.definition.categoryID !== 3) product.definition.categoryID = 1
    if (!Configuration.safeParse(product.configuration).success) product.configuration = { configuratorID: '3dEditor' }
  }
}

const isText = (value: unknown) => typeof value === 'string'
