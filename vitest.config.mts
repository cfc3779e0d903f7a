import { defineConfig } from 'vitest/config'

export default defineConfig({
  resolve: {
    alias: { '@': new URL('./app', import.meta.url).pathname },
    // A device facility's twin for Node.js comes before the one that calls the native library.
    extensions: ['.node.ts', '.node.tsx', '.ts', '.tsx', '.mjs', '.js', '.json'],
  },
  test: {
    setupFiles: ['tools/testAddresses.ts'],
    include: ['app/**/*.test.{ts,tsx}', 'sandbox/**/*.test.ts', 'tools/**/*.test.ts'],
  },
})
