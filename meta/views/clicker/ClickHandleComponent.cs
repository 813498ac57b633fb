using System.Numerics;
using Ambervale.Lodestar.MVVM.ViewModels.Clicker;
using Ambervale.Lodestar.Services;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Clicker;

/// <summary>Where the player taps. Every finger counts, and as soon as it is down.</summary>
public sealed class ClickHandleComponent : UiComponent, IPointerHandler
{
    private static ClickerViewModel m_clickerViewModel => ServiceLocator.Get<ClickerViewModel>();

    public PointerKinds Hears => PointerKinds.Down;

    public void OnPointer(in PointerEvent e) => m_clickerViewModel.clickCommand.Execute(new Vector3(e.Position, 0));
}
