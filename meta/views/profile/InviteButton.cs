using Ambervale.Lodestar.Services;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>The way to the invitation. It isn't there where the servers can't know any friends.</summary>
public sealed class InviteButton : Component
{
    private static IConfigService m_configs => ServiceLocator.Get<IConfigService>();

    protected override void OnWake()
    {
        Hold(m_configs.onConfigsUpdated.Subscribe(_ => Show()));
        Show();
    }

    private void Show() => Object.SetActive(m_configs.GetConfig<ReferralSettingsConfig>(ConfigsNames.REFERRAL_SETTINGS) != null);
}
