/*
 * Checks the packed pictures in the artifacts folder, so the content has to be packed before these
 * tests run. Read fetches a file from there, and Sheet takes a sheet of sprites apart into its
 * pictures. Shows, IsWhole and BlackShare then judge the pixels: whether there is something to
 * see, whether a ship is complete and well placed, and how much of it is black. The tests collect
 * the names of pictures that fail, so that a failure lists them.
 */
using System.Security.Cryptography;
using System.Text.Json;
using SkiaSharp;
using Vimra.Engine;

namespace Vimra.Packer.Tests;

/// <summary>The pictures that players get, as ./play has packed them last.</summary>
public sealed class PackedPictureTests
{
    [Fact]
    public void Each_scene_or_what_is_cut_out_of_it_shows_something_in_its_size()
    {
        // Scenes that crops or cards are cut from are not looked for as whole pictures: their cuts
        // are checked instead.
        var cut = PictureCrop.All.Concat(PictureCrop.Cards).Select(static it => $"pictures/{it.Scene}.png").ToHashSet();
        var scenes = SceneStudio.Files.Select(SceneStudio.NameOf).Where(it => !cut.Contains(it)).ToArray();
        var cards = Sheet("places").ToDictionary(static it => it.Name, static it => it.Picture);
        Assert.NotEmpty(scenes);
        Assert.Empty(
            scenes
                .Select(static it => (Name: it, Width: 1080, Height: 1920))
                .Concat(PictureCrop.All.Select(static it => (it.Name, it.Width, it.Height)))
                .AsParallel()
                .Where(static it =>
                {
                    // Bitmaps hold memory outside the garbage collector's sight, so each large one
                    // is freed as soon as it is judged.
                    using var picture = SKBitmap.Decode(Read(it.Name));
                    return !Shows(picture, it.Width, it.Height);
                })
                .Select(static it => it.Name)
        );
        Assert.Empty(
            PictureCrop.Cards.Where(it => !Shows(cards[it.Name], it.Width, it.Height)).Select(static it => it.Name)
        );
    }

