/*
 * Watches the player's level and, when it rises, fades in a text with the new level and the menu
 * buttons it unlocks. OnWake filters the changes, and Show builds the text.
 */
using System.Globalization;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>Says for a moment which level the player has reached, and what that opens.</summary>
public sealed class LevelUpNote : Component
{
    [Authored] private Label m_text = null!;
    [Authored] private AVFadedObjectComponent m_fade = null!;

    protected override void OnWake()
    {
        // Each level is paired with the one before: 3 to 5 shows the note, while 0 to 5 or 5 to 4
        // doesn't.
        var profile = ServiceLocator.Get<ProfileViewModel>();
        // When the account changes, a higher level isn't something that the player has just reached.
        Hold(profile.level.Select(level => (Level: level, Player: profile.playerId.CurrentValue)).Pairwise()
            .Where(change => change.Current.Level > change.Previous.Level && change.Previous.Level > 0
                && change.Current.Player == change.Previous.Player)
            .Subscribe(change => Show(change.Previous.Level, change.Current.Level)));
    }

    private void Show(int before, int level)
    {
        var texts = ServiceLocator.Get<ILocalizationService>();
        // Takes buttons whose level lies above the old and up to the new one, so a jump from 3 to
        // 5 names those of 4 and 5. Without settings only the level is shown.
        var opened = ServiceLocator.Get<IConfigService>().GetConfig<GameSettingsConfig>(ConfigsNames.GAME_SETTINGS)?.buttonSettings
            .Where(b => !b.forceBlock && b.requiredLvl > before && b.requiredLvl <= level).Select(b => texts.GetStringById("ui_menu_" + b.id)) ?? [];
        m_text.Text = string.Join(" · ",
            opened.Prepend(texts.GetStringById("ui_levelUp").Replace("{0}", level.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal)));
        m_fade.StartFade();
    }
}
