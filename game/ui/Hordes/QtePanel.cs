using System.Numerics;

namespace AV.Q4.Client.Core.UI;

/// <summary>Carries the buttons of all chances that are open now.</summary>
public sealed class QtePanel : TweenedWindow
{
    private readonly List<QteButton> m_shown = [];

    [Dependency] private IUniversalPool<QteButton> qteButtonPool { get; set; } = null!;

    public void ShowButton(IQte qte)
    {
        if (qteButtonPool.GetObject() is not { } button) return;
        button.Transform.SetParent(Transform, keepWorld: false);
        button.Transform.LocalRotation = Quaternion.Identity;
        m_shown.Add(button);
        button.QteEnded += OnQteEnded;
        button.Initialize(qte);
    }

    protected override void OnClosed()
    {
        foreach (var button in m_shown.ToArray()) OnQteEnded(button);
    }

    private void OnQteEnded(QteButton button)
    {
        m_shown.Remove(button);
        button.QteEnded -= OnQteEnded;
        qteButtonPool.Release(button);
    }
}
