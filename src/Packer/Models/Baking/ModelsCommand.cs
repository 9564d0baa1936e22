using System.Diagnostics;

namespace Vimra.Packer;

/// <summary>`models`: bakes the models whose recipes have changed into `content/models`.</summary>
public static class ModelsCommand
{
    public static int Run()
    {
        var watch = Stopwatch.StartNew();
        int count = new ModelBaker(Path.Combine(Home.Content, "models")).Bake(ModelRecipe.All, Console.WriteLine);
        Console.WriteLine(
            count == 0 ? "All models are up to date." : $"{count} models in {watch.Elapsed.TotalSeconds:0} s."
        );
        return 0;
    }
}
