/*
 * Lets the player tick rarities, hands the ticked ones to the items handler and has it fill in the
 * donor items.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine.Popups;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>Asks which rarities may be used up.</summary>
public sealed class AvatarAutoUpgradeItemFilterPopupView : BasePopupView, IPopup
{
    /// <summary>
    /// Paired with the toggles by position, so both lists need the same order and there must be a
    /// toggle for each name.
    /// </summary>
    private static readonly string[] s_rarities = ["common", "uncommon", "rare", "epic", "legendary"];

    [Authored(Meaning = "From common to legendary")] private List<Toggle> m_rarityToggles = [];
    [Authored] private Toggle m_allToggle = null!;
    [Authored] private Button m_confirmButton = null!;

    public void Init() => BaseInit("ui_avatar_autoFillTitle", "ui_avatar_autoFillText");

    protected override void OnWake()
    {
        base.OnWake();
        // Silently, because otherwise unticking one rarity would untick the common toggle, whose
        // handler would then untick all the others.
        foreach (var toggle in m_rarityToggles) toggle.Changed += _ => m_allToggle.SetSilently(m_rarityToggles.TrueForAll(t => t.IsOn));
        m_allToggle.Changed += isOn => m_rarityToggles.ForEach(t => t.IsOn = isOn);
        m_confirmButton.Clicked.Add(Confirm);
    }

    private void Confirm()
    {
        var items = ServiceLocator.Get<AvatarViewModel>().avatarItemsHandler;
        items.selectRaritiesForAutoUpdateCommand.Execute([.. s_rarities.Where((_, i) => m_rarityToggles[i].IsOn)]);
        // Needs the rarities from the command before it, so the two can't change places.
        items.autoFillDonorItemsCommand.Execute();
        ClosePopupWindow();
    }
}
