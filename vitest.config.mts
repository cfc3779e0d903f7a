import { defineConfig } from 'vitest/config'

export default defineConfig({
  resolve: {
    alias: { '@': new URL('./app', import.meta.url).pathname },
    // A device facility's twin for Node.js comes before the one that calls the native library.
    extensions: ['.node.ts', '.node.tsx', '.ts', '.tsx', '.mjs', '.js', '.json'],
  },
  test: {
    setupFiles: ['tools/testAddresses.ts'],
    // Some sign in many times, at services that share the machine with everything else.
    testTimeout: 20_000,
    hookTimeout: 20_000,
    include: ['app/**/*.test.{ts,tsx}', 'engine/**/*.test.ts', 'sandbox/**/*.test.ts', 'tools/**/*.test.ts'],
  },
})
