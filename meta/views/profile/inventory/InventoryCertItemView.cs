/*
 * Shows a certificate's description and icon from the UI config whose id equals the item's cId; if
 * the list or the entry is missing, TryFillConfigs returns false and the base class removes the
 * view.
 */
using Ambervale.Lodestar.MVVM.Views.Engine;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews.Inventory;

/// <summary>A certificate.</summary>
public sealed class InventoryCertItemView : InventoryBaseItemView
{
    [Authored] private AddressableIconView m_icon = null!;

    private ItemUIConfig? m_config;

    protected override bool TryFillConfigs() =>
        (m_config = configs.GetConfig<List<ItemUIConfig>>(ConfigsNames.ITEMS_UI)?.Find(i => i.id == item.cId)) != null;

    protected override void FillView()
    {
        text.SetKey(m_config!.descriptionLocaleId);
        m_icon.Init(m_config.icon, fetchService);
    }
}
