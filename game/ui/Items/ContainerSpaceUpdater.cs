using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>How many cells of a container are taken.</summary>
public sealed class ContainerSpaceUpdater : Component
{
    [Authored] private Label? m_availableSpaceText;

    private IReadOnlyContainer? m_container;

    public void SetContainer(IReadOnlyContainer container)
    {
        m_container?.StateUpdated -= Refresh;
        m_container = container;
        m_container.StateUpdated += Refresh;
        Refresh();
    }

    protected override void OnDisable()
    {
        m_container?.StateUpdated -= Refresh;
        m_container = null;
    }

    private void Refresh()
    {
        m_availableSpaceText?.Text = m_container!.GetAvailableSpace();
        m_availableSpaceText?.Color = m_container!.HasEmptyCell() ? Theme.Muted : Theme.Bad;
    }
}
