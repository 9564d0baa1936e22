/*
 * Checks which steps of a player are passed on through AttributionManger, and how often. The
 * constructor fills the tables with milestone names and replaces Send, so that the names land in a
 * list instead of leaving the program. A name without details counts once, one with details each
 * time, and stages and levels count only where a table names them.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Steps of a player that are told to a service which counts them.</summary>
public sealed class MilestoneTests : NetTest
{
    readonly List<string> sent = [];

    public MilestoneTests()
    {
        // Neither "0" nor an empty cell is a milestone: stage 1 has a name only for entering, and
        // stage 2 has none.
        Tables["StageData"] = """
            Id,LogEventKey_enter,LogEventKey_clear
            1,first stage,0
            2,,
            """;
        Tables["LicenseStageData"] = "Id,LogEventKey_ener,LogEventKey_clear\n1,licence,licence won";
        Tables["AccountLevelData"] = """
            Level,LogEventKey
            1,0
            2,level 2
            """;
        PLAY_DATA.ins.LoadTables();
        Milestones.Send = (name, _) => sent.Add(name);
    }

    static AttributionManger Milestones => AttributionManger.Instance;

    // Settings and milestones are kept in one place, and may have the same name.
    [Fact]
    public void A_milestone_counts_once_and_leaves_settings_alone()
    {
        // The setting is there first, so a shared key would either hold back the milestone or
        // overwrite the 7.
        Preferences.Set("SOUND", 7);
        Milestones.SendData("SOUND");
        Milestones.SendData("SOUND");
        Assert.Equal(["SOUND"], sent);
        Assert.Equal(7, Preferences.GetInt("SOUND"));
    }

    [Fact]
    public void A_milestone_with_details_counts_each_time()
    {
        Milestones.SendData("error", new Dictionary<string, string> { ["at"] = "1" });
        Milestones.SendData("error", new Dictionary<string, string> { ["at"] = "2" });
        Assert.Equal(["error", "error"], sent);
    }

    [Fact]
    public void A_broken_connection_counts_once_wherever_the_server_was()
    {
        // The first two errors differ only in the address in brackets, which is cut off, so both
        // become "SocketError-refused" and count once.
        foreach (string error in (string[])["refused (127.0.0.1:4001)", "refused (127.0.0.1:4002)", "reset"])
        {
            Hub.Send(new C2S_QNA());
            Server.Break(error);
            Step();
            // Each round needs a request of its own to break, so the connector is set going again
            // after the failure.
            Connector.BeginAnew();
        }
        Assert.Equal(["SocketError-refused", "SocketError-reset"], sent);
    }

    [Fact]
    public void Tables_name_the_stages_that_count()
    {
        // Runs to stage 3, which has no row at all: that must be passed over without an error.
        for (int stage = 1; stage < 4; stage++)
        {
            Milestones.SendStageEnter(stage, PLAY_DATA.PLAYMODE.CAMPAIGN);
            Milestones.SendStageClear(stage, PLAY_DATA.PLAYMODE.CAMPAIGN);
        }
        Assert.Equal(["first stage"], sent);
    }

    [Fact]
    public void Only_modes_with_such_a_table_have_milestones()
    {
        Milestones.SendStageClear(1, PLAY_DATA.PLAYMODE.LICENSE_STAGE);
        // EPIC is given the same stage number as the mode before, which shows that the number
        // alone does not find a name.
        Milestones.SendStageClear(1, PLAY_DATA.PLAYMODE.EPIC);
        Assert.Equal(["licence won"], sent);
    }

    [Fact]
    public void Tables_name_the_levels_that_count()
    {
        // Level 1 has "0", level 2 a name and level 3 no row, so one milestone is left.
        for (int level = 1; level < 4; level++)
            Milestones.SendLevelUp(level);
        Assert.Equal(["level 2"], sent);
    }
}
