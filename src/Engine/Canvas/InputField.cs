using System.Numerics;

namespace Vimra.Engine;

public enum InputContent
{
    Any,
    WholeNumber,
    Number,
}

/// <summary>
/// A text that the player types. On leaving it tells, in this order: submitted (only by Enter), edit ended, focus lost; the
/// next field gains the focus after that.
/// </summary>
public sealed class InputField : Component, IPressed
{
    /// <summary>Shows what has been typed.</summary>
    public Text Label = null!;

    /// <summary>Shown while nothing has been typed.</summary>
    public Text? Hint;

    /// <summary>The text, whenever it has changed, also by code.</summary>
    public readonly Signal<string> Change = new();

    public readonly Signal<string> Submit = new();
    public readonly Signal<string> EditEnd = new();
    public readonly Signal FocusGained = new();
    public readonly Signal FocusLost = new();

    /// <summary>The most letters, counted as the server counts them; 0 for no limit.</summary>
    public int Limit;

    public InputContent Content;
    public bool IsMultiline;

    /// <summary>The field that is being typed into.</summary>
    public static InputField? Focused { get; private set; }

    public bool HasFocus => ReferenceEquals(Focused, this);

    public bool IsInteractable
    {
        get => interactable;
        set
        {
            interactable = value;
            if (!value && HasFocus)
                Leave();
        }
    }

    [Written("text")]
    public string Value
    {
        get => value;
        set => Set(value, tells: true);
    }

    /// <summary>Sets the text without telling anyone.</summary>
    public void SetQuietly(string text) => Set(text, tells: false);

    public void Focus()
    {
        if (HasFocus || !interactable || !IsLive)
            return;
        Focused?.Leave();
        Focused = this;
        cursor = value.Length;
        anchor = 0;
        Show();
        Input.WantText(AreaOnScreen());
        FocusGained.Tell();
    }

    /// <summary>Ends typing, as a press elsewhere does.</summary>
    public void Leave()
    {
        if (!HasFocus)
            return;
        Focused = null;
        editing = "";
        Input.WantText(null);
        Show();
        EditEnd.Tell(value);
        FocusLost.Tell();
    }

    protected internal override void OnCreated()
    {
        Label ??= Node.GetBelow<Text>()!;
        if (Label != null && value.Length == 0)
            value = Label.Value;
        Show();
    }

    protected internal override void OnDisabled() => Leave();

    [Copied]
    string value = "";

    [Copied]
    bool interactable = true;

    string editing = "";
    int cursor;

    /// <summary>The other end of what is selected; the cursor itself when nothing is.</summary>
    int anchor;

    Image? caret;
    double blinks;

    static InputField() => World.On(Phase.Input, static () => Focused?.Take());

    internal static void PressedOn(PressArea? hit)
    {
        if (Focused is { } field && (hit is null || !ReferenceEquals(hit.GetAbove<InputField>(), field)))
            field.Leave();
    }

    void IPressed.Pressed(Press press) { }

    void IPressed.Released(Press press) { }

    void IPressed.Clicked(Press press) => Focus();

    void Set(string text, bool tells)
    {
        text = Fit(text ?? "");
        if (text == value)
            return;
        value = text;
        cursor = anchor = Math.Min(cursor, value.Length);
        Show();
        if (tells)
            Change.Tell(value);
    }

    /// <summary>No more letters than allowed, and never half a letter.</summary>
    string Fit(string text)
    {
        if (Limit <= 0 || text.Length <= Limit)
            return text;
        int end = char.IsHighSurrogate(text[Limit - 1]) ? Limit - 1 : Limit;
        return text[..end];
    }

    void Take()
    {
        foreach (var e in Input.Events)
        {
            if (!HasFocus)
                return;
            if (e.Kind == InputKind.Text)
            {
                editing = "";
                Type(e.Text ?? "");
            }
            else if (e.Kind == InputKind.Editing)
            {
                editing = e.Text ?? "";
                Show();
            }
            else if (e.Kind == InputKind.KeyDown)
                Take(e.Key);
        }
        Blink();
    }

