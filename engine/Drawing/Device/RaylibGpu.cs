using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using Raylib_cs;

namespace Quarry.Engine.Drawing;

/// <summary>The real card, through the drawing library's thin OpenGL layer.</summary>
internal sealed unsafe class RaylibGpu : Gpu
{
    private const int Float = 0x1406;
    private const int UnsignedByte = 0x1401;
    private const int TenBitsEach = 0x8D9F;
    private const int CullFront = 0;
    private const int MagFilter = 0x2800;
    private const int MinFilter = 0x2801;
    private const int WrapS = 0x2802;
    private const int WrapT = 0x2803;
    private const int Nearest = 0x2600;
    private const int Linear = 0x2601;
    private const int LinearMipLinear = 0x2703;
    private const int Repeat = 0x2901;
    private const int ClampToEdge = 0x812F;
    private const int MostQuads = 16384;
    private const int MostIndices = 65536;

    // A slot that no drawing uses. Creating a texture binds it, which must not replace a texture that is being drawn with.
    private const int SpareSlot = 15;

    private readonly Dictionary<uint, Geometry> m_geometries = [];
    private DrawState? m_state;
    private uint m_shader;
    private uint m_quadIndices;

    public override bool IsReal => true;

    public override GpuFacts Facts { get; } = GpuFacts.OfOpenGl();

    public override uint CreateGeometry(
        ReadOnlySpan<VertexAttribute> layout, int stride, ReadOnlySpan<byte> vertices, bool dynamic, ReadOnlySpan<int> indices = default)
    {
        var array = Rlgl.LoadVertexArray();
        var made = new Geometry { Layout = layout.ToArray(), Stride = stride, Dynamic = dynamic };
        m_geometries[array] = made;
        Fill(array, made, vertices);
        if (indices.Length > 0) AddIndices(array, made, indices, isWide: vertices.Length / stride > MostIndices);
        return array;
    }

    public override void UpdateGeometry(uint geometry, ReadOnlySpan<byte> vertices)
    {
        var known = m_geometries[geometry];
        if (vertices.Length > known.Size)
        {
            Rlgl.UnloadVertexBuffer(known.Buffer);
            Fill(geometry, known, vertices);
            return;
        }
        fixed (byte* data = vertices) Rlgl.UpdateVertexBuffer(known.Buffer, data, vertices.Length, 0);
    }

    public override void SetInstances(uint geometry, ReadOnlySpan<VertexAttribute> layout, int stride, ReadOnlySpan<byte> instances)
    {
        var known = m_geometries[geometry];
        if (known.Instances != 0 && instances.Length <= known.InstancesSize)
        {
            fixed (byte* data = instances) Rlgl.UpdateVertexBuffer(known.Instances, data, instances.Length, 0);
            return;
        }
        if (known.Instances != 0) Rlgl.UnloadVertexBuffer(known.Instances);
        Rlgl.EnableVertexArray(geometry);
        fixed (byte* data = instances) known.Instances = Rlgl.LoadVertexBuffer(data, instances.Length, true);
        known.InstancesSize = instances.Length;
        Describe(layout, stride);
        Rlgl.DisableVertexArray();
    }

    public override void DestroyGeometry(uint geometry)
    {
        if (!m_geometries.Remove(geometry, out var known)) return;
        Rlgl.UnloadVertexArray(geometry);
        Rlgl.UnloadVertexBuffer(known.Buffer);
        if (known.Indices != 0) Rlgl.UnloadVertexBuffer(known.Indices);
        if (known.Instances != 0) Rlgl.UnloadVertexBuffer(known.Instances);
    }

    public override uint CreateTexture(int width, int height, TextureFormat format, TextureFilter filter, bool repeat, ReadOnlySpan<byte> pixels)
    {
        Rlgl.ActiveTextureSlot(SpareSlot);
        var smooth = filter != TextureFilter.Point;
        var levels = 1;
        if (filter == TextureFilter.Smooth && format == TextureFormat.Rgba8 && width > 1 && height > 1)
        {
            levels = MipChain.Levels(width, height);
            if (pixels.Length == width * height * 4) pixels = MipChain.Of(pixels, width, height);
        }
        uint texture;
        fixed (byte* data = pixels) texture = Rlgl.LoadTexture(data, width, height, Format(format), levels);
        Rlgl.TextureParameters(texture, MinFilter, levels > 1 ? LinearMipLinear : smooth ? Linear : Nearest);
        Rlgl.TextureParameters(texture, MagFilter, smooth ? Linear : Nearest);
        Rlgl.TextureParameters(texture, WrapS, repeat ? Repeat : ClampToEdge);
        Rlgl.TextureParameters(texture, WrapT, repeat ? Repeat : ClampToEdge);
        return texture;
    }

