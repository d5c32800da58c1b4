package com.pemrow.admin;

import cn.jpush.android.service.JCommonService;

/** Keeps the connection to the push service while the app is closed. */
public class PushConnection extends JCommonService {}
