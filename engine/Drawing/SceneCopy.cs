using System.Numerics;

namespace Quarry.Engine.Drawing;

/// <summary>
/// What the opaque things look like and how far away they are, for see-through ones whose shader asks for it: haze that
/// bends what is behind it, mist that ends softly where it meets something.
/// </summary>
internal sealed class SceneCopy
{
    // Texture slots after those that materials use.
    private const int ColorSlot = 13;
    private const int DepthSlot = 14;

    private uint m_color;
    private uint m_depth;
    private Vector2 m_size;
    private Rect m_area;

    /// <summary>
    /// Whether the scene is copied at the present quality. Without a graphics card this takes a tenth of a frame, so only
    /// the highest quality does it.
    /// </summary>
    public static bool IsOn => Quality.Current.CopiesScene && (Quality.Level == Quality.Levels.Count - 1 || !Gpu.Current.Facts.DrawsOnProcessor);

    /// <summary>Whether a shader reads these copies.</summary>
    public static bool IsWantedBy(Shader shader) => shader.Location("uSceneDepth") >= 0;

    /// <summary>From the target that is being drawn into.</summary>
    public void Take(Rect area)
    {
        var gpu = Gpu.Current;
        m_area = area;
        if (m_size != area.Size)
        {
            Release();
            m_size = area.Size;
            (m_color, m_depth) = gpu.CreateCopies((int)area.Width, (int)area.Height);
        }
        gpu.CopyTarget(m_color, m_depth, area);
    }

    public void HandTo(Shader shader, Camera camera)
    {
        var gpu = Gpu.Current;
        gpu.SetTexture(ColorSlot, shader.Location("uSceneColor"), m_color);
        gpu.SetTexture(DepthSlot, shader.Location("uSceneDepth"), m_depth);
        gpu.Set(shader.Location("uSceneArea"), new Vector4(1 / m_area.Width, 1 / m_area.Height, -m_area.X / m_area.Width, -m_area.Y / m_area.Height));
        gpu.Set(shader.Location("uSceneRange"), new Vector4(camera.Near, camera.Far, (float)(Time.Now % 3600), 0));
    }

    private void Release()
    {
        if (m_color == 0) return;
        Gpu.Current.DestroyTexture(m_color);
        Gpu.Current.DestroyTexture(m_depth);
    }
}
