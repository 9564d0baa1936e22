using System.Numerics;
using SkiaSharp;

namespace Vimra.Packer;

/// <summary>
/// `model NAME picture.png`: builds one recipe and draws it from six sides, with black outlines as small as in a battle. A path
/// that ends with `.glb` gets the model itself, for 3D programs. With `--draft` the skin is coarse, which takes only a second.
/// </summary>
public static class ModelCommand
{
    // Sizes of the sheet, in pixels: the large pictures, the outlines, and the gap between those.
    const int Cell = 520;
    const int Outline = 100;
    const int Gap = 20;

    const int Columns = 3;
    const int Rows = 2;

    // The directions from which the model is seen.
    static readonly Vector3[] Views =
    [
        new(0.75f, 0.45f, 1), // the front, from the right
        new(-0.35f, 0.5f, -1), // behind
        new(0.001f, 1, -0.001f), // above
        new(1, 0.05f, 0.001f), // the right
        new(0.6f, -0.6f, 0.8f), // below
        new(0, 0.02f, 1), // the front
    ];

    public static int Run(string name, string path, bool draft)
    {
        var recipe = ModelRecipe.All.FirstOrDefault(it => it.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
        if (recipe is null)
        {
            Console.Error.WriteLine(
                $"There is no recipe {name}. These are: " + string.Join(", ", ModelRecipe.All.Select(it => it.Name))
            );
            return 1;
        }
        var model = GlbWriter.Write(ShipBuilder.Build(recipe, draft));
        if (Path.GetExtension(path) == ".glb")
            model.SaveGLB(path);
        else
            SaveSheet(new(GlbReader.Read(model)), path);
        return 0;
    }

    static void SaveSheet(SoftwareRenderer painter, string path)
    {
        using var sheet = new SKBitmap(Cell * Columns, Cell * Rows + Outline + Gap);
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(SKColors.White);
        using var ground = new SKPaint { Color = new(0xff6b7480) };
        canvas.DrawRect(0, 0, Cell * Columns, Cell * Rows, ground);
        using var black = new SKPaint
        {
            ColorFilter = SKColorFilter.CreateBlendMode(SKColors.Black, SKBlendMode.SrcIn),
        };
        for (int i = 0; i < Views.Length; i++)
        {
            using var large = painter.Draw(Views[i], Cell, Cell);
            canvas.DrawBitmap(large, i % Columns * Cell, i / Columns * Cell, SKSamplingOptions.Default);
            using var small = painter.Draw(Views[i], Outline, Outline);
            canvas.DrawBitmap(
                small,
                i * (Outline + Gap) + Gap / 2,
                Cell * Rows + Gap / 2,
                SKSamplingOptions.Default,
                black
            );
        }
        using var file = File.Create(path);
        sheet.Encode(file, SKEncodedImageFormat.Png, 100);
    }
}
