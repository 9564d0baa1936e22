namespace Vimra.Engine;

// Letters that an input method puts together, for example those of Korean and Japanese.
public partial class InputField
{
    /// <summary>
    /// Whether an input method has unfinished letters, or had some when this frame began. The keys of the frame belong to it.
    /// </summary>
    internal bool IsComposing => composition.Length > 0 || lastComposedFrame == Time.Frame;

    /// <summary>The unfinished letters of an input method, shown in place of the selection.</summary>
    string composition = "";

    /// <summary>The last frame that began with unfinished letters.</summary>
    long lastComposedFrame = -1;

    /// <summary>Unfinished letters that a field has kept by itself. Some input methods send them afterwards.</summary>
    static string kept = "";

    void Compose(string letters)
    {
        // The input method shows its choices below the place where its letters begin.
        if (composition.Length == 0 && letters.Length > 0)
        {
            kept = "";
            Input.WantText(PlaceOfTyping());
        }
        composition = letters;
        Show();
    }

    /// <summary>
    /// Keeps the letters that an input method hasn't finished, because it forgets them when the player turns elsewhere.
    /// </summary>
    void KeepComposition()
    {
        if (composition.Length == 0)
            return;
        kept = composition;
        composition = "";
        Type(kept);
    }
}
