using System.Numerics;

namespace Vimra.Engine;

/// <summary>
/// A text that the player types. When the player leaves the field, it tells in this order: Submit (only after Enter), EditEnd,
/// FocusLost. After that the next field tells FocusGained.
/// </summary>
public partial class InputField : Component, IPressed, IDragged
{
    /// <summary>
    /// Shows what has been typed. If a file names none, it is the first text below; the field can't be used without one.
    /// </summary>
    public Text Label = null!;

    /// <summary>Shown while nothing has been typed.</summary>
    public Text? Hint;

    /// <summary>Tells the text whenever it has changed, also by code.</summary>
    public readonly Signal<string> Change = new();

    /// <summary>Tells the text when Enter is pressed in a field with one line.</summary>
    public readonly Signal<string> Submit = new();

    /// <summary>Tells the text when the player leaves the field.</summary>
    public readonly Signal<string> EditEnd = new();

    /// <summary>Told when typing begins.</summary>
    public readonly Signal FocusGained = new();

    /// <summary>Told after <see cref="EditEnd"/>.</summary>
    public readonly Signal FocusLost = new();

    /// <summary>The most letters, counted as the server counts them; 0 for no limit.</summary>
    public int Limit;

    public InputContent Content;

    /// <summary>Whether Enter begins another line. Together with Ctrl it submits the text.</summary>
    public bool IsMultiline;

    /// <summary>The field that is being typed into; null if there is none.</summary>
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

    [XmlName("text")]
    public string Value
    {
        get => value;
        set => Set(value, tells: true);
    }

    /// <summary>Sets the text without telling anyone.</summary>
    public void SetQuietly(string text) => Set(text, tells: false);

    public void Focus()
    {
        if (HasFocus || !interactable || !IsLive || Label == null)
            return;
        Focused?.Leave();
        Focused = this;
        FocusedAfter = Presses.Count;
        cursor = value.Length;
        anchor = 0;
        Label.Selection = selection;
        Show();
        Input.WantText(PlaceOfTyping());
        FocusGained.Emit();
    }

    /// <summary>Ends typing, as a press elsewhere does.</summary>
    public void Leave()
    {
        if (!HasFocus)
            return;
        KeepComposition();
        Focused = null;
        Input.WantText(null);
        Label.Selection = null;
        Show();
        EditEnd.Emit(value);
        FocusLost.Emit();
    }

    /// <summary>The number of presses so far when a field last gained the focus.</summary>
    internal static int FocusedAfter { get; private set; }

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

    // The number of characters before the cursor.
    int cursor;

    /// <summary>The other end of the selection; equal to the cursor if nothing is selected.</summary>
    int anchor;

    readonly TextSelection selection = new();

    // Seconds for which the cursor is shown, and then hidden.
    const double BlinkTime = 0.53;

    // The real time of the last change, from which the cursor blinks anew.
    double blinksSince;

    static InputField() => World.On(Phase.Input, static () => Focused?.TakeInput());

    /// <summary>Called for every press: one elsewhere ends the typing.</summary>
    internal static void PressedOn(PressArea? hit)
    {
        if (Focused is { } field && (hit is null || !ReferenceEquals(hit.GetAbove<InputField>(), field)))
            field.Leave();
    }

    void IPressed.Pressed(Press press)
    {
        if (HasFocus)
            PutCursor(press, selects: false);
    }

    void IPressed.Released(Press press) { }

    void IPressed.Clicked(Press press) => Focus();

    // In a list a drag scrolls, until the field is being typed into.
    bool IDragged.Wants(Vector2 way) => HasFocus;

    void IDragged.DragStarted(Press press) => PutCursor(press, selects: true);

    void IDragged.Dragged(Press press) => PutCursor(press, selects: true);

    void IDragged.DragEnded(Press press) { }

    /// <param name="selects">Whether the text up to there is selected.</param>
    void PutCursor(Press press, bool selects)
    {
        if (composition.Length > 0)
            return;
        cursor = Math.Min(Label.LettersBefore(Canvas.ToLocal(Label.Node, Canvas.ToScreen(press.Point))), value.Length);
        if (!selects)
            anchor = cursor;
        Show();
    }

    void Set(string text, bool tells)
    {
        text = Fit(text ?? "");
        if (text == value)
            return;
        value = text;
        int at = Math.Min(cursor, value.Length);
        cursor = anchor = IsInsideLetter(at) ? at - 1 : at;
        Show();
        if (tells)
            Change.Emit(value);
    }

    /// <summary>The beginning of a text. It never ends with half of a letter, such as of an emoji.</summary>
    /// <param name="most">The most characters of the result.</param>
    public static string Cut(string text, int most) =>
        text.Length <= most ? text : text[..(most > 0 && char.IsHighSurrogate(text[most - 1]) ? most - 1 : most)];

    /// <summary>Shortens a text so that it keeps to the limit together with <paramref name="others"/> characters.</summary>
    string Fit(string text, int others = 0)
    {
        text = Hangul.Join(text);
        return Limit > 0 ? Cut(text, Math.Max(0, Limit - others)) : text;
    }

    /// <summary>Shows the text with its unfinished letters, the cursor and the selection.</summary>
    void Show()
    {
        if (Label == null)
            return;
        int from = SelectionStart,
            to = SelectionEnd;
        // Once the field is full, unfinished letters would only vanish again.
        string unfinished = Limit > 0 && value.Length - (to - from) >= Limit ? "" : composition;
        Label.Value = unfinished.Length > 0 ? value[..from] + unfinished + value[to..] : value;
        Hint.OrNull()?.SetActive(value.Length == 0 && unfinished.Length == 0);
        if (!HasFocus)
            return;
        selection.Unfinished = unfinished.Length;
        selection.Cursor = unfinished.Length > 0 ? from + unfinished.Length : cursor;
        selection.Anchor = unfinished.Length > 0 ? selection.Cursor : anchor;
        blinksSince = Time.RealNow;
        selection.ShowsCursor = true;
        Label.Repaint();
    }

    void Blink()
    {
        bool shows = (Time.RealNow - blinksSince) % (2 * BlinkTime) < BlinkTime;
        if (!HasFocus || selection.ShowsCursor == shows)
            return;
        selection.ShowsCursor = shows;
        Label.Repaint();
    }

    /// <summary>Where the next letter will stand, in pixels.</summary>
    Area PlaceOfTyping()
    {
        var own = Label.PlaceOf(SelectionStart);
        Vector2 a = Canvas.ToScreen(Vector2.Transform(own.Min, Label.Node.Matrix)),
            b = Canvas.ToScreen(Vector2.Transform(own.Max, Label.Node.Matrix));
        return new Area(a.X, a.Y, b.X - a.X, b.Y - a.Y);
    }
}
