import * as SecureStore from 'expo-secure-store'

/**
 * Storage for texts that nothing outside the app may read, such as tokens. Names may hold letters, digits, ".", "-" and
 * "_".
 */
export const secrets = {
  get: (name: string): Promise<string | null> => SecureStore.getItemAsync(name),
  set: (name: string, value: string): Promise<void> => SecureStore.setItemAsync(name, value),
  remove: (name: string): Promise<void> => SecureStore.deleteItemAsync(name),
}
