using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>Says whether a button still waits for the player to reach a level, and shows its explanation meanwhile.</summary>
public sealed class LevelBlockedButton : Component
{
    [Authored(Meaning = "Explains the lock")] private Button? m_tooltipButton;

    private static ProfileViewModel m_profileViewModel => ServiceLocator.Get<ProfileViewModel>();

    private readonly ReactiveProperty<bool> m_isLocked = new(false);
    private ButtonSettings? m_buttonSettings;

    public ReadOnlyReactiveProperty<bool> isLocked => m_isLocked;

    /// <summary>The level that it takes; 0 for none.</summary>
    public int level => m_buttonSettings?.requiredLvl ?? 0;

    /// <param name="id">The button's name in the game settings. One without a name stays locked.</param>
    public void Init(string id)
    {
        m_tooltipButton.OrNull()?.Object.SetActive(false);
        m_isLocked.Value = string.IsNullOrEmpty(id);
        if (m_isLocked.Value) return;
        Hold(ButtonGate.Observe(id, settings =>
        {
            m_buttonSettings = settings;
            UpdateButtonState();
        }));
        Hold(m_profileViewModel.level.Subscribe(_ => UpdateButtonState()));
    }

    /// <summary>A button that the configs close for everybody isn't shown as closed by the player's level.</summary>
    private void UpdateButtonState()
    {
        var locked = m_buttonSettings is { forceBlock: false } && m_profileViewModel.level.CurrentValue < level;
        m_tooltipButton.OrNull()?.Object.SetActive(locked);
        m_isLocked.Value = locked;
    }
}
