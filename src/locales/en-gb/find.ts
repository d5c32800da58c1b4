export default {
  'find.title': 'Community',
  'find.read': 'thousand reading',
  'find.username': '',
}