    public override void UpdateTexture(uint texture, int x, int y, int width, int height, TextureFormat format, ReadOnlySpan<byte> pixels)
    {
        Rlgl.ActiveTextureSlot(SpareSlot);
        fixed (byte* data = pixels) Rlgl.UpdateTexture(texture, x, y, width, height, Format(format), data);
    }

    public override void DestroyTexture(uint texture) => Rlgl.UnloadTexture(texture);

    public override byte[] ReadTexture(uint texture, int width, int height)
    {
        var pixels = (byte*)Rlgl.ReadTexturePixels(texture, width, height, PixelFormat.UncompressedR8G8B8A8);
        if (pixels == null) return base.ReadTexture(texture, width, height);
        var copy = new ReadOnlySpan<byte>(pixels, width * height * 4).ToArray();
        Raylib.MemFree(pixels);
        return copy;
    }

    public override GpuTarget CreateTarget(int width, int height, bool color, bool depth)
    {
        var frame = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(frame);
        uint colors = 0, depths = 0;
        if (color)
        {
            colors = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
            Rlgl.TextureParameters(colors, MinFilter, Linear);
            Rlgl.TextureParameters(colors, MagFilter, Linear);
            Rlgl.TextureParameters(colors, WrapS, ClampToEdge);
            Rlgl.TextureParameters(colors, WrapT, ClampToEdge);
            Rlgl.FramebufferAttach(frame, colors, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        }
        if (depth)
        {
            depths = Rlgl.LoadTextureDepth(width, height, color);
            if (!color) CompareSmoothly(depths, width, height);
            var kind = color ? FramebufferAttachTextureType.Renderbuffer : FramebufferAttachTextureType.Texture2D;
            Rlgl.FramebufferAttach(frame, depths, FramebufferAttachType.Depth, kind, 0);
        }
        if (!Rlgl.FramebufferComplete(frame)) EngineLog.Error($"A target of {width} × {height} can't be drawn into.");
        Rlgl.DisableFramebuffer();
        return new GpuTarget(frame, colors, depths, width, height);
    }

    private static void CompareSmoothly(uint depths, int width, int height)
    {
        Rlgl.TextureParameters(depths, MinFilter, Linear);
        Rlgl.TextureParameters(depths, MagFilter, Linear);
        Rlgl.ActiveTextureSlot(SpareSlot);
        Rlgl.EnableTexture(depths);
        OpenGl.ShortenDepth(width, height);
        OpenGl.CompareDepth();
    }

    public override void DestroyTarget(GpuTarget target)
    {
        if (target.Color != 0) Rlgl.UnloadTexture(target.Color);
        // This also frees the target's depth buffer.
        Rlgl.UnloadFramebuffer(target.Id);
    }

    public override (uint Color, uint Depth) CreateCopies(int width, int height)
    {
        Rlgl.ActiveTextureSlot(SpareSlot);
        var color = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        var depth = Rlgl.LoadTextureDepth(width, height, false);
        foreach (var made in (ReadOnlySpan<uint>)[color, depth])
        {
            Rlgl.TextureParameters(made, MinFilter, made == color ? Linear : Nearest);
            Rlgl.TextureParameters(made, MagFilter, made == color ? Linear : Nearest);
            Rlgl.TextureParameters(made, WrapS, ClampToEdge);
            Rlgl.TextureParameters(made, WrapT, ClampToEdge);
        }
        return (color, depth);
    }

    public override void CopyTarget(uint color, uint depth, Rect area)
    {
        Rlgl.ActiveTextureSlot(SpareSlot);
        foreach (var copy in (ReadOnlySpan<uint>)[color, depth])
        {
            Rlgl.EnableTexture(copy);
            OpenGl.CopyDrawn((int)area.X, (int)area.Y, (int)area.Width, (int)area.Height);
        }
    }

    public override void CopyDepth(GpuTarget from, GpuTarget to, Rect area)
    {
        Rlgl.EnableFramebuffer(from.Id);
        Rlgl.ActiveTextureSlot(SpareSlot);
        Rlgl.EnableTexture(to.Depth);
        OpenGl.CopyDrawn((int)area.X, (int)area.Y, (int)area.Width, (int)area.Height, (int)area.X, (int)area.Y);
    }

    public override uint CreateShader(string vertex, string fragment)
    {
        fixed (byte* vs = Encoding.UTF8.GetBytes(vertex + '\0'))
        fixed (byte* fs = Encoding.UTF8.GetBytes(fragment + '\0'))
        {
            return Rlgl.LoadShaderCode((sbyte*)vs, (sbyte*)fs);
        }
    }

    public override int FindUniform(uint shader, string name)
    {
        fixed (byte* text = Encoding.UTF8.GetBytes(name + '\0')) return Rlgl.GetLocationUniform(shader, (sbyte*)text);
    }

    public override void Begin(GpuTarget? target, Rect area)
    {
        if (target == null) Rlgl.DisableFramebuffer();
        else Rlgl.EnableFramebuffer(target.Id);
        Rlgl.Viewport((int)area.X, (int)area.Y, (int)area.Width, (int)area.Height);
        Rlgl.DisableScissorTest();
        m_state = null;
        m_shader = 0;
    }

    public override void Clear(Color? color, bool depth)
    {
        Rlgl.ColorMask(color != null, color != null, color != null, color != null);
        if (depth) Rlgl.EnableDepthMask();
        else Rlgl.DisableDepthMask();
        var (r, g, b, a) = color?.ToBytes() ?? default;
        Rlgl.ClearColor(r, g, b, a);
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
        m_state = null;
    }

    public override void Clip(Rect? area)
    {
        if (area is not { } clip)
        {
            Rlgl.DisableScissorTest();
            return;
        }
        Rlgl.EnableScissorTest();
        Rlgl.Scissor((int)clip.X, (int)clip.Y, (int)clip.Width, (int)clip.Height);
    }

    public override void UseShader(uint shader)
    {
        if (m_shader == shader) return;
        m_shader = shader;
        Rlgl.EnableShader(shader);
    }

    public override void SetState(DrawState state)
    {
        if (m_state == state) return;
        m_state = state;
        if (state.TestDepth) Rlgl.EnableDepthTest();
        else Rlgl.DisableDepthTest();
        if (state.WriteDepth) Rlgl.EnableDepthMask();
        else Rlgl.DisableDepthMask();
        Rlgl.SetCullFace(CullFront);
        if (state.CullBack) Rlgl.EnableBackfaceCulling();
        else Rlgl.DisableBackfaceCulling();
        if (state.Blend == BlendMode.None)
        {
            Rlgl.DisableColorBlend();
            return;
        }
        Rlgl.EnableColorBlend();
        // Alpha adds up as coverage, so that pictures of see-through things can be laid over others.
        var add = state.Blend == BlendMode.Additive;
        if (state.Blend == BlendMode.Depth) Rlgl.SetBlendFactorsSeparate(0, 1, 0, 1, 0x8006, 0x8006);
        else Rlgl.SetBlendFactorsSeparate(0x0302, add ? 1 : 0x0303, 1, 0x0303, 0x8006, 0x8006);
        Rlgl.SetBlendMode(Raylib_cs.BlendMode.CustomSeparate);
        // When the blend mode changes, the library first draws what it has collected, with its own shader. So ours is set again.
        if (m_shader != 0) Rlgl.EnableShader(m_shader);
    }

    public override void SetTexture(int slot, int location, uint texture)
    {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        if (location >= 0) Rlgl.SetUniform(location, &slot, (int)ShaderUniformDataType.Int, 1);
    }

    public override void Set(int location, float value)
    {
        if (location >= 0) Rlgl.SetUniform(location, &value, (int)ShaderUniformDataType.Float, 1);
    }

    public override void Set(int location, int value)
    {
        if (location >= 0) Rlgl.SetUniform(location, &value, (int)ShaderUniformDataType.Int, 1);
    }

    public override void Set(int location, Vector4 value)
    {
        if (location >= 0) Rlgl.SetUniform(location, &value, (int)ShaderUniformDataType.Vec4, 1);
    }

    public override void Set(int location, in Matrix4x4 value)
    {
        // The library's matrices are the transpose of ours.
        if (location >= 0) Rlgl.SetUniformMatrix(location, Matrix4x4.Transpose(value));
    }

    public override void Set(int location, ReadOnlySpan<Vector4> values)
    {
        if (location < 0 || values.Length == 0) return;
        fixed (Vector4* data = values) Rlgl.SetUniform(location, data, (int)ShaderUniformDataType.Vec4, values.Length);
    }

    public override void Draw(uint geometry, int first, int count, int instances = 0)
    {
        Rlgl.EnableVertexArray(geometry);
        var known = m_geometries[geometry];
        if (known.IsWide && instances == 0) OpenGl.DrawWide(first, count);
        else if (known.IsWide) EngineLog.Warning($"A mesh of more than {MostIndices} corners can't be drawn as copies.");
        else if (known.Indices != 0 && instances == 0) Rlgl.DrawVertexArrayElements(first, count, null);
        else if (known.Indices != 0) Rlgl.DrawVertexArrayElementsInstanced(first, count, null, instances);
        else if (instances == 0) Rlgl.DrawVertexArray(first, count);
        else Rlgl.DrawVertexArrayInstanced(first, count, instances);
        Count(count, instances);
    }

    public override void DrawQuads(uint geometry, int firstQuad, int quadCount)
    {
        Rlgl.EnableVertexArray(geometry);
        if (m_quadIndices == 0) m_quadIndices = CreateQuadIndices();
        Rlgl.EnableVertexBufferElement(m_quadIndices);
        // Indices are 16 bits wide, so farther quads are reached by drawing from a later start.
        for (var done = 0; done < quadCount;)
        {
            if (firstQuad + done >= MostQuads)
            {
                EngineLog.Warning($"More than {MostQuads} quads in one buffer; the rest isn't drawn.");
                return;
            }
            var count = Math.Min(quadCount - done, MostQuads - firstQuad - done);
            Rlgl.DrawVertexArrayElements((firstQuad + done) * 6, count * 6, null);
            Count(count * 6, 0);
            done += count;
        }
    }

    private static PixelFormat Format(TextureFormat format) =>
        format == TextureFormat.RgbaHalf ? PixelFormat.UncompressedR16G16B16A16 : PixelFormat.UncompressedR8G8B8A8;

    private static uint CreateQuadIndices()
    {
        var indices = new ushort[MostQuads * 6];
        for (var quad = 0; quad < MostQuads; quad++)
        {
            var first = quad * 4;
            ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
            for (var i = 0; i < 6; i++) indices[quad * 6 + i] = (ushort)(first + corners[i]);
        }
        fixed (ushort* data = indices) return Rlgl.LoadVertexBufferElement(data, indices.Length * sizeof(ushort), false);
    }

    private static void Fill(uint array, Geometry geometry, ReadOnlySpan<byte> vertices)
    {
        Rlgl.EnableVertexArray(array);
        // Room to grow spares dynamic buffers from being made anew every few frames.
        var size = geometry.Dynamic ? vertices.Length + vertices.Length / 2 : vertices.Length;
        fixed (byte* data = vertices) geometry.Buffer = Rlgl.LoadVertexBuffer(geometry.Dynamic ? null : data, Math.Max(size, 4), geometry.Dynamic);
        geometry.Size = size;
        Describe(geometry.Layout, geometry.Stride);
        Rlgl.DisableVertexArray();
        if (geometry.Dynamic && vertices.Length > 0)
        {
            fixed (byte* data = vertices) Rlgl.UpdateVertexBuffer(geometry.Buffer, data, vertices.Length, 0);
        }
    }

    private static void AddIndices(uint array, Geometry geometry, ReadOnlySpan<int> indices, bool isWide)
    {
        Rlgl.EnableVertexArray(array);
        geometry.IsWide = isWide;
        if (isWide)
        {
            fixed (int* data = indices) geometry.Indices = Rlgl.LoadVertexBufferElement(data, indices.Length * sizeof(int), false);
        }
        else
        {
            var small = new ushort[indices.Length];
            for (var i = 0; i < small.Length; i++) small[i] = (ushort)indices[i];
            fixed (ushort* data = small) geometry.Indices = Rlgl.LoadVertexBufferElement(data, small.Length * sizeof(ushort), false);
        }
        Rlgl.DisableVertexArray();
    }

    private static void Describe(ReadOnlySpan<VertexAttribute> layout, int stride)
    {
        foreach (var attribute in layout)
        {
            var location = (uint)attribute.Location;
            var type = attribute.Format switch { NumberFormat.Byte => UnsignedByte, NumberFormat.Direction => TenBitsEach, _ => Float };
            Rlgl.SetVertexAttribute(location, attribute.Components, type, type != Float, stride, attribute.Offset);
            Rlgl.EnableVertexAttribute(location);
            if (attribute.PerInstance) Rlgl.SetVertexAttributeDivisor(location, 1);
        }
    }

    [StructLayout(LayoutKind.Auto)]
    private sealed class Geometry
    {
        public required VertexAttribute[] Layout;
        public int Stride;
        public bool Dynamic;
        public uint Buffer;
        public int Size;
        public uint Indices;

        /// <summary>True if there are too many corners for 16-bit indices.</summary>
        public bool IsWide;
        public uint Instances;
        public int InstancesSize;
    }
}
