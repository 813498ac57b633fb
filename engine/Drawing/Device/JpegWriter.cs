namespace Quarry.Engine.Drawing;

/// <summary>Writes a picture as JPEG: plain, all colours at full resolution, opacity dropped.</summary>
internal sealed class JpegWriter
{
    // How coarsely each wave of a block may be kept, at quality 50.
    private static readonly byte[] s_brightSteps =
    [
        16, 11, 10, 16, 24, 40, 51, 61, 12, 12, 14, 19, 26, 58, 60, 55, 14, 13, 16, 24, 40, 57, 69, 56, 14, 17, 22, 29, 51, 87, 80, 62,
        18, 22, 37, 56, 68, 109, 103, 77, 24, 35, 55, 64, 81, 104, 113, 92, 49, 64, 78, 87, 103, 121, 120, 101, 72, 92, 95, 98, 112, 100, 103, 99,
    ];
    private static readonly byte[] s_colorSteps =
    [
        17, 18, 24, 47, 99, 99, 99, 99, 18, 21, 26, 66, 99, 99, 99, 99, 24, 26, 56, 99, 99, 99, 99, 99, 47, 66, 99, 99, 99, 99, 99, 99,
        99, 99, 99, 99, 99, 99, 99, 99, 99, 99, 99, 99, 99, 99, 99, 99, 99, 99, 99, 99, 99, 99, 99, 99, 99, 99, 99, 99, 99, 99, 99, 99,
    ];

