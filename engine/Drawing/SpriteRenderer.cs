using System.Numerics;
using Quarry.Engine.Ui;

namespace Quarry.Engine.Drawing;

/// <summary>A picture that stands in the world, facing against its object's forward axis like a poster on a wall.</summary>
public sealed class SpriteRenderer : Renderer
{
    private static readonly int s_colorId = Shader.Id("_BaseColor");

    private Mesh? m_mesh;
    private Material? m_painted;
    private Material? m_paintedFrom;

    [Authored]
    public Sprite? Sprite
    {
        get;
        set
        {
            field = value;
            Forget();
        }
    }

    [Authored] public Color Color { get; set; } = Color.White;

    [Authored(Meaning = "Width and height in units; 0 0 for the sprite's own size")]
    public Vector2 Size
    {
        get;
        set
        {
            field = value;
            m_mesh = null;
        }
    }

    [Authored(Meaning = "Margins of the sprite, in its pixels, that keep their size when it is stretched")]
    public Margins Border
    {
        get;
        set
        {
            field = value;
            m_mesh = null;
        }
    }

    [Authored] public float PixelsPerUnit { get; set; } = 100;

    [Authored(Meaning = "The point of the picture that lies at the object's place, 0 to 1 from the lower left")]
    public Vector2 Pivot { get; set; } = new(0.5f);

    [Authored(Meaning = "Higher numbers are drawn over lower ones")]
    public int Order { get; set; }

    public Vector2 DrawnSize => Size != Vector2.Zero || Sprite == null ? Size : new Vector2(Sprite.Width, Sprite.Height) / PixelsPerUnit;

    public override Bounds Bounds => Sprite == null ? default : ToWorld((m_mesh ??= Build(Sprite)).Bounds, Transform.WorldMatrix);

    public override void Collect(DrawList list)
    {
        if (Sprite == null || Color.A <= 0) return;
        // The material is copied before this sprite's picture is set, since others use the shared one.
        if (m_painted == null || m_paintedFrom != SharedMaterial(0))
        {
            m_paintedFrom = SharedMaterial(0);
            m_painted = m_paintedFrom?.Clone()
                ?? new Material(Shader.Find("Unlit"), "Sprite") { Blend = BlendMode.Alpha, DoubleSided = true, CastsShadows = false };
            m_painted.SetTexture("_MainTex", Sprite.Texture);
            m_painted.Order = Order;
        }
        m_painted.Set(s_colorId, Color.ToVector());
        list.Add(this, m_mesh ??= Build(Sprite), 0, m_painted, Transform.WorldMatrix);
    }

    /// <summary>The material that is really drawn with, after the first frame.</summary>
    public Material? DrawnMaterial => m_painted;

    private void Forget()
    {
        m_mesh = null;
        m_painted = null;
    }

    private Mesh Build(Sprite sprite)
    {
        var size = DrawnSize;
        var (low, high) = (-Pivot * size, (Vector2.One - Pivot) * size);
        var (picture, border) = (new Vector2(sprite.Width, sprite.Height), Border);
        // Margins of a sprite drawn too small for them share the room.
        var corners = new Vector2(border.Left + border.Right, border.Top + border.Bottom) / PixelsPerUnit;
        var fit = Vector2.Min(size / Vector2.Max(corners, new Vector2(1e-4f)), Vector2.One) / PixelsPerUnit;
        float[] x = [low.X, low.X + border.Left * fit.X, high.X - border.Right * fit.X, high.X];
        float[] y = [low.Y, low.Y + border.Bottom * fit.Y, high.Y - border.Top * fit.Y, high.Y];
        float[] u = [0, border.Left / picture.X, 1 - border.Right / picture.X, 1];
        float[] v = [1, 1 - border.Bottom / picture.Y, border.Top / picture.Y, 0];
        var (positions, uvs, indices) = (new List<Vector3>(), new List<Vector2>(), new List<int>());
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                if (x[column + 1] - x[column] < 1e-5f || y[row + 1] - y[row] < 1e-5f) continue;
                var first = positions.Count;
                foreach (var (i, j) in (ReadOnlySpan<(int, int)>)[(column, row), (column, row + 1), (column + 1, row + 1), (column + 1, row)])
                {
                    positions.Add(new Vector3(x[i], y[j], 0));
                    uvs.Add(new Vector2(u[i], v[j]));
                }
                indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
            }
        }
        var mesh = new Mesh { Name = "Sprite", Positions = [.. positions], Uvs = [.. uvs], Indices = [.. indices] };
        mesh.Apply();
        return mesh;
    }
}
