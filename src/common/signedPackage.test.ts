import { createHash, generateKeyPairSync, sign } from 'node:crypto'
import { zipSync } from 'fflate'
import { expect, test } from 'vitest'
import { unpackSignedPackage } from './signedPackage'

const newKeys = () => {
  const { privateKey, publicKey } = generateKeyPairSync('ed25519')
  const base64 = Buffer.from(publicKey.export({ format: 'jwk' }).x!, 'base64url').toString('base64')
  return { privateKey, publicKey: base64 }
}
const ours = newKeys()
const build = zipSync({ 'index.html': Buffer.from('new'), 'assets/': new Uint8Array() })
const hash = createHash('sha256').update(build).digest('hex')
const signature = sign(null, Buffer.from(`1054 ${hash}`), ours.privateKey).toString('base64')

test.each([
  ['opens an unchanged package', build, 1054, `${signature}\n`, ours.publicKey, true],
  [
    'rejects a changed package',
    zipSync({ 'index.html': Buffer.from('other') }),
    1054,
    signature,
    ours.publicKey,
    false,
  ],
  ['rejects a package signed for another version', build, 1055, signature, ours.publicKey, false],
  ['rejects a package signed with another key', build, 1054, signature, newKeys().publicKey, false],
  ['rejects every package without a configured key', build, 1054, signature, '', false],
  ['rejects a package without a signature', build, 1054, '<html>', ours.publicKey, false],
])('unpackSignedPackage %s', (_, bytes, version, text, key, opens) => {
  const files = unpackSignedPackage(bytes, version, text, key)
  expect(files && Object.keys(files)).toEqual(opens ? ['index.html'] : undefined)
})
