/*
 * Lists the player's items, built anew when the view is enabled and when their number changes.
 * Redraw destroys the old views, clones the template that fits each item's type and lets the clone
 * fill itself through Init. Items of other types are passed over, and a clone without configs
 * destroys itself.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews.Inventory;

/// <summary>All codes and certificates that the player owns.</summary>
public sealed class HubInventoryView : Component
{
    [Authored] private SceneObject m_emptyList = null!;
    [Authored] private SceneObject m_holder = null!;
    [Authored] private InventoryCertItemView m_certTemplate = null!;
    [Authored] private InventoryPromoCodeItemView m_promoCodeTemplate = null!;

    private static ItemsViewModel m_items => ServiceLocator.Get<ItemsViewModel>();

    protected override void OnWake()
    {
        // Follows the number of items, so one that changes in place is redrawn at the next
        // enabling.
        Hold(m_items.items.ObserveCountChanged().Subscribe(_ => Redraw()));
    }

    protected override void OnEnable() => Redraw();

    private void Redraw()
    {
        // The children are copied to an array first, as destroying them may change the collection
        // being walked.
        foreach (var old in m_holder.Children.ToArray()) old.Object.Destroy();
        var (configs, fetchService) = (ServiceLocator.Get<IConfigService>(), ServiceLocator.Get<IFetchService>());
        var count = 0;
        foreach (var item in m_items.items.Values)
        {
            InventoryBaseItemView? template = item.type switch { "promoCode" => m_promoCodeTemplate, "cert" => m_certTemplate, _ => null };
            if (template == null) continue;
            var view = template.Clone(m_holder.Transform);
            view.Object.SetActive(true);
            view.Init(item, configs, fetchService);
            // Counts what is really shown: with two items, one of an unknown type and one without
            // configs, the count is 0 and the empty sign appears.
            if (view.IsAlive()) count++;
        }
        m_emptyList.SetActive(count == 0);
    }
}
