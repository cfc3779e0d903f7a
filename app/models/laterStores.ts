/** Loads the code of all features' stores, for the screens behind the first tab and for tests. */
import './catalog/CatalogStore'
import './catalog/ParameterStore'
import './collections/FavoritesListsStore'
import './detection/DetectionSessionStore'
import './feed/FeedStore'
import './projects/ProjectsStoreV2'
import './search/SearchStore'
