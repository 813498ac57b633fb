using System.Numerics;
using Quarry.Engine.Drawing;

namespace Quarry.Engine.Ui;

/// <summary>Shows in an image what a camera sees, for as long as both are there. The camera draws nothing on the screen then.</summary>
public sealed class CameraView : Component
{
    private RenderTexture? m_target;

    [Authored] public Camera? Camera { get; set; }

    [Authored] public TextureImage? Image { get; set; }

    [Authored(Meaning = "Size of the picture in pixels")]
    public Vector2 Pixels { get; set; } = new(512, 512);

    protected override void OnEnable()
    {
        if (!Camera.IsAlive() || !Image.IsAlive()) return;
        m_target = new RenderTexture((int)Pixels.X, (int)Pixels.Y);
        Camera.Target = m_target;
        Image.Texture = m_target.Texture;
    }

    protected override void OnDisable()
    {
        if (m_target == null) return;
        if (Camera.IsAlive() && Camera.Target == m_target) Camera.Target = null;
        if (Image.IsAlive() && Image.Texture == m_target.Texture) Image.Texture = null;
        m_target.Dispose();
        m_target = null;
    }
}
