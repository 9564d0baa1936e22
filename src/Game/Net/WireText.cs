using System.Buffers;
using System.Text.Encodings.Web;

namespace Vimra.Game;

/// <summary>
/// Writes texts in plain ASCII. A quote takes a backslash, not six characters: records travel as texts inside other records, and
/// would grow each time.
/// </summary>
sealed class WireText : JavaScriptEncoder
{
    // Two escapes for a character beyond the first 65536.
    public override int MaxOutputCharactersPerInputCharacter => 12;

    public override bool WillEncode(int unicodeScalar) => unicodeScalar >= 0x7F || !plain.Contains((char)unicodeScalar);

    public override unsafe int FindFirstCharacterToEncode(char* text, int textLength) =>
        new ReadOnlySpan<char>(text, textLength).IndexOfAnyExcept(plain);

    public override unsafe bool TryEncodeUnicodeScalar(
        int unicodeScalar,
        char* buffer,
        int bufferLength,
        out int numberOfCharactersWritten
    )
    {
        var to = new Span<char>(buffer, bufferLength);
        if (Letter(unicodeScalar) is var letter and not '\0')
            return to.TryWrite($"\\{letter}", out numberOfCharactersWritten);
        if (unicodeScalar < 0x10000)
            return to.TryWrite($"\\u{unicodeScalar:X4}", out numberOfCharactersWritten);
        string pair = char.ConvertFromUtf32(unicodeScalar);
        return to.TryWrite($"\\u{(int)pair[0]:X4}\\u{(int)pair[1]:X4}", out numberOfCharactersWritten);
    }

    static readonly SearchValues<char> plain = SearchValues.Create([
        .. Enumerable.Range(' ', '~' - ' ' + 1).Select(static it => (char)it).Except("\"\\<"),
    ]);

    /// <summary>The letter after the backslash for the few characters with a short form.</summary>
    static char Letter(int character) =>
        character switch
        {
            '"' or '\\' => (char)character,
            '\b' => 'b',
            '\t' => 't',
            '\n' => 'n',
            '\f' => 'f',
            '\r' => 'r',
            _ => '\0',
        };
}
