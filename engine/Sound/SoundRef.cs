using System.Security.Cryptography;
using System.Text;

namespace Quarry.Engine.Sound;

/// <summary>Names a sound event in scenes and data, where it is written as the event's path: "event:/UI/Click".</summary>
public readonly record struct SoundRef
{
    private const string Start = "event:/";

    public SoundRef(string path)
    {
        Path = path;
        Id = path.Length == 0 ? default : new Guid(MD5.HashData(Encoding.UTF8.GetBytes(path)));
    }

    public string Path => field ?? "";

    /// <summary>The same on every machine.</summary>
    public Guid Id { get; }

    /// <summary>True when no sound was chosen.</summary>
    public bool IsEmpty => Id == default;

    public static SoundRef Parse(string text) =>
        text.Length == 0 || text.StartsWith(Start, StringComparison.Ordinal) ? new SoundRef(text)
            : throw new FormatException($"\"{text}\" should begin with {Start}");

    public override string ToString() => Id.ToString();
}
