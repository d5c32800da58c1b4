import { mergeConfig } from 'vite'
import { defineConfig } from 'vitest/config'
import app from './vite.config.ts'

export default mergeConfig(
  app,
  defineConfig({
    test: {
      projects: [
        {
          extends: true,
          test: {
            name: 'rules',
            include: ['{src,sandbox,scripts}/**/*.test.ts'],
            // The first call to a back end also loads the app's modules.
            testTimeout: 20_000,
          },
        },
        {
          extends: true,
          test: {
            name: 'journeys',
            include: ['tests/**/*.test.ts'],
            globalSetup: 'tests/serve.ts',
            // On an idle machine a few seconds are enough.
            testTimeout: 120_000,
            hookTimeout: 120_000,
          },
        },
      ],
    },
  }),
)