    // The format's usual code lengths. One table for all waves keeps the file simple at a few percent of its size.
    private static readonly byte[] s_levelCounts = [0, 1, 5, 1, 1, 1, 1, 1, 1, 0, 0, 0, 0, 0, 0, 0];
    private static readonly byte[] s_levelValues = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11];
    private static readonly byte[] s_waveCounts = [0, 2, 1, 3, 3, 2, 4, 3, 5, 5, 4, 4, 0, 0, 1, 125];
    private static readonly byte[] s_waveValues = Convert.FromHexString(
        "01020300041105122131410613516107227114328191A1082342B1C11552D1F02433627282090A161718191A25262728292A3435363738393A43444546474849" +
        "4A535455565758595A636465666768696A737475767778797A838485868788898A92939495969798999AA2A3A4A5A6A7A8A9AAB2B3B4B5B6B7B8B9BAC2C3C4C5" +
        "C6C7C8C9CAD2D3D4D5D6D7D8D9DAE1E2E3E4E5E6E7E8E9EAF1F2F3F4F5F6F7F8F9FA");

    private static readonly int[] s_zigzag = ZigZag();
    private static readonly float[] s_waves = Waves();
    private static readonly (int Code, int Length)[] s_levelCodes = Codes(s_levelCounts, s_levelValues);
    private static readonly (int Code, int Length)[] s_waveCodes = Codes(s_waveCounts, s_waveValues);

    private readonly MemoryStream m_file = new();
    private int m_bits;
    private int m_bitCount;

    public static byte[] Write(Picture picture, int quality) => new JpegWriter().Build(picture, quality);

    private byte[] Build(Picture picture, int quality)
    {
        quality = Math.Clamp(quality, 1, 100);
        var scale = quality < 50 ? 5000 / quality : 200 - quality * 2;
        byte[][] steps = [Scaled(s_brightSteps, scale), Scaled(s_colorSteps, scale)];
        WriteHead(picture, steps);

        var last = new int[3];
        var planes = new float[3][] { new float[64], new float[64], new float[64] };
        for (var y = 0; y < picture.Height; y += 8)
        {
            for (var x = 0; x < picture.Width; x += 8)
            {
                ReadBlock(picture, x, y, planes);
                for (var plane = 0; plane < 3; plane++) last[plane] = WriteBlock(planes[plane], steps[Math.Min(plane, 1)], last[plane]);
            }
        }
        // The last byte is filled up with ones.
        Put(0x7F, 7);
        Marker(0xD9);
        return m_file.ToArray();
    }

    private void WriteHead(Picture picture, byte[][] steps)
    {
        Marker(0xD8);
        Segment(0xE0, [.. "JFIF\0"u8, 1, 1, 0, 0, 1, 0, 1, 0, 0]);
        for (var table = 0; table < 2; table++) Segment(0xDB, [(byte)table, .. s_zigzag.Select(i => steps[table][i])]);
        Segment(0xC0,
        [
            8, (byte)(picture.Height >> 8), (byte)picture.Height, (byte)(picture.Width >> 8), (byte)picture.Width,
            3, 1, 0x11, 0, 2, 0x11, 1, 3, 0x11, 1,
        ]);
        Segment(0xC4, [0x00, .. s_levelCounts, .. s_levelValues]);
        Segment(0xC4, [0x10, .. s_waveCounts, .. s_waveValues]);
        Segment(0xDA, [3, 1, 0, 2, 0, 3, 0, 0, 63, 0]);
    }

    /// <summary>Brightness and two colour differences of 8 × 8 pixels; past the edge the last ones go on.</summary>
    private static void ReadBlock(Picture picture, int left, int top, float[][] planes)
    {
        for (var i = 0; i < 64; i++)
        {
            var (x, y) = (Math.Min(left + i % 8, picture.Width - 1), Math.Min(top + i / 8, picture.Height - 1));
            var at = (y * picture.Width + x) * 4;
            var (r, g, b) = ((float)picture.Pixels[at], (float)picture.Pixels[at + 1], (float)picture.Pixels[at + 2]);
            planes[0][i] = 0.299f * r + 0.587f * g + 0.114f * b - 128;
            planes[1][i] = -0.168736f * r - 0.331264f * g + 0.5f * b;
            planes[2][i] = 0.5f * r - 0.418688f * g - 0.081312f * b;
        }
    }

    /// <returns>The block's mean, from which the next one counts.</returns>
    private int WriteBlock(float[] block, byte[] steps, int lastLevel)
    {
        Span<float> rows = stackalloc float[64];
        Span<int> values = stackalloc int[64];
        for (var v = 0; v < 8; v++)
        {
            for (var x = 0; x < 8; x++)
            {
                var sum = 0f;
                for (var y = 0; y < 8; y++) sum += block[y * 8 + x] * s_waves[v * 8 + y];
                rows[v * 8 + x] = sum;
            }
        }
        for (var i = 0; i < 64; i++)
        {
            var from = s_zigzag[i];
            var sum = 0f;
            for (var x = 0; x < 8; x++) sum += rows[from / 8 * 8 + x] * s_waves[from % 8 * 8 + x];
            values[i] = (int)MathF.Round(sum / steps[from]);
        }
        WriteValue(s_levelCodes, 0, values[0] - lastLevel);
        var zeros = 0;
        for (var i = 1; i < 64; i++)
        {
            if (values[i] == 0)
            {
                zeros++;
                continue;
            }
            for (; zeros > 15; zeros -= 16) Put(s_waveCodes[0xF0]);
            WriteValue(s_waveCodes, zeros, values[i]);
            zeros = 0;
        }
        if (zeros > 0) Put(s_waveCodes[0]);
        return values[0];
    }

    private void WriteValue((int, int)[] codes, int zeros, int value)
    {
        var size = 32 - System.Numerics.BitOperations.LeadingZeroCount((uint)Math.Abs(value));
        Put(codes[zeros << 4 | size]);
        if (size > 0) Put((value < 0 ? value - 1 : value) & (1 << size) - 1, size);
    }

    private void Put((int Code, int Length) code) => Put(code.Code, code.Length);

    private void Put(int value, int count)
    {
        m_bits = m_bits << count | value;
        m_bitCount += count;
        while (m_bitCount >= 8)
        {
            m_bitCount -= 8;
            var next = (byte)(m_bits >> m_bitCount);
            m_file.WriteByte(next);
            // A full byte would look like a marker.
            if (next == 0xFF) m_file.WriteByte(0);
        }
        m_bits &= (1 << m_bitCount) - 1;
    }

    private void Marker(byte kind) => m_file.Write([0xFF, kind]);

    private void Segment(byte kind, byte[] data)
    {
        Marker(kind);
        m_file.Write([(byte)(data.Length + 2 >> 8), (byte)(data.Length + 2)]);
        m_file.Write(data);
    }

    private static byte[] Scaled(byte[] steps, int scale) => [.. steps.Select(s => (byte)Math.Clamp((s * scale + 50) / 100, 1, 255))];

    private static (int, int)[] Codes(byte[] counts, byte[] values)
    {
        var codes = new (int, int)[256];
        var (code, at) = (0, 0);
        for (var length = 1; length <= 16; length++, code <<= 1)
        {
            for (var i = 0; i < counts[length - 1]; i++) codes[values[at++]] = (code++, length);
        }
        return codes;
    }

    private static int[] ZigZag() =>
    [
        .. Enumerable.Range(0, 64).OrderBy(i => i / 8 + i % 8).ThenBy(i => (i / 8 + i % 8) % 2 == 0 ? i % 8 : i / 8),
    ];

    private static float[] Waves()
    {
        var waves = new float[64];
        for (var u = 0; u < 8; u++)
        {
            for (var x = 0; x < 8; x++) waves[u * 8 + x] = MathF.Cos((2 * x + 1) * u * MathF.PI / 16) * (u == 0 ? MathF.Sqrt(0.125f) : 0.5f);
        }
        return waves;
    }
}
