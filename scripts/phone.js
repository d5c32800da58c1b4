import process from 'node:process'
import { findAddressFault, readBuiltSettings } from './builtSettings.js'
import { checkProjects } from './phone/check.js'
import { makeProjects } from './phone/projects.js'

if (process.argv.includes('--check')) checkProjects()
else {
  makeProjects()
  const fault = findAddressFault(readBuiltSettings())
  if (fault)
    console.log(`\n${fault} Correct your settings and try again: SETTINGS=my-shop.json npm run phone`)
}
