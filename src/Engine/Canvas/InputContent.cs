namespace Vimra.Engine;

/// <summary>What can be typed into a field.</summary>
public enum InputContent
{
    Any,
    WholeNumber,

    /// <summary>A number that may have a fraction, with a point.</summary>
    Number,

    /// <summary>A cell of a table, which can't hold a comma: a blank is typed instead.</summary>
    Cell,
}

/// <summary>The rules for what a field can hold.</summary>
static class InputContentRules
{
    /// <summary>What a field takes of a text that is typed or pasted.</summary>
    public static string Clean(this InputContent content, string text)
    {
        if (content == InputContent.Cell)
            text = text.Replace(',', ' ');
        else if (content != InputContent.Any)
            text = new string([.. text.Select(Narrow)]);
        return new string([.. text.Where(it => it >= ' ' || it == '\n')]);
    }

    /// <summary>Whether a field can hold a whole text. Numbers may be unfinished.</summary>
    public static bool Allows(this InputContent content, string text) =>
        content switch
        {
            InputContent.WholeNumber => text is "" or "-" || long.TryParse(text, out _),
            InputContent.Number => text.All(static it => char.IsAsciiDigit(it) || it is '.' or '-')
                && text.Count(static it => it == '.') <= 1
                && text.LastIndexOf('-') <= 0,
            _ => true,
        };

    /// <summary>Turns a wide letter or digit, as Japanese keyboards write them, into the usual one.</summary>
    static char Narrow(char letter) => letter is >= '！' and <= '～' ? (char)(letter - '！' + '!') : letter;
}
