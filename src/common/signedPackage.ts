import { hashes, verify } from '@noble/ed25519'
import { sha256, sha512 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { unzipSync } from 'fflate'

hashes.sha512 = sha512

/**
 * The files of a package, if the key's owner has signed it as this version. The signature is one of "<version> <SHA-256>",
 * so that no old package passes for a new one. Key and signature are Base64.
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
