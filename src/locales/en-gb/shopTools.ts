export default {
  'shopTools.title': 'All Tools ',
  'shopTools.taost': 'Only basic operations are available here. Please edit data on a computer.',
  'shopTools.managementCommon': 'Manage common tools',
  'shopTools.packUp': 'Done',
  'shopTools.Photoshop': 'Common tools',
  'shopTools.commonToolsConunt': 'The number of common tools cannot exceed 10！',
  'shopTools.alreadyTools': 'Already a common tool',
  'shopTools.successfully': 'operate successfully',
}
