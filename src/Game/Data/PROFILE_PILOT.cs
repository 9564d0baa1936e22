namespace Vimra.Game;

/// <summary>The place and the scale of a portrait.</summary>
/// <param name="m_Sprite">The name of the picture.</param>
/// <param name="m_PosX">How far the picture is moved to the right, in pixels.</param>
/// <param name="m_PosY">How far the picture is moved up, in pixels.</param>
/// <param name="m_PosZ">The scale, whatever the name says.</param>
public sealed record ProfileData(string m_Key, string m_Sprite, float m_PosX = 0, float m_PosY = 0, float m_PosZ = 1);

/// <summary>The places of portraits. All stand in the middle.</summary>
public sealed class PROFILE_PILOT
{
    readonly Dictionary<string, ProfileData> m_ProfileList = [];

    public ProfileData GetThumb(string value)
    {
        if (!m_ProfileList.TryGetValue(value, out var data))
            m_ProfileList.Add(value, data = new(value, value));
        return data;
    }
}

public partial class PLAY_DATA
{
    public PROFILE_PILOT dataProfilePilot = new();
}
