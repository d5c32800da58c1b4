export default {
  'global.price': '¥',
}
