namespace Vimra.Game;

/// <summary>A member of the player's guild.</summary>
public sealed class GuildMemberData(P_GdMemberData member)
{
    public P_GdMemberData m_pData { get; } = member;

    /// <summary>The row of their flagship; none when the tables don't know it.</summary>
    public SHIP_DATA? shipData { get; } =
        PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(Utility.ToId(member.FlagShip?.RecordID));

    /// <summary>Its power, also when nobody may borrow it.</summary>
    public int m_ShipAP => power ??= Reckon();

    /// <summary>The power that the guild can count on.</summary>
    public int SharedAP => m_pData.IsShare ? m_ShipAP : 0;

    int? power;

    int Reckon()
    {
        if (shipData is not { } ship)
            return 0;
        var board = m_pData.BoardData;
        return PLAY_DATA
            .ins.dataTotalAPValue.UpdateFriendValue(
                ship,
                m_pData.FlagShip,
                m_pData.Thumbnail,
                null,
                board?.GetScore(BoardType.Power, ship.type_side) ?? 0,
                board?.GetScore(BoardType.HP, ship.type_side) ?? 0,
                board?.GetScore(BoardType.Shield, ship.type_side) ?? 0
            )
            .total_ship_ap;
    }
}
