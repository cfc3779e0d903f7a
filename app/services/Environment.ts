/*
 * Bundles the services into one object, which creates its own Api and takes the others from
 * outside. Each of those can be left out, so code that uses one must allow for undefined.
 */
import type { KeyfoldService } from '@/services/account/KeyfoldService'
import type { OpenIDAuthService } from '@/services/account/OpenIDAuthService'
import type { FirebaseAnalyticsService } from '@/services/analytics/FirebaseAnalyticsService'
import type { FCMNotificationService } from '@/services/push/FCMNotificationService'

import type { KeyValueStorageService } from './KeyValueStorageService'
import { Api } from './api/Api'

/** The services that every store reaches through the root store. */
export class Environment {
  readonly api = new Api()

  constructor(
    readonly analyticsService?: FirebaseAnalyticsService,
    readonly authService?: OpenIDAuthService,
    readonly notificationService?: FCMNotificationService,
    readonly storageService?: KeyValueStorageService,
    readonly keyfoldService?: KeyfoldService,
  ) {}

  /**
   * Prepares the Api alone, and its failure reaches the caller.
   */
  setup(): Promise<void> {
    return this.api.setup()
  }
}
