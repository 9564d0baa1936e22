using System.Collections.Concurrent;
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

    /// <summary>Whether the folder holds this model as baked from the present code.</summary>
    public bool IsCurrent(ModelRecipe recipe) => IsCurrent(Source.Of(recipe));

    /// <summary>Bakes changed models, removes those without a source, reports each of them and returns their number.</summary>
    public int Bake(IEnumerable<ModelRecipe> recipes, Action<string> report)
    {
        Directory.CreateDirectory(folder);
        Source[] sources = [.. recipes.Select(Source.Of), .. Directory.GetFiles(folder, "*.glb").Select(Source.Of)];
        // A recipe and a file of one name would replace each other's model whenever content is packed.
        var twice = sources
            .GroupBy(static it => it.Name, StringComparer.OrdinalIgnoreCase)
            .FirstOrDefault(static it => it.Count() > 1);
        if (twice != null)
            throw new InvalidDataException(
                $"The model {twice.Key} has a recipe, too. Rename the .glb file or remove the recipe."
            );
        var changed = sources.Where(it => !IsCurrent(it)).ToArray();
        string[] gone = [.. stamps.Keys.Except(sources.Select(it => it.Name))];
        var baked = Partitioner
            .Create(changed, loadBalance: true)
            .AsParallel()
            .AsOrdered()
            .WithMergeOptions(ParallelMergeOptions.NotBuffered)
            .Select(it => $"{it.Name}: {Bake(it) / 1024} KB");
        foreach (string line in baked)
            report(line);
        foreach (string name in gone)
        {
            Remove(name);
            report($"{name}: removed");
        }
        return changed.Length + gone.Length;
    }

    bool IsCurrent(Source source) =>
        stamps.GetValueOrDefault(source.Name) == source.Stamp && File.Exists(PathOf(source.Name));

    // Stamps are written after each model, so that a long bake can be broken off.
    int Bake(Source source)
    {
        byte[] model;
        try
        {
            model = ModelWriter.Write(GlbReader.Read(source.Load()));
        }
        catch (Exception error)
        {
            throw new InvalidDataException($"The model {source.Name} can't be baked: {error.Message}", error);
        }
        File.WriteAllBytes(PathOf(source.Name), model);
        lock (stamps)
        {
            stamps[source.Name] = source.Stamp;
            SaveStamps();
        }
        return model.Length;
    }

    void Remove(string name)
    {
        File.Delete(PathOf(name));
        stamps.Remove(name);
        SaveStamps();
    }

    void SaveStamps() => File.WriteAllLines(stampFile, stamps.Select(it => $"{it.Key} {it.Value}"));

    string PathOf(string name) => Path.Combine(folder, name + ".model");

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
