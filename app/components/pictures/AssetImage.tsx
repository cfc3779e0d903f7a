/*
 * Maps the app's names for small pictures to their bundled sources and draws them. The component
 * accepts only names from the table, while `getSourceIcon` takes any string and answers null for
 * an unknown one. Both read the same table, so a new entry serves both.
 */
import { memo } from 'react'

import { images } from '@/assets/images'
import { pictures } from '@/theme/icons/pictures'

import { IImage, type IImageProps } from './IImage'

/**
 * Derived from the table's keys, so removing or renaming an entry turns its remaining typed uses
 * into compile errors.
 */
export type AssetName = keyof typeof assets

export interface AssetImageProps extends Omit<IImageProps, 'source'> {
  asset: AssetName
}

/** One of the app's own small pictures by name. Most have one colour, which `tintColor` replaces. */
export const AssetImage = memo(function AssetImage({ asset, size = 24, ...image }: AssetImageProps) {
  // `source` comes last, so that nothing in the spread props can take the place of the named
  // picture.
  return <IImage size={size} {...image} source={getSourceIcon(asset)} />
})

/**
 * `Object.hasOwn` looks at the table's own entries only. A plain lookup of "toString" would return
 * the function every object inherits. The table is declared further down, which works because it
 * is read when the function is called, after the module has loaded.
 */
export const getSourceIcon = (name: string): number | null =>
  Object.hasOwn(assets, name) ? assets[name as AssetName] : null

/**
 * Names tell the use and not the picture, so two may share one: `Person` and `Profil` both show
 * `pictures.person`. Keep such pairs apart, as either picture can then change alone.
 */
const assets = {
  Back: pictures['arrow-ios-back'],
  Camera: pictures['tools-camera'],
  Catalog: pictures.catalog,
  Check: pictures['action-select'],
  Close: pictures.close,
  Construction: pictures.construction,
  CornerConcentric: pictures['corner-concentric'],
  CornerTangent: pictures['corner-tangent'],
  Dark: pictures.display_mode,
  Delete: pictures['action-delete'],
  Door: pictures['door-open'],
  Down: pictures['arrow-ios-down'],
  Dream: pictures.dream,
  Duplicate: pictures.duplicate,
  Edit: pictures.edit,
  Eye: pictures.eye,
  Faq: pictures.faqs,
  Filter: pictures.iconfinder_ic_filter_list,
  Flare: pictures['tools-flares'],
  Flat: pictures.flat,
  Focus: pictures.focus,
  Forward: require('@/assets/icon-png/source/action-forward.webp') as number,
  Gamepad: pictures.gamepad,
  Heart: pictures.heart,
  House: pictures['building-community'],
  Image: pictures.image,
  Inspiration: pictures.inspiration,
  Invitation: pictures.invitation,
  Levels: pictures.layers,
  Lock: pictures.feature_lock,
  Map: pictures.map,
  Measure: pictures.measures,
  Message: pictures.message,
  OtherProjectType: pictures.othertype,
  OtherHousingType: pictures.otherbuildingtype,
  Paint: pictures.paint,
  Password: pictures['eye-on'],
  Person: pictures.person,
  PlaceholderFace: pictures['placeholder-face'],
  Photo: pictures.screenshot,
  PhotoSD: pictures['photo-sd'],
  Plan2D: pictures.plan2D,
  Play: pictures.play,
  Polygon: pictures.polygon,
  Preferences: pictures.preferences,
  Profil: pictures.person,
  Project: pictures.project,
  Redo: pictures.redo,
  RenderProcessing: images.mediaPlaceHolder.src,
  Renovation: pictures.renovation,
  Room: pictures['tools-room'],
  Save: pictures.save,
  ScanPlan: pictures.scanPlan,
  Search: pictures.search,
  Settings: pictures.more,
  Share: pictures['action-share'],
  StartRecordPlan: pictures.record,
  StopRecordPlan: pictures.pause,
  Tavio: pictures.tavio,
  ThreeSixty: pictures.threeSixty,
  ToolsAuto: pictures['tools-auto'],
  Undo: pictures.undo,
  Unlock: pictures.feature_unlock,
  Upload: pictures.upload,
  Users: pictures.users,
  Video: pictures.video,
  View2D: pictures['view-2D'],
  View3D: pictures['view-3D'],
  ViewFP: pictures['view-FP'],
  Wall: pictures.wall,
  Warning: pictures.warning,
}
