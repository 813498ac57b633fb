namespace Ambervale.Lodestar.MVVM.Views.Quests;

/// <summary>One clock for all cells of a screen, so that they glow in step.</summary>
public interface IAnimationTimer
{
    /// <summary>How far the present round is, 0 to 1.</summary>
    float currentAnimTime { get; }
}
