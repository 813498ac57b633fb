using Quarry.Engine;

namespace AV.Q4.Client.Core.UI;

/// <summary>A bar over everything, for any work that reports how far it is.</summary>
public sealed class InteractionProgressPanel : TweenedWindow, IProgress<float>
{
    [Authored] private AnimatedProgressBar m_progressBar = null!;

    public void Report(float value) => m_progressBar.value = value;

    protected override void OnOpening() => m_progressBar.SetNow(0);

    protected override void OnCreated()
    {
        base.OnCreated();
        m_progressBar.SetNow(0, 1, 0);
    }
}
