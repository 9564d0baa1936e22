using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Another player's portrait in a ring, with the level. Some screens light the ring of a friend, or of a player who is online.
/// </summary>
public sealed class PlayerPortrait : Component
{
    public ProfileImage profile;
    public PolygonGraphic ring;
    public Node objLevel;
    public Text txtLv;

    /// <param name="thumbnail">The id of the portrait.</param>
    /// <param name="level">0 to show no level.</param>
    public void Show(string thumbnail, int level = 0)
    {
        profile.SetPortrait(thumbnail);
        objLevel.SetActive(level > 0);
        txtLv.Write(level);
    }

    public void Light(Color? color) => ring.Color = color ?? Color.White.WithAlpha(0.2f);
}
