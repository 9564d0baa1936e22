namespace Vimra.Game;

/// <summary>Where the camera, the shadow and the companion stand when the lobby shows a ship.</summary>
public sealed class ProfileLobbyShipData
{
    /// <summary>The views of the lobby that show a ship.</summary>
    public enum DIR
    {
        None = -1,
        ProfileCollection,
        ProfileMain,
        ProfileHangar,
        ProfileMyInfo,
        ProfileMyInfoChange,
        ProfileHangarView,
        ProfileShipSelect,
        ProfileShipSelectWing01,
        ProfileShipSelectWing02,
        ProfileShadow,
        ProfileHangarParts,
        ProfileHangarDecal,
        ProfileHangarGrade,
        ProfileHangarSkill,
        ProfileHangarWing,
        Max,
    }

    public float camera_depth;
    public float camera_fov;
    public float m_PosX;
    public float m_PosY;
    public float m_PosZ;
    public float m_RotX;
    public float m_RotY;
    public float m_RotZ;

    /// <summary>Degrees by which the sky in the hall's gate stands higher, so that its sun is seen from here.</summary>
    public float m_sky_RotX;
    public float m_sha_PosX;
    public float m_sha_PosY;
    public float m_sha_PosZ;

    /// <summary>The shadow's size; <see cref="m_sha_SY"/> for its length alone. 0 for no change.</summary>
    public float m_sha_S;
    public float m_sha_SY;
    public float m_sha_A;

    /// <summary>The nearest that the camera may come; 0 for no limit of its own.</summary>
    public float m_cam_M;
    public string m_sha_name = "";
    public float m_npc_PosX;
    public float m_npc_PosY;
    public float m_npc_PosZ;
    public float m_npc_RotX;
    public float m_npc_RotY;
    public float m_npc_RotZ;
}

/// <summary>The views of ships, by the view's number and the name of a ship's model.</summary>
public sealed class PROFILE_SHIP : DataClassParent
{
    /// <summary>The entry for ships without one of their own.</summary>
    public const string BASE = "BASE";

    public Dictionary<string, Dictionary<string, ProfileLobbyShipData>> m_DicLobbyShip = [];

    /// <summary>Whether the last look-up found only <see cref="BASE"/>.</summary>
    public bool is_base { get; private set; }

    protected override void Load() =>
        m_DicLobbyShip = Json.TryRead(
            TableText.Find("profilelobbyshiplist.json"),
            out Dictionary<string, Dictionary<string, ProfileLobbyShipData>> views
        )
            ? views
            : [];

    public ProfileLobbyShipData? GetLobbyShipProfile(int valueDir, string value)
    {
        is_base = false;
        if (!m_DicLobbyShip.TryGetValue(valueDir.ToString(), out var ships))
            return null;
        if (ships.TryGetValue(value, out var own))
            return own;
        is_base = true;
        return ships.GetValueOrDefault(BASE);
    }
}

public partial class PLAY_DATA
{
    [Table(71)]
    public PROFILE_SHIP dataProfileShip = new();
}
