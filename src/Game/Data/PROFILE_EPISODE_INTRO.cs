namespace Vimra.Game;

/// <summary>The moving picture behind a licence.</summary>
public sealed class ProfileEpisodeIntroData
{
    public string name = "";
    public string image = "";
    public float introX;
    public float introY;
    public float introScale = 1;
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
