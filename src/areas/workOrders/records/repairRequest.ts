import type { AnsweredFormItem } from '../api/forms'

/** Returns the urgency, the description and the voice message of a repair request from the customer's form. */
export function readRepairRequest(items: readonly AnsweredFormItem[]) {
  const answerTo = (question: string) =>
    items.filter(({ name, value }) => name === question && value?.length).at(-1)?.value[0]
  return {
    degree: (answerTo('紧急程度') as { value?: string } | undefined)?.value,
    fault: answerTo('故障描述') as string | undefined,
    voice: (answerTo('报修语音') as { url?: string } | undefined)?.url,
  }
}
