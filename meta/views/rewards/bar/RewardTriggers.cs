namespace Ambervale.Lodestar.MVVM.Views.RewardHolderView.Base;

/// <summary>What the animators of a bar and its boxes listen to.</summary>
internal static class RewardTriggers
{
    public const string Idle = "idle";
    public const string Ready = "ready";
    public const string Clicked = "clicked";
}
