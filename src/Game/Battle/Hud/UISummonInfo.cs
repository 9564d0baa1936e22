using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The name plates of ships that help, and the word that help has come.</summary>
public sealed class UISummonInfo : Component
{
    public Node obj;
    public UISummonShipInfo? m_FriendShipInfo;
    public UISummonShipInfo? m_SummonShipInfo;
    public UISummonShipInfo? m_FriendSummonShipInfo;
    public UIObject m_MessageObj;
    public Group group;
    public Text m_MessageText;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void Hide() { }

    [ToBuild]
    public void Hide(AIR_DATA.PLAYER_TYPE type) { }

    [ToBuild]
    public void Show(AIR_DATA.PLAYER_TYPE type) { }

    [ToBuild]
    public void SetUserHpShild(AIR_DATA value, Player player) { }

    [ToBuild]
    public void ShowMessage(string friendname) { }
}
