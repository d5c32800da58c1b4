/*
 * Words group events and personal notices as the Chinese sentences that the chat shows as tips.
 * Both functions first work out the names, then look up a template by `operationType`, and use a
 * general sentence if the code has no template.
 */
import type { GroupNotice, GroupTip } from './payloads'

/** Texts for events in a chat group, by the event's code (`operationType`). */
const tipTexts: Record<number, (who: string, tip: GroupTip) => string> = {
  1: (who) => `${who}加入了群聊`,
  2: (who) => `${who}退出了群聊`,
  3: (who) => `${who}被移出了群聊`,
  4: (who) => `${who}成为管理员`,
  5: (who) => `${who}不再是管理员`,
  // A new name takes precedence over a new notice. An empty `notification` still counts as a
  // change, because only undefined is excluded.
  6: (_, { newGroupProfile: { groupName, notification } = {} }) =>
    groupName ? `群聊名称改为“${groupName}”` : notification === undefined ? '群聊资料已更新' : '群公告已更新',
  7: (who) => `${who}的群成员资料已更新`,
}

export function groupTipText(tip: GroupTip): string {
  const { operationType, operatorID = '', operatorInfo, userIDList, memberList = [] } = tip
  // `||` also skips empty nicknames, so the bare id is the last resort.
  const nameOf = (id: string) =>
    memberList.find(({ userID }) => userID === id)?.nick || (id === operatorID && operatorInfo?.nick) || id
  // Without a list of users, the event is about the operator. For the ids a and b, where only a
  // has the nickname 小王, this gives "小王、b".
  const who = (userIDList?.length ? userIDList : [operatorID]).map(nameOf).join('、')
  return tipTexts[operationType]?.(who, tip) ?? '群聊有新的变动'
}

/** Texts for personal notices about a chat group, e.g. "You are now an administrator", by the notice's code (`operationType`). */
const noticeTexts: Record<number, (group: string, who: string) => string> = {
  1: (group, who) => `${who}申请加入${group}`,
  2: (group) => `您已获准加入${group}`,
  3: (group) => `您加入${group}的申请被拒绝`,
  4: (group) => `您已被移出${group}`,
  5: (group) => `${group}已解散`,
  6: (group) => `${group}已创建`,
  7: (group) => `您已被邀请加入${group}`,
  8: (group) => `您已退出${group}`,
  9: (group) => `您已成为${group}的管理员`,
  10: (group) => `您不再是${group}的管理员`,
  12: (group, who) => `${who}邀请您加入${group}`,
}

export function personalGroupNoticeText({
  operationType,
  operatorID = '',
  groupProfile,
}: GroupNotice): string {
  const group = `群聊“${groupProfile?.name || groupProfile?.groupID || ''}”`
  // Code 11, for example, has no template and gets the general sentence.
  return noticeTexts[operationType]?.(group, operatorID) ?? `${group}有新的通知`
}
