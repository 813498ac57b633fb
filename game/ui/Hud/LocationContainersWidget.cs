using System.Numerics;
using AV.Q4.Client.Core.Chests;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>One sign for each chest of a place: closed at first, and one opens with every chest that the player searches.</summary>
public sealed class LocationContainersWidget : KeelBehaviour
{
    private const float GROW_SECONDS = 0.2f;

    [Authored(Meaning = "As many as a place can have chests")] private List<Image> m_containerIcons = [];
    [Authored(Meaning = "Behind them; hidden where there are none")] private SceneObject? m_ground;
    [Authored] private Sprite? m_lockedSprite;
    [Authored] private Sprite? m_unlockedSprite;
    [Authored] private Vector2 m_normalSize = new(32);
    [Authored] private Vector2 m_highlightedSize = new(52);
    [Authored(Meaning = "How long a new one stays large")] private float m_highlightSec = 3;

    private readonly Queue<Image> m_waitedIcons = [];
    private int m_currentOpenedContainersCount;

    [Dependency] private ILocationActiveContainerProvider locationActiveContainerProvider { get; set; } = null!;

    protected override void OnCreated()
    {
        locationActiveContainerProvider.ActiveContainersFilled += Fill;
        locationActiveContainerProvider.BeforeActiveContainersRemoved += Clear;
        Fill();
    }

    protected override void OnDestroy()
    {
        if (locationActiveContainerProvider == null) return;
        locationActiveContainerProvider.ActiveContainersFilled -= Fill;
        locationActiveContainerProvider.BeforeActiveContainersRemoved -= Clear;
        StopListening();
    }

    private void Fill()
    {
        Clear();
        var containers = locationActiveContainerProvider.activeLocationContainers;
        m_ground?.SetActive(containers.Count > 0);
        for (var i = 0; i < containers.Count; i++)
        {
            containers[i].StateUpdated += OnContainerUpdated;
            if (i >= m_containerIcons.Count) continue;
            var icon = m_containerIcons[i];
            icon.Sprite = m_lockedSprite;
            icon.Rect.Size = m_normalSize;
            icon.Object.SetActive(true);
            m_waitedIcons.Enqueue(icon);
        }
        // When the player comes back to a place, the signs of chests that he has searched are open from the start.
        m_currentOpenedContainersCount = CountOpened();
        for (var i = 0; i < m_currentOpenedContainersCount && m_waitedIcons.TryDequeue(out var icon); i++) icon.Sprite = m_unlockedSprite;
    }

    private void Clear()
    {
        StopListening();
        m_waitedIcons.Clear();
        m_currentOpenedContainersCount = 0;
        m_ground?.SetActive(false);
        foreach (var icon in m_containerIcons) icon.Object.SetActive(false);
    }

    private void StopListening()
    {
        foreach (var container in locationActiveContainerProvider.activeLocationContainers) container.StateUpdated -= OnContainerUpdated;
    }

    private int CountOpened() => locationActiveContainerProvider.activeLocationContainers.Count(c => c.containerState == ContainerState.OPENED);

    private void OnContainerUpdated()
    {
        var opened = CountOpened();
        if (opened == m_currentOpenedContainersCount) return;
        m_currentOpenedContainersCount = opened;
        if (m_waitedIcons.TryDequeue(out var icon)) Unlock(icon).Forget(this);
    }

    private async Task Unlock(Image icon)
    {
        icon.Sprite = m_unlockedSprite;
        await icon.Rect.SizeTo(m_highlightedSize, GROW_SECONDS);
        await Wait.Seconds(m_highlightSec, this);
        await icon.Rect.SizeTo(m_normalSize, GROW_SECONDS);
    }
}
