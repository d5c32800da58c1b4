type WorkerClass = new () => Worker

/**
 * Starts a worker that uses WebAssembly. Older browsers, e.g. Safari 15, ignore `wasm-unsafe-eval` in index.html. They forbid
 * WebAssembly in the page and in inline workers, but allow it in workers that have their own file.
 */
export const startWasmWorker = (Inline: WorkerClass, WithFile: WorkerClass): Worker =>
  isWasmAllowed() ? new Inline() : new WithFile()

function isWasmAllowed() {
  try {
    const emptyModule = Uint8Array.of(0, 0x61, 0x73, 0x6d, 1, 0, 0, 0)
    return Boolean(new WebAssembly.Instance(new WebAssembly.Module(emptyModule)))
  } catch {
    return false
  }
}
