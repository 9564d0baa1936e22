namespace Vimra.Game;

/// <summary>A skill that a guild gives all its members.</summary>
public sealed class GUILD_SKILL_DATA
{
    public int Id;
    public int UnlockGuildLv;
    public int UnlockCost;
    public int ContributeLv;
    public int SkillBuffId;
    public int Icon;
    public int String;
}

/// <summary>The skills of guilds.</summary>
public sealed class GUILD_SKILL_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, GUILD_SKILL_DATA> m_Dic = [];

    protected override void Load() => m_Dic = TableReader.Read("GuildSkillData", (GUILD_SKILL_DATA row) => row.Id);
}

public partial class PLAY_DATA
{
    [Table(60)]
    public GUILD_SKILL_DATA_LIST dataGuildSkill = new();
}
