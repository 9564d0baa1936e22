namespace Vimra.Game;

/// <summary>A quest that the members of a guild do together.</summary>
public sealed class GUILD_QUEST_DATA
{
    public int Id;

    /// <summary>The event that the quest counts, a name of <see cref="QUEST_DATA_LIST.CODE"/>.</summary>
    public string QuestCode = "";

    /// <summary>Not read by the game.</summary>
    public int QuestCodeValue;

    /// <summary>The count that completes the quest.</summary>
    public int QuestCount;

    /// <summary>The points of the quests that it gives to the whole guild.</summary>
    public int QuestPoint;

    /// <summary>The experience that the guild gets.</summary>
    public int GuildExp;

    /// <summary>The points that are added to the member's contribution.</summary>
    public int ContributionExp;

    /// <summary>The shortcut of the quest's button, a row of <see cref="PLAY_DATA.dataRader"/>; 0 for none.</summary>
    public int RaderId;

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strGuildQuest"/>.</summary>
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
