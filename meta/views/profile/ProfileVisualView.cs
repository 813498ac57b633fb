/*
 * Shows one picture or frame in the appearance list and lets the player select it. The base class
 * does the drawing and clicking; the two subclasses only say which command and which ids of the
 * profile view model belong to their kind. A click runs the selection command, and all cells
 * subscribed to it redraw themselves, so the old mark goes as the new one appears.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>One picture or frame to choose from.</summary>
public abstract class ProfileVisualView : Component
{
    [Authored] private Button m_selectButton = null!;
    [Authored] private AddressableIconView m_image = null!;
    [Authored] private SceneObject m_selectedMark = null!;
    [Authored] private BlockObjectsController m_blockObjects = null!;
    [Authored(Meaning = "For a new one")] private IndicatorView? m_indicator;

    private string m_id = "";
    private string m_imagePath = "";
    private IFetchService m_fetchService = null!;

    protected ProfileViewModel profile { get; private set; } = null!;

    protected abstract Command<string?> selection { get; }

    protected abstract string? selectedId { get; }

    protected abstract string? savedId { get; }

    /// <summary>
    /// Call once for each cell: a second call would add the click handler and the subscription
    /// again. The profile has to be assigned before anything else, since selection and savedId read
    /// it.
    /// </summary>
    public void Init(string id, string imagePath, ProfileViewModel profileViewModel, IFetchService fetchService)
    {
        (m_id, m_imagePath, profile, m_fetchService) = (id, imagePath, profileViewModel, fetchService);
        LoadImage();
        m_selectButton.Clicked.Add(Select);
        Hold(selection.Subscribe(Draw));
        m_indicator?.Init([id]);
        // Marks the saved one to begin with; from then on the argument of the selection command
        // decides.
        Draw(savedId);
    }

    /// <summary>
    /// Also called by the owning screen, to bring back a texture that DropImage has cleared.
    /// </summary>
    public void LoadImage() => m_image.Init(m_imagePath, m_fetchService, setupErrorImageFirst: true);

    public void DropImage() => m_image.ClearTexture();

    private void Draw(string? selected)
    {
        // An id missing from the dictionary counts as not owned, just like one stored as false.
        var isOwned = profile.profileVisualAvailability.TryGetValue(m_id, out var isAvailable) && isAvailable;
        m_blockObjects.SetBlockState(!isOwned);
        m_selectButton.Interactable = isOwned;
        // Being drawn is enough to count as watched; no click is needed.
        if (isOwned) profile.SetVisualAsWatched(m_id);
        m_selectedMark.SetActive(selected == m_id);
    }

    private void Select()
    {
        // Another click on the selected one sends nothing.
        if (selectedId != m_id) selection.Execute(m_id);
    }
}

public sealed class ProfileIconView : ProfileVisualView
{
    protected override Command<string?> selection => profile.selectProfileAvatar;

    protected override string? selectedId => profile.selectedProfileAvatar.Value;

    protected override string? savedId => profile.profileAvatarId.CurrentValue;
}

public sealed class ProfileFrameView : ProfileVisualView
{
    protected override Command<string?> selection => profile.selectProfileFrame;

    protected override string? selectedId => profile.selectedProfileFrame.Value;

    protected override string? savedId => profile.profileFrameId.CurrentValue;
}
