/*
 * Joins keyboard, pointer and clipboard to one TextEdit, which holds the text, the caret and the
 * selection; the label only pictures it. OnWake needs the label to be set, and finds or makes the
 * caret graphic beside it. Input first alters the TextEdit, then Refresh redraws the placeholder,
 * label and caret, and Changed follows last. Places in the text are found from the label's lines
 * and glyphs, so label and TextEdit must agree index for index.
 */
using System.Numerics;
using Quarry.Engine.Text;

namespace Quarry.Engine.Ui;

public enum TextFieldKind
{
    Any,
    /// <summary>
    /// Lets only 0 to 9 through when typing or pasting, so a minus sign or a decimal point is
    /// dropped. Text set by code is not filtered.
    /// </summary>
    Digits,

    /// <summary>Shows dots.</summary>
    Password,

    /// <summary>Enter begins a new line.</summary>
    Lines,
}

/// <summary>Text that the player writes. Setting the text by code tells the same events as typing.</summary>
public sealed class TextField : Control
{
    private const float EdgeRoom = 4;

    private readonly TextEdit m_edit = new();
    private CaretGraphic? m_caret;
    /// <summary>
    /// Time of the last single press, or -1 once a double click has used it up. Presses at 10.0,
    /// 10.2 and 10.4 count as single, double and single, so a third quick press places the caret
    /// again.
    /// </summary>
    private double m_lastClick = -1;

    public event Action<string>? Changed;

    /// <summary>Enter was pressed.</summary>
    public event Action<string>? Submitted;

    public event Action? Selected;

    public event Action? Deselected;

    [Authored]
    public string Text
    {
        get => m_edit.Text;
        set
        {
            value ??= "";
            if (CharacterLimit > 0 && value.Length > CharacterLimit) value = value[..CharacterLimit];
            if (value == m_edit.Text) return;
            m_edit.Set(value);
            Refresh();
            Changed?.Invoke(value);
        }
    }

    [Authored(Meaning = "Shows the text; inside an area that cuts off what is too long")]
    public Label? Label { get; set; }

    [Authored(Meaning = "Shown while there is no text")]
    public Label? Placeholder { get; set; }

    [Authored(Meaning = "0 for no limit")]
    public int CharacterLimit { get; set; }

    [Authored] public TextFieldKind Kind { get; set; }

    public int Caret => m_edit.Caret;

    public (int Start, int End) Selection => (m_edit.Start, m_edit.End);

    public override PointerKinds Hears => base.Hears | PointerKinds.BeginDrag | PointerKinds.Drag;

    internal override bool TakesText => true;

    /// <summary>Puts the caret into the field, with everything selected.</summary>
    public void StartEditing()
    {
        Focus.Set(this);
        // Needed besides OnFocus, which selects everything only while the field isn't pressed.
        m_edit.Select(0, m_edit.Text.Length);
        Refresh();
    }

    public void Select(int start, int end)
    {
        m_edit.Select(start, end);
        Refresh();
    }

    public override void OnPointer(in PointerEvent e)
    {
        base.OnPointer(e);
        if (!IsInteractable || Label == null) return;
        if (e.Kind == PointerKinds.Down)
        {
            var index = IndexAt(e.Position);
            var isDouble = Time.RealNow - m_lastClick < 0.35;
            m_lastClick = isDouble ? -1 : Time.RealNow;
            if (isDouble) m_edit.SelectWord(index);
            else m_edit.MoveTo(index, Input.IsHeld(Key.LeftShift));
            Refresh();
        }
        else if (e.Kind == PointerKinds.Drag)
        {
            // The anchor stays where the press put it, so the selection spans from there to the
            // pointer.
            m_edit.MoveTo(IndexAt(e.Position), selects: true);
            Refresh();
        }
    }

