import { showAlert } from '@/platform/dialogs'
import { onBackground } from '@/platform/foreground'
import { requestRecordingPermission } from '@/platform/recorder'
import { onHide, useIsPageVisible } from '@/platform/router'
import { appSwitchStatus } from './records/attempt'

/**
 * Warns users who leave the app during an exam, and submits the exam if they leave too often. Only works if the app is allowed to
 * record sound.
 */
export function useAppSwitchLimit(
  allowedSwitches: number,
  isExamOpen: () => boolean,
  submitExam: () => void,
): void {
  let isWatched = false
  let switches = 0
  void requestRecordingPermission().then((may) => (isWatched = may))

  async function leave() {
    if (!isWatched || !isExamOpen()) return
    const { switchesLeft, needsWarning, isExamOver } = appSwitchStatus(allowedSwitches, ++switches)
    if (!needsWarning) return
    const warning = `当前检测已切换至其他的应用，还剩余 ${switchesLeft} 次切换机会，切换机会为0后则自动交卷`
    await showAlert(warning, { title: '考试提示', confirmText: '我知道了' })
    if (isExamOver) submitExam()
  }
  const shown = useIsPageVisible()
  onHide(leave)
  onBackground(() => shown.value && void leave())
}
