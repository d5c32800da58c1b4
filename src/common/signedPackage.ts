import { hashes, verify } from '@noble/ed25519'
import { sha256, sha512 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { unzipSync } from 'fflate'

hashes.sha512 = sha512

/**
 * Unpacks an update of the app if its signature is valid for this version. The signed text is "<version> <SHA-256>", so an old
 * package can't be offered as a newer version. Signature and key are in Base64.
 */
export function unpackSignedPackage(
  bytes: Uint8Array,
  version: number,
  signature: string,
  key: string,
): Record<string, Uint8Array> | undefined {
  try {
    const signed = utf8ToBytes(`${version} ${bytesToHex(sha256(bytes))}`)
    if (!verify(decodeBase64(signature), signed, decodeBase64(key))) return undefined
  } catch {
    return undefined
  }
  return unzipSync(bytes, { filter: ({ name }) => !name.endsWith('/') })
}

const decodeBase64 = (text: string) => Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0))
