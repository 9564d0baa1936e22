namespace Vimra.Game;

/// <summary>A quest that the members of a guild do together.</summary>
public sealed class GUILD_QUEST_DATA
{
    public int Id;
    public string QuestCode = "";
    public int QuestCodeValue;
    public int QuestCount;
    public int QuestPoint;
    public int GuildExp;
    public int ContributionExp;

    /// <summary>The shortcut of the quest's button; 0 for none.</summary>
    public int RaderId;
    public int StringId;
}

/// <summary>The quests of guilds.</summary>
public sealed class GUILD_QUEST_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, GUILD_QUEST_DATA> m_Dic = [];

    /// <summary>The points of the last quest.</summary>
    public int guildPoint;

    protected override void Load()
    {
        m_Dic = TableReader.Read("GuildQuestData", (GUILD_QUEST_DATA row) => row.Id);
        guildPoint = m_Dic.Values.LastOrDefault()?.QuestPoint ?? 0;
    }
}

public partial class PLAY_DATA
{
    [Table(132)]
    public GUILD_QUEST_DATA_LIST dataGuildQuestData = new();
}
