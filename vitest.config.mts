import { defineConfig } from 'vitest/config'

export default defineConfig({
  resolve: {
    alias: { '@': new URL('./app', import.meta.url).pathname },
    // Some files of the device's functions have a version for Node.js beside them, which is taken first: the other one
    // calls native code.
    extensions: ['.node.ts', '.node.tsx', '.ts', '.tsx', '.mjs', '.js', '.json'],
  },
  test: {
    setupFiles: ['tools/testAddresses.ts'],
    // Some tests sign in many times, at services that share a busy machine.
    testTimeout: 20_000,
    hookTimeout: 20_000,
    include: ['app/**/*.test.{ts,tsx}', 'engine/**/*.test.ts', 'sandbox/**/*.test.ts', 'tools/**/*.test.ts'],
  },
})
