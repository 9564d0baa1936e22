using System.Buffers;

namespace Vimra.Engine;

/// <summary>Where a line may end, and where it should rather end.</summary>
static class LineBreaks
{
    /// <summary>
    /// Whether a line may break between two characters. Chinese and Japanese have no spaces and may break between any two signs
    /// but these; Korean breaks at spaces.
    /// </summary>
    public static bool MayPart(int left, int right) =>
        IsSpace(left)
        // A number stays with what it counts.
        || (IsWide(left) || IsWide(right) && left is not (>= '0' and <= '9'))
            && !neverFirst.Contains((char)right)
            && !neverLast.Contains((char)left);

    /// <summary>
    /// Whether a phrase begins between two characters. This is a guess that needs no dictionary: Japanese phrases end with small
    /// words and endings, and begin with a sign of another script.
    /// </summary>
    public static bool BeginsPhrase(int left, int right)
    {
        if (IsSpace(left))
            return true;
        // After Latin letters.
        if (!IsWide(left))
            return !IsHiragana(right);
        // This small word always ends a phrase, and so do stops, brackets and the dot between two names.
        if (left is 'を' or '・' || IsPunctuation(left))
            return true;
        return IsHiragana(left) && !IsHiragana(right) && !midPhrase.Contains((char)left);
    }

    /// <summary>Whether a character is a space, also the wide one of Japanese.</summary>
    public static bool IsSpace(int codepoint) => codepoint is ' ' or '\t' or 0x3000;

    static bool IsHiragana(int codepoint) => codepoint is >= 0x3041 and < 0x30A0;

    /// <summary>Whether a wide character is a stop or a bracket, or a Latin sign in the width of the others.</summary>
    static bool IsPunctuation(int wide) => wide is < 0x3040 or > 0xFF00;

    // Signs that come before a noun to honour it, or join two verbs.
    static readonly SearchValues<char> midPhrase = SearchValues.Create("おごきぎちびみり");

    /// <summary>Whether a character is Chinese or Japanese, with the punctuation of these languages.</summary>
    static bool IsWide(int codepoint) => codepoint is >= 0x3001 and < 0xA000 or >= 0xFF01 and < 0xFF61;

    static readonly SearchValues<char> neverFirst = SearchValues.Create(
        "、。，．・：；？！）］｝」』】〕》〉ーゝゞ々ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ…‥％,.:;?!)]}%"
    );
    static readonly SearchValues<char> neverLast = SearchValues.Create("（［｛「『【〔《〈([{");
}
