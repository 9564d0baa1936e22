using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The player who flew along, and what that has earned.</summary>
public sealed class UIFriendAccompanyResult : UIPopupBase
{
    /// <summary>Runs once, when it has gone.</summary>
    public Action? fncHide;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void Show(P_UserSimpleData data, EPartyType partyType, int point) { }
}
