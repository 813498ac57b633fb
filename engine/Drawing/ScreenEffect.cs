using System.Runtime.InteropServices;

namespace Quarry.Engine.Drawing;

/// <summary>
/// Leads a camera's picture through a material. A card can't read what it is writing, so the picture so far is copied
/// aside and painted back from there.
/// </summary>
internal sealed class ScreenEffect
{
    private RenderTexture? m_picture;
    private RenderTexture? m_copy;
    private Material? m_plain;
    private uint m_whole;

    /// <summary>One triangle that covers everything.</summary>
    public uint Whole => m_whole != 0 ? m_whole : m_whole = CreateWhole();

    /// <summary>Gives the target to draw into before the effect is applied.</summary>
    /// <param name="detail">Pixels there, on each side, for one of the picture: 2 smooth all edges.</param>
    public (GpuTarget Target, Rect Area) Begin(Rect area, int detail)
    {
        var (width, height) = ((int)area.Width * detail, (int)area.Height * detail);
        if (m_picture?.Width != width || m_picture.Height != height)
        {
            m_picture?.Dispose();
            m_copy?.Dispose();
            m_picture = new RenderTexture(width, height);
            m_copy = new RenderTexture(width, height, depth: false);
        }
        return (m_picture.Gpu, new Rect(0, 0, width, height));
    }

    public void Apply(Material effect)
    {
        var area = new Rect(0, 0, m_picture!.Width, m_picture.Height);
        m_plain ??= new Material(Shader.Find("Copy"), "Copy");
        Paint(m_copy!.Gpu, area, m_plain, m_picture.Texture);
        Paint(m_picture.Gpu, area, effect, m_copy.Texture);
    }

    /// <param name="part">Only that part of the target changes; null for all.</param>
    public void End(GpuTarget? target, Rect area, Rect? part) =>
        Paint(target, area, m_plain ??= new Material(Shader.Find("Copy"), "Copy"), m_picture!.Texture, part);

    private void Paint(GpuTarget? target, Rect area, Material material, Texture source, Rect? part = null)
    {
        var gpu = Gpu.Current;
        gpu.Begin(target, area);
        gpu.Clip(part);
        material.SetTexture("_MainTex", source);
        material.Shader.Use();
        material.Apply(1);
        gpu.SetState(new DrawState(BlendMode.None, TestDepth: false, WriteDepth: false, CullBack: false));
        gpu.Draw(Whole, 0, 3);
    }

    private static uint CreateWhole()
    {
        ReadOnlySpan<float> corners = [-1, -1, 0, -1, 3, 0, 3, -1, 0];
        return Gpu.Current.CreateGeometry([new VertexAttribute(0, 3, 0)], 12, MemoryMarshal.AsBytes(corners), dynamic: false);
    }
}
