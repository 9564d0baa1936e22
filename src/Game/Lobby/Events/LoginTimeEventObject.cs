using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A gift that waits in the hangar at some hours of the day.</summary>
public sealed class LoginTimeEventObject : Component
{
    public Node m_Obj;

    /// <summary>
    /// How far the gift rises as the field of view narrows, and the field of view in degrees at which it doesn't rise.
    /// </summary>
    public float m_PosY;
    public float m_FovMax;

    public void OnClickReward() => NetworkManager.ins.SendLoginTimeEventReward();

    protected override void OnCreated() => NetworkManager.Screens.Join(ScreenCall.LoginTimeEvent, this, Refresh);

    protected override void OnEnabled() => Refresh();

    /// <summary>Keeps the gift above the character's head. In a hall without a character it stays in its place.</summary>
    protected override void OnLateUpdate()
    {
        if (!m_Obj.IsActive || LobbyManager.ins == null)
            return;
        var hangar = LobbyManager.ins.lobbyShips.hangar;
        if (hangar.FindNPC(out var place))
            Rect.Anchored = place with { Y = place.Y + m_PosY * (1 - hangar.cam.FieldOfView / m_FovMax) * LiftShare };
    }

    const float LiftShare = 0.7f;

    void Refresh() => m_Obj.SetActive(LobbyManager.ins.OrNull() is { m_LoginTimeEvnetIndex: >= 0 });
}
