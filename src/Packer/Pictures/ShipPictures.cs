using System.Globalization;
using System.Numerics;
using SkiaSharp;
using Vimra.Engine;

namespace Vimra.Packer;

/// <summary>
/// The ships as cards and lists show them, taken from their models: "Tern_01" in its own paint, "Tern_02" and so on in the
/// others.
/// </summary>
public static class ShipPictures
{
    /// <summary>The baked models of all ships.</summary>
    public static IEnumerable<string> Files =>
        Ships.Select(it => Path.Combine(ProjectFolder.Content, "models", it.Name + ".model"));

    public static IEnumerable<string> Names => NamesOf(Ships);

    public static IEnumerable<SpriteDrawing> DrawAll() => Files.AsParallel().AsOrdered().SelectMany(Draw);

    /// <summary>Draws a large picture, of which the hangar shows parts.</summary>
    public static SKBitmap DrawLarge(string name)
    {
        var model = ModelFile.Read(File.ReadAllBytes(FileOf(name)));
        // 0 for the ship's own paint
        int paint = int.Parse(name[^2..], CultureInfo.InvariantCulture) - 1;
        var painter = new SoftwareRenderer(
            model,
            paint == 0 ? null : model.Materials[0].Decals.Keys.ElementAt(paint - 1)
        );
        return painter.Draw(View, LargeSize, LargeSize);
    }

    /// <summary>The model that a picture is taken from. Names end with the number of the paint, as in "Tern_01".</summary>
    public static string FileOf(string name) => Path.Combine(ProjectFolder.Content, "models", name[..^3] + ".model");

    /// <summary>The ships that can be painted.</summary>
    public static IEnumerable<string> LargeNames => NamesOf(Ships.Where(static it => it.Decals.Count > 0));

    static IEnumerable<ModelRecipe> Ships => ModelRecipe.All.Where(it => it.IsShip);

    static IEnumerable<string> NamesOf(IEnumerable<ModelRecipe> ships) =>
        ships.SelectMany(it => Enumerable.Range(0, it.Decals.Count + 1).Select(paint => NameOf(it.Name, paint)));

    static string NameOf(string ship, int paint) => $"{ship}_{paint + 1:00}";

    // On a card, in canvas units.
    const int Size = 148;

    // In pixels.
    const int LargeSize = 720;

    // From above and behind, the nose to the lower left.
    static readonly Vector3 View = new(-0.55f, 1.3f, 0.75f);

    static IEnumerable<SpriteDrawing> Draw(string file)
    {
        var model = ModelFile.Read(File.ReadAllBytes(file));
        string name = Path.GetFileNameWithoutExtension(file);
        string?[] paints = [null, .. model.Materials[0].Decals.Keys];
        for (int i = 0; i < paints.Length; i++)
        {
            int pixels = Size * SheetPacker.Scale;
            yield return new(NameOf(name, i), new SoftwareRenderer(model, paints[i]).Draw(View, pixels, pixels));
        }
    }
}
