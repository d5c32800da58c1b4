import IntervalWorker from './interval.worker?worker&inline'

/**
 * Like `setInterval`, but also keeps its pace in a hidden browser tab. There, browsers run the timers of pages only once a
 * minute, but not those of workers. Returns a function that ends the interval.
 */
export function startSteadyInterval(run: () => void, milliseconds: number): () => void {
  let last = performance.now()
  function runUnlessJustRun() {
    if (performance.now() - last < milliseconds / 2) return
    last = performance.now()
    run()
  }
  const timer = setInterval(runUnlessJustRun, milliseconds)
  const worker = startWorker()
  if (worker) worker.onmessage = runUnlessJustRun
  worker?.postMessage(milliseconds)
  return () => {
    clearInterval(timer)
    worker?.terminate()
  }
}

function startWorker(): Worker | undefined {
  try {
    return new IntervalWorker()
  } catch {
    // The web server's Content-Security-Policy can forbid workers. The page's own timer is enough while the tab is visible.
    return undefined
  }
}
