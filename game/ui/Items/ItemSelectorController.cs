/*
 * Turns taps on container cells into one chosen cell and reports it through events. Pointer events
 * arrive in OnPointer, which looks up the cell under the pointer and hands it to Select; the start
 * of a drag ends the choice, and clicks are ignored until the drag is over. The chosen cell and
 * the time of its tap are kept between events, and both are needed to recognise a double tap.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Sound;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Containers;

public interface IItemSelectorController
{
    /// <summary>With nothing when a choice ends.</summary>
    event Action<ContainerCellView?>? ItemSelected;
    event Action<ContainerCellView?>? ItemDoubleClick;

    void TryDeselect();
}

/// <summary>Chooses cells by tapping them.</summary>
public sealed class ItemSelectorController : ItemPointerController, IItemSelectorController
{
    private const float DOUBLE_TAP_TIME = 0.25f;

    [Authored] private SoundRef m_clickSoundEvent;
    [Authored] private SoundRef m_doubleClickSoundEvent;

    private ContainerCellView? m_sourceCell;
    private bool m_dragInProgress;
    /// <summary>
    /// Starts at minus infinity so that the first tap can't lie within DOUBLE_TAP_TIME of an
    /// earlier one.
    /// </summary>
    private double m_lastTimeTap = double.NegativeInfinity;

    public event Action<ContainerCellView?>? ItemSelected;
    public event Action<ContainerCellView?>? ItemDoubleClick;

    public override PointerKinds Hears => PointerKinds.Click | PointerKinds.BeginDrag | PointerKinds.EndDrag;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;

    public override void OnPointer(in PointerEvent e)
    {
        // Comes before the window check: a drag that ends after another window has opened must
        // still clear the flag, or later clicks would be ignored.
        if (e.Kind == PointerKinds.EndDrag) m_dragInProgress = false;
        if (windowManager.GetTopmostOpenedFullscreenWindow() is not BaseContainerPanel) return;
        if (e.Kind == PointerKinds.Click && !m_dragInProgress) Select(RaycastCellUnderPointer(e.Position, includeReadOnly: true));
        if (e.Kind != PointerKinds.BeginDrag) return;
        m_dragInProgress = true;
        TryDeselect();
    }

    public void TryDeselect()
    {
        // The cell may have been destroyed while it was chosen, so only a living one is switched
        // off.
        if (m_sourceCell.IsAlive()) m_sourceCell.SetSelectorActive(false);
        m_sourceCell = null;
        ItemSelected?.Invoke(null);
    }

    private void Select(ContainerCellView? cell)
    {
        // Two quick taps on different things choose one after the other; what slides into the place of a used thing stays.
        var isDouble = cell == m_sourceCell && Time.RealNow - m_lastTimeTap < DOUBLE_TAP_TIME;
        // Must follow the double tap test, because it clears m_sourceCell. Listeners therefore get
        // null through ItemSelected before any new cell.
        TryDeselect();
        // A tap beside the cells or on an empty one only ends the choice.
        if (cell is not { isEmpty: false }) return;
        m_sourceCell = cell;
        m_lastTimeTap = Time.RealNow;
        cell.SetSelectorActive(true);
        audioSystem.PlayOneShot(isDouble ? m_doubleClickSoundEvent : m_clickSoundEvent, Vector3.Zero);
        // Raised last, since a listener may end the choice at once.
        (isDouble ? ItemDoubleClick : ItemSelected)?.Invoke(cell);
    }
}
