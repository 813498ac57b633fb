using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Clicker;

/// <summary>What a tap brought, for a moment. How it moves is authored.</summary>
public sealed class ClickInfoComponent : Component
{
    [Authored] private Label m_expField = null!;
    [Authored(Meaning = "Seconds until it is gone")] private float m_destroyDelay = 0.6f;

    public void SetExpCount(int count) => m_expField.Text = $"+{count}";

    /// <summary>Taps are for nothing until the rewards are taken.</summary>
    public void ShowFull() => m_expField.Text = ServiceLocator.instance!.Resolve<ILocalizationService>().GetStringById("ui_clicker_full");

    protected override void OnStart() => DestroyLater().Forget(this);

    private async Task DestroyLater()
    {
        await Wait.Seconds(m_destroyDelay, this);
        Object.Destroy();
    }
}
