namespace Quarry.Engine.Ui;

/// <summary>A line of text with a caret and a selection, and what keys do to them.</summary>
internal sealed class TextEdit
{
    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    /// <summary>The other end of the selection; equal to the caret where nothing is selected.</summary>
    public int Anchor { get; private set; }

    public int Start => Math.Min(Caret, Anchor);

    public int End => Math.Max(Caret, Anchor);

    public string Selected => Text[Start..End];

    public void Set(string text)
    {
        Text = text;
        Caret = Math.Min(Caret, text.Length);
        Anchor = Math.Min(Anchor, text.Length);
    }

    public void MoveTo(int index, bool selects)
    {
        Caret = Math.Clamp(index, 0, Text.Length);
        // Never between the halves of one character.
        if (Caret > 0 && Caret < Text.Length && char.IsLowSurrogate(Text[Caret])) Caret += index < Caret ? -1 : 1;
        if (!selects) Anchor = Caret;
    }

    public void Select(int from, int to) => (Anchor, Caret) = (Math.Clamp(from, 0, Text.Length), Math.Clamp(to, 0, Text.Length));

    public void SelectWord(int index)
    {
        var (from, to) = (Math.Clamp(index, 0, Text.Length), Math.Clamp(index, 0, Text.Length));
        while (from > 0 && char.IsLetterOrDigit(Text[from - 1])) from--;
        while (to < Text.Length && char.IsLetterOrDigit(Text[to])) to++;
        Select(from, to);
    }

    /// <summary>The place a step away: a character, or a whole word.</summary>
    public int Step(int direction, bool byWord)
    {
        var at = Caret + direction;
        if (at < 0 || at > Text.Length) return Caret;
        if (at > 0 && at < Text.Length && char.IsLowSurrogate(Text[at])) at += direction;
        if (!byWord) return at;
        if (direction < 0)
        {
            while (at > 0 && !char.IsLetterOrDigit(Text[at])) at--;
            while (at > 0 && char.IsLetterOrDigit(Text[at - 1])) at--;
        }
        else
        {
            while (at < Text.Length && char.IsLetterOrDigit(Text[at])) at++;
            while (at < Text.Length && !char.IsLetterOrDigit(Text[at])) at++;
        }
        return at;
    }

    /// <summary>Puts text in the selection's place, as much as still fits.</summary>
    public bool Insert(string text, int limit)
    {
        if (limit > 0)
        {
            var room = limit - (Text.Length - (End - Start));
            if (text.Length > room) text = text[..Math.Max(0, room)];
            if (text.Length > 0 && char.IsHighSurrogate(text[^1])) text = text[..^1];
        }
        if (text.Length == 0 && Start == End) return false;
        var at = Start;
        Text = Text[..at] + text + Text[End..];
        Caret = Anchor = at + text.Length;
        return true;
    }

    public bool Delete(int direction, bool byWord)
    {
        if (Start == End) Caret = Step(direction, byWord);
        return Insert("", 0);
    }
}
