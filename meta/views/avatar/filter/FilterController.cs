/*
 * Builds the wardrobe's filter buttons on wake, from the filter configs. The controller clones a
 * template into one of two containers and gives the clone its key and icon. From then on a button
 * deals with the shared view model by itself: a click sends its key, and the chosen filter
 * observed there sets its colour.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>A button for each way to look through the wardrobe.</summary>
public sealed class FilterController : Component
{
    [Authored] private SceneObject m_filterItem = null!;
    [Authored] private SceneObject m_filterContainer = null!;
    [Authored(Meaning = "For the one that shows favourites")] private SceneObject m_favoriteContainer = null!;

    protected override void OnWake()
    {
        foreach (var filter in ServiceLocator.Get<IConfigService>()
            .GetConfig<List<AvatarFilterConfig>>(ConfigsNames.AVATAR_ITEM_FILTERS_CONFIGURATION) ?? [])
        {
            var container = filter.key == AvatarConstants.FILTER_FAVORITE ? m_favoriteContainer : m_filterContainer;
            // The template must carry a FilterItem, or this throws on the first clone.
            m_filterItem.Clone(container.Transform).GetComponent<FilterItem>()!.Init(filter.key, filter.icon);
        }
    }
}

public sealed class FilterItem : Component
{
    [Authored] private Button m_button = null!;
    [Authored] private AddressableIconView m_image = null!;
    [Authored] private Color m_selectedColor = Color.White;
    [Authored] private Color m_deselectedColor = Color.White;

    public void Init(int key, string icon)
    {
        var avatar = ServiceLocator.Get<AvatarViewModel>();
        Object.Name = "Filter" + key;
        m_image.Init(icon, ServiceLocator.Get<IFetchService>());
        // The colour follows the chosen key and not the click, so the buttons agree on one choice.
        Hold(avatar.selectedCustomizationFilter.Subscribe(chosen => m_image.color = chosen == key ? m_selectedColor : m_deselectedColor));
        m_button.Clicked.Add(() => avatar.selectCustomizationFilterCommand.Execute(key));
    }
}
