namespace Vimra.Game;

/// <summary>What its owner makes of a ship.</summary>
/// <param name="Board">The owner's records of the side: what all its ships have gained together.</param>
/// <param name="Cards">The boost cards, by their own ids.</param>
/// <param name="GuildSkills">What the guild has learnt.</param>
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

    /// <summary>What a guild has learnt. Only that of the player's own guild is known.</summary>
    public static IEnumerable<string> SkillsOf(string guild) =>
        PLAY_DATA.ins.pGuildData?.GuildData is { } own && own.Name == guild ? own.SkillList : [];

    /// <summary>The player, with what the account holds now.</summary>
    public static ShipOwner Player(SideType side) =>
        Of(NetworkManager.ins.userData, side, PLAY_DATA.ins.pGuildData?.GuildData?.SkillList);
}
