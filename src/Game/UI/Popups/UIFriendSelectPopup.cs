using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Who flies along when a stage is flown again.</summary>
public sealed class UIFriendSelectPopup : Component
{
    public Node obj;
    public P_PartyUserData? m_SelectListParty;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void Show(SideType side, int era) { }

    [ToBuild]
    public void ClickCancel() { }
}
