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

    /// <summary>The place of the camera behind the point round which it turns, so below 0.</summary>
    public float camera_depth;

    /// <summary>The camera's field of view in degrees.</summary>
    public float camera_fov;

    /// <summary>The X of the point round which the camera turns.</summary>
    public float m_PosX;

    /// <summary>The Y of the point round which the camera turns.</summary>
    public float m_PosY;

    /// <summary>The Z of the point round which the camera turns.</summary>
    public float m_PosZ;

    /// <summary>Degrees by which the camera looks down.</summary>
    public float m_RotX;

    /// <summary>Degrees by which the camera is turned round the ship.</summary>
    public float m_RotY;

    /// <summary>Degrees by which the picture is tilted.</summary>
    public float m_RotZ;

    /// <summary>Degrees by which the sky in the hall's gate stands higher, so that its sun is seen from here.</summary>
    public float m_sky_RotX;

    /// <summary>The X of the shadow. Nothing reads the values of the shadow at present.</summary>
    public float m_sha_PosX;

    /// <summary>The Y of the shadow.</summary>
    public float m_sha_PosY;

    /// <summary>The Z of the shadow.</summary>
    public float m_sha_PosZ;

    /// <summary>The size of the shadow.</summary>
    public float m_sha_S;

    /// <summary>The length of the shadow, if it has another than <see cref="m_sha_S"/>; otherwise 0.</summary>
    public float m_sha_SY;

    /// <summary>The darkness of the shadow.</summary>
    public float m_sha_A;

    /// <summary>The closest place of the camera behind its point; 0 for the usual one.</summary>
    public float m_cam_M;

    /// <summary>The name of the shadow's picture.</summary>
    public string m_sha_name = "";

    /// <summary>The X of the companion, who brings the day's gift.</summary>
    public float m_npc_PosX;

    /// <summary>The Y of the companion.</summary>
    public float m_npc_PosY;

    /// <summary>The Z of the companion.</summary>
    public float m_npc_PosZ;

    /// <summary>Degrees by which the companion is turned about X.</summary>
    public float m_npc_RotX;

    /// <summary>Degrees by which the companion is turned about Y.</summary>
    public float m_npc_RotY;

    /// <summary>Degrees by which the companion is turned about Z.</summary>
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
