import { fileURLToPath } from 'node:url'

import { defineConfig } from 'vitest/config'

export default defineConfig({
  resolve: {
    alias: { '@': fileURLToPath(new URL('./app', import.meta.url)) },
    // Some files of the device's functions have a version for Node.js beside them, which is taken first: the other one
    // calls native code.
    extensions: ['.node.ts', '.node.tsx', '.ts', '.tsx', '.mjs', '.js', '.json'],
  },
  test: {
    setupFiles: ['tools/testAddresses.ts'],
    // Only what hangs ends by the clock: on a busy machine anything else may take its time.
    testTimeout: 600_000,
    hookTimeout: 600_000,
    expect: { poll: { timeout: 300_000 } },
    include: ['app/**/*.test.{ts,tsx}', 'engine/**/*.test.ts', 'sandbox/**/*.test.ts', 'tools/**/*.test.ts'],
  },
})
