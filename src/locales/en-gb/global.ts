export default {
  'global.price': '$',
}
