using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Another pilot's portrait in its ring, with their level. In some places a friend's ring, or that of who is here, lights up.</summary>
public sealed class PilotFace : Component
{
    public ProfileImage profile;
    public PolygonGraphic ring;
    public Node objLevel;
    public Text txtLv;

    /// <param name="thumbnail">The portrait's record.</param>
    /// <param name="level">0 where it doesn't matter.</param>
    public void Show(string thumbnail, int level = 0)
    {
        var data = PLAY_DATA.ins;
        if (data.dataThumbnail.dic.TryGetValue(Utility.ToId(thumbnail), out var portrait))
            profile.SetProfile(data.dataProfilePilot.GetThumb(portrait.Resource), isThumnail: true);
        objLevel.SetActive(level > 0);
        txtLv.Write(level);
    }

    public void Light(Color? color) => ring.Color = color ?? Color.White.WithAlpha(0.2f);
}
