using System.Text;

namespace Vimra.Engine;

/// <summary>
/// Joins single Korean letters to syllables, as some systems write names of files in single ones. The runtime can't: it is set to
/// know no languages.
/// </summary>
internal static class Hangul
{
    public static string Join(string text)
    {
        if (!text.AsSpan().ContainsAnyInRange(FirstLead, LastTail))
            return text;
        var joined = new StringBuilder(text.Length);
        for (int i = 0; i < text.Length; i++)
        {
            char now = text[i];
            if (now is >= FirstLead and < LeadsEnd && Next(FirstVowel, Vowels) is >= 0 and var vowel)
            {
                now = (char)(FirstSyllable + ((now - FirstLead) * Vowels + vowel) * Tails);
                i++;
            }
            // A tail closes a syllable that has none yet.
            bool isOpen = now is >= FirstSyllable and <= LastSyllable && (now - FirstSyllable) % Tails == 0;
            if (isOpen && Next(NoTail, Tails) is > 0 and var tail)
            {
                now += (char)tail;
                i++;
            }
            joined.Append(now);

            int Next(char first, int count) =>
                i + 1 < text.Length && text[i + 1] - first is var at && at >= 0 && at < count ? at : -1;
        }
        return joined.ToString();
    }

    const char FirstLead = '\u1100';
    const char LeadsEnd = '\u1113';
    const char FirstVowel = '\u1161';
    const char NoTail = '\u11A7';
    const char LastTail = '\u11C2';
    const char FirstSyllable = '\uAC00';
    const char LastSyllable = '\uD7A3';
    const int Vowels = 21;
    const int Tails = 28;
}
