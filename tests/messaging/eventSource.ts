/** Minimal replacement for the browser's `EventSource`, for tests that run without a browser. */
export class EventSource {
  static readonly CLOSED = 2
  readyState = 0
  onmessage?: (event: { data: string }) => void
  onerror?: () => void
  private readonly end = new AbortController()

  constructor(url: string) {
    // A failed request, a broken stream and the abort by `close` all end here quietly, without a
    // call of `onerror`.
    this.read(url).catch(() => undefined)
  }

  close = () => this.end.abort()

  private async read(url: string) {
    const { ok, body } = await fetch(url, { signal: this.end.signal })
    if (!ok) {
      this.readyState = EventSource.CLOSED
      return this.onerror?.()
    }
    let text = ''
    for await (const piece of body!.pipeThrough(new TextDecoderStream())) {
      const events = (text + piece).split('\n\n')
      // The last part may be incomplete, so it waits for the next piece: `data: a\n\ndata: b`
      // delivers `a` and keeps `data: b`.
      text = events.pop()!
      for (const event of events) this.onmessage?.({ data: event.replace(/^data: /, '') })
    }
  }
}
