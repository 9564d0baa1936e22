namespace Vimra.Engine;

/// <summary>
/// A picture of all six directions that is painted once for all users that need the same. It is freed with the last of them.
/// </summary>
internal sealed class SharedSides
{
    /// <summary>Whether a picture without users is kept until its shader paints another.</summary>
    public static bool KeepsLast { get; set; }

    public SixSides Picture { get; }

    /// <param name="shader">The shader that paints the picture. It counts as used even if the picture is there already.</param>
    /// <param name="look">All other values that the picture depends on.</param>
    public static SharedSides Of(string shader, object look, Func<ShaderProgram, SixSides> paint)
    {
        var program = Shaders.Get("sky.vert", shader).Use();
        if (!known.TryGetValue(look, out var it))
        {
            DropUnused(shader);
            known[look] = it = new SharedSides(shader, look, paint(program));
        }
        it.users++;
        return it;
    }

    public void Leave()
    {
        if (--users == 0 && !KeepsLast)
            Drop();
    }

    readonly string shader;
    readonly object look;
    int users;

    static readonly Dictionary<object, SharedSides> known = [];

    static SharedSides() => Gpu.Opened += known.Clear;

    SharedSides(string shader, object look, SixSides picture) =>
        (this.shader, this.look, Picture) = (shader, look, picture);

    static void DropUnused(string shader)
    {
        foreach (var it in known.Values.Where(it => it.users == 0 && it.shader == shader).ToArray())
            it.Drop();
    }

    void Drop()
    {
        Picture.Dispose();
        if (known.GetValueOrDefault(look) == this)
            known.Remove(look);
    }
}
