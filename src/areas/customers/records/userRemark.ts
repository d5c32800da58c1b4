/** What the shop's staff have noted about a customer. */
export interface UserRemark {
  id: string
  userId: string
  remark?: string | null
  picUrls?: string[] | null
  /** Who wrote it. */
  remarkUserName?: string | null
  createTime?: string | null
  updateTime?: string | null
}
