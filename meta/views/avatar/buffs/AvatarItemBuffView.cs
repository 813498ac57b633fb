/*
 * Shows the icon of the bonus that a buff id belongs to.
 */
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>The sign of one bonus that an item gives.</summary>
public sealed class AvatarItemBuffView : Component
{
    [Authored] private AddressableIconView m_icon = null!;

    public Sprite? texture => m_icon.sprite;

    public void Init(string buffId)
    {
        // An id without a known bonus leaves the icon untouched, so a view used again keeps its
        // former one.
        if (BuffConfigs.Read(nameof(AvatarItemBuffView)).FindStatistic(buffId) is { } statistic)
            m_icon.Init(statistic.icon, ServiceLocator.Get<IFetchService>());
    }
}
