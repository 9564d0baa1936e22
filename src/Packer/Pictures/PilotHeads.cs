using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Vimra.Packer;

/// <summary>
/// The heads of pilots as lists and speech show them, cut from their large drawings: "pilot_ines" is calm, "pilot_ines_alarmed"
/// and "pilot_ines_laughing" are not. Parts of a drawing that belong to one mood have its name as their class; the background has
/// the id "sky".
/// </summary>
public static class PilotHeads
{
    public static IEnumerable<string> Files =>
        Directory.EnumerateFiles(Path.Combine(ProjectFolder.Content, "pictures", "pilot_big"), "pilot_*.svg");

    public static IEnumerable<string> Names => Files.SelectMany(file => moods.Select(mood => NameOf(file, mood)));

    public static IEnumerable<SpriteDrawing> DrawAll() =>
        Files.AsParallel().AsOrdered().SelectMany(file => moods.Select(mood => Draw(file, mood)));

    static readonly string[] moods = ["calm", "alarmed", "laughing"];

    static string NameOf(string file, string mood) =>
        Path.GetFileNameWithoutExtension(file) + (mood == moods[0] ? "" : "_" + mood);

    // The size in canvas units, and how much larger the head is than on the large picture.
    const float Size = 160,
        Zoom = 1.08f;

    static SpriteDrawing Draw(string file, string mood)
    {
        var root = XDocument.Load(file).Root!;
        foreach (var part in root.Descendants())
            if (part.Attribute("id")?.Value == "sky" || part.Attribute("class")?.Value == mood)
                part.SetAttributeValue("display", null);
            else if (moods.Contains(part.Attribute("class")?.Value))
                part.SetAttributeValue("display", "none");
        using var svg = new SKSvg();
        var drawing = svg.FromSvg(root.ToString()) ?? throw new InvalidDataException($"{file} can't be drawn.");

        int pixels = (int)Size * SheetPacker.Scale;
        float half = pixels / 2f,
            scale = pixels / drawing.CullRect.Width * Zoom;
        var picture = new SKBitmap(new SKImageInfo(pixels, pixels, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(picture);
        using var round = new SKRoundRect(new SKRect(0, 0, pixels, pixels), half);
        canvas.ClipRoundRect(round, antialias: true);
        canvas.Translate(half, half);
        canvas.Scale(scale);
        canvas.Translate(-drawing.CullRect.MidX, -drawing.CullRect.MidY);
        canvas.DrawPicture(drawing);
        return new SpriteDrawing(NameOf(file, mood), picture);
    }
}