    void Take(Key key)
    {
        // What an input method is still putting together belongs to it.
        if (editing.Length > 0)
            return;
        switch (key)
        {
            case Key.Enter or Key.PadEnter when IsMultiline && !Input.HasCtrl:
                Type("\n");
                break;
            case Key.Enter or Key.PadEnter:
                Submit.Tell(value);
                Leave();
                break;
            case Key.Backspace:
                Delete(cursor > 0 && char.IsLowSurrogate(value[cursor - 1]) ? -2 : -1);
                break;
            case Key.Delete:
                Delete(cursor < value.Length && char.IsHighSurrogate(value[cursor]) ? 2 : 1);
                break;
            case Key.Left:
                Move(cursor - 1);
                break;
            case Key.Right:
                Move(cursor + 1);
                break;
            case Key.Home:
                Move(0);
                break;
            case Key.End:
                Move(value.Length);
                break;
            case Key.A when Input.HasCtrl:
                (anchor, cursor) = (0, value.Length);
                Show();
                break;
            case Key.C when Input.HasCtrl:
                Device.Clipboard = Selected;
                break;
            case Key.X when Input.HasCtrl:
                Device.Clipboard = Selected;
                Type("");
                break;
            case Key.V when Input.HasCtrl:
                string pasted = Device.Clipboard;
                Type(IsMultiline ? pasted : pasted.ReplaceLineEndings(" "));
                break;
        }
    }

    string Selected => value[Math.Min(anchor, cursor)..Math.Max(anchor, cursor)];

    void Move(int to)
    {
        cursor = Math.Clamp(to, 0, value.Length);
        if (!Input.HasShift)
            anchor = cursor;
        Show();
    }

    void Delete(int letters)
    {
        if (anchor == cursor)
            anchor = Math.Clamp(cursor + letters, 0, value.Length);
        Type("");
    }

    /// <summary>Puts letters in the place of what is selected.</summary>
    void Type(string text)
    {
        text = new string([.. text.Where(it => it >= ' ' || it == '\n')]);
        int from = Math.Min(anchor, cursor),
            to = Math.Max(anchor, cursor);
        string now = value[..from] + text + value[to..];
        if (!Allows(now))
            return;
        now = Fit(now);
        cursor = anchor = Math.Min(from + text.Length, now.Length);
        if (now == value)
            Show();
        else
        {
            value = now;
            Show();
            Change.Tell(value);
        }
    }

    bool Allows(string text) =>
        Content == InputContent.Any
        || text is "" or "-"
        || (
            Content == InputContent.WholeNumber
                ? long.TryParse(text, out _)
                : text.All(it => char.IsAsciiDigit(it) || it is '.' or '-')
                    && text.Count(it => it == '.') <= 1
                    && text.LastIndexOf('-') <= 0
        );

    void Show()
    {
        if (Label == null)
            return;
        Label.Value = HasFocus ? value.Insert(cursor, editing) : value;
        Hint.OrNull()?.SetActive(value.Length == 0 && editing.Length == 0);
        ShowCaret();
    }

    void ShowCaret()
    {
        if (!HasFocus)
        {
            caret.OrNull()?.SetActive(false);
            return;
        }
        if (caret == null)
        {
            caret = new Node("caret", Label.Node).Add<Image>();
            caret.TakesPresses = false;
            caret.Rect.AnchorMin = caret.Rect.AnchorMax = new Vector2(0, 0.5f);
            caret.Rect.Pivot = new Vector2(0.5f);
        }
        blinks = World.NowFor(this);
        caret.SetActive(true);
        caret.Color = Label.Color;
        measure.Set((value[..cursor] + editing).Split('\n')[^1], Label.FontSize, Label.Weight, false);
        float start = Label.AlignX switch
        {
            AlignX.Left => 0,
            AlignX.Middle => (Label.Rect.Width - Label.PreferredWidth) / 2,
            _ => Label.Rect.Width - Label.PreferredWidth,
        };
        caret.Rect.Anchored = new Vector2(Math.Min(start + measure.Width + 1, Label.Rect.Width), 0);
        caret.Rect.SizeDelta = new Vector2(2, Label.FontSize * 1.2f);
    }

    static readonly TextLayout measure = new();

    void Blink()
    {
        if (caret == null || !HasFocus)
            return;
        float alpha = (World.NowFor(this) - blinks) % 1.06 < 0.53 ? 1 : 0;
        if (caret.Alpha != alpha)
            caret.Alpha = alpha;
    }

    Area AreaOnScreen()
    {
        var own = Rect.Area;
        Vector3 low = Node.ToWorld(new Vector3(own.Min, 0)),
            high = Node.ToWorld(new Vector3(own.Max, 0));
        Vector2 a = Canvas.ToScreen(new Vector2(low.X, low.Y)),
            b = Canvas.ToScreen(new Vector2(high.X, high.Y));
        return new Area(a.X, a.Y, b.X - a.X, b.Y - a.Y);
    }
}
