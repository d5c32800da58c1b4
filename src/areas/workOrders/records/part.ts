import { randomLenNum } from '@/common/texts'
import type { SerializedList } from './parseList'

/** An installed part, as the worker has entered it. */
export interface EnteredPart {
  /** Identifies the part in the stored draft. Not sent to the back end. Missing in drafts of earlier versions of the app. */
  key?: string
  name: string
  model: string
  brand: string
  imgList: string[]
}

/** An installed part, as the back end returns it. */
export type StoredPart = { [Field in keyof Omit<EnteredPart, 'key' | 'imgList'>]?: string | null } & {
  imgList?: SerializedList<string>
}

/** Returns an empty part. The app sends one in some reports if no part was used. */
export const newPart = (): EnteredPart => ({
  key: randomLenNum(8),
  name: '',
  model: '',
  brand: '',
  imgList: [],
})

export const toPartPayload = ({ name, model, brand, imgList }: EnteredPart): Omit<EnteredPart, 'key'> => ({
  name,
  model,
  brand,
  imgList,
})

export const isEmptyPart = ({ name, model, brand, imgList }: EnteredPart): boolean =>
  !(name || model || brand || imgList.length)
