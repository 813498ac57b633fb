using System.Numerics;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Quarry.Engine.Drawing;

/// <summary>
/// A program for the card. Its text names the values that materials can set: every uniform that begins with "_".
/// </summary>
public sealed partial class Shader
{
    private static readonly Dictionary<string, Shader> s_loaded = [];
    private static readonly Dictionary<string, int> s_ids = [];
    private static readonly Dictionary<string, Vector4> s_globals = [];

    private readonly uint m_program;
    private readonly string[] m_defines;
    private readonly bool m_hasPlain;
    private Shader? m_skinned;
    private Shader? m_plain;
    private readonly Dictionary<string, int> m_locations = [];

    private Shader(string name, string[] defines)
    {
        Name = name;
        m_defines = defines;
        var source = Resolve(ReadText(name));
        var head = "#version 330 core\n" + string.Concat(defines.Select(d => $"#define {d}\n"));
        // Soft shadows cost a graphics card next to nothing, but take a fifth of the frame where the processor draws.
        if (!GpuFacts.IsSoftware(Gpu.Current.Facts.Name)) head += "#define SOFT_SHADOWS\n";
        var split = source.Split("//@fragment", 2);
        m_program = Gpu.Current.CreateShader(head + "#define VERTEX\n" + split[0], head + "#define FRAGMENT\n" + split[1]);
        m_hasPlain = source.Contains("#ifdef PLAIN", StringComparison.Ordinal);
        Properties = [.. UniformPattern().Matches(source).DistinctBy(m => m.Groups["name"].Value).Select(ToProperty)];
    }

    public string Name { get; }

    internal ShaderProperty[] Properties { get; }

    /// <summary>A number for a value's name, the same for the whole run.</summary>
    public static int Id(string property)
    {
        if (!s_ids.TryGetValue(property, out var id)) s_ids[property] = id = s_ids.Count;
        return id;
    }

    public static Shader Find(string name, params string[] defines)
    {
        var key = KeyOf(name, defines);
        return s_loaded.TryGetValue(key, out var known) ? known : s_loaded[key] = new Shader(name, defines);
    }

    /// <summary>What a value is for all materials that have none of their own for it.</summary>
    public static void SetGlobal(string property, Vector4 value)
    {
        s_globals[property] = value;
        foreach (var shader in s_loaded.Values)
        {
            foreach (var known in shader.Properties)
            {
                if (known.Name == property) known.Default = value;
            }
        }
    }

    public static Vector4 GetGlobal(string property) => s_globals.GetValueOrDefault(property);

    /// <summary>If set, collects the name of every program that is drawn with, in the form that <see cref="Prepare"/> takes.</summary>
    public static HashSet<string>? Used { get; set; }

    /// <summary>Compiles a program ahead of its first use, such as "Lit+SKINNED".</summary>
    public static void Prepare(string variant)
    {
        var parts = variant.Split('+');
        Find(parts[0], parts[1..]);
    }

    public bool Has(int id)
    {
        foreach (var property in Properties)
        {
            if (property.Id == id) return true;
        }
        return false;
    }

    /// <summary>The same program for meshes with bones.</summary>
    internal Shader Skinned => m_skinned ??= Find(Name, [.. m_defines, "SKINNED"]);

    /// <summary>A variant for materials without a texture, or null. Without a graphics card it takes half the time.</summary>
    internal Shader? Plain => m_hasPlain ? m_plain ??= Find(Name, [.. m_defines, "PLAIN"]) : null;

    /// <summary>The last camera pass for which the frame's values were handed over.</summary>
    internal int Pass { get; set; }

    internal void Use()
    {
        Used?.Add(KeyOf(Name, m_defines));
        Gpu.Current.UseShader(m_program);
    }

    internal int Location(string uniform)
    {
        if (!m_locations.TryGetValue(uniform, out var location)) m_locations[uniform] = location = Gpu.Current.FindUniform(m_program, uniform);
        return location;
    }

    internal static void Reset()
    {
        s_loaded.Clear();
        s_globals.Clear();
    }

    /// <summary>Called in every frame, so the usual case without variants makes no new string.</summary>
    private static string KeyOf(string name, string[] defines) => defines.Length == 0 ? name : $"{name}+{string.Join('+', defines)}";

    private ShaderProperty ToProperty(Match match)
    {
        var name = match.Groups["name"].Value;
        var numbers = match.Groups["default"].Value.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(n => float.Parse(n, System.Globalization.CultureInfo.InvariantCulture)).ToArray();
        var fallback = numbers.Length switch
        {
            0 => Vector4.Zero,
            1 => new Vector4(numbers[0]),
            _ => new Vector4(numbers[0], numbers[1], numbers.ElementAtOrDefault(2), numbers.ElementAtOrDefault(3)),
        };
        return new ShaderProperty(Id(name), name, match.Groups["type"].Value, Gpu.Current.FindUniform(m_program, name),
            s_globals.GetValueOrDefault(name, fallback));
    }

    private static string Resolve(string text) => IncludePattern().Replace(text, m => Resolve(ReadText(m.Groups[1].Value)));

    private static string ReadText(string name)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream("Shaders/" + name + ".glsl")
            ?? throw new FileNotFoundException($"There is no shader \"{name}\".");
        return new StreamReader(stream).ReadToEnd();
    }

    [GeneratedRegex(@"^uniform (?<type>\w+) (?<name>_\w+);[ \t]*(// = (?<default>[-\d. ]+))?", RegexOptions.Multiline)]
    private static partial Regex UniformPattern();

    [GeneratedRegex(@"^#include (\w+)", RegexOptions.Multiline)]
    private static partial Regex IncludePattern();
}

internal sealed class ShaderProperty(int id, string name, string type, int location, Vector4 fallback)
{
    public int Id { get; } = id;

    public string Name { get; } = name;

    public string Type { get; } = type;

    public int Location { get; } = location;

    public Vector4 Default { get; set; } = fallback;

    public bool IsTexture => Type == "sampler2D";
}
