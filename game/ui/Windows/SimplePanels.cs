namespace AV.Q4.Client;

/// <summary>Says what the player is looking at.</summary>
public sealed class ExplorePanel : TweenedWindow;

public sealed class SettingsPanel : TweenedWindow;
