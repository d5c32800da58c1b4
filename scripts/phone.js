import process from 'node:process'
import { readBuiltSettings } from './builtSettings.js'
import { checkProjects } from './phone/check.js'
import { makeProjects } from './phone/projects.js'

if (process.argv.includes('--check')) checkProjects()
else {
  makeProjects()
  const { appId, updateKey } = readBuiltSettings()
  if (appId !== '' && !updateKey)
    console.log(
      '\nThese apps can never install updates, because the setting "updateKey" is missing. PUBLISHING.md explains how to create the key.',
    )
}
