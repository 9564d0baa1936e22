using System.Diagnostics;

namespace Vimra.Packer;

/// <summary>`pack`: converts all content that has changed since the last time.</summary>
public static class PackCommand
{
    public static int Run()
    {
        var watch = Stopwatch.StartNew();
        var output = new PackedFolder(Path.Combine(Home.Content, "..", "artifacts", "content"));
        foreach (string folder in Directory.EnumerateDirectories(Path.Combine(Home.Content, "sprites")))
            output.Make(
                $"sprites/{Path.GetFileName(folder)}.sheet",
                Directory.EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories),
                () => SheetPacker.Pack(folder)
            );
        output.Close();
        if (output.Made > 0)
            Console.WriteLine($"Packed {output.Made} files in {watch.Elapsed.TotalSeconds:0.0} s.");
        return 0;
    }
}
