import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import { sendFile } from '../../frame/sendFile.ts'
import { newId } from '../../frame/values.ts'

export const files: Part = (api) => {
  const kept = new Map<string, File>()

  function keep(file: unknown): string {
    if (!(file instanceof File)) return refuse('请选择要上传的文件', 400)
    const name = newId() + (file.name.match(/\.\w+$/)?.[0] ?? '')
    kept.set(name, file)
    return `/sandbox/files/${name}`
  }

  api.post('/upms/file/upload', ({ body }) => Response.json({ link: keep(body.file) }))
  api.public.post('/upms/file/upload/open', ({ body }) => Response.json({ link: keep(body.file) }))
  api.public.get('/sandbox/files/:name', ({ params, request }) =>
    sendFile(kept.get(params.name ?? '') ?? refuse('文件不存在', 404), request.header('range')),
  )
}
