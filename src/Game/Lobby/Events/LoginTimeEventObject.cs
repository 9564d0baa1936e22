using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A gift that waits in the hangar at some hours of the day.</summary>
public sealed class LoginTimeEventObject : Component
{
    public Node m_Obj;

    /// <summary>How far the gift would rise if the field of view narrowed to 0, in canvas units; see LiftShare.</summary>
    public float m_PosY;

    /// <summary>The field of view in degrees at which the gift doesn't rise.</summary>
    public float m_FovMax;

    public void OnClickReward() => NetworkManager.ins.SendLoginTimeEventReward();

    /// <summary>Keeps the gift above the character's head. In a hall without a character it stays in its place.</summary>
    protected override void OnLateUpdate()
    {
        if (LobbyManager.ins is not { } lobby)
            return;
        // While a scene with the ship moves the camera, the gift would stand beside the character.
        m_Obj.SetActive(lobby.m_LoginTimeEvnetIndex >= 0 && !lobby.shipIntro.cam.Enabled);
        var hangar = lobby.lobbyShips.hangar;
        if (m_Obj.IsActive && hangar.FindNPC(out var place))
            Rect.Anchored = place with { Y = place.Y + m_PosY * (1 - hangar.cam.FieldOfView / m_FovMax) * LiftShare };
    }

    // The share of m_PosY by which the gift really rises.
    const float LiftShare = 0.7f;
}
