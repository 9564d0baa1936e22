namespace Vimra.Game;

/// <summary>The data of an owner that make a ship stronger.</summary>
/// <param name="Board">The account's scores for the side of the ship: what all its ships have gained together.</param>
/// <param name="Cards">The owner's boost cards, by item id.</param>
/// <param name="GuildSkills">The skills of the owner's guild.</param>
public sealed record ShipOwner(
    string Thumbnail,
    (float Power, float HP, float Shield) Board,
    IReadOnlyDictionary<string, P_BoostCardData> Cards,
    IEnumerable<string> GuildSkills
)
{
    public static ShipOwner Of(P_UserBase account, SideType side, IEnumerable<string>? guildSkills) =>
        new(
            account.Thumbnail,
            (
                account.BoardData.GetScore(BoardType.Power, side),
                account.BoardData.GetScore(BoardType.HP, side),
                account.BoardData.GetScore(BoardType.Shield, side)
            ),
            account.BoostCardList,
            guildSkills ?? []
        );

    /// <summary>The skills of the guild of a player who is visited.</summary>
    public static IEnumerable<string> SkillsOf(P_UserBase host) => (host as P_UserVisitData)?.GuildSkillList ?? [];

    /// <summary>The player, with the present data of the account.</summary>
    public static ShipOwner Player(SideType side) =>
        Of(NetworkManager.ins.userData, side, PLAY_DATA.ins.pGuildData?.GuildData?.SkillList);
}
