import { mergeConfig } from 'vite'
import { defineConfig } from 'vitest/config'
import app from './vite.config.ts'

export default mergeConfig(
  app,
  defineConfig({
    test: {
      // A few seconds are enough, unless the machine is busy.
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
            // Where the shops are. The browser takes it over.
            env: { TZ: 'Asia/Shanghai' },
            // The files that a worker runs share its browser.
            isolate: false,
            globalSetup: 'tests/servers.ts',
          },
        },
      ],
    },
  }),
)
