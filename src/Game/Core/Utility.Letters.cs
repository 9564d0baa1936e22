namespace Vimra.Game;

public static partial class Utility
{
    /// <summary>
    /// Whether a text has anything but letters and digits. Single Korean letters, which only make a syllable together, don't count as
    /// letters either.
    /// </summary>
    public static bool HasSpecialLetters(string text)
    {
        foreach (char it in text)
            if (!char.IsLetterOrDigit(it) || it is (>= '\u1100' and <= '\u11FF') or (>= '\u3131' and <= '\u319E'))
                return true;
        return false;
    }
}
