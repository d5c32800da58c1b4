import type { SerializedList } from './parseList'

/** An installed part, as the worker has entered it. */
export interface EnteredPart {
  /** Identifies the part in the stored draft. Missing for the first part, and in drafts of earlier versions of the app. */
  key?: string
  /**
   * How often the worker has selected a picture. Shows that a part with a waiting picture has changed since the last report. Not
   * sent to the back end.
   */
  chosenPictures?: number
  name: string
  model: string
  brand: string
  imgList: string[]
}

/** An installed part, as the back end returns it. */
export type StoredPart = Partial<Record<'name' | 'model' | 'brand', string | null>> & {
  imgList?: SerializedList<string>
}

/** Returns an empty part. The app sends one in some reports if no part was used. */
export const newPart = (): EnteredPart => ({
  name: '',
  model: '',
  brand: '',
  imgList: [],
})

export const toPartPayload = ({ name, model, brand, imgList }: EnteredPart): EnteredPart => ({
  name,
  model,
  brand,
  imgList,
})

export const isEmptyPart = ({ name, model, brand, imgList }: EnteredPart): boolean =>
  !(name || model || brand || imgList.length)
