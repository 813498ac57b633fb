/*
 * Holds the common start of an inventory item's view: Init stores the item and the services, then
 * lets the subclass look up its configs and either fills the view or destroys it.
 */
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews.Inventory;

/// <summary>One thing that the player owns outside of the game. Without its configs it removes itself.</summary>
public abstract class InventoryBaseItemView : Component
{
    [Authored] private AVLocalisedRichText m_text = null!;

    protected AVLocalisedRichText text => m_text;

    protected IConfigService configs { get; private set; } = null!;

    protected IFetchService fetchService { get; private set; } = null!;

    protected ItemModel item { get; private set; } = null!;

    public virtual void Init(ItemModel itemModel, IConfigService configService, IFetchService fetcher)
    {
        (item, configs, fetchService) = (itemModel, configService, fetcher);
        // FillView is reached after TryFillConfigs has returned true, so it may use the configs
        // unchecked. Whoever calls Init has to ask afterwards whether the view is still alive.
        if (TryFillConfigs()) FillView();
        else Object.Destroy();
    }

    protected abstract bool TryFillConfigs();

    protected abstract void FillView();
}
