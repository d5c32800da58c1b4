export default {
  'grouponinfo.check': 'Group buys',
  'grouponinfo.open': 'Enabled',
  'grouponinfo.close': 'Closed',
  'grouponinfo.grouponPrice': 'Group price',
  'grouponinfo.grouponNum': '-person group',
  'grouponinfo.launchNum': 'Groups started',
  'grouponinfo.duration': 'Time to fill a group (hours)',
  'grouponinfo.sort': 'Sort order',
  'grouponinfo.validTime': 'Valid',
  'grouponinfo.editPing': 'Edit',
  'grouponinfo.changeOpen': 'Turn on',
  'grouponinfo.changeClose': 'Turn off',
}