    protected internal override void OnKeys()
    {
        var (shift, control) = (Input.IsHeld(Key.LeftShift) || Input.IsHeld(Key.RightShift), Input.IsHeld(Key.LeftControl)
            || Input.IsHeld(Key.RightControl));
        // Compared at the end, since a caret that moves without any change of text also needs a
        // Refresh.
        var before = (m_edit.Caret, m_edit.Anchor);
        var changed = false;
        // With a selection and no modifier the arrow only drops the selection: from 2 to 5, Left
        // lands on 2 and Right on 5. Otherwise the caret goes one step, or one word with Control.
        if (KeyRepeat.Fires(Key.Left))
            m_edit.MoveTo(!shift && !control && m_edit.Start != m_edit.End ? m_edit.Start : m_edit.Step(-1, control), shift);
        if (KeyRepeat.Fires(Key.Right)) m_edit.MoveTo(!shift && !control && m_edit.Start != m_edit.End ? m_edit.End : m_edit.Step(1, control), shift);
        Focus.Take(Key.Left);
        Focus.Take(Key.Right);
        if (Kind == TextFieldKind.Lines)
        {
            if (KeyRepeat.Fires(Key.Up)) m_edit.MoveTo(LineAway(-1), shift);
            if (KeyRepeat.Fires(Key.Down)) m_edit.MoveTo(LineAway(1), shift);
            Focus.Take(Key.Up);
            Focus.Take(Key.Down);
        }
        if (Input.WentDown(Key.Home)) m_edit.MoveTo(EndOfLine(atStart: true), shift);
        if (Input.WentDown(Key.End)) m_edit.MoveTo(EndOfLine(atStart: false), shift);
        if (KeyRepeat.Fires(Key.Backspace)) changed |= m_edit.Delete(-1, control);
        if (KeyRepeat.Fires(Key.Delete)) changed |= m_edit.Delete(1, control);
        // While Control is held, typed text is ignored, so that a shortcut's letter doesn't end up
        // in the field.
        if (control) changed |= RunCommand();
        else if (Input.TypedText.Length > 0) changed |= Write(Input.TypedText);
        if (Kind == TextFieldKind.Lines && KeyRepeat.Fires(Key.Enter)) changed |= m_edit.Insert("\n", CharacterLimit);
        if (changed || before != (m_edit.Caret, m_edit.Anchor)) Refresh();
        if (changed) Changed?.Invoke(m_edit.Text);
        // Comes after Changed, so listeners know the final text. It reacts to the press alone, so
        // a held Enter submits once.
        if (Input.WentDown(Key.Enter) && Kind != TextFieldKind.Lines) Submitted?.Invoke(m_edit.Text);
        m_caret?.Blink();
    }

    protected override void OnWake()
    {
        if (Label == null) return;
        // Brackets that the player types are shown as they are and not read as marks. A single-line field doesn't wrap its text.
        (Label.HasMarks, Label.Wraps) = (false, Kind == TextFieldKind.Lines);
        m_caret = Label.Rect.Parent!.Object.GetComponentInChildren<CaretGraphic>(includeInactive: true);
        if (m_caret == null)
        {
            var made = new SceneObject("Caret", Label.Rect.Parent, new RectTransform());
            made.Transform.SiblingIndex = Label.Rect.SiblingIndex;
            m_caret = made.AddComponent<CaretGraphic>();
        }
        m_caret.Rect.Fill();
        m_caret.Follow(Label, m_edit);
        Refresh();
    }

    protected override void OnFocus(bool focused)
    {
        if (focused) Selected?.Invoke();
        else Deselected?.Invoke();
        // A press puts the caret under the pointer, so everything is selected only when focus
        // comes in another way.
        if (focused && !IsPressed) m_edit.Select(0, m_edit.Text.Length);
        Refresh();
    }

    /// <summary>
    /// True only if the text has changed. Selecting all and copying return false; OnKeys notices a
    /// new selection by itself. A password can be pasted into, but not copied or cut.
    /// </summary>
    private bool RunCommand()
    {
        if (Input.WentDown(Key.A)) m_edit.Select(0, m_edit.Text.Length);
        var isSecret = Kind == TextFieldKind.Password;
        if ((Input.WentDown(Key.C) || Input.WentDown(Key.X)) && m_edit.Selected.Length > 0 && !isSecret)
        {
            Clipboard.Text = m_edit.Selected;
            if (Input.WentDown(Key.X)) return m_edit.Insert("", 0);
        }
        return Input.WentDown(Key.V) && Write(Clipboard.Text);
    }

