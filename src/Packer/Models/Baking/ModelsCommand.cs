using System.Diagnostics;

namespace Vimra.Packer;

/// <summary>`models`: bakes the models whose recipes have changed into `content/models`.</summary>
public static class ModelsCommand
{
    public static int Run()
    {
        if (BakeChanged() == 0)
            Console.WriteLine("All models are up to date.");
        return 0;
    }

    /// <summary>Returns the number of models baked or removed, and prints nothing if there is none.</summary>
    public static int BakeChanged()
    {
        var watch = Stopwatch.StartNew();
        int count = new ModelBaker(Path.Combine(ProjectFolder.Content, "models")).Bake(
            ModelRecipe.All,
            Console.WriteLine
        );
        if (count > 0)
            Console.WriteLine(
                $"Baked {count} models in {watch.Elapsed.TotalSeconds:0} s. Commit them with their recipes."
            );
        return count;
    }
}
