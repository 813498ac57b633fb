using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Generator;

/// <summary>Something that the generator may make, framed in the colour of its rarity.</summary>
public sealed class GeneratorLevelRewardItemView : Component
{
    [Authored] private AddressableIconView m_iconView = null!;
    [Authored] private Image m_frame = null!;

    public void Init(GeneratorItemConfig item)
    {
        m_iconView.Init(item.iconPath, ServiceLocator.Get<IFetchService>());
        m_frame.Object.SetActive(!string.IsNullOrEmpty(item.rarity));
        if (string.IsNullOrEmpty(item.rarity)) return;
        if (ServiceLocator.Get<IConfigService>().FindRarity(item.rarity)?.frameUiColor is { } color) m_frame.Color = color.GetColor();
        else LogService.LogError("Cannot find rarity config with  rarity " + item.rarity, nameof(GeneratorLevelRewardItemView));
    }
}
