using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>One look of a small cell: what it shows, and its colours.</summary>
public sealed class CellStyle : IAuthoredRecord
{
    [Authored] private SceneObject? m_cellContentObject;
    [Authored] private Color m_backgroundColor = Theme.Sunken;
    [Authored] private Color m_frameColor = Theme.Line;

    public void Enable(Image? background, Image? frame)
    {
        m_cellContentObject?.SetActive(true);
        background?.Color = m_backgroundColor;
        frame?.Color = m_frameColor;
    }

    public void Disable() => m_cellContentObject?.SetActive(false);
}
