namespace Vimra.Game;

/// <summary>Another player whose flagship may fly along, into a battle or on an errand.</summary>
public sealed class FriendSelectListData
{
    public FriendSelectListData(EPartyType type, P_UserSimpleData user)
    {
        (m_PartyType, m_UserSimpleData) = (type, user);
        if (!PLAY_DATA.ins.dataShip.dic.TryGetValue(Utility.ToId(user.FlagShip?.RecordID), out var ship))
            return;
        Ship = ship;
        var board = user.BoardData;
        AP = PLAY_DATA
            .ins.dataTotalAPValue.UpdateFriendValue(
                ship,
                user.FlagShip,
                user.Thumbnail,
                null,
                board?.GetScore(BoardType.Power, ship.type_side) ?? 0,
                board?.GetScore(BoardType.HP, ship.type_side) ?? 0,
                board?.GetScore(BoardType.Shield, ship.type_side) ?? 0
            )
            .total_ship_ap;
    }

    public EPartyType m_PartyType { get; }
    public P_UserSimpleData m_UserSimpleData { get; }

    /// <summary>Their flagship; none when the tables don't know it.</summary>
    public SHIP_DATA? Ship { get; }

    /// <summary>Its power.</summary>
    public int AP { get; }

    /// <summary>They have been chosen.</summary>
    public bool m_IsSelect;

    public string GetUserName() => m_UserSimpleData is { Name.Length: > 0 } it ? it.Name : m_UserSimpleData._id;

    /// <summary>Who has flown along rests. Passers-by don't: they leave.</summary>
    /// <param name="what">Battles and errands tire each for themselves.</param>
    public DateTime RestsUntil(RecommendType what)
    {
        var (friends, guild, isScout) = (
            NetworkManager.ins.FriendData,
            PLAY_DATA.ins.pGuildData,
            what == RecommendType.Scout
        );
        var rests = m_PartyType switch
        {
            EPartyType.Friend => isScout ? friends.ScoutCoolList : friends.StageCoolList,
            EPartyType.Guild => isScout ? guild?.SupScoutCool : guild?.SupStageCool,
            _ => null,
        };
        return rests?.GetValueOrDefault(m_UserSimpleData._id) ?? default;
    }

    /// <summary>Battles also take the licence for their ship.</summary>
    public bool IsAllowed(RecommendType what, SideType side) =>
        Ship is { } ship
        && ship.type_side == side
        && (what == RecommendType.Scout || Utility.IsLicense(side, ship.Era_Type));

    /// <summary>
    /// Those who fit come first; of them those who have never flown along, then those who have rested since; then the order that the
    /// player has chosen.
    /// </summary>
    /// <param name="era">-1 for any.</param>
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
            var (first, second) = (Rank(a), Rank(b));
            int found = second.CompareTo(first);
            if (found == 0)
                found = order switch
                {
                    CompanionOrder.LastOnline => b.m_UserSimpleData.LoginDate.CompareTo(a.m_UserSimpleData.LoginDate),
                    CompanionOrder.Power => b.AP.CompareTo(a.AP),
                    _ => string.Compare(a.GetUserName(), b.GetUserName(), StringComparison.CurrentCultureIgnoreCase),
                };
            return found != 0 ? found : string.CompareOrdinal(a.m_UserSimpleData._id, b.m_UserSimpleData._id);
        };

        (bool, bool, bool, bool) Rank(FriendSelectListData it) =>
            (
                it.Ship?.type_side == side,
                what == RecommendType.Scout || era < 1 || it.Ship?.Era_Type == era,
                it.RestsUntil(what) == default,
                it.RestsUntil(what) <= now
            );
    }
}

/// <summary>How a list of companions can be ordered.</summary>
public enum CompanionOrder
{
    LastOnline,
    Power,
    Name,
}
