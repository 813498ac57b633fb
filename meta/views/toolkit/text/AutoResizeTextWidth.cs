using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Is as wide as a text, up to a limit, so that what hangs at its edge follows the last letter.</summary>
public sealed class AutoResizeTextWidth : Component
{
    [Authored] private Label m_richText = null!;
    [Authored] private float m_maxWidth = 300;

    protected override void OnUpdate()
    {
        var rect = (RectTransform)Transform;
        var width = MathF.Min(m_richText.PreferredWidth, m_maxWidth);
        if (rect.Width != width) rect.Width = width;
    }
}
