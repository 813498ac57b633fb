using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>The light that the hub's walls throw back.</summary>
public sealed class MetaGI : Component
{
    private const string PROPERTY = "_MetaGI";

    [Authored(Meaning = "Seconds in which it changes over")] private float m_fadeTime = 0.5f;

    private Tween? m_fading;

    [Authored] public Color globalIlluminationColor { get; set; } = new(0.212f, 0.227f, 0.259f);

    [AuthoredAction]
    public void UpdateGI()
    {
        m_fading?.Kill();
        var shown = Shader.GetGlobal(PROPERTY);
        m_fading = Tween.Run(this, new Color(shown.X, shown.Y, shown.Z), globalIlluminationColor, m_fadeTime,
            static (_, color) => Shader.SetGlobal(PROPERTY, color.ToVector())).InRealTime();
    }

    /// <summary>Nothing fades while the hub is closed, so its light may have stayed halfway.</summary>
    protected override void OnEnable()
    {
        m_fading?.Kill();
        Shader.SetGlobal(PROPERTY, globalIlluminationColor.ToVector());
    }
}
