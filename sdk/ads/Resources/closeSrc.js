// The way out of a page that has none of its own: back from an enlarged view, or out of the advertisement.
window.addEventListener('load', function () {
  const button = document.createElement('img');
  button.src = 'Close.png';
  button.alt = 'Close';
  button.style.cssText = 'position:fixed;z-index:2147483647;cursor:pointer';
  button.onclick = () => mraid.getState() === mraid.STATES.DEFAULT ? mraid.unload() : mraid.close();
  // As large as the game's own, which lies over it after some seconds.
  const place = () => {
    const scale = innerHeight > innerWidth ? 1.5 : 1;
    button.style.width = button.style.height = 64 * scale + 'px';
    button.style.top = button.style.right = 16 * scale + 'px';
  };
  place();
  window.addEventListener('resize', place);
  const refresh = () => { button.hidden = mraid.getExpandProperties().useCustomClose; };
  mraid.addEventListener('ready', refresh);
  mraid.addEventListener('stateChange', refresh);
  document.body.appendChild(button);
});
