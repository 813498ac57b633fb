using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

public sealed class EquipmentPlayerStat : Component
{
    [Authored] private Label m_nameText = null!;
    [Authored] private Label m_valueText = null!;

    public void SetValueText(string text) => m_valueText.Text = text;

    protected override void OnWake()
    {
        this.CheckNotNull(m_nameText);
    }
}
