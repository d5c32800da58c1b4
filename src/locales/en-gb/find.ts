export default {
  'find.title': 'Community',
}
