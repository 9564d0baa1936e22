namespace Vimra.Engine;

/// <summary>A picture of all six directions that is painted once for all who want the same. It goes with the last of them.</summary>
internal sealed class SharedSides
{
    /// <summary>What nobody uses any more is kept until its shader paints another.</summary>
    public static bool KeepsLast { get; set; }

    public SixSides Picture { get; }

    /// <param name="shader">It paints the picture, and counts as used also by those who find it painted.</param>
    /// <param name="look">All else that it depends on.</param>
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
