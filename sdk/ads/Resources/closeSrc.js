// The way out of a page that has none of its own: back from an enlarged view, or out of the advertisement.
window.addEventListener('load', function () {
  const button = document.createElement('img');
  button.src = 'Close.png';
  button.alt = 'Close';
  button.style.cssText = 'position:fixed;top:16px;right:16px;width:64px;height:64px;z-index:2147483647;cursor:pointer';
  button.onclick = () => mraid.getState() === mraid.STATES.DEFAULT ? mraid.unload() : mraid.close();
  const refresh = () => { button.hidden = mraid.getExpandProperties().useCustomClose; };
  mraid.addEventListener('ready', refresh);
  mraid.addEventListener('stateChange', refresh);
  document.body.appendChild(button);
});
