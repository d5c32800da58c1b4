/** Titles of the pages that are still to be built: a catalogue key, or the text itself. */
export const comingTitles: Record<string, string> = {
  // main package
  'pages/message/conversation/conversation': '消息列表',

  // timPackage
  'timPackage/pages/TUI-Conversation/conversation/conversation': 'public.information',
  'timPackage/pages/message/list': '消息列表',
}
