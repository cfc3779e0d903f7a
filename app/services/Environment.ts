import type { FCMNotificationService } from './FCMNotificationService'
import type { FirebaseAnalyticsService } from './FirebaseAnalyticsService'
import type { KeyValueStorageService } from './KeyValueStorageService'
import type { KeyfoldService } from './KeyfoldService'
import type { OpenIDAuthService } from './OpenIDAuthService'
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

  setup(): Promise<void> {
    return this.api.setup()
  }
}
