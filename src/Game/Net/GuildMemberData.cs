namespace Vimra.Game;

/// <summary>A member of the player's guild.</summary>
public sealed class GuildMemberData(P_GdMemberData member) : UIFriendListData(member)
{
    public P_GdMemberData m_pData => member;

    /// <summary>The power that the guild can count on.</summary>
    public int SharedAP => member.IsShare ? AP : 0;
}
