using System.Numerics;
using Silk.NET.OpenGL;

namespace Vimra.Engine;

/// <summary>The baked pictures that a model wears, and the colour of its lights.</summary>
internal sealed class ModelSkin
{
    public static Material MakeMaterial(ModelMaterial file)
    {
        var paint = new ModelTexture(file.Paint, isColour: true);
        var relief = new ModelTexture(file.Relief, isColour: false);
        // Unpacked here, in the loading thread, so that a frame only uploads them.
        if (Gpu.IsOpen && !Gpu.IsSeldomSeen)
            Parallel.Invoke(paint.Unpack, relief.Unpack);
        var skin = new ModelSkin(paint, relief, file.Glow);
        foreach (var (name, picture) in file.Decals)
            skin.decals[name] = ApplyTo(
                name,
                new ModelSkin(new ModelTexture(picture, isColour: true) { Meanwhile = paint }, relief, file.Glow)
            );
        return ApplyTo(file.Name, skin);
    }

    public Vector3 Glow { get; }

    public IEnumerable<string> Decals => decals.Keys;

    public Material? GetDecal(string name) => decals.GetValueOrDefault(name);

    public void SendToChip()
    {
        paint.Send();
        relief.Send();
    }

    public void Bind(ShaderProgram shader)
    {
        // Both ids are read before either is bound, because a new texture binds itself to a unit while it is uploaded.
        var (paintId, reliefId) = (paint.Id, relief.Id);
        Gpu.Bind(0, TextureTarget.Texture2D, paintId);
        Gpu.Bind(1, TextureTarget.Texture2D, reliefId);
        shader.Set("glow", Glow);
    }

    readonly ModelTexture paint;
    readonly ModelTexture relief;
    readonly Dictionary<string, Material> decals = new(StringComparer.OrdinalIgnoreCase);

    ModelSkin(ModelTexture paint, ModelTexture relief, Vector3 glow) =>
        (this.paint, this.relief, Glow) = (paint, relief, glow);

    static Material ApplyTo(string name, ModelSkin skin) =>
        new()
        {
            Name = name,
            Fragment = "ship.frag",
            Skin = skin,
        };
}
