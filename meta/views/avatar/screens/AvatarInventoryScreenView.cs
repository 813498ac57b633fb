/*
 * Shows all items of the avatar unfiltered, from the top on each enabling and again whenever they
 * change while the screen is active.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>Everything that the avatar has, to look at.</summary>
public sealed class AvatarInventoryScreenView : Component
{
    [Authored] private AvatarItemsTable m_table = null!;

    private IAvatarItemsHandler m_items = null!;

    protected override void OnWake()
    {
        m_items = ServiceLocator.Get<AvatarViewModel>().avatarItemsHandler;
        // Changes while the screen is off can be passed over, since OnEnable shows the whole list
        // anyway.
        Hold(m_items.onAvatarItemsChangedCommand.Where(_ => IsActiveAndEnabled).Subscribe(_ => m_table.Show(m_items.avatarItems)));
    }

    protected override void OnEnable() => m_table.Show(m_items.avatarItems, scrollsToTop: true);
}