    private bool Write(string text)
    {
        // For digits "1a 2" becomes "12"; for lines a pasted "\r\n" becomes "\n". If nothing is
        // left, the selected text stays instead of being replaced by nothing.
        text = string.Concat(text.Where(IsAllowed));
        return text.Length > 0 && m_edit.Insert(text, CharacterLimit);

        bool IsAllowed(char c) => Kind switch
        {
            TextFieldKind.Digits => char.IsAsciiDigit(c),
            TextFieldKind.Lines => !char.IsControl(c) || c == '\n',
            _ => !char.IsControl(c),
        };
    }

    private void Refresh()
    {
        if (Placeholder.IsAlive()) Placeholder.Object.SetActive(m_edit.Text.Length == 0);
        if (!Label.IsAlive() || Object == null) return;
        // One dot for each char, so that a caret index means the same place in the label as in the
        // real text.
        Label.Text = Kind == TextFieldKind.Password ? new string('•', m_edit.Text.Length) : m_edit.Text;
        if (m_caret == null) return;
        m_caret.Show(IsFocused);
        KeepCaretInView((RectTransform)Label.Rect.Parent!);
    }

    /// <summary>Long text slides behind the field's edge.</summary>
    private void KeepCaretInView(RectTransform area)
    {
        var label = Label!.Rect;
        if (!IsFocused)
        {
            label.AnchoredPosition = Vector2.Zero;
            return;
        }
        var (stroke, view, slide) = (Label.StrokeAt(m_edit.Caret), area.Rect, label.AnchoredPosition);
        if (Kind == TextFieldKind.Lines)
        {
            // Y grows upwards here. With an area from -100 to 0 and a stroke 20 high at -130, the
            // label slides up by 30. The lower edge is applied last and wins if the area is lower
            // than the stroke.
            slide.Y = MathF.Max(MathF.Min(slide.Y, view.Y + view.Height - stroke.Y - stroke.Height), view.Y - stroke.Y);
            slide.Y = MathF.Max(slide.Y, 0);
        }
        else
        {
            // In an area from 0 to 100, a caret at 130 gives a slide of -34 and stands at 96. Back
            // at 20 the slide becomes -20, and the caret stands at the left edge. The cap at 0
            // below keeps the text's start from leaving that edge.
            slide.X = MathF.Min(MathF.Max(slide.X, view.X - stroke.X), view.X + view.Width - EdgeRoom - stroke.X);
            slide.X = MathF.Min(slide.X, 0);
        }
        label.AnchoredPosition = slide;
    }

    private int EndOfLine(bool atStart)
    {
        if (Label == null || Kind != TextFieldKind.Lines) return atStart ? 0 : m_edit.Text.Length;
        var line = Label.Block.Lines[Label.LineOf(m_edit.Caret)];
        return atStart ? line.First : line.First + line.Count;
    }

    /// <summary>
    /// From the first line up leads to the start of the text, from the last line down to its end.
    /// The column is measured from the caret at each step and not remembered.
    /// </summary>
    private int LineAway(int step)
    {
        if (Label == null) return m_edit.Caret;
        var line = Label.LineOf(m_edit.Caret) + step;
        if (line < 0) return 0;
        return line >= Label.Block.Lines.Count ? m_edit.Text.Length : Nearest(Label.Block.Lines[line], Label.StrokeAt(m_edit.Caret).X);
    }

    /// <summary>
    /// A place below the last line counts as in that line, one above the first as in the first. The
    /// block must hold at least one line.
    /// </summary>
    private int IndexAt(Vector2 position)
    {
        if (!HitTest.ToLocal(Label!.Rect, position, out var local)) return 0;
        var lines = Label.Block.Lines;
        var line = 0;
        while (line < lines.Count - 1 && local.Y < Label.StrokeAt(lines[line].First).Y) line++;
        return Nearest(lines[line], local.X);
    }

    /// <summary>The gap between two characters of a line that is closest to a place.</summary>
    private int Nearest(in TextLine line, float x)
    {
        for (var i = line.First; i < line.First + line.Count; i++)
        {
            // A glyph's middle decides: for one that starts at 10 and is 8 wide, 13 gives the gap
            // before it, and 15 goes on to the next.
            if (x < Label!.StrokeAt(i).X + Label.Block.Glyphs[i].Advance / 2) return i;
        }
        return line.First + line.Count;
    }
}
