/** A note that staff have written about a customer. */
export interface UserRemark {
  id: string
  userId: string
  remark?: string | null
  picUrls?: string[] | null
  /** Name of the author. */
  remarkUserName?: string | null
  createTime?: string | null
  updateTime?: string | null
}
