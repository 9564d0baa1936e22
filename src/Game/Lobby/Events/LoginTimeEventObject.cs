using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A gift that waits in the hangar at some hours of the day.</summary>
public sealed class LoginTimeEventObject : Component
{
    public Node m_Obj;

    public void OnClickReward() => NetworkManager.ins.SendLoginTimeEventReward();

    protected override void OnCreated() => NetworkManager.Screens.Join(ScreenCall.LoginTimeEvent, this, Refresh);

    protected override void OnEnabled() => Refresh();

    void Refresh() => m_Obj.SetActive(LobbyManager.ins.OrNull() is { m_LoginTimeEvnetIndex: >= 0 });
}
