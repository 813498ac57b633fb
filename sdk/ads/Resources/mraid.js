// What a bought page may ask of the place that it runs in. The game's side of it is MraidController.
(function () {
  'use strict';
  // Event name to its listeners in the order of adding. An entry comes into being with the first
  // addEventListener or removeEventListener.
  const listeners = {};
  const known = {
    state: 'loading', placementType: 'unknown', viewable: false, rewarded: false,
    supports: {}, currentAppOrientation: { orientation: '', locked: false },
    currentPosition: { x: 0, y: 0, width: 0, height: 0 }, defaultPosition: { x: 0, y: 0, width: 0, height: 0 },
    expandProperties: { width: 0, height: 0, useCustomClose: false, isModal: true },
    maxSize: { width: 0, height: 0 }, screenSize: { width: 0, height: 0 }, geoLocation: null
  };
  let resize = null;
  let orientation = { allowOrientationChange: true, forceOrientation: 'none' };

  // Each web view of the game offers this function.
  const send = (type, values) => window.adHost && window.adHost.send(JSON.stringify(Object.assign({ m_eventType: type }, values)));
  // Runs over a copy, so a listener added or removed during an event counts from the next one. A
  // listener that throws ends the loop, and those behind it aren't called.
  const tell = (event, ...values) => (listeners[event] || []).slice().forEach(listener => listener(...values));

  // Keys without an entry here, such as maxSize, are stored without any event.
  const changes = {
    state: value => tell('stateChange', value),
    viewable: value => tell('viewableChange', value),
    currentPosition: value => tell('sizeChange', value.width, value.height)
  };

  window.bridge = {
    fireChangeEvent(change) {
      for (const name of Object.keys(change)) {
        // Compared as JSON text, because an object that arrives anew is never identical to the
        // stored one. A position with the same four numbers in the same key order thus counts as
        // unchanged.
        const isNew = JSON.stringify(known[name]) !== JSON.stringify(change[name]);
        // Stored before the listeners hear of it, so getState() inside a stateChange listener
        // gives the new state. Keys that come later in the same change still have their old values
        // then.
        known[name] = change[name];
        if (isNew && changes[name]) changes[name](change[name]);
      }
    },
    // Raises the event and leaves known.state alone; the state changes through fireChangeEvent. A
    // listener added afterwards isn't told.
    notifyReadyEvent() { tell('ready'); }
  };

  window.mraid = {
    STATES: { LOADING: 'loading', DEFAULT: 'default', EXPANDED: 'expanded', HIDDEN: 'hidden', RESIZED: 'resized' },
    PLACEMENT_TYPES: { UNKNOWN: 'unknown', INLINE: 'inline', INTERSTITIAL: 'interstitial' },

    getVersion: () => '2.0',
    getState: () => known.state,
    getPlacementType: () => known.placementType,
    isViewable: () => known.viewable,
    isRewarded: () => known.rewarded,
    // A feature that the game hasn't named gives false, not undefined.
    supports: feature => !!known.supports[feature],
    getCurrentAppOrientation: () => known.currentAppOrientation,
    getCurrentPosition: () => known.currentPosition,
    getDefaultPosition: () => known.defaultPosition,
    getExpandProperties: () => known.expandProperties,
    getMaxSize: () => known.maxSize,
    getScreenSize: () => known.screenSize,
    getLocation: () => known.geoLocation || -1,
    getResizeProperties: () => resize,
    getOrientationProperties: () => orientation,

    addEventListener(event, listener) { (listeners[event] = listeners[event] || []).push(listener); },
    removeEventListener(event, listener) {
      // Without a listener, all listeners of the event go. Inside the filter, known is a listener
      // and hides the outer object of that name.
      listeners[event] = listener ? (listeners[event] || []).filter(known => known !== listener) : [];
    },

    open: url => send('open', { m_uri: url }),
    close: () => send('close'),
    unload: () => send('unload'),
    // JSON.stringify drops keys whose value is undefined, so a missing url is replaced to keep
    // m_uri in the message.
    expand: url => send('expand', { m_uri: url || '' }),
    playVideo: url => send('playVideo', { m_uri: url }),
    storePicture: url => send('storePicture', { m_uri: url }),
    createCalendarEvent: () => send('createCalendarEvent'),
    // Only an explicit false reports a failure: contentLoaded() without an argument sends true.
    contentLoaded: isLoaded => send('contentLoaded', { m_value: isLoaded !== false }),
    rewardReceived: isReceived => send('rewardReceived', { m_value: isReceived !== false }),

    useCustomClose(isCustom) { window.mraid.setExpandProperties({ useCustomClose: isCustom }); },
    // Merges into the former values: after { width: 300 } the height stays as it was, and the game
    // receives the full set each time.
    setExpandProperties(to) {
      known.expandProperties = Object.assign({}, known.expandProperties, to);
      const { width, height, isModal, useCustomClose } = known.expandProperties;
      send('setExpandProperties', { m_width: width, m_height: height, m_isModal: !!isModal, m_isUseCustomClose: !!useCustomClose });
    },
    // Starts from the defaults each time, so values of an earlier call are forgotten. The game
    // hears of them only with resize().
    setResizeProperties(to) { resize = Object.assign({ offsetX: 0, offsetY: 0, customClosePosition: 'top-right', allowOffscreen: true }, to); },
    resize() {
      // The page gets an error event, and nothing is sent to the game.
      if (!resize) return tell('error', 'setResizeProperties comes first', 'resize');
      send('resize', {
        m_width: resize.width, m_height: resize.height, m_offsetX: resize.offsetX, m_offsetY: resize.offsetY,
        m_customClosePosition: resize.customClosePosition, m_allowOffscreen: resize.allowOffscreen
      });
    },
    setOrientationProperties(to) {
      orientation = Object.assign({}, orientation, to);
      send('setOrientationProperties', { m_allowOrientationChange: orientation.allowOrientationChange, m_forceOrientation: orientation.forceOrientation });
    }
  };
})();
