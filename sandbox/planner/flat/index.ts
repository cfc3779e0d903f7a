import { FlatView } from './FlatView'
import type { CreateView, View } from '../view'

export const createFlat: CreateView<View> = host => new FlatView(host)
