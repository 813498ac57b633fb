using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Off: every call of the hub fails, as if the network were gone.</summary>
public sealed class NoInternetToggle : TestBuildWidget
{
    [Authored] private Toggle m_toggle = null!;

    protected override void Begin()
    {
        m_toggle.IsOn = true;
        m_toggle.Changed += _ => ServiceLocator.Find<IRestClient>()?.SwitchFakeNoInternetConnection();
    }
}
