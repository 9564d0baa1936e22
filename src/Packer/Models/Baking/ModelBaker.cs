using SharpGLTF.Schema2;

namespace Vimra.Packer;

/// <summary>
/// Keeps a folder of baked models in step with the recipes and with the .glb files that lie in it. Baking takes
/// seconds a model, so only what has changed is baked; `stamps.txt` tells from which sources each file was made.
/// </summary>
public sealed class ModelBaker
{
    readonly string folder;
    readonly string stampFile;
    readonly SortedDictionary<string, string> stamps = new(StringComparer.Ordinal);

    public ModelBaker(string folder)
    {
        this.folder = folder;
        stampFile = Path.Combine(folder, "stamps.txt");
        if (File.Exists(stampFile))
            foreach (string[] line in File.ReadLines(stampFile).Select(it => it.Split(' ')))
                stamps[line[0]] = line[^1];
    }

    /// <summary>Bakes what has changed, removes what has no source any more, and reports every file it touched.</summary>
    public int Bake(IEnumerable<ModelRecipe> recipes, Action<string> report)
    {
        Directory.CreateDirectory(folder);
        var sources = recipes.Select(Source.Of).Concat(Directory.GetFiles(folder, "*.glb").Select(Source.Of)).ToArray();
        int touched = 0;
        foreach (
            var source in sources.Where(it =>
                stamps.GetValueOrDefault(it.Name) != it.Stamp || !File.Exists(PathOf(it.Name))
            )
        )
        {
            var model = ModelWriter.Write(GlbReader.Read(source.Load()));
            File.WriteAllBytes(PathOf(source.Name), model);
            Remember(source.Name, source.Stamp);
            report($"{source.Name}: {model.Length / 1024} KB");
            touched++;
        }
        foreach (string name in stamps.Keys.Except(sources.Select(it => it.Name)).ToArray())
        {
            File.Delete(PathOf(name));
            Remember(name, null);
            report($"{name}: removed");
            touched++;
        }
        return touched;
    }

    string PathOf(string name) => Path.Combine(folder, name + ".model");

    // After each model, so that a long bake can be broken off.
    void Remember(string name, string? stamp)
    {
        if (stamp is null)
            stamps.Remove(name);
        else
            stamps[name] = stamp;
        File.WriteAllLines(stampFile, stamps.Select(it => $"{it.Key} {it.Value}"));
    }

    record Source(string Name, string Stamp, Func<ModelRoot> Load)
    {
        public static Source Of(ModelRecipe recipe) =>
            new(recipe.Name, ModelSources.StampOf(recipe), () => GlbWriter.Write(ShipBuilder.Build(recipe)));

        public static Source Of(string path) =>
            new(
                Path.GetFileNameWithoutExtension(path),
                ModelSources.StampOf(File.ReadAllBytes(path)),
                () => ModelRoot.Load(path)
            );
    }
}
