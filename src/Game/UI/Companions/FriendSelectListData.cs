using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Another player whose flagship may fly along, into a battle or on an errand.</summary>
public sealed class FriendSelectListData(EPartyType type, P_UserSimpleData user) : UIFriendListData(user)
{
    public EPartyType m_PartyType => type;
    public P_UserSimpleData m_UserSimpleData => friendData;

    /// <summary>Whether the player has chosen this companion.</summary>
    public bool m_IsSelect;

    /// <summary>The sign of the companion's rank in the player's own guild; empty for others.</summary>
    public string RankIcon => Member is { } member ? PLAY_DATA.ins.GuildRankOf(member.Grade)?.Icon ?? "" : "";

    /// <summary>The name of the companion's guild; empty for none. For the player's own guild, the contribution to it.</summary>
    public string Origin =>
        Member is { } member
            ? $"{Text.Strings("SM_GuildContributeTitle")} {PLAY_DATA.ins.dataGuildContribute.LevelOf(member.Contrib)}"
            : m_UserSimpleData.GuildName;

    /// <summary>
    /// The time until which the companion rests after flying along; default for none. Strangers rest only after errands.
    /// </summary>
    /// <param name="what">Whether for a battle or an errand. Companions rest from each separately.</param>
    public DateTime RestsUntil(RecommendType what)
    {
        var friends = PLAY_DATA.ins.dataFriend;
        var guild = PLAY_DATA.ins.pGuildData;
        bool isScout = what == RecommendType.Scout;
        var rests = m_PartyType switch
        {
            EPartyType.Friend => isScout ? friends.scoutCoolList : friends.stageCoolList,
            EPartyType.Guild => isScout ? guild?.SupScoutCool : guild?.SupStageCool,
            EPartyType.Recomm when isScout => friends.scoutCoolList,
            _ => null,
        };
        return rests?.GetValueOrDefault(m_UserSimpleData._id) ?? default;
    }

    /// <summary>Whether the companion's ship belongs to the side. Battles also need the player's licence for its era.</summary>
    public bool IsAllowed(RecommendType what, SideType side) =>
        Ship is { } ship
        && ship.type_side == side
        && (what == RecommendType.Scout || Utility.IsLicense(side, ship.Era_Type));

    /// <summary>
    /// Sorts companions with a fitting ship first; among them those who have never flown along, then those who have rested since;
    /// then by the player's chosen order.
    /// </summary>
    /// <param name="era">The era that the ships should have; below 1 for any.</param>
    public static Comparison<FriendSelectListData> OrderOf(
        CompanionOrder order,
        RecommendType what,
        SideType side,
        int era
    )
    {
        var now = NetworkManager.ins.GetCurrentTime();
        return (a, b) =>
        {
            var first = Rank(a);
            var second = Rank(b);
            int found = second.CompareTo(first);
            return found != 0 ? found : Compare(a, b, order);
        };

        // The first difference decides.
        (bool HasShip, bool IsOfSide, bool IsOfEra, bool HasNeverFlown, bool HasRested) Rank(FriendSelectListData it) =>
            (
                it.Ship is not null,
                it.Ship?.type_side == side,
                what == RecommendType.Scout || era < 1 || it.Ship?.Era_Type == era,
                it.RestsUntil(what) == default,
                it.RestsUntil(what) <= now
            );
    }

    P_GdMemberData? Member => m_UserSimpleData as P_GdMemberData;
}
