/** Titles of the pages that are still to be built: a catalogue key, or the text itself. */
export const comingTitles: Record<string, string> = {
  // main package
  'pages/message/conversation/conversation': '消息列表',

  // timPackage
  'timPackage/pages/TUI-Conversation/conversation/conversation': 'public.information',
  'timPackage/pages/TUI-Firends/TUI-Firends-List/TUI-Firends-List': '通讯录',
  'timPackage/pages/TUI-Firends/TUI-Add-Firend/TUI-Add-Firend': '添加好友',
  'timPackage/pages/TUI-Firends/TUI-User-Profile/TUI-User-Profile': '用户资料',
  'timPackage/pages/TUI-Firends/TUI-Firend-Application/TUI-Firend-Application': '新的朋友',
  'timPackage/pages/TUI-Firends/TUI-Firend-Profile/TUI-Firend-Profile': '好友资料',
  'timPackage/pages/TUI-Group/TUI-Group-Profile/TUI-Group-Profile': '群聊资料',
  'timPackage/pages/TUI-Group/inviteGroup/inviteGroup': '选择联系人',
  'timPackage/pages/message/list': '消息列表',
}
