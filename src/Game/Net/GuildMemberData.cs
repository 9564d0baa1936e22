using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A member of the player's guild.</summary>
public sealed class GuildMemberData(P_GdMemberData member) : UIFriendListData(member)
{
    public P_GdMemberData m_pData => member;

    /// <summary>The power of the ship that the member lends to the guild; 0 if there is none.</summary>
    public int SharedAP => member.IsShare ? AP : 0;

    /// <summary>The member's quest points as text. Written once, so that lists scroll without garbage.</summary>
    public string QuestPoints => questPoints ??= Utility.Fill(Text.Strings("SM_Guild_MissionCon"), member.QPoint);

    /// <summary>Whether the player may manage members, and this is another one. The server decides about each action.</summary>
    public bool IsManageable =>
        PLAY_DATA.ins.MyGuildRank is { Is_Manage: true } && member._id != NetworkManager.ins.userData._id;

    string? questPoints;
}
