namespace Vimra.Engine;

// What keys and typed letters do to the text.
public partial class InputField
{
    /// <summary>Takes all that has been typed since the last frame.</summary>
    void TakeInput()
    {
        if (composition.Length > 0)
            lastComposedFrame = Time.Frame;
        foreach (var e in Input.Events)
        {
            if (!HasFocus)
                return;
            switch (e.Kind)
            {
                // Some input methods send afterwards what the field has kept by itself.
                case InputKind.Text when e.Text == kept && kept.Length > 0:
                    kept = "";
                    break;
                case InputKind.Text:
                    composition = "";
                    Type(e.Text ?? "");
                    break;
                case InputKind.Editing:
                    Compose(e.Text ?? "");
                    break;
                case InputKind.KeyDown:
                    kept = "";
                    TakeKey(e);
                    break;
                case InputKind.FocusLost:
                    KeepComposition();
                    break;
            }
        }
        Blink();
    }

    /// <summary>Does what a key is for. Letters don't come as keys, but as text.</summary>
    void TakeKey(in InputEvent e)
    {
        // While an input method has unfinished letters, the keys belong to it.
        if (composition.Length > 0)
            return;
        switch (e.Key)
        {
            case Key.Enter or Key.PadEnter when IsMultiline && !e.HasCtrl:
                Type("\n");
                break;
            case Key.Enter or Key.PadEnter:
                Submit.Emit(value);
                Leave();
                break;
            case Key.Backspace:
                Delete(Beside(-1));
                break;
            case Key.Delete:
                Delete(Beside(1));
                break;
            case Key.Left:
                Move(Beside(-1), e.HasShift);
                break;
            case Key.Right:
                Move(Beside(1), e.HasShift);
                break;
            case Key.Home:
                Move(0, e.HasShift);
                break;
            case Key.End:
                Move(value.Length, e.HasShift);
                break;
            case Key.A when e.HasCtrl:
                (anchor, cursor) = (0, value.Length);
                Show();
                break;
            case Key.C or Key.X when e.HasCtrl && anchor != cursor:
                Device.Clipboard = Selected;
                if (e.Key == Key.X)
                    Type("");
                break;
            case Key.V when e.HasCtrl:
                string pasted = Device.Clipboard;
                Type(IsMultiline ? pasted : pasted.ReplaceLineEndings(" "));
                break;
        }
    }

    int SelectionStart => Math.Min(anchor, cursor);
    int SelectionEnd => Math.Max(anchor, cursor);
    string Selected => value[SelectionStart..SelectionEnd];

    /// <summary>Puts the cursor before a character.</summary>
    /// <param name="selects">Whether the text in between is selected.</param>
    void Move(int to, bool selects)
    {
        cursor = Math.Clamp(to, 0, value.Length);
        if (!selects)
            anchor = cursor;
        Show();
    }

    /// <summary>Deletes the selection or, without one, the text between the cursor and another place.</summary>
    void Delete(int to)
    {
        if (anchor == cursor)
            anchor = to;
        Type("");
    }

    /// <summary>The place one letter before the cursor (-1) or after it (1).</summary>
    int Beside(int way)
    {
        int at = Math.Clamp(cursor + way, 0, value.Length);
        return IsInsideLetter(at) ? at + way : at;
    }

    /// <summary>Whether a place lies within a letter that is two characters long.</summary>
    bool IsInsideLetter(int at) => at > 0 && at < value.Length && char.IsLowSurrogate(value[at]);

    /// <summary>Replaces the selection with a text.</summary>
    void Type(string text)
    {
        int from = SelectionStart,
            to = SelectionEnd;
        text = Fit(Content.Clean(text), value.Length - (to - from));
        string now = value[..from] + text + value[to..];
        if (!Content.Allows(now))
            return;
        cursor = anchor = from + text.Length;
        if (now == value)
            Show();
        else
        {
            value = now;
            Show();
            Change.Emit(value);
        }
    }
}
