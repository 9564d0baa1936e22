namespace Vimra.Game;

public static partial class Utility
{
    /// <summary>Whether a text contains anything but letters and digits that the game can show.</summary>
    public static bool CheckSpecialString(string argStr) =>
        argStr.Any(static it => !char.IsLetterOrDigit(it) || IsFromTheRight(it) || IsBlank(it));

    /// <summary>Whether a letter belongs to a script from right to left, which the game can't show.</summary>
    public static bool IsFromTheRight(char letter) =>
        letter is (>= '\u0590' and <= '\u08FF') or (>= '\uFB1D' and <= '\uFDFF') or (>= '\uFE70' and <= '\uFEFC');

    /// <summary>Korean letters that only fill a gap: nobody sees a name of them.</summary>
    static bool IsBlank(char letter) => letter is '\u115F' or '\u1160' or '\u3164' or '\uFFA0';

    /// <summary>
    /// Whether a text contains anything but letters, digits and spaces. Japanese keyboards write a wide space.
    /// </summary>
    public static bool CheckSpecialStringAfterRemovingSpaces(string argStr) =>
        CheckSpecialString(argStr.Replace(" ", "").Replace("\u3000", ""));

    /// <summary>Whether a text contains single Korean letters, which only make a syllable together.</summary>
    public static bool HangleCheck(string argStr) =>
        argStr.Any(static it => it is (>= '\u1100' and <= '\u11FF') or (>= '\u3131' and <= '\u319E'));
}
