namespace Vimra.Packer;

/// <summary>Takes pictures of scenes on all cores.</summary>
sealed class SceneWorkers() : WorkerPool("photographer")
{
    /// <returns>The shaders that have drawn it.</returns>
    public Task<string[]> Take(string file, string to) => Ask<string[]>(new Order(file, to));

    /// <summary>`photographer`: takes the pictures that it is asked for.</summary>
    public static int Serve()
    {
        using var studio = new SceneStudio();
        return Serve<Order, string[]>(it => studio.Take(it.File, it.To));
    }

    sealed record Order(string File, string To);
}
