using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

public partial class PLAY_DATA
{
    /// <summary>
    /// The background of full screens in the lobby, a file in <see cref="ResourceManager.TEXTURE_LOBBY_PATH"/>.
    /// </summary>
    public const string BG_EX001_PNG = "img_bg_ex001.png";

    /// <summary>Whether a point is in front of a camera and inside its picture.</summary>
    public static bool CheckInDisplay(Vector3 pos, Camera cam) =>
        cam.ToViewport(pos) is { X: > 0 and < 1, Y: > 0 and < 1, Z: >= 0 };
}
