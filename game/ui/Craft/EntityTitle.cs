/*
 * Writes the title of the panel's current entity into the Label on the same object whenever the
 * EnvironmentPanel above it opens a category, from creation until destruction.
 */
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Names the thing that the window shows.</summary>
public sealed class EntityTitle : KeelBehaviour
{
    private EnvironmentPanel? m_panel;

    protected override void OnCreated()
    {
        m_panel = Object.GetComponentInParent<EnvironmentPanel>();
        m_panel?.CategoryOpened += Refresh;
    }

    protected override void OnDestroy() => m_panel?.CategoryOpened -= Refresh;

    private void Refresh() => GetComponent<Label>()?.Words = m_panel?.currentEntity?.GetLocalizedTitle();
}
