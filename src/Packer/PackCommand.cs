using System.Diagnostics;
using System.Text;
using System.Xml;
using SkiaSharp;

namespace Vimra.Packer;

/// <summary>`pack`: converts all content that has changed since the last time. Each build and ./play call it.</summary>
public static class PackCommand
{
    public static int Run()
    {
        string folder = Path.Combine(ProjectFolder.Content, "..", "artifacts", "content");
        if (PackedFolder.IsOlder(folder, Sources))
        {
            using var turn = PackedFolder.TakeTurn(folder);
            // Another build may have packed meanwhile.
            if (PackedFolder.IsOlder(folder, Sources))
                Pack(new PackedFolder(folder));
        }
        return 0;
    }

    /// <summary>What is wrong with which file of the content; null if the packer itself is at fault.</summary>
    internal static string? FaultOf(Exception error) =>
        error switch
        {
            AggregateException all => FaultOf(all.Flatten().InnerExceptions[0]),
            // Some commands read the tables into static fields.
            TypeInitializationException { InnerException: { } cause } => FaultOf(cause),
            // Mostly another program has a table for itself. The message names the file.
            IOException or InvalidDataException => error.Message,
            XmlException { SourceUri: { Length: > 0 } file } => $"{new Uri(file).LocalPath}: {error.Message}",
            _ => null,
        };

    /// <summary>The content, and the code that decides what is made of it.</summary>
    static IEnumerable<string> Sources =>
        new[] { "content", "src/Packer", "src/Game/Resources", "src/Engine/Assets" }.Select(static it =>
            Path.Combine(ProjectFolder.Content, "..", it)
        );

    static void Pack(PackedFolder output)
    {
        ModelsCommand.BakeChanged();
        var watch = Stopwatch.StartNew();
        Parallel.Invoke(() => PackScenes(output), () => PackAllElse(output));
        PackPages(output);
        string format = Path.Combine(ProjectFolder.Content, "..", "src", "Engine", "Assets", "PackageFile.cs");
        new PackageFolder(output, [.. Makers("Packages"), format]).Make();
        output.Close();
        if (output.Made > 0)
            Console.WriteLine($"Packed {output.Made} files in {watch.Elapsed.TotalSeconds:0.0} s.");
    }

    /// <summary>Packs everything but the scenes, which take longest and have processes of their own.</summary>
    static void PackAllElse(PackedFolder output)
    {
        Parallel.Invoke(
            () => PackDrawings(output),
            () => PackSprites(output),
            () => PackSounds(output),
            () =>
            {
                PackTables(output);
                PackStages(output);
            }
        );
        // The scenes need the memory now.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive);
    }

    static void PackSprites(PackedFolder output)
    {
        Parallel.ForEach(
            Directory.EnumerateDirectories(Path.Combine(ProjectFolder.Content, "sprites")),
            folder =>
                output.Make(
                    $"sprites/{Path.GetFileName(folder)}.sheet",
                    [.. FilesIn(folder, "*.svg"), .. Makers("Pictures")],
                    () => SheetPacker.Join(VectorSprites.DrawAll(folder))
                )
        );
        output.Make(
            "sprites/ships.sheet",
            [.. ShipPictures.Files, .. Makers("Pictures"), .. Makers("Models/Drawing")],
            () => SheetPacker.Join(ShipPictures.DrawAll())
        );
        output.Make(
            "sprites/pilots.sheet",
            [.. PilotHeads.Files, .. Makers("Pictures")],
            () => SheetPacker.Join(PilotHeads.DrawAll())
        );
    }

    /// <summary>Large pictures that are drawn, such as those of pilots, and of ships in their paints.</summary>
    static void PackDrawings(PackedFolder output)
    {
        string folder = Path.Combine(ProjectFolder.Content, "pictures");
        Parallel.ForEach(
            FilesIn(folder, "*.svg"),
            file =>
                output.Make(
                    $"pictures/{VectorSprites.NameOf(file, folder)}.png",
                    [file, .. Makers("Pictures")],
                    () => Encode(VectorSprites.Draw(file, "").Picture)
                )
        );
        Parallel.ForEach(
            ShipPictures.LargeNames,
            name =>
                output.Make(
                    $"pictures/decalship/{name}.png",
                    [ShipPictures.FileOf(name), .. Makers("Pictures"), .. Makers("Models/Drawing")],
                    () => Encode(ShipPictures.DrawLarge(name))
                )
        );
    }

