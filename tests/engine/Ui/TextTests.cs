/*
 * Checks how text becomes laid-out glyphs: which letters the fonts have, how marks are read, where
 * lines break, how overflow is handled and how the shared atlas copes with many sizes. Some tests
 * drive a TextBlock directly, with Read first and Break after it, while others set properties on a
 * Label and inspect its Block. A label's Block is up to date as soon as it is read, so only the
 * atlas test runs frames. The canvas and the helpers come from UiTest.
 */
using System.Numerics;
using Quarry.Engine.Text;
using Quarry.Engine.Ui;

namespace Quarry.Engine.Tests.Ui;

public class TextTests : UiTest
{
    [Theory]
    [InlineData("Quick ÄÖÜß çé — “…”")]
    [InlineData("Ταχεία αλεπού Ώ")]
    [InlineData("Съешь ещё этих булок Ї Ґ")]
    public void The_typeface_has_every_letter(string text)
    {
        foreach (var letter in text) Assert.True(Font.Regular.Has(letter) && Font.Bold.Has(letter), letter.ToString());
    }

    [Theory]
    [InlineData("<color=#FF0000>red", "red", "#FF0000")]
    [InlineData("<color=#FF000080>red</color>", "red", "#FF000080")]
    [InlineData("<color=Accent>gold", "gold", "#F2A93B")]
    [InlineData("a < b", "a < b", null)]
    [InlineData("<what>", "<what>", null)]
    [InlineData("one<br>two", "one\ntwo", null)]
    public void Marks_colour_text_and_may_stay_unclosed(string text, string letters, string? color)
    {
        var block = new TextBlock();
        block.Read(text, 20, Font.Regular, true);
        Assert.Equal(letters, string.Concat(block.Glyphs.Select(g => g.Character)));
        // Looks at the last glyph, which an unclosed mark must still reach. A named colour arrives
        // as its value, and text without a colour mark has null here.
        Assert.Equal(color, block.Glyphs[^1].Color?.ToString());
    }

    [Fact]
    public void Long_text_wraps_at_words_or_ends_in_an_ellipsis()
    {
        var label = Add<Label>("Label", Canvas, new Vector2(200, 40));
        label.Text = "some words that are too long for one line";
        Assert.True(label.Block.Lines.Count > 2);
        Assert.All(label.Block.Lines, line => Assert.True(line.Width <= 200));
        label.Overflow = TextOverflow.Ellipsis;
        // The list pattern demands exactly one line, so the same text that wrapped before must now
        // be cut to fit 200.
        Assert.True(label.Block.Lines is [{ IsCut: true, Width: <= 200 }]);
        label.Overflow = TextOverflow.Shrink;
        label.SmallestSize = 8;
        Assert.True(label.Block.Height <= 40.5f && !label.Block.IsCut);
    }

    [Theory]
    [InlineData("Done (0/4)", "(0/4)")]
    [InlineData("Open 10-12", "10-12")]
    [InlineData("Done over/under", "under")]
    public void A_number_isn_t_torn_apart(string text, string last)
    {
        var block = new TextBlock();
        block.Read(text, 20, Font.Regular, false);
        // Breaking at infinite width puts the text on one line, so Width is its natural width. One
        // pixel less then forces a break at the last permitted place.
        block.Break(float.PositiveInfinity);
        block.Break(block.Width - 1);
        var line = block.Lines[^1];
        // First and Count index into Glyphs. "Done (0/4)" must leave "(0/4)" whole, while the
        // slash between the words of "over/under" may end a line.
        Assert.Equal(last, string.Concat(block.Glyphs.Skip(line.First).Take(line.Count).Select(g => g.Character)));
    }

    [Fact]
    public void The_mark_s_strikes_out_and_isn_t_read_as_text()
    {
        var label = Add<Label>("Label", Canvas, new Vector2(400, 40));
        label.Text = "a<s>bc</s>d";
        Assert.Equal([('a', false), ('b', true), ('c', true), ('d', false)], label.Block.Glyphs.Select(g => (g.Character, g.IsStruck)));
    }

    [Fact]
    public void Numbers_take_the_decimals_behind_the_colon()
    {
        var label = Add<Label>("Label", Canvas);
        label.SetNumbers("{0:2}\nMin:{1:0}", 59.947f, 31.6f);
        // 59.947 with two decimals rounds to 59.95, and 31.6 with none rounds to 32.
        Assert.Equal("59.95\nMin:32", label.Text);
    }

    [Fact]
    public void More_sizes_than_the_texture_holds_don_t_stop_the_drawing()
    {
        var label = Add<Label>("Label", Canvas, new Vector2(1900, 1000));
        var before = Atlas.Version;
        // Thirty sizes, from 100 to 245, and a last letter that changes with them, ask for new
        // glyphs on each pass.
        for (var size = 100; size < 250; size += 5)
        {
            (label.Size, label.Text) = (size, "Съешь ещё этих мягких булок, quick brown fox " + (char)('a' + size % 26));
            Frame();
            Canvas.Refresh();
        }
        // A higher version shows that the atlas really changed on the way; without it the test
        // would prove nothing about a full texture.
        Assert.True(Atlas.Version > before);
        Assert.Single(Canvas.Mesh.Runs);
    }

    [Fact]
    public void Letters_are_painted_where_their_outlines_say()
    {
        // The stem of an l in 64 pixels is a solid bar, as high as the letter.
        var picture = Font.Regular.Paint(Font.Regular.Find('l').Glyph, 64, 0);
        // Coverage holds one byte per pixel, row after row, so this slice is the middle row of the
        // picture.
        var middle = picture.Coverage.AsSpan(picture.Height / 2 * picture.Width, picture.Width).ToArray();
        // Adding up the coverage as fractions gives the stem's width in pixels, with half-covered
        // edges counted as halves.
        Assert.InRange(middle.Sum(c => c / 255f), 4, 9);
        Assert.InRange(picture.Height, 44, 52);
        Assert.InRange(-picture.Top, 43, 51);
    }
}
