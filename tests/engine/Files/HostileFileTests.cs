using System.Text;
using Newtonsoft.Json.Linq;
using Quarry.Engine.Animation;
using Quarry.Engine.Drawing;
using Quarry.Engine.Sound;

namespace Quarry.Engine.Tests.Files;

/// <summary>Sounds, pictures and movements may come from the net. Whatever is in them, the game goes on and keeps its memory.</summary>
public class HostileFileTests
{
    private static readonly byte[] s_sound = WaveFile.Write(new float[4000], channels: 1, rate: 8000);
    private static readonly byte[] s_png = new Picture(16, 16, new byte[1024]).ToPng();
    private static readonly byte[] s_jpeg = new Picture(16, 16, new byte[1024]).ToJpeg();

    public static TheoryData<string, Type, string, byte[]> Bombs => new()
    {
        { "samples without end", typeof(AudioClip), ".wav", With(s_sound, 40, [0, 0, 0, 0xFF]) },
        { "20,000 x 20,000", typeof(Texture), ".png", With(s_png, 16, [0, 0, 0x4E, 0x20, 0, 0, 0x4E, 0x20]) },
        { "its size behind another chunk", typeof(Texture), ".png", [.. s_png[..8], 0, 0, 0, 8, .. "CgBI"u8, 0, 0, 0, 9, 0, 0, 0, 9, 0, 0, 0, 0, .. With(s_png, 16, [0, 0, 0x4E, 0x20, 0, 0, 0x4E, 0x20])[8..]] },
        { "60,000 x 60,000", typeof(Texture), ".jpg", With(s_jpeg, s_jpeg.AsSpan().IndexOf((byte[])[0xFF, 0xC0]) + 5, [0xEA, 0x60, 0xEA, 0x60]) },
        { "a key in a hundred days", typeof(AnimationClip), ".glb", Movement(end: 10_000_000) },
    };

    [Theory]
    [MemberData(nameof(Bombs))]
    public void A_small_file_that_fills_the_memory_is_refused(string what, Type type, string extension, byte[] file)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Throws<InvalidDataException>(() => Read(type, extension, file));
        Assert.True(GC.GetAllocatedBytesForCurrentThread() - before < 10_000_000, what);
    }

    [Fact]
    public void The_same_files_unspoilt_are_read()
    {
        Assert.Equal(0.5f, ((AudioClip)Read(typeof(AudioClip), ".wav", s_sound)).Length);
        Assert.Equal(16, ((Texture)Read(typeof(Texture), ".png", s_png)).Width);
        Assert.Equal(16, ((Texture)Read(typeof(Texture), ".jpg", s_jpeg)).Width);
        Assert.Equal(2, ((AnimationClip)Read(typeof(AnimationClip), ".glb", Movement(end: 2))).Length);
    }

    private static object Read(Type type, string extension, byte[] file)
    {
        GameLoop.Reset();
        return AssetFormats.Find(type, extension)!(new AssetSource("Net/Hostile", extension, file));
    }

    private static byte[] With(byte[] file, int at, byte[] damage) => [.. file[..at], .. damage, .. file[(at + damage.Length)..]];

    /// <summary>A model file with nothing but one bone that moves from one key to the next.</summary>
    private static byte[] Movement(float end)
    {
        float[] data = [0, end, 0, 0, 0, 1, 1, 1];
        var json = JObject.FromObject(new
        {
            asset = new { version = "2.0" },
            nodes = new[] { new { name = "Bone" } },
            animations = new[] { new { channels = new[] { new { sampler = 0, target = new { node = 0, path = "translation" } } }, samplers = new[] { new { input = 0, output = 1 } } } },
            accessors = new object[]
            {
                new { bufferView = 0, componentType = 5126, type = "SCALAR", count = 2, min = new[] { 0f }, max = new[] { end } },
                new { bufferView = 1, componentType = 5126, type = "VEC3", count = 2 },
            },
            bufferViews = new[] { new { buffer = 0, byteOffset = 0, byteLength = 8 }, new { buffer = 0, byteOffset = 8, byteLength = 24 } },
            buffers = new[] { new { byteLength = 32 } },
        }).ToString(Newtonsoft.Json.Formatting.None);
        json = json.PadRight((json.Length + 3) / 4 * 4);
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        foreach (var number in (int[])[0x46546C67, 2, 28 + json.Length + 32, json.Length, 0x4E4F534A]) writer.Write(number);
        writer.Write(Encoding.ASCII.GetBytes(json));
        writer.Write(32);
        writer.Write(0x004E4942);
        foreach (var number in data) writer.Write(number);
        return file.ToArray();
    }
}
