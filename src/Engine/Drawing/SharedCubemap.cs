namespace Vimra.Engine;

/// <summary>
/// A cubemap that is painted once for all users that need the same. It is freed with the last of them.
/// </summary>
internal sealed class SharedCubemap
{
    /// <summary>Whether two pictures of each shader are kept without users: the last one, and the one used most often.</summary>
    public static bool KeepsSome { get; set; }

    public Cubemap Picture { get; }

    /// <param name="shader">The shader that paints the picture. It counts as used even if the picture is there already.</param>
    /// <param name="look">All other values that the picture depends on.</param>
    /// <summary>
    /// The picture for these values, painted if nobody has it yet. Call <see cref="Leave"/> when it isn't needed any more.
    /// </summary>
    public static SharedCubemap Of(string shader, object look, Func<ShaderProgram, Cubemap> paint)
    {
        var program = Shaders.Get("sky.vert", shader).Use();
        if (!known.TryGetValue(look, out var it))
        {
            DropSeldomUsed(shader);
            known[look] = it = new SharedCubemap(shader, look, paint(program));
        }
        it.users++;
        it.uses++;
        return it;
    }

    /// <summary>Ends one use of the picture.</summary>
    public void Leave()
    {
        if (--users == 0 && !KeepsSome)
            Drop();
    }

    readonly string shader;
    readonly object look;

    // The number of those who use the picture now.
    int users;

    // How often it has been asked for.
    int uses;

    static readonly Dictionary<object, SharedCubemap> known = [];

    static SharedCubemap() => Gpu.Opened += known.Clear;

    SharedCubemap(string shader, object look, Cubemap picture) =>
        (this.shader, this.look, Picture) = (shader, look, picture);

    /// <summary>Drops the pictures of a shader that have no users, but the one that was asked for most often.</summary>
    static void DropSeldomUsed(string shader)
    {
        var unused = known.Values.Where(it => it.users == 0 && it.shader == shader).OrderByDescending(it => it.uses);
        foreach (var it in unused.Skip(1).ToArray())
            it.Drop();
    }

    void Drop()
    {
        Picture.Dispose();
        if (known.GetValueOrDefault(look) == this)
            known.Remove(look);
    }
}
