namespace Vimra.Packer;

/// <summary>`unused`: lists what the game can do and no player ever meets, with a count a group.</summary>
public static class UnusedCommand
{
    public static int Run()
    {
        using var content = new ContentCheck();
        foreach (var (name, known, missed) in new UnusedFeatures(TableCheck.Content, content).Find())
        {
            Console.WriteLine($"{name}: {known.Count - missed.Count} of {known.Count} met");
            if (missed.Count > 0)
                Console.WriteLine($"    {string.Join(", ", missed)}");
        }
        return 0;
    }
}
