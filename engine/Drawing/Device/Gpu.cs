using System.Collections.Concurrent;
using System.Numerics;

namespace Quarry.Engine.Drawing;

public enum BlendMode
{
    /// <summary>Covers what is behind.</summary>
    None,
    Alpha,
    Additive,

    /// <summary>Paints nothing, but hides what is drawn behind it later.</summary>
    Depth,
}

public enum TextureFormat
{
    Rgba8,

    /// <summary>Half floats, for data that shaders read.</summary>
    RgbaHalf,
}

public enum TextureFilter
{
    Smooth,
    Point,

    /// <summary>Smooth without smaller copies: for textures that change piece by piece.</summary>
    Live,
}

/// <summary>How a draw call mixes with what is there.</summary>
public readonly record struct DrawState(BlendMode Blend, bool TestDepth, bool WriteDepth, bool CullBack)
{
    public static readonly DrawState Opaque = new(BlendMode.None, TestDepth: true, WriteDepth: true, CullBack: true);
    public static readonly DrawState Transparent = new(BlendMode.Alpha, TestDepth: true, WriteDepth: false, CullBack: true);
    public static readonly DrawState Flat = new(BlendMode.Alpha, TestDepth: false, WriteDepth: false, CullBack: false);
}

/// <summary>How numbers lie in card memory. Shaders always see floats.</summary>
public enum NumberFormat
{
    Float,

    /// <summary>From 0 to 1.</summary>
    Byte,

    /// <summary>Three numbers from -1 to 1, ten bits each.</summary>
    Direction,
}

/// <summary>One value per vertex or instance, by its place in the shader.</summary>
public readonly record struct VertexAttribute(
    int Location, int Components, int Offset, NumberFormat Format = NumberFormat.Float, bool PerInstance = false);

/// <summary>
/// The one door to the graphics card. This base does nothing and draws nothing: it is the device of headless runs,
/// in which everything else works as always.
/// </summary>
public class Gpu
{
    private static readonly ConcurrentQueue<Action<Gpu>> s_garbage = new();

    private uint m_lastId;

    /// <summary>The device in use. Only <see cref="Window"/> puts a real one here.</summary>
    public static Gpu Current { get; internal set; } = new();

    public virtual bool IsReal => false;

    public virtual GpuFacts Facts => GpuFacts.None;

    /// <summary>Draw calls and triangles since the frame began.</summary>
    public int DrawCalls { get; protected set; }

    public int Triangles { get; protected set; }

    /// <summary>Draw calls one after the other that share a material count as one.</summary>
    public int Batches { get; internal set; }

    /// <summary>Vertices in card memory; triangles are every three of them, or of the indices, clockwise from the front.</summary>
    public virtual uint CreateGeometry(
        ReadOnlySpan<VertexAttribute> layout, int stride, ReadOnlySpan<byte> vertices, bool dynamic, ReadOnlySpan<int> indices =
            default) => ++m_lastId;

    /// <summary>Replaces the vertices; the buffer grows when it must.</summary>
    public virtual void UpdateGeometry(uint geometry, ReadOnlySpan<byte> vertices) { }

    /// <summary>Adds a second buffer with one element an instance.</summary>
    public virtual void SetInstances(uint geometry, ReadOnlySpan<VertexAttribute> layout, int stride, ReadOnlySpan<byte> instances) { }

    public virtual void DestroyGeometry(uint geometry) { }

    public virtual uint CreateTexture(int width, int height, TextureFormat format, TextureFilter filter, bool repeat, ReadOnlySpan<byte> pixels) =>
        ++m_lastId;

    public virtual void UpdateTexture(uint texture, int x, int y, int width, int height, TextureFormat format, ReadOnlySpan<byte> pixels) { }

    public virtual void DestroyTexture(uint texture) { }

    /// <summary>Rows from the bottom up for targets, from the top down for pictures.</summary>
    public virtual byte[] ReadTexture(uint texture, int width, int height) => new byte[width * height * 4];

    /// <summary>A texture that can be drawn into; a size of depth only has no colour.</summary>
    public virtual GpuTarget CreateTarget(int width, int height, bool color, bool depth) =>
        new(++m_lastId, color ? ++m_lastId : 0, depth ? ++m_lastId : 0, width, height);

    public virtual void DestroyTarget(GpuTarget target) { }

    /// <summary>Two textures that hold a copy of what was drawn: its colours, and how far away it is.</summary>
    public virtual (uint Color, uint Depth) CreateCopies(int width, int height) => (++m_lastId, ++m_lastId);

    /// <summary>Fills them from what is being drawn into.</summary>
    public virtual void CopyTarget(uint color, uint depth, Rect area) { }

    /// <summary>Copies a part of one target's depth to the same place in another.</summary>
    public virtual void CopyDepth(GpuTarget from, GpuTarget to, Rect area) { }

    public virtual uint CreateShader(string vertex, string fragment) => ++m_lastId;

    public virtual int FindUniform(uint shader, string name) => -1;

    /// <summary>Everything from here on goes into this target (null: the window), within this area in pixels from the bottom left.</summary>
    public virtual void Begin(GpuTarget? target, Rect area) { }

    public virtual void Clear(Color? color, bool depth) { }

    /// <summary>Pixels from the bottom left, or null for no clipping.</summary>
    public virtual void Clip(Rect? area) { }

    public virtual void UseShader(uint shader) { }

    public virtual void SetState(DrawState state) { }

    public virtual void SetTexture(int slot, int location, uint texture) { }

    public virtual void Set(int location, float value) { }

    public virtual void Set(int location, int value) { }

    public virtual void Set(int location, Vector4 value) { }

    public virtual void Set(int location, in Matrix4x4 value) { }

    public virtual void Set(int location, ReadOnlySpan<Vector4> values) { }

    /// <summary>Vertices one after the other, or as the geometry's indices name them.</summary>
    public virtual void Draw(uint geometry, int first, int count, int instances = 0) => Count(count, instances);

    /// <summary>Every four vertices are a quad.</summary>
    public virtual void DrawQuads(uint geometry, int firstQuad, int quadCount) => Count(quadCount * 6, 0);

    internal void BeginFrame()
    {
        DrawCalls = Triangles = Batches = 0;
        while (s_garbage.TryDequeue(out var destroy)) destroy(this);
    }

    /// <summary>For finalizers, which run on a thread that must not touch the card.</summary>
    internal static void DestroyLater(Action<Gpu> destroy) => s_garbage.Enqueue(destroy);

    protected void Count(int vertices, int instances)
    {
        DrawCalls++;
        Triangles += vertices / 3 * Math.Max(1, instances);
    }
}

public sealed record GpuTarget(uint Id, uint Color, uint Depth, int Width, int Height);
