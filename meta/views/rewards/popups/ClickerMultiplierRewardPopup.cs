/*
 * Shows the tap multiplier that was won, and closes when the player collects it.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Reward;

/// <summary>For a while every tap counts several times.</summary>
public sealed class ClickerMultiplierRewardPopup : BaseRewardPopupView, IPopup<ClickerBuffMultiplier>
{
    [Authored(Meaning = "How many times")] private Label m_multiplier = null!;

    /// <summary>
    /// The number is the enum's own numeric value. X1 would say nothing to the player, so X2 stands
    /// in.
    /// </summary>
    public void Init(ClickerBuffMultiplier multiplier) =>
        m_multiplier.Text = "×" + (int)(multiplier == ClickerBuffMultiplier.X1 ? ClickerBuffMultiplier.X2 : multiplier);

    protected override void OnCollectClicked() => ClosePopupWindow();
}