    static byte[] Encode(SKBitmap picture)
    {
        using (picture)
            return PngFile.Write(picture);
    }

    /// <summary>Packs the pictures of scenes, and all that is cut out of them.</summary>
    static void PackScenes(PackedFolder output)
    {
        using var workers = new SceneWorkers();
        var pictures = SceneStudio
            .Files.Select(file =>
                output.MakeAside(
                    SceneStudio.NameOf(file),
                    [.. SceneStudio.SourcesOf(file), .. Makers("Scenes")],
                    path => workers.Take(file, path)
                )
            )
            .ToArray();
        Task.WaitAll(pictures);
        PackCrops(output);
        PackCards(output);
    }

    static void PackCrops(PackedFolder output) =>
        Parallel.ForEach(
            PictureCrop.All.GroupBy(it => SceneOf(it, output)),
            crops =>
            {
                // Unpacking a picture takes longer than cutting a part out of it.
                var whole = new Lazy<SKImage>(() => Open(crops.Key));
                foreach (var crop in crops)
                    output.Make(crop.Name, [crops.Key, .. Makers("Pictures")], () => crop.Write(whole.Value));
                if (whole.IsValueCreated)
                    whole.Value.Dispose();
            }
        );

    static void PackCards(PackedFolder output) =>
        output.Make(
            "sprites/places.sheet",
            [.. PictureCrop.Cards.Select(it => SceneOf(it, output)), .. Makers("Pictures")],
            () =>
                SheetPacker.Join(
                    PictureCrop.Cards.GroupBy(it => SceneOf(it, output)).AsParallel().SelectMany(DrawCards)
                )
        );

    static IEnumerable<SpriteDrawing> DrawCards(IGrouping<string, PictureCrop> cards)
    {
        using var whole = Open(cards.Key);
        return cards.Select(it => new SpriteDrawing(it.Name, it.Cut(whole))).ToArray();
    }

    static string SceneOf(PictureCrop crop, PackedFolder output) => output.PathOf($"pictures/{crop.Scene}.png");

    static SKImage Open(string picture)
    {
        using var pixels = SKBitmap.Decode(picture);
        pixels.SetImmutable();
        return SKImage.FromBitmap(pixels);
    }

    static void PackSounds(PackedFolder output)
    {
        string[] makers = [.. Makers("Sounds/Effects"), .. Makers("Sounds/Synth"), .. Makers("Sounds/Output")];
        Parallel.ForEach(
            SoundLibrary.Effects,
            effect =>
                output.Make($"sounds/{effect.GameName}.wav", makers, () => WavFile.Write(Mastering.Master(effect)))
        );
    }

    static void PackTables(PackedFolder output)
    {
        string[] makers = [.. Makers("Tables")];
        foreach (var table in ComputedTable.All())
            output.Make($"tables/{table.Name}.csv", makers, () => Encoding.UTF8.GetBytes(table.Text));
    }

    static void PackStages(PackedFolder output)
    {
        string game = Path.Combine(ProjectFolder.Content, "..", "src", "Game");
        StageLists.Make(
            output,
            [
                .. FilesIn(Path.Combine(ProjectFolder.Content, "tables"), "*"),
                .. ComputedTable.All().Select(it => output.PathOf($"tables/{it.Name}.csv")),
                .. Makers("Packages"),
                Path.Combine(game, "Resources", "StageCast.cs"),
            ]
        );
    }

    /// <summary>Packs the pages that the server shows in a browser, such as the terms.</summary>
    static void PackPages(PackedFolder output)
    {
        foreach (string file in FilesIn(Path.Combine(ProjectFolder.Content, "pages"), "*"))
            output.Make($"packages/pages/{Path.GetFileName(file)}", [file], () => File.ReadAllBytes(file));
    }

    static IEnumerable<string> FilesIn(string folder, string pattern) =>
        Directory.EnumerateFiles(folder, pattern, SearchOption.AllDirectories);

    /// <summary>The packer's own sources for a kind of content: when they change, so does what they make.</summary>
    static IEnumerable<string> Makers(string kind) =>
        FilesIn(Path.Combine(ProjectFolder.Content, "..", "src", "Packer", kind), "*.cs");
}
