export default {
  'richText.picture': 'Picture',
  'richText.bold': 'Bold',
  'richText.heading': 'Heading',
  'richText.center': 'Centre',
  'richText.undo': 'Undo',
  'richText.redo': 'Redo',
  'richText.italic': 'Italic',
  'richText.underline': 'Underline',
  'richText.right': 'Right',
  'richText.minus': 'Line',
  'richText.check': 'Done',
}
