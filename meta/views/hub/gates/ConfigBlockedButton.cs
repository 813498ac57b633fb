using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>Says whether the configs keep a button closed, and shows its explanation meanwhile.</summary>
public sealed class ConfigBlockedButton : Component
{
    [Authored(Meaning = "Explains the lock")] private Button? m_tooltipButton;

    private readonly ReactiveProperty<bool> m_isBlocked = new(false);

    public ReadOnlyReactiveProperty<bool> isBlocked => m_isBlocked;

    /// <param name="id">The button's name in the game settings.</param>
    public void Init(string id)
    {
        Show(false);
        if (!string.IsNullOrEmpty(id)) Hold(ButtonGate.Observe(id, settings => Show(settings?.forceBlock == true)));
    }

    private void Show(bool blocked)
    {
        m_tooltipButton.OrNull()?.Object.SetActive(blocked);
        m_isBlocked.Value = blocked;
    }
}
