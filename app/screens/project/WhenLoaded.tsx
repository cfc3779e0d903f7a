import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'

import { ListError } from '@/components'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { useComingMedias } from '@/models/projects/useComingMedias'
import { useNeeded } from '@/models/useNeeded'
import { Shimmer } from '@/screens/projects/Shimmer'

interface Props {
  project: ProjectV2
  contents: 'medias' | 'products'
  children: ReactNode
}

/**
 * Shows a loader until the project's content is loaded, for lists that can be opened before that. Pictures that are being
 * made come when they are ready.
 */
export const WhenLoaded = observer(function WhenLoaded({ project, contents, children }: Props) {
  const isMissing = () =>
    contents === 'medias'
      ? project.needMediasFetch && !project.areMediasLoaded
      : project.needFurnituresFetch && !project.furnituresMap
  const { hasFailed, retry } = useNeeded(
    isMissing,
    contents === 'medias' ? project.fetchMedias : project.fetchFurnitures,
  )
  useComingMedias(contents === 'medias' ? project : null)
  if (!isMissing()) return children
  return hasFailed ? <ListError retry={retry} /> : <Shimmer />
})
