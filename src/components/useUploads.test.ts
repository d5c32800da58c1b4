/*
 * Checks that `useUploads` keeps both stored and new links when `links` is replaced during an
 * unfinished upload, and that removing one picture leaves its duplicate.
 */
import { effectScope, nextTick, ref } from 'vue'
import { expect, test } from 'vitest'
import { localFile } from '@/platform/http'
import { useUploads } from './useUploads'

test('a record that arrives while a picture is on its way loses neither its own pictures nor the new one', async () => {
  const links = ref<string[]>([])
  // Each upload stays pending until its resolver here is called, which fixes the order of events.
  const answers: ((link: string) => void)[] = []
  const scope = effectScope()
  const { add, remove, uploads } = scope.run(() =>
    useUploads(links, () => new Promise((done) => answers.push(done))),
  )!
  const end = add([localFile(new File([], 'new.png'))])
  links.value = ['/stored.png', '/stored.png']
  await nextTick()
  answers[0]!('/new.png')
  expect(await end).toEqual([])
  expect(links.value).toEqual(['/stored.png', '/stored.png', '/new.png'])
  remove(uploads[0]!)
  expect(links.value).toEqual(['/stored.png', '/new.png'])
  scope.stop()
})
