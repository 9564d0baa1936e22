namespace Vimra.Engine;

/// <summary>
/// How things are painted: a shader, and values that all things with this material share. Pictures on a canvas can have one too:
/// there only the fragment shader counts, and without one the material tints them or takes away their colours.
/// </summary>
public sealed class Material
{
    /// <summary>Pictures without colours, for things that are closed or locked.</summary>
    public static Material Grey { get; } = new() { IsGrey = true };

    /// <summary>
    /// Reads a material as files write it: "grey"; a paint of a model, "models/Tern.model:Dusk"; or the name of a shader, such as
    /// "hologram" for "hologram.frag", where "hologram adds" and "glass clear" let through what lies behind.
    /// </summary>
    public static Material Parse(string text)
    {
        if (text.Split(':') is [var path, var paint])
            return Assets.LoadNow<Model>(path)?.GetMaterial(paint)
                ?? throw new FormatException($"There is no paint \"{text}\".");
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words is ["grey"])
            return Grey;
        if (words.Length is 0 or > 2 || words is [_, not ("adds" or "clear")])
            throw new FormatException($"\"{text}\" is no material.");
        return new Material
        {
            Name = words[0],
            Fragment = words[0] + ".frag",
            Adds = words is [_, "adds"],
            IsClear = words is [_, "clear"],
        };
    }

    public string Name { get; set; } = "";

    /// <summary>The file of the vertex shader in "shaders/".</summary>
    public string Vertex { get; init; } = "mesh.vert";

    /// <summary>The file of the fragment shader in "shaders/".</summary>
    public string Fragment { get; init; } = Plain;

    /// <summary>Whether the colours are added to what lies behind.</summary>
    public bool Adds { get; init; }

    /// <summary>Whether things behind it shine through, by the opacity of its colours.</summary>
    public bool IsClear { get; init; }

    /// <summary>Whether the backs of triangles are drawn too.</summary>
    public bool HasTwoSides { get; init; }

    /// <summary>Only the sides that are turned away are drawn: for outlines around a thing.</summary>
    public bool IsInsideOut { get; init; }

    /// <summary>For transparent materials: higher ones are drawn over lower ones, whatever their distance.</summary>
    public int Order { get; init; }

    /// <summary>Whether pictures on a canvas lose their colours, also those with which they are tinted.</summary>
    public bool IsGrey { get; init; }

    /// <summary>For pictures on a canvas: all their colours are multiplied with it.</summary>
    public Color Tint { get; init; } = Color.White;

    /// <summary>Values for the shader, which all things with this material share.</summary>
    public MaterialValues Values { get; private set; } = new();

    /// <summary>Makes the shader now. Otherwise the first frame that shows the material has to wait for it.</summary>
    public void Prepare()
    {
        if (Gpu.IsOpen)
            Shaders.Get(Vertex, Fragment);
    }

    /// <summary>
    /// A copy with the paint of this material, the shader of another and the values of both, for effects over painted things.
    /// </summary>
    public Material WithShaderOf(Material other)
    {
        var it = (Material)other.MemberwiseClone();
        (it.Name, it.Skin, it.Values) = (Name, Skin, new());
        it.Values.CopyFrom(Values);
        it.Values.CopyFrom(other.Values);
        return it;
    }

    // Shows the mesh's own colours. On a canvas it stands for the usual shader there.
    const string Plain = "plain.frag";

    /// <summary>The baked pictures of a model; null for materials of other things.</summary>
    internal ModelSkin? Skin { get; set; }

    /// <summary>Whether things with this material hide what lies behind them.</summary>
    internal bool IsSolid => !Adds && !IsClear;

    /// <summary>Whether pictures on a canvas are drawn with the material's own shader.</summary>
    internal bool HasCanvasShader => Fragment != Plain;
}
