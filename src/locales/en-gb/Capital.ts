/**
 * English texts about customers, members and leads. The prefix `Capital.` is part of each key, and
 * `menberDetail` has to be looked up with exactly this spelling.
 */
export default {
  'Capital.AIRadar': 'AI Radar',
  'Capital.ClueDetails': 'Lead details',
  'Capital.ImproveCustomer': 'Improve customer profiles',
  'Capital.ReserveFunds': 'Reserve Funds',
  'Capital.followMembers': 'Follow Members',
  'Capital.customerResources': 'My Customer Resources',
  'Capital.handlingCustomer': 'Handling Customer Information',
  'Capital.CustomerList': 'My Customer List',
  'Capital.memberNotes': 'Member Notes',
  'Capital.addNotes': 'Add Notes',
  'Capital.menberDetail': 'Member Detail',
}
