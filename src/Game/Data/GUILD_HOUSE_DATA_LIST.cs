namespace Vimra.Game;

/// <summary>A guild that pilots of the house have founded, for players to join.</summary>
public sealed class GUILD_HOUSE_DATA
{
    public int Id;
    public string Name = "";
    public SideType Side;
    public GuildJoinType JoinType;

    /// <summary>The number of members when the player first sees the guild.</summary>
    public int Members;

    /// <summary>The guild's experience until then.</summary>
    public int Exp;

    /// <summary>The notice of the guild: a row of the guilds' talk.</summary>
    public int NoticeId;
}

/// <summary>The guilds of the house.</summary>
public sealed class GUILD_HOUSE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, GUILD_HOUSE_DATA> dic = [];

    protected override void Load() => dic = TableReader.Read("GuildHouseData", static (GUILD_HOUSE_DATA row) => row.Id);
}

public partial class PLAY_DATA
{
    [Table(216)]
    public GUILD_HOUSE_DATA_LIST dataGuildHouse = new();
}
