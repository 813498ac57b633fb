using Quarry.Engine;

namespace AV.Q4.Client;

public interface IFadeController
{
    Task FadeIn();

    Task FadeOut();
}

/// <summary>Darkens the whole screen and lets it appear again.</summary>
public sealed class FadeController : IFadeController
{
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    public Task FadeIn() => windowManager.FindWindow<FadeWindow>()?.OpenAsync() ?? Task.CompletedTask;

    public Task FadeOut() => windowManager.FindWindow<FadeWindow>()?.CloseAsync() ?? Task.CompletedTask;
}

public sealed class FadeWindow : TweenedWindow, IFader;
