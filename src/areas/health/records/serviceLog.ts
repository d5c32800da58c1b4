/*
 * Validates the form data of a service log and converts it into the record to save. The form holds
 * the time only to the minute, and the ids of the file, user and shop are added during conversion.
 */
import type { FieldErrors } from '@/common/fieldErrors'
/** Record of a service that a customer has received. */
export interface ServiceLog {
  id: string
  fileId: string
  userId?: string
  shopId?: string
  shopName?: string | null
  realName: string
  serviceContent: string
  serviceOperation?: string | null
  serviceInventory?: string | null
  /** Time of the service, e.g. "2026-12-24 09:30:00". */
  createTime: string
  serviceUserId: string
  serviceNickname?: string | null
}

type LogTextField = 'realName' | 'serviceContent' | 'serviceOperation' | 'serviceInventory'
type LogStaffField = 'serviceUserId' | 'serviceNickname'

export interface LogDraft extends Pick<ServiceLog, LogTextField>, Partial<Pick<ServiceLog, LogStaffField>> {
  /** Time of the service without seconds, e.g. "2026-12-24 09:30". */
  time: string
}

/**
 * A content of nothing but spaces counts as missing.
 */
export const validateServiceLog = ({ serviceContent, time, serviceUserId }: LogDraft): FieldErrors => ({
  serviceContent: !serviceContent.trim() && '请输入服务内容',
  time: !time && '请选择护理时间',
  serviceUserId: !serviceUserId && '请选择服务人',
})

/**
 * Expects a validated draft, because an empty time would become ":00". The context is spread after
 * the written texts and would win if both had the same key.
 */
export const toServiceLogPayload = (
  { time, serviceUserId = '', ...written }: LogDraft,
  context: Pick<ServiceLog, 'userId' | 'fileId' | 'shopId' | 'shopName'>,
): Omit<ServiceLog, 'id'> => ({ ...written, ...context, serviceUserId, createTime: `${time}:00` })
