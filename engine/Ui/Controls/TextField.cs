using System.Numerics;
using Quarry.Engine.Drawing;

namespace Quarry.Engine.Ui;

public enum TextFieldKind
{
    Any,
    Digits,

    /// <summary>Shows dots.</summary>
    Password,
}

/// <summary>A line that the player writes. Setting the text by code tells the same events as typing.</summary>
public sealed class TextField : Control
{
    private readonly TextEdit m_edit = new();
    private CaretGraphic? m_caret;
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
            m_edit.MoveTo(IndexAt(e.Position), selects: true);
            Refresh();
        }
    }

    protected internal override void OnKeys()
    {
        var (shift, control) = (Input.IsHeld(Key.LeftShift) || Input.IsHeld(Key.RightShift), Input.IsHeld(Key.LeftControl) || Input.IsHeld(Key.RightControl));
        var before = (m_edit.Caret, m_edit.Anchor);
        var changed = false;
        if (KeyRepeat.Fires(Key.Left)) m_edit.MoveTo(!shift && !control && m_edit.Start != m_edit.End ? m_edit.Start : m_edit.Step(-1, control), shift);
        if (KeyRepeat.Fires(Key.Right)) m_edit.MoveTo(!shift && !control && m_edit.Start != m_edit.End ? m_edit.End : m_edit.Step(1, control), shift);
        if (Input.WentDown(Key.Home) || Input.WentDown(Key.Up)) m_edit.MoveTo(0, shift);
        if (Input.WentDown(Key.End) || Input.WentDown(Key.Down)) m_edit.MoveTo(m_edit.Text.Length, shift);
        if (KeyRepeat.Fires(Key.Backspace)) changed |= m_edit.Delete(-1, control);
        if (KeyRepeat.Fires(Key.Delete)) changed |= m_edit.Delete(1, control);
        if (control) changed |= RunCommand();
        else if (Input.TypedText.Length > 0) changed |= Write(Input.TypedText);
        if (changed || before != (m_edit.Caret, m_edit.Anchor)) Refresh();
        if (changed) Changed?.Invoke(m_edit.Text);
        if (Input.WentDown(Key.Enter)) Submitted?.Invoke(m_edit.Text);
        m_caret?.Blink();
    }

    protected override void OnWake()
    {
        if (Label == null) return;
        // Brackets that a player types are no marks, and the line runs on behind the edge.
        (Label.HasMarks, Label.Wraps) = (false, false);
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
        if (focused && !IsPressed) m_edit.Select(0, m_edit.Text.Length);
        Refresh();
    }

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
        text = string.Concat(text.Where(c => !char.IsControl(c) && (Kind != TextFieldKind.Digits || char.IsAsciiDigit(c))));
        return text.Length > 0 && m_edit.Insert(text, CharacterLimit);
    }

    private void Refresh()
    {
        if (Placeholder.IsAlive()) Placeholder.Object.SetActive(m_edit.Text.Length == 0);
        if (!Label.IsAlive() || Object == null) return;
        Label.Text = Kind == TextFieldKind.Password ? new string('•', m_edit.Text.Length) : m_edit.Text;
        if (m_caret == null) return;
        m_caret.Show(IsFocused);
        // A long line slides so that the caret stays in view.
        var room = ((RectTransform)Label.Rect.Parent!).Size.X;
        var caret = m_caret.OffsetOf(m_edit.Caret);
        var slide = -Label.Margin.Left;
        var at = Label.Rect.OffsetMin.X;
        if (!IsFocused || Label.PreferredWidth <= room) at = 0;
        else if (caret + at > room + slide - 8) at = room + slide - 8 - caret;
        else if (caret + at < 8) at = Math.Min(0, 8 - caret);
        Label.Rect.OffsetMin = Label.Rect.OffsetMin with { X = at };
    }

    private int IndexAt(Vector2 position)
    {
        if (!HitTest.ToLocal(Label!.Rect, position, out var local)) return 0;
        var x = local.X - Label.Rect.Rect.X - Label.Margin.Left;
        for (var i = 0; i < m_edit.Text.Length; i++)
        {
            if (x < (m_caret!.OffsetOf(i) + m_caret.OffsetOf(i + 1)) / 2) return i;
        }
        return m_edit.Text.Length;
    }
}

/// <summary>Draws caret and selection behind a field's text.</summary>
internal sealed class CaretGraphic : Graphic
{
    private const double BlinkTime = 0.53;

    private Label m_label = null!;
    private TextEdit m_edit = null!;
    private bool m_isShown;
    private bool m_isLit;
    private double m_movedAt;

    public CaretGraphic()
    {
        Color = Theme.Accent;
        Hits = Hits.None;
    }

    public void Follow(Label label, TextEdit edit) => (m_label, m_edit) = (label, edit);

    public void Show(bool shown)
    {
        (m_isShown, m_isLit, m_movedAt) = (shown, true, Time.RealNow);
        MarkChanged();
    }

    public void Blink()
    {
        var lit = (int)((Time.RealNow - m_movedAt) / BlinkTime) % 2 == 0;
        if (lit == m_isLit) return;
        m_isLit = lit;
        MarkChanged();
    }

    /// <summary>From the start of the text to the left edge of a character.</summary>
    public float OffsetOf(int index) => m_label.Block.Lines.Count == 0 ? 0 : m_label.Block.Offset(m_label.Block.Lines[0], index);

    protected internal override void Draw(Painter painter)
    {
        if (!m_isShown || m_label == null) return;
        var area = Rect.Rect;
        var height = m_label.Block.Lines.Count > 0 ? m_label.Block.Lines[0].Height : area.Height / 2;
        var left = area.X + m_label.Rect.OffsetMin.X + m_label.Margin.Left;
        var bottom = area.Center.Y - height / 2;
        if (m_edit.Start != m_edit.End)
        {
            var (from, to) = (OffsetOf(m_edit.Start), OffsetOf(m_edit.End));
            painter.Box(new Rect(left + from, bottom, to - from, height), 4, 0, 0, Color.WithAlpha(0.35f));
        }
        if (m_isLit) painter.Fill(new Rect(left + OffsetOf(m_edit.Caret) - 1, bottom, 2.5f, height), Color);
    }
}
