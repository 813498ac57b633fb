using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client;

/// <summary>Covers the game while an advertisement is on its way and plays. The player may give up waiting for it.</summary>
public sealed class AdLoadingWindow : TweenedWindow, IBackButtonHandler
{
    [Authored(Meaning = "Turns while the game stands still")] private RectTransform? m_spinner;
    [Authored] private Button? m_cancelButton;
    [Authored(Meaning = "Degrees a second")] private float m_speed = 270;

    public bool isCancelled { get; private set; }

    protected override void OnOpening() => isCancelled = false;

    public void BackButtonPressed() => isCancelled = true;

    protected override void OnCreated()
    {
        base.OnCreated();
        m_cancelButton?.Clicked.Add(() => isCancelled = true);
    }

    protected override void OnUpdate()
    {
        if (m_spinner != null) m_spinner.LocalRotation *= Rotations.Euler(0, 0, -m_speed * Time.UnscaledDelta);
    }
}
