using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using Vimra.Engine;

namespace Vimra.Packer;

/// <summary>
/// Tells whether a baked model still belongs to its recipe: a stamp of all code that decides how it looks. The
/// sources are carried inside the program, so that a stamp always speaks of the code that runs.
/// </summary>
public static partial class ModelSources
{
    const string Folder = "model-sources/";

    static readonly Dictionary<string, string> Files = typeof(ModelSources)
        .Assembly.GetManifestResourceNames()
        .Where(it => it.StartsWith(Folder))
        .ToDictionary(it => it[Folder.Length..], ReadWithoutLayout);

    // Common to all recipes, with the version of the file format. Recipes stand in files named after their classes.
    static readonly string Generator =
        ModelFile.Mark
        + string.Concat(
            Files
                .Where(it => !it.Key.StartsWith("Recipes"))
                .OrderBy(it => Path.GetFileName(it.Key), StringComparer.Ordinal)
                .Select(it => it.Value)
        );

    /// <summary>Sixteen letters that change when the generator, the recipe or its family does.</summary>
    public static string StampOf(ModelRecipe recipe)
    {
        var text = new StringBuilder(Generator);
        for (var type = recipe.GetType(); type != typeof(ModelRecipe); type = type.BaseType!)
            text.Append(Files.Single(it => Path.GetFileName(it.Key) == type.Name + ".cs").Value);
        return Stamp(Encoding.UTF8.GetBytes(text.ToString()));
    }

    /// <summary>The same for a model that was made elsewhere.</summary>
    public static string StampOf(byte[] file) => Stamp([.. Encoding.UTF8.GetBytes(Generator), .. file]);

    static string Stamp(byte[] data) => Convert.ToHexStringLower(SHA256.HashData(data))[..16];

    static string ReadWithoutLayout(string resource)
    {
        using var text = new StreamReader(typeof(ModelSources).Assembly.GetManifestResourceStream(resource)!);
        return Layout().Replace(text.ReadToEnd(), "");
    }

    // Comments, blanks, and the commas that come and go with line breaks.
    [GeneratedRegex(@"//.*|[\s,]")]
    private static partial Regex Layout();
}
