import { Failure } from './failure'
import { awaitSystemScreen } from './foreground'
import { isNativeApp } from './system'

export type PaymentProvider = 'wechat' | 'alipay'

interface PaymentPlugin {
  /** Opens the provider's app with what the mall has signed for it. A payment that was left, refused or is unknown is not paid. */
  pay(options: { provider: PaymentProvider; data: unknown }): Promise<{ isPaid: boolean }>
}
let plugin: PaymentPlugin | undefined

/**
 * Has the user pay an order in WeChat or Alipay: `data` is what the order's answer brings for it. Resolves when the money has
 * been paid. Both take payments only from apps that have an account with them, so a phone app without the plug-in of one
 * fails at once, as a browser does.
 */
export async function pay(provider: PaymentProvider, data: unknown): Promise<void> {
  if (!isNativeApp) throw new Failure('payment:fail no phone')
  const { Capacitor, registerPlugin } = await import('@capacitor/core')
  if (!Capacitor.isPluginAvailable('AppPayment')) throw new Failure('payment:fail no plug-in')
  plugin ??= registerPlugin<PaymentPlugin>('AppPayment')
  const { isPaid } = await awaitSystemScreen(plugin.pay({ provider, data })).catch((error: Error) => {
    throw new Failure(`payment:fail ${error.message}`, { cause: error })
  })
  if (isPaid !== true) throw new Failure('payment:fail not paid')
}
