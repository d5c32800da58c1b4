import { Failure } from './failure'
import { awaitSystemScreen } from './foreground'
import { isNativeApp } from './system'

export type PaymentProvider = 'wechat' | 'alipay'

interface PaymentPlugin {
  /**
   * Opens WeChat or Alipay to pay an order. `data` is the order as signed by the mall's back end. `isPaid` is false if the
   * payment was cancelled or refused, or if its result is unknown.
   */
  pay(options: { provider: PaymentProvider; data: unknown }): Promise<{ isPaid: boolean }>
}
let plugin: PaymentPlugin | undefined

/**
 * Lets the user pay an order with WeChat or Alipay. `data` is part of the back end's response to the order. Resolves after the
 * payment has succeeded. Fails in browsers and in apps without the payment plug-in, because both providers only accept apps with
 * a registered account.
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
