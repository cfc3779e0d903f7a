import type { PlannerFeature } from '../PlannerFeature'
import { CommentChangesSC } from './CommentChangesSC'
import { CommentReviewChangesSC } from './CommentReviewChangesSC'
import { ReviewLayer } from './ReviewLayer'
import { ToolbarMenuActionUpdate } from './ToolbarMenuActionUpdate'

/** Collaborators propose changes of a room; the project's owner compares, accepts or refuses them. */
export const review: PlannerFeature = {
  screens: { commentChangesSC: CommentChangesSC, commentReviewChangesSC: CommentReviewChangesSC },
  Layer: ReviewLayer,
  footer: { modes: ['SCAddRoomReviewChanges', 'SCUpdateRoomReviewChanges'], Bar: ToolbarMenuActionUpdate },
}
