using Vimra.Engine;
using Vimra.Game;
using Vimra.Packer;

namespace Vimra.Server.Tests;

/// <summary>Each play mode is started as the ship selection does it.</summary>
public sealed class SortieTests : SortieTest
{
    [Theory]
    [InlineData("campaign")]
    [InlineData("late campaign")]
    [InlineData("record")]
    [InlineData("daily")]
    [InlineData("event")]
    [InlineData("licence")]
    [InlineData("league")]
    [InlineData("relief")]
    public void A_squad_starts_its_stage_is_offered_the_next_time_and_counts_its_victory(string mode)
    {
        Prepare(static context =>
        {
            context.Data.Level = 20;
            context.Data.LicenseList = ["1", "11", "2", "12"];
            context.Give(RewardType.Ship, 91, 1);
            context.Give(RewardType.Ship, 101, 1);
            foreach (var chapter in PLAY_DATA.ins.dataStageGroup.m_GroupDic.Values)
                CampaignAnswers.ClearChapter(context, chapter);
            AskForRelief(context);
        });
        LogIn();
        var entry = new Node("Entry").Add<Entry>();
        var sortie = Make(mode);
        Assert.Null(sortie.Obstacle);
        var squads = new Squads(sortie.MayFly, sortie.Mode.IsForOneSquad);
        squads.FillStrongest();
        Assert.InRange(squads.Count, 2, 3);
        sortie.Mode.SendStageStart(sortie.FlightOf(squads));
        Settle();
        Assert.Equal(("", sortie.playMode), (Box.Text, entry.Mode));
        if (sortie.cur_stage_id > 0)
            Assert.Equal(sortie.cur_stage_id, Tables.STAGE_ID);

        LogIn();
        Assert.Equal(squads.Groups, Make(mode).LastSquad);

        new Node("Battle").Add<LongBattle>();
        Fly(100);
        sortie.Mode.SendStageEnd(true);
        Settle();
        // Missions of ships count the stages of all modes.
        Assert.All(
            squads.Ships.Where(static it => it != Squads.Empty),
            it => Assert.Equal(1, Hub.userData.ShipList[$"{it}"].ClearCount)
        );
    }

    // Operations take ships of all eras, the campaign only its own. 91 and 101 are of the second.
    [Theory]
    [InlineData(new[] { 91, 101 }, false)]
    [InlineData(new[] { 11, 91 }, false)]
    [InlineData(new[] { 31, 11 }, true)]
    public void An_operation_leaves_the_campaign_a_squad_that_may_fly(int[] ships, bool isShared)
    {
        LogIn();
        int[] chosen = Place(11, 21, 31);
        Make("campaign").KeepSquad(chosen);
        Make("record").KeepSquad(Place(ships));
        Assert.Equal(Utility.GroupsOf(Place(ships)), Make("record").LastSquad);
        Assert.Equal(Utility.GroupsOf(isShared ? Place(ships) : chosen), Make("campaign").LastSquad);
    }

    static int[] Place(params int[] ships) =>
        [.. ships, .. Enumerable.Repeat(Squads.Empty, Squads.Places - ships.Length)];
}
