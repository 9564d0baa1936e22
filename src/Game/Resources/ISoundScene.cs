using System.Numerics;

namespace Vimra.Game;

/// <summary>
/// The root of a scene that has sounds of its own: the battle's or the lobby's. It enters itself as
/// <see cref="SoundManager.Scene"/> when it is created.
/// </summary>
public interface ISoundScene
{
    /// <summary>In the lobby all sounds are near, and none has variants.</summary>
    bool IsBattle { get; }

    /// <summary>The stage editor keeps silent.</summary>
    bool IsSilent { get; }

    /// <summary>The place of the lead ship. Sounds that are too far from it are not played.</summary>
    Vector3 Lead { get; }

    /// <summary>The side whose music follows the end of the stage; <see cref="SideType.All"/> while there is no stage.</summary>
    SideType MusicSide { get; }
}
