import { mergeConfig } from 'vite'
import { defineConfig } from 'vitest/config'
import app from './vite.config.ts'

export default mergeConfig(
  app,
  defineConfig({
    test: {
      // Most tests take only a few seconds. The limit is higher, so that tests don't fail on a busy computer.
      testTimeout: 120_000,
      hookTimeout: 120_000,
      projects: [
        {
          extends: true,
          test: {
            name: 'rules',
            include: ['{src,sandbox,scripts}/**/*.test.ts'],
          },
        },
        {
          extends: true,
          test: {
            name: 'journeys',
            include: ['tests/**/*.test.ts'],
            // The shops are in this time zone. The browser in the tests uses it, too.
            env: { TZ: 'Asia/Shanghai' },
            // Test files that run in the same process share their modules, so they can also share a browser.
            isolate: false,
            globalSetup: 'tests/servers.ts',
          },
        },
      ],
    },
  }),
)
