using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>Shows beside a form what registering brings.</summary>
public sealed class RegistrationRewardPreview : Component
{
    [Authored] private AddressableIconView m_icon = null!;
    [Authored] private Label m_amountText = null!;

    protected override void OnWake()
    {
        var configs = ServiceLocator.Get<IConfigService>();
        Show(configs);
        Hold(configs.onConfigsUpdated.Subscribe(_ => Show(configs)));
    }

    private void Show(IConfigService configs)
    {
        if (RegistrationReward.FindPositions(configs, nameof(RegistrationRewardPreview))?[0] is not { @params: { } reward } position) return;
        var preview = configs.GetConfig<List<PreviewUIConfig>>(ConfigsNames.PREVIEW_UI)?.Find(p => p.type == position.type
            && p.id == reward.id)?.preview;
        if (preview?.iconCurrencyAsset is not { Length: > 0 } address)
        {
            LogService.LogError($"Cant preview ui config with id {reward.id}, and type {position.type}", nameof(RegistrationRewardPreview));
            return;
        }
        m_amountText.Text = reward.amount?.ToString("0.####") ?? "";
        m_icon.Init(address, ServiceLocator.Get<IFetchService>());
    }
}
