export default {
  'activityForm.Sunday': '周日',
  'activityForm.Monday': '周一',
  'activityForm.Tuesday': '周二',
  'activityForm.Wednesday': '周三',
  'activityForm.Thursday': '周四',
  'activityForm.Friday': '周五',
  'activityForm.Saturday': '周六',
  'activityForm.notselected': '还有必填项未填写',
}
