namespace AV.Q4.Client.Core.UI;

public sealed class GlobalMapPanel : TweenedWindow;
