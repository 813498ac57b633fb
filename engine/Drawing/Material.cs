using System.Numerics;

namespace Quarry.Engine.Drawing;

/// <summary>
/// A shader with values for its properties. Shared by whoever refers to it; <see cref="Clone"/> makes one to change alone.
/// Values that the shader doesn't know are ignored.
/// </summary>
public sealed class Material
{
    private readonly List<(int Id, Vector4 Value)> m_values = [];
    private readonly List<(int Id, Texture Texture)> m_textures = [];
    private readonly Dictionary<string, Vector4[]> m_lists = [];
    private (Shader? Shader, int Version, Shader Variant) m_variant;
    private Material? m_front;

    public Material(Shader shader, string name = "")
    {
        Shader = shader;
        Name = name;
    }

    /// <summary>A copy's name begins with that of its source: some are found by it.</summary>
    public string Name { get; set; }

    public Shader Shader { get; set; }

    public BlendMode Blend { get; set; }

    public bool DoubleSided { get; set; }

    /// <summary>Later numbers are drawn over earlier ones, within the opaque and within the see-through ones.</summary>
    public int Order { get; set; }

    public bool CastsShadows { get; set; } = true;

    /// <summary>The only part of the picture that it paints, from -1 to 1.</summary>
    internal Rect Area { get; set; } = DrawList.Everywhere;

    /// <summary>Painted over whatever is in front of it.</summary>
    public bool IgnoresDepth { get; set; }

    /// <summary>While it is see-through, only its nearest faces are seen: a lorry of glass, but not its wheels through its body.</summary>
    public bool HidesInside { get; set; }

    /// <summary>How often each thing is drawn in one go; the shader tells the copies apart. 0 for once.</summary>
    public int Copies { get; set; }

    /// <summary>Grows with every change.</summary>
    internal int Version { get; private set; }

    public static Material Lit(Color color, string name = "")
    {
        var made = new Material(Shader.Find("Lit"), name);
        made.SetColor("_BaseColor", color);
        return made;
    }

    public bool Has(string property) => Shader.Has(Shader.Id(property));

    public void SetFloat(string property, float value) => Set(Shader.Id(property), new Vector4(value));

    public void SetColor(string property, Color value) => Set(Shader.Id(property), value.ToVector());

    public void SetVector(string property, Vector4 value) => Set(Shader.Id(property), value);

    /// <summary>For uniforms that are arrays. The array stays the caller's, who may change it in place.</summary>
    public void SetVectors(string property, Vector4[] values) => m_lists[property] = values;

    public void SetTexture(string property, Texture? value)
    {
        var id = Shader.Id(property);
        if (!Shader.Has(id)) return;
        Version++;
        var at = 0;
        while (at < m_textures.Count && m_textures[at].Id != id) at++;
        if (value == null)
        {
            if (at < m_textures.Count) m_textures.RemoveAt(at);
        }
        else if (at < m_textures.Count)
        {
            m_textures[at] = (id, value);
        }
        else
        {
            m_textures.Add((id, value));
        }
    }

    public float GetFloat(string property) => Get(Shader.Id(property)).X;

    public Color GetColor(string property)
    {
        var value = Get(Shader.Id(property));
        return new Color(value.X, value.Y, value.Z, value.W);
    }

    public Vector4 GetVector(string property) => Get(Shader.Id(property));

    public Texture? GetTexture(string property) => FindTexture(Shader.Id(property));

    public Material Clone()
    {
        var copy = new Material(Shader, Name)
        {
            Blend = Blend,
            DoubleSided = DoubleSided,
            Order = Order,
            CastsShadows = CastsShadows,
            IgnoresDepth = IgnoresDepth,
            HidesInside = HidesInside,
            Copies = Copies,
        };
        copy.m_values.AddRange(m_values);
        copy.m_textures.AddRange(m_textures);
        foreach (var (name, values) in m_lists) copy.m_lists[name] = values;
        return copy;
    }

    public void Set(int id, Vector4 value)
    {
        if (!Shader.Has(id)) return;
        Version++;
        for (var i = 0; i < m_values.Count; i++)
        {
            if (m_values[i].Id != id) continue;
            m_values[i] = (id, value);
            return;
        }
        m_values.Add((id, value));
    }

    /// <summary>Marks where its nearest faces are, before it is drawn itself.</summary>
    internal Material Front
    {
        get
        {
            if (m_front != null) return m_front;
            m_front = Clone();
            m_front.Blend = BlendMode.Depth;
            return m_front;
        }
    }

    /// <summary>The shader, or a leaner one that shows this material just the same.</summary>
    internal Shader Variant
    {
        get
        {
            if (m_variant.Shader != Shader || m_variant.Version != Version)
            {
                m_variant = (Shader, Version, Shader.Plain is { } plain && IsEnough(plain) ? plain : Shader);
            }
            return m_variant.Variant;
        }
    }

    /// <summary>True if the simpler shader shows this material alike: every value that only the full one knows is at its default.</summary>
    private bool IsEnough(Shader plain)
    {
        foreach (var property in plain.Properties)
        {
            if (property.Location >= 0) continue;
            if (FindTexture(property.Id) != null || (Find(property.Id) is { } value && value != property.Default)) return false;
        }
        return true;
    }

    /// <summary>Hands all values to the card; textures take slots from the given one on.</summary>
    internal void Apply(int firstSlot, Shader? variant = null)
    {
        var gpu = Gpu.Current;
        gpu.Batches++;
        foreach (var property in (variant ?? Shader).Properties)
        {
            if (property.IsTexture)
            {
                gpu.SetTexture(firstSlot++, property.Location, (FindTexture(property.Id) ?? Texture.White).Id);
                continue;
            }
            var value = Find(property.Id) ?? property.Default;
            if (property.Type == "float") gpu.Set(property.Location, value.X);
            else gpu.Set(property.Location, value);
        }
        foreach (var (name, values) in m_lists) gpu.Set((variant ?? Shader).Location(name), values);
    }

    private Vector4 Get(int id)
    {
        if (Find(id) is { } value) return value;
        foreach (var property in Shader.Properties)
        {
            if (property.Id == id) return property.Default;
        }
        return default;
    }

    private Vector4? Find(int id)
    {
        foreach (var (known, value) in m_values)
        {
            if (known == id) return value;
        }
        return null;
    }

    private Texture? FindTexture(int id)
    {
        foreach (var (known, texture) in m_textures)
        {
            if (known == id) return texture;
        }
        return null;
    }
}
