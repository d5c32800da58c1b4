import { execFileSync } from 'node:child_process'
import {
  cpSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import process from 'node:process'

const page = '<!doctype html><title>check</title>'

/** Test page with settings that require the push service (`pushKey`) and forbid installing updates (empty `appId`). */
const pageWithSettings =
  '<script type="application/json" id="settings">{"pushKey":"check","appId":""}</script>'

/** Id of the app in this check. It differs from the usual id, because operators also set their own. */
const appId = 'com.example.check'

/**
 * Copies the needed files to a temporary folder and works there, so that the projects in android/ and ios/ stay unchanged. Sets
 * another app id in the copy.
 */
function enterCopy() {
  const copy = mkdtempSync(join(tmpdir(), 'phone-'))
  for (const part of ['capacitor.config.ts', 'package.json', 'phone', 'scripts', 'src'])
    cpSync(part, join(copy, part), { recursive: true })
  symlinkSync(resolve('node_modules'), join(copy, 'node_modules'), 'junction')
  process.chdir(copy)
  mkdirSync('dist')
  const pages = 'src/pages/index.ts'
  writeFileSync(pages, readFileSync(pages, 'utf8').replace(/phoneAppId: '.*'/, `phoneAppId: '${appId}'`))
  return copy
}

/** Returns the names of all permissions that occur in the native code of the installed plug-ins. */
function permissionsInCode(language, pattern) {
  const sources = readdirSync('node_modules/@capacitor', { recursive: true }).filter((file) =>
    language.test(file),
  )
  const code = sources.map((file) => readFileSync(`node_modules/@capacitor/${file}`, 'utf8')).join()
  return new Set(Array.from(code.matchAll(pattern), ([, name]) => name))
}

/**
 * Creates the Android and iOS projects for a page. Returns whether the Android project contains the push service and the
 * permission to install updates.
 */
function makeAndInspect(html) {
  writeFileSync('dist/index.html', html)
  execFileSync(process.execPath, ['scripts/phone.js'], { stdio: ['ignore', 'ignore', 'inherit'] })
  const has = (file, text) => readFileSync(`android/app/${file}`, 'utf8').includes(text)
  return {
    push: has('build.gradle', 'jpush'),
    updates: has('src/main/AndroidManifest.xml', 'REQUEST_INSTALL_PACKAGES'),
  }
}

/** Creates the Android and iOS projects from an empty page. Throws an error if something is missing in them. */
export function checkProjects() {
  const home = process.cwd()
  const copy = enterCopy()
  try {
    const [withSettings, plain] = [makeAndInspect(pageWithSettings), makeAndInspect(page)]
    if (!withSettings.push || plain.push)
      throw new Error('The projects must contain the push service if `pushKey` is set, and only then.')
    if (withSettings.updates || !plain.updates)
      throw new Error(
        'The Android project must have the permission to install updates, unless `appId` is empty.',
      )

    const { dependencies } = JSON.parse(readFileSync('package.json', 'utf8'))
    const plugins = Object.keys(dependencies).filter((name) => /capacitor(?!\/core$)/.test(name))
    const expected = {
      'android/app/build.gradle': [`applicationId "${appId}"`, 'namespace = "com.pemrow.admin"'],
      'android/app/src/main/AndroidManifest.xml': permissionsInCode(
        /\.(java|kt)$/,
        /Manifest(\.permission\.\w+)/g,
      ),
      'ios/App/App/Info.plist': permissionsInCode(/\.swift$/, /(NS\w+UsageDescription)/g),
      'android/capacitor.settings.gradle': plugins,
      'ios/App/CapApp-SPM/Package.swift': plugins,
      'ios/App/App.xcodeproj/project.pbxproj': [
        ...readdirSync('phone/iosApp'),
        `PRODUCT_BUNDLE_IDENTIFIER = ${appId};`,
      ],
      'android/app/src/main/assets/public/index.html': [page],
      'ios/App/App/public/index.html': [page],
    }
    const missing = Object.entries(expected).flatMap(([file, texts]) => {
      const content = readFileSync(file, 'utf8')
      return [...texts]
        .filter((text) => !content.includes(text))
        .map((text) => `${file} doesn't contain ${text}`)
    })
    if (missing.length) throw new Error(missing.join('\n'))
    console.log('The Android and iOS projects can be created.')
  } finally {
    process.chdir(home)
    rmSync(copy, { recursive: true })
  }
}
