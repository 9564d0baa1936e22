namespace Vimra.Game;

/// <summary>A skill that a guild gives all its members.</summary>
public sealed class GUILD_SKILL_DATA
{
    public int Id;

    /// <summary>The guild's level that the skill takes.</summary>
    public int UnlockGuildLv;

    /// <summary>The guild's credits that unlock the skill.</summary>
    public int UnlockCost;

    /// <summary>The contribution level that a member needs.</summary>
    public int ContributeLv;

    /// <summary>The buff that members get, a row of <see cref="PLAY_DATA.dataBuff"/>.</summary>
    public int SkillBuffId;

    /// <summary>The icon, a row of <see cref="PLAY_DATA.resShipSkillIcons"/>.</summary>
    public int Icon;

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strGuildSkill"/>.</summary>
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
