export default {
  'userInteral.Savingsucceeded': 'Saved',
}
