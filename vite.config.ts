import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import Components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vite'
import { sandboxPlugin } from './sandbox/plugin.ts'
import { removeUploadLogs } from './scripts/removeUploadLogs.ts'
import { readSettings, sampleSettingsWarning, settingsPlugin } from './scripts/settingsPlugin.ts'

const port = Number(process.env.PORT) || 5173
const server = { port, strictPort: true, host: process.env.HOST || '127.0.0.1' }

export default defineConfig({
  base: './',
  plugins: [
    vue(),
    // The kit's elements (<van-picker>) need no import. The app's own components are imported where they are used.
    Components({ dirs: [], resolvers: [VantResolver()], dts: false }),
    settingsPlugin(),
    sampleSettingsWarning(),
    removeUploadLogs(),
    sandboxPlugin(readSettings()),
  ],
  resolve: { alias: { '@': fileURLToPath(new URL('src', import.meta.url)) } },
  build: {
    // Larger than the usual limit are the chart library, which comes with the first chart, and the messaging service's.
    chunkSizeWarningLimit: 750,
    rolldownOptions: {
      // What follows once the first page stands comes with the start, too: all of it takes one file.
      input: ['index.html', 'src/areas/shell/checkNotificationPermissionAndUpdate.ts'],
      // The code reader doesn't say that what it draws codes with can be left out.
      treeshake: { moduleSideEffects: [{ test: /@zxing[\\/]library/, sideEffects: false }] },
      output: {
        codeSplitting: {
          // The first start takes one file, whatever the number of pages. A page then brings its own, what it shares
          // with others comes in few pieces.
          groups: [
            { name: 'start', tags: ['$initial'], priority: 4 },
            {
              name: 'kit',
              test: /node_modules[\\/]@?vant(?!.*(area-data|image|swipe|calendar|button|toast))/,
              priority: 3,
            },
            { name: 'phone', test: /node_modules[\\/]@capacitor[\\/]core/, priority: 3 },
            // Few pages have texts of a back end to clean.
            {
              name: 'shared',
              test: /^(?!.*(src[\\/]areas|SafeHtml|JinEdit|richText|dompurify))/i,
              minShareCount: 3,
              priority: 2,
            },
            // What an area has for others is small, and comes with whoever asks for it; what its own pages share does not.
            {
              debugName: 'area',
              name: (id) =>
                /src[\\/]areas[\\/](\w+[\\/](?:api|records))/.exec(id)?.[1]?.replace(/\W/, '-') ?? null,
              priority: 2,
            },
            {
              debugName: 'area pages',
              name: (id) => /src[\\/]areas[\\/](\w+)/.exec(id)?.[1]?.concat('Pages') ?? null,
              minShareCount: 3,
              priority: 1,
            },
          ],
        },
      },
    },
  },
  // The kit's elements are only known once a page is drawn. Bundled then, they would reload the app under the user's hands.
  optimizeDeps: {
    include: [
      'vant/es',
      '@zxing/library',
      'qrcode',
      'wasm-media-encoders',
      '@tencentcloud/chat',
      'tim-upload-plugin',
      'echarts/core',
      'echarts/charts',
      'echarts/components',
      'echarts/features',
      'echarts/renderers',
    ],
    exclude: ['vant'],
  },
  server,
  preview: server,
})
