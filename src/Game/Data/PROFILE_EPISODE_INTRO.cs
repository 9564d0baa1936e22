namespace Vimra.Game;

/// <summary>The moving picture behind a licence.</summary>
public sealed class ProfileEpisodeIntroData
{
    public string name = "";
    public string image = "";

    /// <summary>The place from which the picture comes, in pixels to the right of its own.</summary>
    public float introX;

    /// <summary>The place from which the picture comes, in pixels above its own.</summary>
    public float introY;

    /// <summary>The scale with which the picture begins.</summary>
    public float introScale = 1;

    /// <summary>The seconds until the picture is in its place.</summary>
    public float introSpeed;
}

/// <summary>The moving pictures behind licences.</summary>
public sealed class PROFILE_EPISODE_INTRO : DataClassParent
{
    public Dictionary<string, ProfileEpisodeIntroData> m_ProfileList = [];

    protected override void Load() =>
        m_ProfileList = Json.TryRead(
            TableText.Find("profiledataintrolist.json"),
            out Dictionary<string, ProfileEpisodeIntroData> intros
        )
            ? intros
            : [];

    /// <summary>The picture of that name, or else the first one; null when there is none at all.</summary>
    public ProfileEpisodeIntroData? GetIntro(string value) =>
        m_ProfileList.GetValueOrDefault(value) ?? m_ProfileList.GetValueOrDefault("Intro001");
}

public partial class PLAY_DATA
{
    [Table(73)]
    public PROFILE_EPISODE_INTRO dataProfileIntro = new();
}
