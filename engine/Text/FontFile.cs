/*
 * Looks up glyphs by character and turns their outlines into straight lines. The constructor notes
 * where each table begins, reads the font's measures and fills the character map; after that
 * GlyphOf, Advance and Trace only read. Trace sends a simple glyph through TraceContours,
 * TraceContour and Curve, while TraceParts calls Trace again for each part of a composed one.
 * Positions are counted from the start of the file, and a missing table or a read beyond the end
 * throws.
 */
using System.Buffers.Binary;
using System.Numerics;

namespace Quarry.Engine.Text;

/// <summary>Reads characters, widths and outlines from a TrueType file. All lengths are in units of the font.</summary>
internal sealed class FontFile
{
    /// <summary>
    /// Ends the recursion should a glyph contain itself.
    /// </summary>
    private const int MostNesting = 5;

    private readonly byte[] m_data;
    private readonly Dictionary<string, int> m_tables = [];
    private readonly int m_widths;
    private readonly bool m_longOffsets;
    private readonly Dictionary<int, ushort> m_glyphs = [];

    public FontFile(byte[] data)
    {
        m_data = data;
        for (var i = 0; i < UShort(4); i++)
        {
            // The directory begins after 12 bytes and has 16 for each table: the name in the first
            // 4, the offset at 8.
            var at = 12 + i * 16;
            m_tables[System.Text.Encoding.ASCII.GetString(data, at, 4)] = Int(at + 8);
        }
        UnitsPerEm = UShort(m_tables["head"] + 18);
        m_longOffsets = Short(m_tables["head"] + 50) != 0;
        Ascent = Short(m_tables["hhea"] + 4);
        Descent = -Short(m_tables["hhea"] + 6);
        m_widths = UShort(m_tables["hhea"] + 34);
        ReadCharacters();
    }

    public int UnitsPerEm { get; }

    public int Ascent { get; }

    public int Descent { get; }

    /// <summary>0, the font's sign for "missing", where it has no such character.</summary>
    public int GlyphOf(int character) => m_glyphs.GetValueOrDefault(character);

    /// <summary>
    /// Glyphs from m_widths on share the last width: with 100 widths, glyph 250 reads entry 99.
    /// </summary>
    public int Advance(int glyph) => UShort(m_tables["hmtx"] + Math.Min(glyph, m_widths - 1) * 4);

    /// <summary>Adds every straight piece of the outline, curves cut fine enough for any size.</summary>
    public void Trace(int glyph, Matrix3x2 place, List<(Vector2 From, Vector2 To)> lines, int nesting = 0)
    {
        var (start, end) = (Offset(glyph), Offset(glyph + 1));
        // A glyph without an outline, such as the space, ends where it begins.
        if (end <= start || nesting > MostNesting) return;
        var at = m_tables["glyf"] + start;
        // A negative count of contours marks a glyph made of parts. These begin after the count
        // and four bounds, 10 bytes in all.
        if (Short(at) >= 0) TraceContours(at, place, lines);
        else TraceParts(at + 10, place, lines, nesting);
    }

    /// <summary>
    /// Short offsets are stored halved: 150 stands for 300.
    /// </summary>
    private int Offset(int glyph) => m_longOffsets ? Int(m_tables["loca"] + glyph * 4) : UShort(m_tables["loca"] + glyph * 2) * 2;

    private void TraceContours(int at, Matrix3x2 place, List<(Vector2, Vector2)> lines)
    {
        var contours = Short(at);
        if (contours == 0) return;
        var ends = at + 10;
        var count = UShort(ends + (contours - 1) * 2) + 1;
        at = ends + contours * 2;
        at += 2 + UShort(at);
        var flags = new byte[count];
        for (var i = 0; i < count; i++)
        {
            flags[i] = m_data[at++];
            if ((flags[i] & 8) == 0) continue;
            // The next byte tells how often the flag is repeated; the bound keeps too large a
            // count inside the array.
            for (var repeat = m_data[at++]; repeat > 0 && i + 1 < count; repeat--, i++) flags[i + 1] = flags[i];
        }
        var points = new Vector2[count];
        for (var axis = 0; axis < 2; axis++)
        {
            var value = 0;
            for (var i = 0; i < count; i++)
            {
                // All x come first, then all y, each as the step from the point before. For a step
                // of one byte the second flag gives the sign; otherwise it means that the value
                // stays the same and nothing is stored.
                var (isByte, isSame) = ((flags[i] & 2 << axis) != 0, (flags[i] & 16 << axis) != 0);
                if (isByte)
                {
                    value += isSame ? m_data[at] : -m_data[at];
                    at++;
                }
                else if (!isSame)
                {
                    value += Short(at);
                    at += 2;
                }
                points[i][axis] = value;
            }
        }
        for (var i = 0; i < count; i++) points[i] = Vector2.Transform(points[i], place);
        for (int contour = 0, first = 0; contour < contours; contour++)
        {
            var last = UShort(ends + contour * 2);
            TraceContour(points.AsSpan(first..(last + 1)), flags.AsSpan(first..(last + 1)), lines);
            first = last + 1;
        }
    }

