using Quarry.Engine.Ui;

namespace AV.Q4.Client;

public interface IFadeController
{
    Task FadeIn();

    Task FadeOut();

    /// <param name="alpha">0 for none, 1 for complete darkness.</param>
    void SetFade(float alpha);
}

/// <summary>Darkens the whole screen and lets it appear again.</summary>
public sealed class FadeController : IFadeController
{
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    public Task FadeIn() => windowManager.FindWindow<FadeScreen>()?.OpenAsync() ?? Task.CompletedTask;

    public Task FadeOut() => windowManager.FindWindow<FadeScreen>()?.CloseAsync() ?? Task.CompletedTask;

    public void SetFade(float alpha) => windowManager.FindWindow<FadeScreen>()?.SetFade(alpha);
}

public sealed class FadeScreen : TweenedWindow, IFader
{
    public void SetFade(float alpha)
    {
        // Once it is bright, nothing may be left to fade out.
        if (alpha <= 0) this.CloseIfOpen();
        else this.OpenIfClosed();
        GetComponent<UiGroup>()!.Alpha = alpha;
    }
}
