/** The code of all features' stores, for whoever reads them by name: the screens behind the first tab, and tests. */
import './catalog/CatalogStore'
import './catalog/ParameterStore'
import './collections/FavoritesListsStore'
import './detection/DetectionSessionStore'
import './feed/FeedStore'
import './projects/ProjectsStoreV2'
import './search/SearchStore'
