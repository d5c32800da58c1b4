/*
 * Runs the project's checks as parallel child processes and ends with exit code 1 if one of them
 * fails. The name of an area as argument selects fewer checks, and limits linting and tests to
 * that area. Packages and browser are prepared first, because each command gets a copy of the
 * environment, including CHROMIUM.
 */
import { spawn } from 'node:child_process'
import { readdirSync } from 'node:fs'
import process from 'node:process'
import { installBrowser, installPackages } from './prerequisites.js'

/** Commands that `npm test` runs in parallel. The output of each command is printed when the command has ended. */
let checks = {
  types: 'vue-tsc --noEmit',
  lint: 'eslint .',
  format: 'prettier --check --cache --log-level warn .',
  tests: 'vitest run',
  'phone projects': 'node scripts/phone.js --check',
}

const [area] = process.argv.slice(2)
if (area) {
  const areas = readdirSync('src/areas', { withFileTypes: true }).flatMap((entry) =>
    entry.isDirectory() ? [entry.name] : [],
  )
  if (!areas.includes(area)) {
    console.error(`There is no area "${area}". Areas: ${areas.join(', ')}`)
    process.exit(1)
  }
  // ESLint would fail if the area had no directory in sandbox or tests, hence the extra option.
  checks = {
    types: checks.types,
    lint: `eslint --no-error-on-unmatched-pattern src/areas/${area} sandbox/areas/${area} tests/${area}`,
    tests: `vitest run areas/${area}/ tests/${area}/`,
  }
}

installPackages()
process.env.CHROMIUM = installBrowser()

const start = Date.now()

const results = await Promise.all(
  Object.entries(checks).map(
    ([name, command]) =>
      new Promise((done) => {
        const output = []
        const check = spawn(command, {
          shell: true,
          env: { ...process.env, FORCE_COLOR: process.stdout.isTTY ? '1' : '0' },
        })
        check.stdout.on('data', (text) => output.push(text))
        check.stderr.on('data', (text) => output.push(text))
        // "close" comes after both output streams have ended, so the output is complete. A command
        // killed by a signal has the code null and counts as failed.
        check.on('close', (code) => {
          const seconds = ((Date.now() - start) / 1000).toFixed(0)
          process.stdout.write(
            `${code === 0 ? 'ok    ' : 'FAILED'} ${name} (${seconds} s)\n${Buffer.concat(output)}\n`,
          )
          done(code === 0)
        })
      }),
  ),
)

process.exitCode = results.every(Boolean) ? 0 : 1
