import { readFileSync } from 'node:fs'
import { dirname, resolve } from 'node:path'
import { runnerImport } from 'vite'
import type { Plugin } from 'vite'

export type Settings = Record<string, unknown>

/** Path of the settings file, from the environment variable SETTINGS. The default file is for the local back end. */
const settingsFile = resolve(process.env.SETTINGS || 'sandbox/settings.json')

function parseFile(file: string): Settings {
  let text = ''
  try {
    // Some editors on Windows write an invisible byte order mark at the beginning.
    text = readFileSync(file, 'utf8').replace(/^\uFEFF/, '')
    const settings = JSON.parse(text)
    if (settings?.constructor !== Object) throw new Error('It must begin with { and end with }')
    return settings
  } catch (error) {
    // The message of Node 20 only names the position of a mistake, and not its line.
    const message = (error as Error).message.replace(
      / at position (\d+)$/,
      (_, position: string) => ` in line ${text.slice(0, Number(position)).split('\n').length}`,
    )
    throw new Error(`${file} can't be read: ${message}`)
  }
}

/** Reads a settings file. If the file names another file in `extends`, the settings of both files are combined. */
export function readSettings(file = settingsFile): Settings {
  const { extends: base, ...own } = parseFile(file)
  return { ...(base !== undefined && readSettings(resolve(dirname(file), String(base)))), ...own }
}

/**
 * Writes the settings into the page's HTML. Escapes "<", because a value with "</script>" would end the script block too early.
 */
const fillSettings = (html: string, settings: Settings) =>
  html.replace(
    /(<script type="application\/json" id="settings">)[^<]*/,
    (_, start: string) => start + JSON.stringify(settings).replaceAll('<', '\\u003c'),
  )

/**
 * Vite plug-in that writes the settings into the page: once during the build, and again each time the built page is served. If
 * there are mistakes in the settings, prints them and ends the build or the server immediately. `vite build --mode phone` also
 * checks whether phones can use the settings.
 */
export function settingsPlugin(): Plugin {
  return {
    name: 'settings-block',
    async config(_, { mode }) {
      // Not a usual import, because Vite can't load the pictures of the default settings while it reads its own configuration.
      const { module } = await runnerImport<typeof import('./settingsMistakes')>(
        './scripts/settingsMistakes.ts',
      )
      const source =
        process.env.SETTINGS || 'sandbox/settings.json. To use your own settings, set SETTINGS=my-shop.json'
      const forPhones = mode === 'phone'
      module.exitOnMistakes(source, () => [
        ...module.findSettingsMistakes(readSettings(), { forPhones }),
        ...(forPhones ? module.findAppIdMistakes() : []),
      ])
    },
    transformIndexHtml: (html) => fillSettings(html, readSettings()),
    configurePreviewServer(server) {
      const page = () => readFileSync(resolve(server.config.build.outDir, 'index.html'), 'utf8')
      server.middlewares.use((request, response, next) => {
        if (!/^\/(index\.html)?(\?|$)/.test(request.url ?? '')) return next()
        response.setHeader('Content-Type', 'text/html; charset=utf-8')
        response.setHeader('Cache-Control', 'no-cache')
        response.end(fillSettings(page(), readSettings()))
      })
    },
  }
}

/**
 * Vite plug-in that prints warnings at the end of a build: about the sample settings, which only work with the local back end, and
 * about addresses with "http:", which browsers block on a page with https.
 */
export const settingsWarnings = (): Plugin => ({
  name: 'settings-warnings',
  apply: 'build',
  closeBundle() {
    const warn = (text: string) => this.environment.logger.info(`\n${text}`)
    if (!process.env.SETTINGS)
      warn(
        'This build has the sample settings, which only work with the local back end. To use your own: SETTINGS=my-shop.json npm run build',
      )
    for (const [name, value] of Object.entries(readSettings()))
      if (/^http:/i.test(String(value)))
        warn(
          `"${name}" begins with "http:". If the app is published with https, browsers may block this address.`,
        )
  },
})
