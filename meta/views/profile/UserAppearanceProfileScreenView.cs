/*
 * Builds a cell for each picture and frame on offer and lets the player try them on before saving.
 * The cells are created once, on waking, and share the selection commands of the profile view
 * model. Accepting saves through that view model, whose hasUnsavedChanges enables the button.
 * Hiding the screen clears the textures but keeps the cells, and the next OnEnable loads them
 * again.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Tooltips;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>Where the player chooses picture and frame. The pictures are in memory only while it is open.</summary>
public sealed class UserAppearanceProfileScreenView : Component
{
    [Authored] private ProfileIconView m_iconTemplate = null!;
    [Authored] private ProfileFrameView m_frameTemplate = null!;
    [Authored(Meaning = "Its icons stand in the template's own parent")] private SceneObject m_iconList = null!;
    [Authored] private SceneObject m_frameList = null!;
    [Authored] private Toggle m_avatarsTab = null!;
    [Authored] private Toggle m_framesTab = null!;
    [Authored] private Button m_acceptButton = null!;
    [Authored] private TooltipTrigger m_savedTooltip = null!;
    [Authored] private Button m_changeNameButton = null!;

    private static ProfileViewModel m_profile => ServiceLocator.Get<ProfileViewModel>();

    /// <summary>
    /// Icons and frames together, so that loading and dropping images reaches both lists, also the
    /// one whose tab is hidden.
    /// </summary>
    private readonly List<ProfileVisualView> m_cells = [];
    /// <summary>
    /// False at first, because Init of each cell has already loaded its image by the time of the
    /// first OnEnable.
    /// </summary>
    private bool m_mustLoadImages;

    protected override void OnWake()
    {
        CreateCells(ServiceLocator.Get<IConfigService>(), ServiceLocator.Get<IFetchService>());
        m_acceptButton.Clicked.Add(m_profile.saveProfileVisuals.Execute);
        m_changeNameButton.Clicked.Add(ServiceLocator.Get<PopupViewModel>().showChangeNicknamePopupCommand.Execute);
        m_avatarsTab.Changed += ShowIcons;
        Hold(m_profile.hasUnsavedChanges.Subscribe(hasChanges => m_acceptButton.Interactable = hasChanges));
        Hold(m_profile.onSaveProfileVisualsSuccess.Subscribe(_ => m_savedTooltip.ShowTooltip()));
        // Skips the value sent on subscribing; each later opening or closing of the hub asks for a
        // reload at the next OnEnable.
        Hold(ServiceLocator.Get<IMetaOpeningService>().isMetaOpened.Skip(1).Subscribe(_ => m_mustLoadImages = true));
    }

    protected override void OnEnable()
    {
        m_avatarsTab.IsOn = true;
        // Called directly as well, so the lists are right whether or not the toggle reports a
        // change.
        ShowIcons(true);
        // Selects the saved ids again, which discards what was tried on and not accepted, and
        // makes all cells redraw their mark and ownership.
        m_profile.selectProfileAvatar.Execute(m_profile.profileAvatarId.CurrentValue);
        m_profile.selectProfileFrame.Execute(m_profile.profileFrameId.CurrentValue);
        if (!m_mustLoadImages) return;
        m_mustLoadImages = false;
        foreach (var cell in m_cells) cell.LoadImage();
    }

    protected override void OnDisable()
    {
        foreach (var cell in m_cells) cell.DropImage();
        // Has to follow every dropping of images, or the cells would come back without their
        // textures.
        m_mustLoadImages = true;
    }

    private void ShowIcons(bool areIconsShown)
    {
        m_iconList.SetActive(areIconsShown);
        m_frameList.SetActive(!areIconsShown);
        // Only the avatars tab has a handler here, so the frames tab is set to its opposite by
        // hand, and silently.
        m_framesTab.SetSilently(!areIconsShown);
    }

    private void CreateCells(IConfigService configs, IFetchService fetchService)
    {
        // Only ids that are also in this config get a cell; a missing config gives an empty set
        // and thus no cells.
        var known = (configs.GetConfig<List<ProfileVisualConfig>>(ConfigsNames.PROFILE_VISUAL) ?? []).Select(v => v.id).ToHashSet();
        var icons = configs.GetConfig<List<ProfileIconUiConfig>>(ConfigsNames.PROFILE_ICONS_UI) ?? [];
        foreach (var icon in icons.Where(i => known.Contains(i.id)).TakeWhile(i => !i.forceHide)) Create(m_iconTemplate, icon.id, icon.imagePath);
        var frames = configs.GetConfig<List<ProfileFrameUiConfig>>(ConfigsNames.PROFILE_FRAMES_UI) ?? [];
        foreach (var frame in frames.Where(f => known.Contains(f.id)).TakeWhile(f => !f.forceHide))
            Create(m_frameTemplate, frame.id, frame.imagePath);

        void Create(ProfileVisualView template, string id, string imagePath)
        {
            // The copy goes beside its template, so where the template stands decides which list
            // shows the cell.
            var copy = template.Object.Clone(template.Transform.Parent);
            copy.Name = id;
            copy.SetActive(true);
            var cell = copy.GetComponent<ProfileVisualView>()!;
            cell.Init(id, imagePath, m_profile, fetchService);
            m_cells.Add(cell);
        }
    }
}
