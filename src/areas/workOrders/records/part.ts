import type { SerializedList } from './parseList'

/** A part that a worker has put in, as he describes it himself. */
export interface EnteredPart {
  name: string
  model: string
  brand: string
  imgList: string[]
}

/** The same as it comes back from the back end. */
export type StoredPart = { [Field in keyof Omit<EnteredPart, 'imgList'>]?: string | null } & {
  imgList?: SerializedList<string>
}

/** Back ends want one even where there is none. */
export const newPart = (): EnteredPart => ({ name: '', model: '', brand: '', imgList: [] })

export const isEmptyPart = ({ name, model, brand, imgList }: EnteredPart): boolean =>
  !(name || model || brand || imgList.length)
