/**
 * Returns whether the page and its inline workers can use WebAssembly. Older browsers, e.g. Safari 15, ignore `wasm-unsafe-eval` in
 * index.html. They only allow WebAssembly in workers that have their own file.
 */
export function isWasmAllowed(): boolean {
  try {
    const emptyModule = Uint8Array.of(0, 0x61, 0x73, 0x6d, 1, 0, 0, 0)
    return Boolean(new WebAssembly.Instance(new WebAssembly.Module(emptyModule)))
  } catch {
    return false
  }
}
