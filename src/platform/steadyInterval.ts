import IntervalWorker from './interval.worker?worker&inline'

/**
 * Like `setInterval`, but also keeps its pace in a hidden browser tab. There, browsers run the timers of pages only once a minute,
 * but not the timers of workers. Returns a function that ends the interval.
 */
export function startSteadyInterval(run: () => void, milliseconds: number): () => void {
  let timer: ReturnType<typeof setInterval> | undefined
  const worker = new IntervalWorker()
  worker.onmessage = run
  // Called if the browser can't start the worker, e.g. because the web server's settings forbid it.
  worker.onerror = () => (timer ??= setInterval(run, milliseconds))
  worker.postMessage(milliseconds)
  return () => {
    worker.terminate()
    clearInterval(timer)
  }
}
