const { CodeGenerator, withMainApplication } = require('expo/config-plugins');

// With shorter pauses between the pings, large responses would break off on slow connections.
const setLimits = `    val provider = com.facebook.react.modules.network.OkHttpClientProvider
    provider.setOkHttpClientFactory {
      provider.createClientBuilder()
        .connectTimeout(5, java.util.concurrent.TimeUnit.SECONDS)
        .pingInterval(20, java.util.concurrent.TimeUnit.SECONDS)
        .build()
    }`;

/**
 * Makes Android give up connections that don't respond. By default, React Native sets no time limits. With broken IPv6,
 * the wallet would end each request before Android tries the next IP address. After a Wi-Fi network has lost the
 * internet, requests would use its dead connections for a quarter of an hour.
 */
module.exports = config =>
  withMainApplication(config, application => {
    const { contents } = CodeGenerator.mergeContents({
      src: application.modResults.contents,
      tag: 'dead-connections',
      anchor: /loadReactNative\(this\)/,
      offset: 0,
      newSrc: setLimits,
      comment: '//',
    });
    application.modResults.contents = contents;
    return application;
  });