    [Fact]
    public void Each_large_drawing_shows_something()
    {
        string folder = Path.Combine(ProjectFolder.Content, "pictures");
        Assert.DoesNotContain(
            Directory
                .EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories)
                .Select(file => VectorSprites.NameOf(file, folder)),
            static name =>
            {
                using var picture = SKBitmap.Decode(Read($"pictures/{name}.png"));
                // The size is compared with itself, as drawings may have any: here only the
                // variety of the pixels counts.
                return !Shows(picture, picture.Width, picture.Height);
            }
        );
    }

    [Theory]
    [InlineData("pilots", 320)]
    [InlineData("ships", 296)]
    public void Each_pilot_and_ship_shows_something_and_none_looks_like_another(string sheet, int size)
    {
        var all = Sheet(sheet).ToArray();
        Assert.NotEmpty(all);
        Assert.Empty(all.Where(it => !Shows(it.Picture, size, size)).Select(static it => it.Name));
        // Equal hashes mean equal pixels, so this finds pictures that are used twice, not ones
        // that are merely similar.
        Assert.Empty(
            all.GroupBy(static it => Convert.ToHexString(SHA256.HashData(it.Picture.Bytes)))
                .Where(static it => it.Count() > 1)
                .Select(static it => string.Join(" and ", it.Select(static same => same.Name)))
        );
    }

    /// <summary>
    /// An icon may have a single colour, so Shows would be too strict. One pixel with an opacity
    /// above 8 of 255 is enough, and the sprite "blank" may be empty.
    /// </summary>
    [Theory]
    [InlineData("kit")]
    [InlineData("portraits")]
    public void No_icon_is_empty(string sheet) =>
        Assert.Empty(
            Sheet(sheet)
                .Where(static it => it.Name != "blank" && !it.Picture.Bytes.Chunk(4).Any(static pixel => pixel[3] > 8))
                .Select(static it => it.Name)
        );

    /// <summary>A ship fills its picture but for a small margin, stands in the middle, and nobody looks through it.</summary>
    [Fact]
    public void Ships_are_whole()
    {
        var large = ShipPictures
            .LargeNames.AsParallel()
            .Select(static it => (Name: it, Picture: SKBitmap.Decode(Read($"pictures/decalship/{it}.png"))))
            .ToArray();
        Assert.Empty(
            Sheet("ships").Concat(large).Where(static it => !IsWhole(it.Picture)).Select(static it => it.Name)
        );
        // Hulls are never black, only some joints are. Among enemies there are black ones.
        Assert.Empty(large.Where(static it => BlackShare(it.Picture) > 0.01).Select(static it => it.Name));
    }

    /// <summary>Whether a picture has its size, and more than one colour: its brightness varies by some percent.</summary>
    static bool Shows(SKBitmap picture, int width, int height)
    {
        // Four bytes make a pixel, the last of them its opacity. The order of the colours does not
        // matter, as they are added up.
        var pixels = picture.GetPixelSpan();
        double count = 0,
            sum = 0,
            squares = 0;
        // A part of the pixels tells enough; no picture's width is a multiple of 61.
        for (int i = 0; i < pixels.Length; i += 4 * 61)
            if (pixels[i + 3] > 128)
            {
                double light = (pixels[i] + pixels[i + 1] + pixels[i + 2]) / (3 * 255.0);
                (count, sum, squares) = (count + 1, sum + light, squares + light * light);
            }
        // The mean of the squares less the square of the mean is the variance, so the brightness
        // must deviate by more than 0.05. Half the pixels at 0.4 and half at 0.6 give 0.26 - 0.25
        // = 0.01, well above 0.0025. Without any solid pixel 0 / 0 is NaN, the comparison is
        // false, and the picture counts as empty.
        return (picture.Width, picture.Height) == (width, height)
            && squares / count - sum / count * (sum / count) > 0.05 * 0.05;
    }

    /// <summary>
    /// The share of black among the solid pixels: even the brightest of the three colours is below
    /// 16. With no solid pixels this is NaN, which passes the check for black; such a picture fails
    /// in IsWhole.
    /// </summary>
    static double BlackShare(SKBitmap picture)
    {
        byte[][] solid = [.. picture.Bytes.Chunk(4).Where(static it => it[3] > 128)];
        return (double)solid.Count(static it => Math.Max(it[0], Math.Max(it[1], it[2])) < 16) / solid.Length;
    }

    static bool IsWhole(SKBitmap picture)
    {
        // Expects a square picture, as the width stands for both sides. The margins start at the
        // full size, so a picture without a ship keeps them and fails.
        int size = picture.Width,
            left = size,
            right = size,
            top = size,
            bottom = size,
            seen = 0,
            slits = 0;
        byte[] opacity = [.. picture.Bytes.Chunk(4).Select(static it => it[3])];
        // The outermost pixels are skipped, so that each one looked at has four neighbours. A ship
        // that reaches the edge still gets a margin of 1, which is too small at the size of the
        // sheet.
        for (int y = 1; y < size - 1; y++)
        for (int x = 1; x < size - 1; x++)
        {
            int at = y * size + x;
            // A slit is a pixel that is at most half opaque between two nearly solid ones, side by
            // side or above each other.
            if (opacity[at] > 128)
                seen++;
            else if (Solid(at - 1) && Solid(at + 1) || Solid(at - size) && Solid(at + size))
                slits++;
            // Margins count from the faintest edge, so this limit is far lower than the one for
            // solid pixels.
            if (opacity[at] > 8)
            {
                (left, right) = (Math.Min(left, x), Math.Min(right, size - 1 - x));
                (top, bottom) = (Math.Min(top, y), Math.Min(bottom, size - 1 - y));
            }
        }
        // The division drops the remainder: at a size of 296, margins from 6 to 11 pixels give 2
        // or 3 percent. Only the smaller of left and top is measured, as a long ship leaves more
        // room at its sides. The ship must cover more than a twentieth of the picture.
        return Math.Min(left, top) * 100 / size is 2 or 3
            && Math.Abs(left - right) <= 3
            && Math.Abs(top - bottom) <= 3
            && seen > size * size / 20
            // Few gaps between parts are as narrow as a pixel.
            && slits * 500 < seen;

        bool Solid(int at) => opacity[at] > 200;
    }

    /// <summary>
    /// The pictures are decoded in parallel and come in no fixed order. They are decoded anew
    /// whenever the result is run through, so callers that need them twice keep them in an array or
    /// dictionary.
    /// </summary>
    static IEnumerable<(string Name, SKBitmap Picture)> Sheet(string name)
    {
        byte[] file = Read($"sprites/{name}.sheet");
        // A sheet begins with the length of its list in four bytes, then come the list as JSON and
        // the pictures. Begin counts from the end of the list: with a list of 100 bytes, a picture
        // that begins at 50 lies at 154 in the file.
        int list = BitConverter.ToInt32(file);
        return JsonDocument
            .Parse(file.AsMemory(4, list))
            .RootElement.GetProperty("Sprites")
            .Deserialize<Dictionary<string, SpriteEntry>>()!
            .AsParallel()
            .Select(it => (it.Key, SKBitmap.Decode(file.AsSpan(4 + list + it.Value.Begin, it.Value.Length))));
    }

    static byte[] Read(string name)
    {
        string path = Path.Combine(ProjectFolder.Content, "..", "artifacts", "content", name);
        // Without this check a missing file would look like a fault in the picture, not like a
        // step left out.
        Assert.True(File.Exists(path), $"{name} isn't packed: run \"dotnet build src/Play\" first.");
        return File.ReadAllBytes(path);
    }
}