    private static void TraceContour(ReadOnlySpan<Vector2> points, ReadOnlySpan<byte> flags, List<(Vector2, Vector2)> lines)
    {
        var count = points.Length;
        if (count < 2) return;
        // Between two control points lies an unwritten point of the curve.
        var start = (flags[0] & 1) != 0 ? points[0] : (flags[count - 1] & 1) != 0 ? points[count - 1] : (points[0] + points[count - 1]) / 2;
        var (at, control) = (start, (Vector2?)null);
        // One round more than there are points leads back to the start and closes the contour.
        for (var i = 0; i <= count; i++)
        {
            var (point, isOn) = i == count ? (start, true) : (points[i], (flags[i] & 1) != 0);
            if (!isOn)
            {
                // The first argument is read before the third assigns a new value to it. Controls
                // at (0, 10) and (10, 10) meet at (5, 10).
                if (control is { } before) Curve(at, before, at = (before + point) / 2, lines);
                control = point;
                continue;
            }
            if (control is { } bend) Curve(at, bend, point, lines);
            else if (at != point) lines.Add((at, point));
            (at, control) = (point, null);
        }
    }

    private static void Curve(Vector2 from, Vector2 control, Vector2 to, List<(Vector2, Vector2)> lines)
    {
        const int Steps = 6;
        var last = from;
        for (var i = 1; i <= Steps; i++)
        {
            // From (0, 0) by way of (4, 8) to (8, 0), the third step has t = 0.5 and reaches (4,
            // 4).
            var t = i / (float)Steps;
            var next = Vector2.Lerp(Vector2.Lerp(from, control, t), Vector2.Lerp(control, to, t), t);
            lines.Add((last, next));
            last = next;
        }
    }

    /// <summary>A letter made of others, such as one with an accent.</summary>
    private void TraceParts(int at, Matrix3x2 place, List<(Vector2, Vector2)> lines, int nesting)
    {
        const int Words = 1, Offsets = 2, Scale = 8, More = 32, TwoScales = 64, Full = 128;
        int flags;
        do
        {
            flags = UShort(at);
            var glyph = UShort(at + 2);
            at += 4;
            var move = (flags & Words) != 0 ? new Vector2(Short(at), Short(at + 2)) : new Vector2((sbyte)m_data[at], (sbyte)m_data[at + 1]);
            at += (flags & Words) != 0 ? 4 : 2;
            // Without this flag the two numbers aren't a distance, so the part isn't moved.
            if ((flags & Offsets) == 0) move = Vector2.Zero;
            var part = new Matrix3x2(1, 0, 0, 1, move.X, move.Y);
            if ((flags & Scale) != 0)
            {
                // Fixed point with 14 binary places: 8192 is 0.5.
                part.M11 = part.M22 = Short(at) / 16384f;
                at += 2;
            }
            else if ((flags & TwoScales) != 0)
            {
                (part.M11, part.M22) = (Short(at) / 16384f, Short(at + 2) / 16384f);
                at += 4;
            }
            else if ((flags & Full) != 0)
            {
                (part.M11, part.M12, part.M21, part.M22) =
                    (Short(at) / 16384f, Short(at + 2) / 16384f, Short(at + 4) / 16384f, Short(at + 6) / 16384f);
                at += 8;
            }
            // The part's own matrix comes first, then that of the whole, so the places of nested
            // parts add up.
            Trace(glyph, part * place, lines, nesting + 1);
        }
        while ((flags & More) != 0);
    }

    private void ReadCharacters()
    {
        var table = m_tables["cmap"];
        var (ranges, groups) = (0, 0);
        for (var i = 0; i < UShort(table + 2); i++)
        {
            var at = table + Int(table + 4 + i * 8 + 4);
            if (UShort(at) == 4) ranges = at;
            if (UShort(at) == 12) groups = at;
        }
        // Groups are preferred, since they can also hold characters beyond 0xFFFF.
        if (groups != 0)
        {
            for (var i = 0; i < Int(groups + 12); i++)
            {
                var at = groups + 16 + i * 12;
                var (first, last, glyph) = (Int(at), Int(at + 4), Int(at + 8));
                for (var c = first; c <= last; c++) m_glyphs[c] = (ushort)(glyph + c - first);
            }
            return;
        }
        var count = UShort(ranges + 6) / 2;
        for (var i = 0; i < count; i++)
        {
            // Four arrays follow each other, with 2 bytes between the first two: for 3 ranges they
            // begin 14, 22, 28 and 34 bytes into the table.
            var (end, start) = (UShort(ranges + 14 + i * 2), UShort(ranges + 16 + (count + i) * 2));
            var (delta, offsetAt) = (UShort(ranges + 16 + (2 * count + i) * 2), ranges + 16 + (3 * count + i) * 2);
            for (var c = start; c <= end && c != 0xFFFF; c++)
            {
                // An offset counts from its own position in the file; 0 means that the character
                // itself is the base.
                var glyph = UShort(offsetAt) == 0 ? c : UShort(offsetAt + UShort(offsetAt) + (c - start) * 2);
                // The cast wraps around: character 65 with a delta of 65507 gives 65572, which
                // becomes glyph 36.
                if (glyph != 0) m_glyphs[c] = (ushort)(glyph + delta);
            }
        }
    }

    private int UShort(int at) => BinaryPrimitives.ReadUInt16BigEndian(m_data.AsSpan(at));

    private int Short(int at) => BinaryPrimitives.ReadInt16BigEndian(m_data.AsSpan(at));

    private int Int(int at) => BinaryPrimitives.ReadInt32BigEndian(m_data.AsSpan(at));
}
