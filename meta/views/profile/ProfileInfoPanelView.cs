/*
 * Draws the profile view model's values into whichever labels and images were authored. OnWake
 * subscribes to changes, while OnEnable redraws pictures, level and id from the current values.
 * Pictures go from an id through the UI config to an image path and end in Show, which ignores an
 * empty path. Level and experience share one method, because the experience text depends on the
 * level too.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>The player at a glance: picture and frame, level, experience, id and name. Every part of it is optional.</summary>
public sealed class ProfileInfoPanelView : Component
{
    [Authored] private AddressableIconView? m_avatarIcon;
    [Authored] private AddressableIconView? m_frame;
    [Authored(Meaning = "Shows what is being tried on, not only what is saved")] private bool m_followsSelection;
    [Authored] private Label? m_levelText;
    [Authored(Meaning = "Key of the hub's own texts")] private string? m_levelLocale;
    [Authored] private bool m_isLevelLocaleFirst = true;
    [Authored] private Label? m_expText;
    [Authored] private Label? m_idText;
    [Authored(Meaning = "Key of the hub's own texts")] private string? m_idLocale;
    [Authored] private Label? m_nameText;

    private static ProfileViewModel m_profile => ServiceLocator.Get<ProfileViewModel>();
    private static IFetchService m_fetchService => ServiceLocator.Get<IFetchService>();
    private static ILocalizationService m_localization => ServiceLocator.Get<ILocalizationService>();
    private static IConfigService m_configs => ServiceLocator.Get<IConfigService>();

    protected override void OnWake()
    {
        Hold(m_profile.level.Subscribe(_ => ShowLevel()));
        Hold(m_profile.totalExp.Subscribe(_ => ShowLevel()));
        Hold(m_profile.playerId.Subscribe(_ => ShowId()));
        // Isn't repeated in OnEnable, since this subscription writes the current name at once and
        // each later one.
        Hold(m_profile.userName.Subscribe(name => m_nameText?.Text = name ?? ""));
        // After a change of account the picture and its frame are other ones.
        Hold(m_profile.profileAvatarId.Skip(1).Subscribe(ShowAvatar));
        // A reactive property sends its current value on subscribing; Skip(1) drops it because
        // OnEnable draws that one.
        Hold(m_profile.profileFrameId.Skip(1).Subscribe(ShowFrame));
        Hold(m_profile.onSetProfileAvatarSuccess.Subscribe(ShowAvatar));
        Hold(m_profile.onSetProfileFrameSuccess.Subscribe(ShowFrame));
        // What follows is only for panels that preview a choice, so subscriptions that every panel
        // needs must stand above this line.
        if (!m_followsSelection) return;
        Hold(m_profile.selectProfileAvatar.Subscribe(ShowAvatar));
        Hold(m_profile.selectProfileFrame.Subscribe(ShowFrame));
    }

    protected override void OnEnable()
    {
        // Starts from the saved ids, so a picture that was only tried on doesn't outlast a
        // reopening.
        ShowAvatar(m_profile.profileAvatarId.CurrentValue);
        ShowFrame(m_profile.profileFrameId.CurrentValue);
        ShowLevel();
        ShowId();
    }

    private void ShowAvatar(string? id) =>
        Show(m_avatarIcon, m_configs.GetConfig<List<ProfileIconUiConfig>>(ConfigsNames.PROFILE_ICONS_UI)?.Find(i => i.id == id)?.imagePath);

    private void ShowFrame(string? id) =>
        Show(m_frame, m_configs.GetConfig<List<ProfileFrameUiConfig>>(ConfigsNames.PROFILE_FRAMES_UI)?.Find(f => f.id == id)?.imagePath);

    private void Show(AddressableIconView? view, string? path)
    {
        // An id without a config entry gives a null path, and the view then keeps the picture it
        // has.
        if (!string.IsNullOrEmpty(path)) view?.Init(path, m_fetchService, setupErrorImageFirst: true);
    }

    private void ShowLevel()
    {
        var (level, word) = (m_profile.level.CurrentValue, m_localization.GetStringById(m_levelLocale));
        // With the word "Level" and level 7 this gives "Level 7" or "7 Level"; Trim removes the
        // space that an empty word would leave.
        m_levelText?.Text = (m_isLevelLocaleFirst ? $"{word} {level}" : $"{level} {word}").Trim();
        if (m_expText == null) return;
        // The highest level has nothing above it to count towards.
        var next = m_configs.GetConfig<List<ProfileLevelConfig>>(ConfigsNames.PROFILE_LEVELS)?.Find(l => l.level == level + 1);
        // With 120 points and an entry for the next level that says 200, the text is "120/200";
        // without such an entry it is "120".
        m_expText.Text = next == null ? $"{m_profile.totalExp.CurrentValue}" : $"{m_profile.totalExp.CurrentValue}/{next.experience}";
    }

    private void ShowId() => m_idText?.Text = $"{m_localization.GetStringById(m_idLocale)} {m_profile.playerId.CurrentValue}".Trim();
}
