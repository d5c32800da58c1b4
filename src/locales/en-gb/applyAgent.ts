export default {
  'applyAgent.essentialinformation': 'Basic information',
  'applyAgent.enterrealname': 'Contact name',
  'applyAgent.mobilenumber': 'Mobile number',
  'applyAgent.conveniencecontacting':
    'Please fill in the details above truthfully so that we can contact you. Thank you for your cooperation',
  'applyAgent.SaveSubmit': 'Save and submit',
  'applyAgent.Incompleteinformation': 'Incomplete details',
  'applyAgent.formaterror': 'Invalid mobile number',
  'applyAgent.Onemoment': 'One moment',
  'applyAgent.Successfulapplication': 'Application sent',
}
