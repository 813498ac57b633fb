/*
 * Can be pressed while the current chest is the free one and the player holds at least one free
 * ticket; a change in those tickets redraws it.
 */
using Ambervale.Lodestar.MVVM.Views.GachasViews.OpenGachaButtons;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.GachasViews;

/// <summary>Opens a chest for a free ticket.</summary>
public sealed class OpenFreeGachaButtonView : BaseOpenGachaButton
{
    protected override void OnWake()
    {
        base.OnWake();
        RedrawOn(currenciesViewModel.freeGachaCurrency.Skip(1));
    }

    protected override void Redraw() => button.Interactable = CanBeOpened();

    protected override bool IsEnoughMoneyForOpen() => gachaType == GachaType.FREE && currenciesViewModel.freeGachaCurrency.CurrentValue?.amount > 0;
}
