/** Returns a file, or only the requested bytes of it. Video players request a part of the file when the user skips forward. */
export function fileResponse(file: File, range = ''): Response {
  const { size, type } = file
  const headers = { 'accept-ranges': 'bytes', 'content-type': type || 'application/octet-stream' }
  const [, first = '', last = ''] = /^bytes=(\d*)-(\d*)$/.exec(range) ?? []
  if (!first && !last) return new Response(file, { headers })

  const start = first ? Number(first) : Math.max(0, size - Number(last))
  const end = first && last ? Math.min(Number(last), size - 1) : size - 1
  if (start > end) return new Response(null, { status: 416, headers: { 'content-range': `bytes */${size}` } })
  return new Response(file.slice(start, end + 1), {
    status: 206,
    headers: { ...headers, 'content-range': `bytes ${start}-${end}/${size}` },
  })
}
