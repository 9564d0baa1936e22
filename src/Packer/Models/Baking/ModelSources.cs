using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using Vimra.Engine;

namespace Vimra.Packer;

/// <summary>
/// Stamps of all code that decides how a model looks. They tell whether a baked model is up to date. The sources are embedded in
/// the program, so that a stamp always belongs to the code that runs.
/// </summary>
public static partial class ModelSources
{
    const string Folder = "model-sources/";

    static readonly Dictionary<string, string> Files = typeof(ModelSources)
        .Assembly.GetManifestResourceNames()
        .Where(it => it.StartsWith(Folder))
        .ToDictionary(it => it[Folder.Length..], ReadWithoutLayout);

    // The code that all recipes share, with the version of the file format. Recipes stand in files named after their classes.
    static readonly string Generator =
        ModelFile.Mark
        + string.Concat(
            Files
                .Where(it => !it.Key.StartsWith("Recipes"))
                .OrderBy(it => Path.GetFileName(it.Key), StringComparer.Ordinal)
                .Select(it => it.Value)
        );

    /// <summary>
    /// Sixteen hexadecimal digits that change when the generator, the recipe or one of its base classes does. So recipes share
    /// nothing but by a base class.
    /// </summary>
    public static string StampOf(ModelRecipe recipe)
    {
        var text = new StringBuilder(Generator);
        for (var type = recipe.GetType(); type != typeof(ModelRecipe); type = type.BaseType!)
            text.Append(Files.Single(it => Path.GetFileName(it.Key) == type.Name + ".cs").Value);
        return Stamp(Encoding.UTF8.GetBytes(text.ToString()));
    }

    /// <summary>The stamp of a model that comes from a .glb file instead of a recipe.</summary>
    public static string StampOf(byte[] file) => Stamp([.. Encoding.UTF8.GetBytes(Generator), .. file]);

    static string Stamp(byte[] data) => Convert.ToHexStringLower(SHA256.HashData(data))[..16];

    static string ReadWithoutLayout(string resource)
    {
        using var text = new StreamReader(typeof(ModelSources).Assembly.GetManifestResourceStream(resource)!);
        return Layout().Replace(text.ReadToEnd(), "");
    }

    // Matches comments, white space, and commas, which come and go with line breaks. Those within texts count as layout, too, but no
    // model depends on them.
    [GeneratedRegex(@"//.*|[\s,]")]
    private static partial Regex Layout();
}
