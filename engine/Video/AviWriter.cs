/*
 * Collects JPEG pictures and their sound in memory and builds a whole AVI file from them in
 * ToArray. Each frame gives a picture chunk and, if there is a rate, a sound chunk behind it, with
 * an index entry for each. The headers hold the number of frames and the length of the sound, so
 * they are made from the finished list.
 */
using System.Text;

namespace Quarry.Engine.Video;

/// <summary>Writes films as <see cref="VideoClip"/> reads them, and as any other player does, too.</summary>
/// <param name="rate">Sound frames a second; 0 without sound.</param>
public sealed class AviWriter(int width, int height, int picturesPerSecond, int rate = 0, int channels = 1)
{
    private readonly List<(byte[] Picture, byte[] Sound)> m_frames = [];

    /// <param name="jpeg">The picture.</param>
    /// <param name="sound">What is heard while it is shown.</param>
    public void Add(byte[] jpeg, ReadOnlySpan<short> sound = default) =>
        m_frames.Add((jpeg, System.Runtime.InteropServices.MemoryMarshal.AsBytes(sound).ToArray()));

    public byte[] ToArray()
    {
        var (index, frames) = (new MemoryStream(), new MemoryStream());
        foreach (var (picture, sound) in m_frames)
        {
            AddChunk("00dc", picture);
            if (rate > 0) AddChunk("01wb", sound);
        }
        // The order of the streams matters: pictures are stream 0 and sound is stream 1, as the
        // chunk names 00dc and 01wb say.
        var headers = List("hdrl", [Chunk("avih", Header()), List("strl", PictureStream()),
            .. rate > 0 ? [List("strl", SoundStream())] : Array.Empty<byte[]>()]);
        return Chunk("RIFF", [.. "AVI "u8, .. headers, .. List("movi", frames.ToArray()), .. Chunk("idx1", index.ToArray())]);

        // The entry must be written before the chunk, because its position comes from the length
        // of frames so far. The first chunk is at 4; if it holds 5 bytes, it takes 8 + 5 + 1, and
        // the next is at 18.
        void AddChunk(string kind, byte[] data)
        {
            // The index counts positions from the name of the list, which lies 4 bytes before its content.
            index.Write([.. Encoding.ASCII.GetBytes(kind), .. Numbers(16, (int)frames.Length + 4, data.Length)]);
            frames.Write(Chunk(kind, data));
        }
    }

    private static byte[] List(string kind, params byte[][] parts) => Chunk("LIST", [.. Encoding.ASCII.GetBytes(kind), .. parts.SelectMany(p => p)]);

    /// <summary>
    /// The size leaves out the zero byte that fills up odd content. AviReader skips that byte by
    /// the same rule.
    /// </summary>
    private static byte[] Chunk(string kind, byte[] data) =>
        [.. Encoding.ASCII.GetBytes(kind), .. BitConverter.GetBytes(data.Length), .. data, .. new byte[data.Length % 2]];

    private static byte[] Numbers(params ReadOnlySpan<int> numbers) => System.Runtime.InteropServices.MemoryMarshal.AsBytes(numbers).ToArray();

    /// <summary>
    /// Packs two 16-bit values into one number, the low one first in the file: Pair(1, 24) is
    /// 0x180001. A negative low value would overwrite the high half.
    /// </summary>
    private static int Pair(int low, int high) => low | high << 16;

    /// <summary>
    /// Begins with the microseconds for each picture in whole numbers: 30 pictures a second give
    /// 33333.
    /// </summary>
    private byte[] Header() =>
        Numbers(1_000_000 / picturesPerSecond, 0, 0, 0x110, m_frames.Count, 0, rate > 0 ? 2 : 1, 1 << 20, width, height, 0, 0, 0, 0);

    private byte[][] PictureStream() =>
    [
        Chunk("strh", [.. "vidsMJPG"u8, .. Numbers(0, 0, 0, 1, picturesPerSecond, 0, m_frames.Count, 1 << 20, -1, 0, 0, Pair(width, height))]),
        Chunk("strf", [.. Numbers(40, width, height, Pair(1, 24)), .. "MJPG"u8, .. Numbers(width * height * 3, 0, 0, 0, 0)]),
    ];

    private byte[][] SoundStream()
    {
        var size = channels * sizeof(short);
        // Counts sound frames, not bytes: with 2 channels a frame takes 4 bytes, so 1600 bytes are
        // 400 frames.
        var length = m_frames.Sum(f => f.Sound.Length) / size;
        return
        [
            Chunk("strh", [.. "auds"u8, .. Numbers(0, 0, 0, 0, size, rate * size, 0, length, 1 << 16, -1, size, 0, 0)]),
            Chunk("strf", Numbers(Pair(1, channels), rate, rate * size, Pair(size, 16))),
        ];
    }
}
