/*
 * Holds the edited values of a form in state and compares them with the product to find what
 * changed. `send` passes on just the differences, `remove` deletes the product after a
 * confirmation, and both renew the community lists once the server has the change. Either way the
 * form is closed through `onDone`, also when the server fails, and the user then gets an alert.
 */
import { useState } from 'react'

import { translate } from '@/i18n/translate'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import type { Product } from '@/models/catalog/Product'
import { alert } from '@/platform/alert'
import { Logger } from '@/services/Logger'

import { useNeededOfCatalog } from './useNeededOfCatalog'

interface Done {
  /** Called when the form can close. */
  onDone: () => void
  /** The server has deleted the product. */
  onDeleted: () => void
}

/** The user's changes of their own product, until the server has them. For observers. */
export function useProductEdit(product: Product, { onDone, onDeleted }: Done) {
  const catalog = useCatalogStore()
  const { name: nameBefore = '', categoryID, isAvailable: availableBefore } = product
  // A missing description becomes an empty text, so a field left untouched doesn't count as
  // changed.
  const descriptionBefore = product.commercialDescription ?? ''
  const [name, setName] = useState(nameBefore)
  const [description, setDescription] = useState(descriptionBefore)
  const [isAvailable, setAvailable] = useState(availableBefore)
  const [chosen, choose] = useState<{ id: number; name: string }>()
  const [isSending, setSending] = useState(false)

  const types = catalog.communityContentFamily?.closedTags ?? []
  useNeededOfCatalog(
    store => !store.communityContentFamily?.closedTags.length,
    store => store.fetchUserProductClosedTags(),
  )
  // Stays undefined until the types are loaded, and so does `type` unless the user has chosen one;
  // both being equal then means no change.
  const typeBefore = types.find(({ id }) => id === categoryID)
  const type = chosen ?? typeBefore
  const hasNewTexts = name !== nameBefore || description !== descriptionBefore

  /** The lists on the screens below must show the server's state. */
  const renewLists = () => {
    void catalog.communityContentFamily?.userProducts.actualize()
    void catalog.communityContentFamily?.publicProducts.actualize()
  }

  async function send() {
    setSending(true)
    // Undefined marks a part as unchanged. If only the name goes from "Sofa" to "Couch", `texts`
    // is `{ name: 'Couch' }` and the other two are undefined.
    const edit = {
      texts: hasNewTexts
        ? {
            ...(name !== nameBefore && { name }),
            ...(description !== descriptionBefore && { commercialDescription: description }),
          }
        : undefined,
      categoryID: type === typeBefore ? undefined : type?.id,
      isAvailable: isAvailable === availableBefore ? undefined : isAvailable,
    }
    const isTaken = await product.updateData(catalog.api, edit).catch(failed('updateData'))
    setSending(false)
    onDone()
    if (!isTaken) sayFailed()
    // An edit whose answer was lost may have arrived.
    if (isTaken || (await product.renew(catalog.api).catch(failed('renew')))) renewLists()
  }
  async function remove() {
    // The form closes before the server answers, whereas `onDeleted` waits for its success.
    onDone()
    if (!(await product.deleteProduct(catalog.api).catch(failed('deleteProduct')))) return sayFailed()
    onDeleted()
    renewLists()
  }
  return {
    name,
    setName,
    description,
    setDescription,
    isPrivate: isAvailable === 0,
    // Only 0 is private: 1 or undefined becomes 0, and 0 becomes 1.
    togglePrivate: () => setAvailable(isAvailable === 0 ? 1 : 0),
    types,
    type,
    choose,
    isSending,
    hasChanged: hasNewTexts || type !== typeBefore || isAvailable !== availableBefore,
    send,
    askToRemove: () =>
      alert(
        translate('catalog.communityContent.editProduct.deleteTitle'),
        translate('catalog.communityContent.editProduct.deleteMsg'),
        [
          { text: translate('common.ok'), style: 'destructive', onPress: () => void remove() },
          { text: translate('common.cancel'), style: 'cancel' },
        ],
        { cancelable: true },
      ),
  }
}

/**
 * Turns a rejected call into a logged `false`, so that callers treat an error like a negative
 * answer.
 */
const failed = (operation: string) => (error: unknown) => {
  Logger.captureException(`EditUserProduct.${operation}`, error)
  return false
}
const sayFailed = () =>
  alert(
    translate('projectScreen.error.title'),
    translate('catalog.communityContent.editProduct.errorMessage'),
    [{ text: translate('common.ok') }],
    { cancelable: true },
  )
