import { expect, test } from 'vitest'
import { effectScope, nextTick, ref } from 'vue'
import { localFile } from '@/platform/http'
import { useUploads } from './useUploads'

test('keeps all pictures if the picture to delete is no longer in the list', async () => {
  const links = ref(['/old.png'])
  const scope = effectScope()
  const { remove, uploads } = scope.run(() => useUploads(links, () => Promise.reject()))!
  const [old] = uploads
  links.value = ['/a.png', '/b.png']
  await nextTick()
  remove(old!)
  expect(links.value).toEqual(['/a.png', '/b.png'])
  expect(uploads).toHaveLength(2)
  scope.stop()
})

test("keeps a new picture if the form's stored pictures are loaded during the upload", async () => {
  const links = ref<string[]>([])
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

test('keeps a stored picture until its replacement is uploaded', async () => {
  const links = ref(['/old.png'])
  const answers: { done: (link: string) => void; fail: (reason: Error) => void }[] = []
  const scope = effectScope()
  const { replace, uploads } = scope.run(() =>
    useUploads(links, () => new Promise((done, fail) => answers.push({ done, fail }))),
  )!
  const exchange = () => replace(uploads[0]!, localFile(new File([], 'new.png')))
  const refused = exchange()
  answers[0]!.fail(new Error('busy'))
  expect(await refused).toHaveLength(1)
  expect([links.value, uploads]).toEqual([['/old.png'], [{ key: 1, link: '/old.png' }]])
  const taken = exchange()
  expect(links.value).toEqual(['/old.png'])
  answers[1]!.done('/new.png')
  expect(await taken).toEqual([])
  expect(links.value).toEqual(['/new.png'])
  scope.stop()
})
