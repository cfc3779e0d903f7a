/*
 * Turns the media in front into the actions of the bar: save, share and post. All of them work on
 * `ready`, which is undefined for a media that can't be used, and then they do nothing. Saving
 * goes to the photo gallery of the device, sharing to shareMediaPage, and posting opens the editor
 * with what mediaPost prepares. Each one also reports to analytics.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { useState } from 'react'

import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import { isComing, MediaType, type ProjectMedia } from '@/models/projects/ProjectMedia'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { photoGallery } from '@/platform/photoGallery'
import { Analytics, trackAction } from '@/services/analytics/Analytics'
import { tellNotSaved } from '@/services/picking/tellNotSaved'
import { shareMediaPage } from '@/services/share'

import { mediaPost } from './mediaPost'

const { ThreeSixty, HQ, TwoDPlan, CutViews, Video } = MediaType
/**
 * Names for analytics. A type that isn't listed is reported as 'other'.
 */
const kinds: Partial<Record<MediaType, string>> = {
  [CutViews]: 'top_view',
  [Video]: 'video',
  [ThreeSixty]: '360',
  [HQ]: 'realistic',
  [TwoDPlan]: '2D_plan',
}
const formats: Partial<Record<string, string>> = { FourK: '4K', High: 'FHD', Medium: 'HD' }

/** Actions for the media in front. One that is still being made, or has failed, can't be shared. */
export function useGalleryActions(projectID: string | number, media: ProjectMedia | undefined) {
  const navigation = useNavigation<NavigationProp<ProjectPageRoutes>>()
  const notif = useNotif()
  const [isSaving, setSaving] = useState(false)
  const ready = media && !isComing(media) && media.status !== 'error' ? media : undefined
  const isThreeSixty = ready?.typeMediaID === ThreeSixty

  async function save() {
    if (!ready?.url) return
    setSaving(true)
    try {
      // Asks for a JPEG in place of a WebP: hall.webp becomes hall.jpg. An address without 'webp',
      // such as a film's, goes through unchanged.
      await photoGallery.save(ready.url.replace('webp', 'jpg'))
      notif(MessageHelper.mediaSuccefullySaved())
      track('application_media', 'save')
    } catch (error) {
      tellNotSaved(error)
    }
    // Stands after the catch block, so that a failed save frees the button as well.
    setSaving(false)
  }

  function share() {
    if (!ready) return
    void shareMediaPage(String(projectID), String(ready.id), isThreeSixty)
    // False for anything but a film, and undefined for a film without a duration; both are
    // reported as null. A duration of 12400 is reported as 12.
    const duration = ready.typeMediaID === Video && ready.metadata?.duration
    Analytics()?.track('share_project_rendering', {
      type: kinds[ready.typeMediaID] ?? 'other',
      format: formats[ready.quality ?? ''] ?? 'other',
      duration: duration ? Math.round(duration / 1000) : null,
    })
  }

  function post() {
    if (!ready) return
    navigation.navigate('tavioCreatePost', mediaPost(projectID, ready))
    track('application_community', 'share_media')
  }

  // The editor of posts belongs to the project's page, which a gallery opened by a push message doesn't have.
  const canPost = navigation.getState().routeNames.includes('tavioCreatePost')
  return { isSaving, save: () => void save(), share, post: canPost ? post : undefined }
}

const track = (action: 'application_media' | 'application_community', label: string) => trackAction(action, label)
