namespace Vimra.Engine;

/// <summary>A picture of all six directions that is painted once for all who want the same. It goes with the last of them.</summary>
internal sealed class SharedSides
{
    public SixSides Picture { get; }

    /// <param name="shader">It paints the picture, and counts as used also by those who find it painted.</param>
    /// <param name="look">All else that it depends on.</param>
    public static SharedSides Of(string shader, object look, Func<ShaderProgram, SixSides> paint)
    {
        var program = Shaders.Get("sky.vert", shader).Use();
        if (!known.TryGetValue(look, out var it))
            known[look] = it = new SharedSides(look, paint(program));
        it.users++;
        return it;
    }

    public void Leave()
    {
        if (--users > 0)
            return;
        Picture.Dispose();
        if (known.GetValueOrDefault(look) == this)
            known.Remove(look);
    }

    readonly object look;
    int users;

    static readonly Dictionary<object, SharedSides> known = [];

    static SharedSides() => Gpu.Opened += known.Clear;

    SharedSides(object look, SixSides picture) => (this.look, Picture) = (look, picture);
}
