/*
 * Shows the piece that the item handler still names as its upgrade source, with its name, colours,
 * bonuses and icon, and grows the layout into view. OnEnable shrinks the layout and starts Setup,
 * which waits for the icon before it lets the layout grow. OnDisable sends the source's id once
 * more on the way out. The close button opens the window set in the fields.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>Hands over a piece that was just minted.</summary>
public sealed class AvatarGenerateNftResultScreenView : Component
{
    [Authored] private AVLocalisedRichText m_itemName = null!;
    [Authored] private AvatarIcon m_avatarIcon = null!;
    [Authored] private Image m_frameImage = null!;
    [Authored] private Image m_glowImage = null!;
    [Authored] private ItemBuffRows m_buffRows = null!;
    [Authored(Meaning = "Grows into view")] private SceneObject m_layout = null!;
    [Authored] private Button m_closeButton = null!;
    [Authored] private Controllers m_controller = Controllers.AVATAR_CONTROLLER;
    [Authored] private Windows m_window = Windows.AVATAR_CUSTOMIZATION_SCREEN;

    private static IAvatarItemsHandler Items => ServiceLocator.Get<AvatarViewModel>().avatarItemsHandler;

    protected override void OnWake() => m_closeButton.Clicked.Add(() => ServiceLocator.Get<IUIService>().Open(m_controller, m_window));

    protected override void OnEnable()
    {
        // Shrunk before Setup starts, so the half-filled screen isn't seen while the icon loads.
        m_layout.Transform.LocalScale = System.Numerics.Vector3.Zero;
        Setup().Forget(this);
    }

    protected override void OnDisable()
    {
        // Selecting the id that is already the source is also how AvatarNftScreenView deselects;
        // with no source nothing is sent.
        if (Items.sourceItemForUpgrade.CurrentValue is { Length: > 0 } id) Items.selectItemAsSourceForUpgradeCommand.Execute(id);
    }

    private async Task Setup()
    {
        var id = Items.sourceItemForUpgrade.CurrentValue;
        var item = Items.avatarItems.FirstOrDefault(i => i.m_id == id);
        m_avatarIcon.Object.SetActive(item != null);
        m_itemName.SetKey(item == null ? "" : item.m_itemModel.cId + "_name");
        m_buffRows.Show(item?.m_itemModel);
        if (item == null)
        {
            LogService.LogError("Cant find item for upgrade " + id, nameof(AvatarGenerateNftResultScreenView));
            return;
        }
        var configs = ServiceLocator.Get<IConfigService>();
        // Frame and glow share the rarity's colour; a rarity without one leaves both as they are.
        if (configs.FindRarity(item.m_itemModel.rarity)?.frameUiColor is { } color) m_frameImage.Color = m_glowImage.Color = color.GetColor();
        // Waited for, so that the animation below starts with the icon in place.
        await m_avatarIcon.Init(
            item.m_itemUIConfig!, configs.GetConfig<List<MaterialConfig>>(ConfigsNames.MATERIALS)
                ?? [], configs.GetConfig<List<ColorConfig>>(ConfigsNames.COLORS) ?? [],
            ServiceLocator.Get<IFetchService>(), item.m_itemModel.materials);
        await m_layout.Transform.ScaleTo(1, 0.5f).With(Ease.OutBack).InRealTime();
    }
}
