import { readFileSync } from 'node:fs'
import { dirname, resolve } from 'node:path'
import type { Plugin } from 'vite'

export type Settings = Record<string, unknown>

/** The deployment's settings: the file that SETTINGS names, else those of the local back end. */
const settingsFile = resolve(process.env.SETTINGS || 'sandbox/settings.json')

function parseFile(file: string): Settings {
  try {
    return JSON.parse(readFileSync(file, 'utf8'))
  } catch (error) {
    throw new Error(`The settings in ${file} can't be read: ${(error as Error).message}`)
  }
}

/** A file may build on another one, which it names under `extends`. */
export function readSettings(file = settingsFile): Settings {
  const { extends: base, ...own } = parseFile(file)
  return { ...(typeof base === 'string' && readSettings(resolve(dirname(file), base))), ...own }
}

/** "<" is escaped so that no value can end the block. */
const fillSettings = (html: string, settings: Settings) =>
  html.replace(
    /(<script type="application\/json" id="settings">)[^<]*/,
    (_, start: string) => start + JSON.stringify(settings).replaceAll('<', '\\u003c'),
  )

/** Fills the settings block of the page: at build time, and again whenever the page is served. */
export function settingsPlugin(): Plugin {
  return {
    name: 'settings-block',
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

/** Warns at the end of `npm run build` if `SETTINGS` isn't set. Tests hide messages of this level. */
export const sampleSettingsWarning = (): Plugin => ({
  name: 'sample-settings-warning',
  apply: 'build',
  closeBundle() {
    if (process.env.SETTINGS) return
    this.environment.logger.info(
      '\nThis build has the sample settings, which only work with the local back end. Name your settings: SETTINGS=my-shop.json npm run build',
    )
  },
})
