export default {
  'businessCard.List': 'businessCard List',
  'businessCard.deatail': 'Business Card Details',
  'businessCard.information': 'Business Card Information',
  'businessCard.recomed': 'Recommending Commodities',
  'businessCard.management': 'businessCard management',
  'businessCard.news': 'businessCard news trends',
}
