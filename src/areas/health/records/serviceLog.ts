/** The care that a customer has received on one occasion. */
export interface ServiceLog {
  id: string
  fileId: string
  userId: string
  shopId?: string
  shopName?: string | null
  realName: string
  serviceContent: string
  serviceOperation?: string | null
  serviceInventory?: string | null
  /** When it was given, as in "2026-12-24 09:30:00". */
  createTime: string
  serviceUserId: string
  serviceNickname?: string | null
}
