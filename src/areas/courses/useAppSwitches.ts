import { inform } from '@/platform/dialogs'
import { onBackground } from '@/platform/foreground'
import { mayRecord } from '@/platform/recorder'
import { onHide, useShown } from '@/platform/router'
import { afterLeaving } from './records/attempt'

/** Warns whoever leaves an examination for something else. Only phones that let the app record are watched. */
export function useAppSwitches(
  allowedSwitches: number,
  isExamOpen: () => boolean,
  submitExam: () => void,
): void {
  let isWatched = false
  let switches = 0
  void mayRecord().then((may) => (isWatched = may))

  async function leave() {
    if (!isWatched || !isExamOpen()) return
    const { switchesLeft, needsWarning, isExamOver } = afterLeaving(allowedSwitches, ++switches)
    if (!needsWarning) return
    const warning = `当前检测已切换至其他的应用，还剩余 ${switchesLeft} 次切换机会，切换机会为0后则自动交卷`
    await inform(warning, { title: '考试提示', confirmText: '我知道了' })
    if (isExamOver) submitExam()
  }
  const shown = useShown()
  onHide(leave)
  onBackground(() => shown.value && void leave())
}
