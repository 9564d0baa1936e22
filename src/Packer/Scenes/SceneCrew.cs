namespace Vimra.Packer;

/// <summary>Takes pictures of scenes on all cores.</summary>
sealed class SceneCrew() : Crew("photographer")
{
    public Task<ScenePicture> Take(string file) => Ask<ScenePicture>(file);

    /// <summary>`photographer`</summary>
    public static int Serve()
    {
        using var studio = new SceneStudio();
        return Serve<string, ScenePicture>(studio.Take);
    }
}
