namespace Vimra.Engine;

/// <summary>
/// The numbers of the chip's texture units. Shaders of things in the world find the first five filled. Passes that only change a
/// picture count their own textures from 0.
/// </summary>
internal static class TextureUnits
{
    /// <summary>The colours of a model's skin.</summary>
    public const int Paint = 0;

    /// <summary>The slopes and the roughness of a model's skin.</summary>
    public const int Relief = 1;

    public const int Noise = 2;

    /// <summary>The cubemap that polished things mirror.</summary>
    public const int Surroundings = 3;

    /// <summary>The shadows that parked ships cast on themselves.</summary>
    public const int HullShadows = 4;

    /// <summary>The first unit for the textures of materials. They may take all up to <see cref="Spare"/>.</summary>
    public const int FirstFree = 5;

    /// <summary>New textures are bound here, so that those of a shader stay where they are.</summary>
    public const int Spare = 13;

    /// <summary>A black cubemap, which shaders read where no other has been set.</summary>
    public const int PlainCube = 14;

    /// <summary>A white texture, which shaders read where no other has been set.</summary>
    public const int Plain = 15;
}
