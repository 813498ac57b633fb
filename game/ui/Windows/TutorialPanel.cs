namespace AV.Q4.Client.Core.UI;

/// <summary>Holds all by which lessons point at things, and hides it in every mode but play and scenes.</summary>
public sealed class TutorialPanel : TweenedWindow;
