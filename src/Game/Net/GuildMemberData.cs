namespace Vimra.Game;

/// <summary>A member of the player's guild.</summary>
public sealed class GuildMemberData(P_GdMemberData member) : UIFriendListData(member)
{
    public P_GdMemberData m_pData => member;

    /// <summary>The power that the guild can count on.</summary>
    public int SharedAP => member.IsShare ? AP : 0;

    /// <summary>The player may give them another rank, or send them away. Nobody does so with who leads the guild.</summary>
    public bool IsManageable =>
        PLAY_DATA.ins.MyGuildRank is { Is_Manage: true }
        && member.Grade != GuildMemberType.King
        && member._id != NetworkManager.ins.userData._id;
}
