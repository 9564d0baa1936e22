using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class MilestoneTests : NetTest
{
    readonly List<string> sent = [];

    public MilestoneTests()
    {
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

    [Fact]
    public void A_milestone_counts_once_and_leaves_settings_alone()
    {
        Preferences.Set("SOUND", 7);
        Milestones.SendData("SOUND");
        Milestones.SendData("SOUND");
        Milestones.SendData("error", new Dictionary<string, string> { ["at"] = "1" });
        Milestones.SendData("error", new Dictionary<string, string> { ["at"] = "2" });
        Assert.Equal(["SOUND", "error", "error"], sent);
        Assert.Equal(7, Preferences.GetInt("SOUND"));
    }

    [Fact]
    public void A_broken_connection_counts_once_wherever_the_server_was()
    {
        foreach (string error in (string[])["refused (127.0.0.1:4001)", "refused (127.0.0.1:4002)", "reset"])
        {
            Hub.Send(new C2S_QNA());
            Server.Break(error);
            Step();
            Connector.BeginAnew();
        }
        Assert.Equal(["SocketError-refused", "SocketError-reset"], sent);
    }

    [Fact]
    public void Tables_name_the_stages_and_levels_that_count()
    {
        for (int id = 1; id < 4; id++)
        {
            Milestones.SendStageEnter(id, PLAY_DATA.PLAYMODE.CAMPAIGN);
            Milestones.SendStageClear(id, PLAY_DATA.PLAYMODE.CAMPAIGN);
            Milestones.SendLevelUp(id);
        }
        Milestones.SendStageClear(1, PLAY_DATA.PLAYMODE.LICENSE_STAGE);
        Milestones.SendStageClear(1, PLAY_DATA.PLAYMODE.EPIC);
        Assert.Equal(["first stage", "level 2", "licence won"], sent);
    }
}
