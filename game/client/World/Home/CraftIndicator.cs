/*
 * Draws the sign over one craft machine, with progress and time left or the finished count.
 * SetCraftMachine links a view and UnlinkCraftMachine lets it go; linking again unlinks the former
 * one first. While linked, OnLateUpdate places and fills the sign each frame, whereas the icon is
 * reloaded just on the machine's StateUpdated.
 */
using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;
using CameraComponent = Quarry.Engine.Drawing.Camera;
using Image = Quarry.Engine.Ui.Image;

namespace AV.Q4.Client.Core.Craft;

/// <summary>Floats above a machine: how long it still takes, or that something is ready.</summary>
[ClassOrder(20)]
public sealed class CraftIndicator : KeelBehaviour
{
    private const float ROOM_FOR_SIGN = 62;
    private const float EDGE = 24;

    private static readonly Vector3 m_offset = new(0, 2.5f, 0);

    [Authored(Meaning = "Hidden while nothing is made")] private SceneObject m_root = null!;
    [Authored] private Image m_background = null!;
    [Authored] private SceneObject m_isReadyIcon = null!;
    [Authored] private Label m_timeCountText = null!;
    [Authored] private Image m_progressBar = null!;
    [Authored] private AsyncImage m_itemIcon = null!;
    [Authored(Meaning = "Of the edge while it works")] private Color m_craftFrameColor;
    [Authored] private Color m_craftBackgroundColor;
    [Authored(Meaning = "Of the edge when something is ready")] private Color m_awaitFrameColor;
    [Authored] private Color m_awaitBackgroundColor;

    private IReadOnlyCraftMachine? m_craftMachine;
    private CraftMachineView? m_view;
    /// <summary>
    /// Address of the icon last asked for, so that repeated state updates don't load it again.
    /// </summary>
    private string? m_iconAddress;

    [Dependency] private CameraComponent mainCamera { get; set; } = null!;
    [Dependency] private IPlayerView playerView { get; set; } = null!;

    /// <summary>
    /// The view must already have its craftMachine, which is used at once.
    /// </summary>
    public void SetCraftMachine(CraftMachineView view)
    {
        UnlinkCraftMachine();
        (m_view, m_craftMachine) = (view, view.craftMachine);
        m_craftMachine!.StateUpdated += LoadIcon;
        LoadIcon();
    }

    public void UnlinkCraftMachine()
    {
        if (m_craftMachine == null) return;
        m_craftMachine.StateUpdated -= LoadIcon;
        (m_view, m_craftMachine) = (null, null);
        // Forgotten together with the sprite; otherwise a next machine making the same item would
        // get no icon.
        m_iconAddress = null;
        m_itemIcon.UnloadSprite();
    }

    protected override void OnLateUpdate()
    {
        // A view that is gone hides the sign even if nobody unlinked it. The machine is set and
        // cleared together with the view, so it is not null here.
        var place = m_view.IsAlive() && m_craftMachine!.isStarted
            ? mainCamera.FindPlaceOnScreen(m_view.Transform.Position + m_offset, playerView, ROOM_FOR_SIGN)
            : null;
        m_root.SetActive(place != null);
        if (place is not { } over) return;
        Show(m_craftMachine!);
        Transform.Position = KeepInSight(over);
    }

    /// <summary>What is ready is said at the edge of the screen, too: for that the player comes home.</summary>
    private Vector3 KeepInSight(Vector3 place)
    {
        var root = (RectTransform)m_root.Transform;
        // Where the sign's centre would be, as the root may be shifted from this transform.
        var wanted = new Vector2(place.X, place.Y) + root.AnchoredPosition;
        var (center, half) = (wanted, root.Size / 2);
        // Just a sign that is not in progress is held on the screen. With a sign 100 wide the
        // centre stays at least 50 + 24 = 74 from the left and right edges, so one wanted at 10
        // moves by 64.
        if (!m_craftMachine!.isInProgress) center = Vector2.Clamp(center, half + new Vector2(EDGE), Screen.Size - half - new Vector2(EDGE));
        // Comes after the clamp, so the shift out from under the HUD is worked out for the place
        // where the sign will really be.
        center.X += HudArea.WayFromUnder(new Rect(center - half, root.Size));
        // Returns the wanted place moved by the correction alone, because the caller sets this
        // transform and not the root.
        return place + new Vector3(center - wanted, 0);
    }

    private void Show(IReadOnlyCraftMachine machine)
    {
        var isWorking = machine.isInProgress;
        m_progressBar.FillAmount = machine.currentProgress;
        m_progressBar.Object.SetActive(isWorking);
        m_isReadyIcon.SetActive(!isWorking);
        m_background.Edge = isWorking ? m_craftFrameColor : m_awaitFrameColor;
        m_background.Color = isWorking ? m_craftBackgroundColor : m_awaitBackgroundColor;
        // Counts are in crafts and the text is in items: 2 of 5 crafts with 3 items each read
        // 6/15. Without a recipe each craft counts as one.
        var amount = machine.recipe?.resultAmount ?? 1;
        m_timeCountText.Text = isWorking
            ? machine.FormatTimeLeft()
            : $"{machine.finishedCount * amount}/{machine.totalCount * amount}";
    }

    private void LoadIcon()
    {
        var address = m_craftMachine is { isStarted: true, recipe.result: { } item } ? item.icon : null;
        // With nothing being made the old icon stays loaded; the sign is hidden then anyway.
        if (address == m_iconAddress || address == null) return;
        m_iconAddress = address;
        m_itemIcon.SetSpriteAsync(address).Forget(this);
    }
}

public sealed class CraftIndicatorPool : UniversalPool<CraftIndicator>;
