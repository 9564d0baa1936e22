namespace Vimra.Game;

/// <summary>A member of the player's guild.</summary>
public sealed class GuildMemberData(P_GdMemberData member) : UIFriendListData(member)
{
    public P_GdMemberData m_pData => member;

    /// <summary>The power of the ship that the member lends to the guild; 0 if there is none.</summary>
    public int SharedAP => member.IsShare ? AP : 0;

    /// <summary>
    /// Whether the player may change the member's rank or send the member away. Only members of a lower rank can be managed.
    /// </summary>
    public bool IsManageable =>
        PLAY_DATA.ins is { MyGuildRank.Is_Manage: true, pGuildData: { } mine } && member.Grade > mine.Grade;
}
