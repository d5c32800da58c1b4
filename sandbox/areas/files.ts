/*
 * Takes uploaded files, keeps them in memory and serves them again under the link returned by the
 * upload. Nothing is written to disk, so the links stop working after a restart.
 */
import type { HonoRequest } from 'hono'
import type { Area } from '../app.ts'
import { refuse } from '../frame/refusal.ts'
import { newId } from '../frame/values.ts'

export const files: Area = (api) => {
  const kept = new Map<string, File>()

  async function keep(request: HonoRequest): Promise<Response> {
    const { file } = await request.parseBody()
    if (!file || typeof file === 'string') return refuse('请选择要上传的文件', 400)
    // A new id avoids clashes between equal file names. Only the last extension is kept, so
    // "a.tar.gz" ends in ".gz".
    const name = newId() + (file.name.match(/\.\w+$/)?.[0] ?? '')
    kept.set(name, file)
    return Response.json({ link: `/sandbox/files/${name}` })
  }

  api.post('/upms/file/upload', ({ request }) => keep(request))
  api.public.post('/upms/file/upload/open', ({ request }) => keep(request))
  api.public.get('/sandbox/files/:name', ({ params }) => {
    const file = kept.get(params.name ?? '') ?? refuse('文件不存在', 404)
    return new Response(file, { headers: { 'content-type': file.type || 'application/octet-stream' } })
  })
}
