import type { EndpointGroup } from '../../api.ts'
import { fileResponse } from '../../framework/fileResponse.ts'
import { refuse } from '../../framework/refusal.ts'
import { newId } from '../../framework/values.ts'

export const fileEndpoints: EndpointGroup = (api) => {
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
    fileResponse(kept.get(params.name ?? '') ?? refuse('文件不存在', 404), request.header('range')),
  )
}
