import type { AnsweredFormItem } from '../api/forms'

/** What a customer has said about a device that needs a repair, from the form that he has filled in. */
export function repairRequestFromForm(items: readonly AnsweredFormItem[]) {
  const answerTo = (question: string) =>
    items.filter(({ name, value }) => name === question && value?.length).at(-1)?.value[0]
  return {
    degree: (answerTo('紧急程度') as { value?: string } | undefined)?.value,
    fault: answerTo('故障描述') as string | undefined,
    voice: (answerTo('报修语音') as { url?: string } | undefined)?.url,
  }
}
