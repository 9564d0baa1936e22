namespace Vimra.Game;

public static partial class Utility
{
    /// <summary>Whether a text has anything but letters, of any script, and digits.</summary>
    public static bool CheckSpecialString(string argStr) => argStr.Any(static it => !char.IsLetterOrDigit(it));

    public static bool CheckSpecialStringAfterRemovingSpaces(string argStr) =>
        CheckSpecialString(argStr.Replace(" ", ""));

    /// <summary>Whether a text has single Korean letters, which only make a syllable together.</summary>
    public static bool HangleCheck(string argStr) =>
        argStr.Any(static it => it is (>= '\u1100' and <= '\u11FF') or (>= '\u3131' and <= '\u319E'));
}
