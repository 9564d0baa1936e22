using System.Numerics;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>The baked pictures that a model wears, and the colour of its lights.</summary>
internal sealed class ModelSkin
{
    /// <summary>
    /// Makes a material of a model's file. Takes milliseconds, so call it where files are loaded, not in a frame.
    /// </summary>
    public static Material MakeMaterial(ModelMaterial file)
    {
        var paint = new ModelTexture(file.Paint, isColour: true);
        var relief = new ModelTexture(file.Relief, isColour: false);
        // Unpacked here, in the loading thread, so that a frame only uploads them.
        if (Gpu.IsOpen && !Gpu.IsSeldomSeen)
            Parallel.Invoke(paint.Unpack, relief.Unpack);
        var skin = new ModelSkin(paint, relief, file.Glow);
        foreach (var (name, picture) in file.Decals)
            skin.decals[name] = MaterialWith(
                name,
                new ModelSkin(new ModelTexture(picture, isColour: true) { Meanwhile = paint }, relief, file.Glow)
            );
        return MaterialWith(file.Name, skin);
    }

    /// <summary>The linear colour of the model's lights.</summary>
    public Vector3 Glow { get; }

    /// <summary>The names of the other paints.</summary>
    public IEnumerable<string> Decals => decals.Keys;

    /// <summary>The material with another paint; null if there is none of this name.</summary>
    public Material? GetDecal(string name) => decals.GetValueOrDefault(name);

    /// <summary>Begins to bring the pictures to the chip.</summary>
    public void SendToChip()
    {
        paint.Send();
        relief.Send();
    }

    /// <summary>Gives the pictures and the colour of the lights to the shader in use.</summary>
    public void Bind(ShaderProgram shader)
    {
        // Both ids are read before either is bound, because a new texture binds itself to a unit while it is uploaded.
        var (paintId, reliefId) = (paint.Id, relief.Id);
        Gpu.Bind(TextureUnits.Paint, TextureTarget.Texture2D, paintId);
        Gpu.Bind(TextureUnits.Relief, TextureTarget.Texture2D, reliefId);
        shader.Set("glow", Glow);
    }

    readonly ModelTexture paint;
    readonly ModelTexture relief;
    readonly Dictionary<string, Material> decals = new(StringComparer.OrdinalIgnoreCase);

    ModelSkin(ModelTexture paint, ModelTexture relief, Vector3 glow) =>
        (this.paint, this.relief, Glow) = (paint, relief, glow);

    static Material MaterialWith(string name, ModelSkin skin) =>
        new()
        {
            Name = name,
            Fragment = "ship.frag",
            Skin = skin,
        };
}
