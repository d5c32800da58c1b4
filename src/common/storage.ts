import { clear, readText, remove, write } from '@/platform/storage'

function read(key: string): unknown {
  const text = readText(key)
  if (!text || !/^[[{]/.test(text)) return text
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

/** The storage of the utility objects: it shows and raises nothing, whatever happens. */
export const storage = {
  saveStorage: async (key: string, value: unknown) => void write(key, value),
  getStorage(key: string, done: (value: unknown) => void): void {
    const value = read(key)
    if (value !== undefined) queueMicrotask(() => done(value))
  },
  saveStorageSync: (key: string, value: unknown) => void write(key, value),
  getStorageSync: read,
  removeStorage: async (key: string) => remove(key),
  removeStorageSync: remove,
  clearStorage: async () => clear(),
  clearStorageSync: clear,
}
