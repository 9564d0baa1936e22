/*
 * Runs the content checks in two stages, the second of which parses the files and so starts only
 * when the first has found no fault, and returns 0 without faults, otherwise 1.
 */
namespace Vimra.Packer;

/// <summary>`check`: lists all that is wrong in the content, a line each.</summary>
public static class CheckCommand
{
    public static int Run(bool withDrafts)
    {
        string[] faults = [.. ContentCheck.Unreadable(), .. new TableCheck(TableCheck.Content).FindForeign()];
        var translations = new TranslationList(TableCheck.Content);
        if (faults.Length == 0)
        {
            using var check = new ContentCheck();
            // Templates has to come before Texts: it collects the keys that templates ask for, and
            // Texts looks them up. The array also makes the lazy checks run before the check is
            // disposed.
            faults =
            [
                .. check.Templates(withDrafts),
                .. check.FixedTexts(),
                .. check.LeftAsClosed(),
                .. ContentCheck.Pictures(),
                .. ContentCheck.Files(),
                .. ContentCheck.NamedTwice(),
                .. ContentCheck.Sounds(),
                .. check.Texts(),
                .. ContentCheck.Tables(),
                .. ContentCheck.Rows(),
                .. translations.FindFaults(),
                .. GuideCheck.FindFaults(),
                .. PlaceCheck.FindFaults(),
            ];
        }
        foreach (string fault in faults)
            Console.WriteLine(fault);
        Console.WriteLine(faults.Length == 0 ? "The content is sound." : $"{faults.Length} faults.");
        // These are only reported: with no faults and 12 texts waiting, the result is still 0.
        if (translations.Waiting().Count() is > 0 and int waiting)
            Console.WriteLine($"{waiting} texts wait for a translation: \"packer words\" gives each a row.");
        return faults.Length == 0 ? 0 : 1;
    }
}
