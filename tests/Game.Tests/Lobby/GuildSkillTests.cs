/*
 * Checks a single row of the guild's skills in its four states: ready to unlock, locked by the
 * guild's level, in use, and owned but locked by the player's contribution. ShowSkill sets up
 * guild, player and skill and fills the row, and AskedBy reads which condition the row names, if
 * any.
 */
namespace Vimra.Game.Tests;

/// <summary>The guild's skills, and what they ask of the guild and of its members.</summary>
public sealed class GuildSkillTests : GuildPageTest
{
    /// <summary>
    /// Shows a skill that asks for the first level of the guild, and for the player's second level of contribution.
    /// </summary>
    UILobbyGuildSkillItem ShowSkill(bool isOwned, int guildLevel = 1, int contribution = 100)
    {
        const int Skill = 1;
        Guild.Lev = guildLevel;
        // The guild keeps its skills as strings, so the number is written as text to be found.
        Guild.SkillList = isOwned ? [$"{Skill}"] : [];
        Mine.Contrib = contribution;
        var data = Data.dataGuildSkill.m_Dic[Skill];
        // The row of the table is changed so that the outcome hangs on the contribution: 100
        // points reach level 2, and 0 points don't.
        data.ContributeLv = 2;
        var row = Make<UILobbyGuildSkillItem>("guild/skill");
        row.UpdateData(new UILobbyGuildSkillData(data, Guild, Data.dataGuildContribute.LevelOf(contribution)));
        return row;
    }

    /// <summary>
    /// The lock's text counts only while the lock is on show, so text left in a hidden lock reads
    /// as "".
    /// </summary>
    static string AskedBy(UILobbyGuildSkillItem skill) => skill.objLock.Node.IsActive ? skill.objLock.Value : "";

    [Fact]
    public void A_skill_can_be_unlocked_at_its_level_of_the_guild()
    {
        var skill = ShowSkill(isOwned: false);
        Assert.True(skill.btnSkillUnLock.Node.IsActive);
        Assert.False(skill.objSkillApply.IsActive);
        Assert.Equal("", AskedBy(skill));
    }

    [Fact]
    public void A_skill_for_a_higher_level_of_the_guild_tells_so()
    {
        // The skill asks for level 1 of the guild, so 0 is just too low, although the player's
        // contribution would do.
        var skill = ShowSkill(isOwned: false, guildLevel: 0);
        Assert.False(skill.btnSkillUnLock.Node.IsActive);
        Assert.Equal("SM_GuildSkill_GuildLv", AskedBy(skill));
    }

    [Fact]
    public void A_skill_of_the_guild_helps_members_who_have_contributed_enough()
    {
        var skill = ShowSkill(isOwned: true);
        Assert.False(skill.btnSkillUnLock.Node.IsActive);
        Assert.True(skill.objSkillApply.IsActive);
        Assert.Equal("", AskedBy(skill));
    }

    [Fact]
    public void A_skill_of_the_guild_tells_how_much_a_member_still_has_to_contribute()
    {
        var skill = ShowSkill(isOwned: true, contribution: 0);
        Assert.False(skill.objSkillApply.IsActive);
        Assert.Equal("SM_GuildSkill_ContribLv", AskedBy(skill));
    }
}
