namespace Vimra.Packer;

/// <summary>`check`: lists all that is wrong in the content, a line each.</summary>
public static class CheckCommand
{
    public static int Run(bool withDrafts)
    {
        using var check = new ContentCheck();
        string[] faults =
        [
            .. check.Templates(withDrafts),
            .. check.FixedTexts(),
            .. ContentCheck.Pictures(),
            .. check.Texts(),
            .. ContentCheck.Tables(),
            .. ContentCheck.Rows(),
        ];
        foreach (string fault in faults)
            Console.WriteLine(fault);
        Console.WriteLine(faults.Length == 0 ? "The content is sound." : $"{faults.Length} faults.");
        return faults.Length == 0 ? 0 : 1;
    }
}
