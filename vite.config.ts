import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import Components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vite'
import { sandboxPlugin } from './sandbox/plugin.ts'
import { removeUploadLogs } from './scripts/removeUploadLogs.ts'
import { readSettings, settingsPlugin, settingsWarnings } from './scripts/settingsPlugin.ts'

const port = Number(process.env.PORT) || 5173
const server = { port, strictPort: true, host: process.env.HOST || '127.0.0.1' }

export default defineConfig({
  base: './',
  plugins: [
    vue({
      template: {
        compilerOptions: {
          nodeTransforms: [
            // Moves `loading` in front of `src`. Vue sets attributes in the order of the template, and Safari ignores
            // `loading="lazy"` if the picture already has a source.
            (node) => {
              if ('tag' in node && node.tag === 'img')
                node.props.sort((a, b) => Number(b.name === 'loading') - Number(a.name === 'loading'))
            },
          ],
        },
      },
    }),
    // Components of the UI kit Vant need no import, e.g. `<van-picker>`. The app's own components are imported where they are
    // used.
    Components({ dirs: [], resolvers: [VantResolver()], dts: false }),
    settingsPlugin(),
    settingsWarnings(),
    removeUploadLogs(),
    sandboxPlugin(readSettings),
  ],
  resolve: { alias: { '@': fileURLToPath(new URL('src', import.meta.url)) } },
  css: {
    postcss: {
      plugins: [
        {
          postcssPlugin: 'css-for-older-browsers',
          Once(styles) {
            // Without this, the build would turn `(width < 360px)` into `not (min-width: 360px)`, which older browsers ignore.
            styles.walkAtRules('media', (query) => {
              query.params = query.params.replace(
                /\((width|height) < (\d+)px\)/g,
                (_, side, size) => `(max-${side}: ${size - 0.02}px)`,
              )
            })
            // Adds each height in `dvh` also in `vh`, for browsers that ignore `dvh`. Embedded fonts can contain these letters, too.
            styles.walkDecls((style) => {
              if (/\ddvh\b/.test(style.value))
                style.cloneBefore({ value: style.value.replaceAll('dvh', 'vh') })
            })
          },
        },
      ],
    },
  },
  build: {
    // The oldest browsers that can run the app. src/platform/olderBrowsers.ts adds the functions that they lack.
    target: ['chrome92', 'firefox115', 'safari15.4'],
    // The libraries for charts and messaging are larger than the default limit. This is acceptable, because they only load when
    // they are needed.
    chunkSizeWarningLimit: 750,
    rolldownOptions: {
      // The app needs this file immediately after the start, so it is loaded with the first file.
      input: ['index.html', 'src/areas/shell/checkNotificationPermissionAndUpdate.ts'],
      output: {
        codeSplitting: {
          // The app starts with a single file, so that the start stays fast when more pages are added. Each page has its own
          // file, and shared code is combined into a few files.
          groups: [
            { name: 'start', tags: ['$initial'], priority: 4 },
            {
              name: 'kit',
              test: /node_modules[\\/]@?vant(?!.*(area-data|image|swipe|calendar|button|toast))/,
              priority: 3,
            },
            { name: 'phone', test: /node_modules[\\/]@capacitor[\\/]core/, priority: 3 },
            // Code that several pages use is combined into the file `shared`, except for the code that cleans HTML, which only a
            // few pages need.
            {
              name: 'shared',
              test: /^(?!.*(src[\\/]areas|SafeHtml|JinEdit|richText|dompurify))/i,
              minShareCount: 3,
              priority: 2,
            },
            // Each area gets one file for its `api/` and one for its `records/`, because other areas use them, too. Code that
            // only the area's own pages share gets another file.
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
  // Without this list, Vite would find these libraries only when a page uses them, and would reload the app each time.
  optimizeDeps: {
    include: [
      'vant/es',
      'qrcode',
      'wasm-media-encoders',
      'zxing-wasm/reader',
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
