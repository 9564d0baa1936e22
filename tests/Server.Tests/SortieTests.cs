/*
 * Flies each play mode from the choice of ships to the end of the battle, and checks which squad
 * is offered the next time. The theory takes a sortie from Make, fills a Squads with the strongest
 * ships, sends start and end through the sortie's mode, and reads the outcome from the client's
 * own state. The remaining tests send no battle: ChooseForBoth stores two squads with KeepSquad,
 * and a newly made sortie is asked for its LastSquad.
 */
using Vimra.Engine;
using Vimra.Game;
using Vimra.Packer;

namespace Vimra.Server.Tests;

/// <summary>Each play mode is started as the ship selection does it.</summary>
public sealed class SortieTests : SortieTest
{
    // A stage of the campaign for ships of the second era.
    const int LaterStage = 211001;

    [Theory]
    [InlineData(PLAY_DATA.PLAYMODE.CAMPAIGN)]
    [InlineData(PLAY_DATA.PLAYMODE.CAMPAIGN, LaterStage)]
    [InlineData(PLAY_DATA.PLAYMODE.BATTLE_RECORD)]
    [InlineData(PLAY_DATA.PLAYMODE.DAILY_BATTLE)]
    [InlineData(PLAY_DATA.PLAYMODE.EVENT_STAGE)]
    [InlineData(PLAY_DATA.PLAYMODE.LICENSE_STAGE)]
    [InlineData(PLAY_DATA.PLAYMODE.CHALLENGE)]
    [InlineData(PLAY_DATA.PLAYMODE.PLANET_SUPPORT)]
    public void A_squad_that_has_flown_is_offered_the_next_time_and_its_ships_count_the_victory(
        PLAY_DATA.PLAYMODE mode,
        int campaignStage = Ids.FirstStage
    )
    {
        // One account serves all the rows, so it gets whatever any mode needs; a mode that stayed
        // closed would show at the check of Obstacle.
        Prepare(static context =>
        {
            context.Data.Level = 20;
            context.Data.LicenseList = ["1", "11", "2", "12"];
            context.Give(RewardType.Ship, 91, 1);
            context.Give(RewardType.Ship, 101, 1);
            foreach (var chapter in PLAY_DATA.ins.dataStageGroup.m_GroupDic.Values)
                CampaignAnswers.ClearChapter(context, chapter);
            // Make looks up the same mission id for PLANET_SUPPORT that this puts into the
            // planet's mission list.
            AskForRelief(context);
        });
        LogIn();
        var entry = new Node("Entry").Add<Entry>();
        var sortie = Make(mode, campaignStage);
        Assert.Null(sortie.Obstacle);
        var squads = new Squads(sortie.MayFly, sortie.Mode.IsForOneSquad);
        squads.FillStrongest();
        Assert.InRange(squads.Count, 2, 3);
        sortie.Mode.SendStageStart(sortie.FlightOf(squads));
        Settle();
        Assert.Equal("", Box.Text);
        Assert.Equal(sortie.playMode, entry.Mode);
        // In the league the server chooses the stage.
        if (mode != PLAY_DATA.PLAYMODE.CHALLENGE)
            Assert.Equal(sortie.cur_stage_id, Tables.STAGE_ID);

        // KeepSquad is not called in this test, so the squad offered now stems from the steps
        // above and has to outlast a new login.
        LogIn();
        Assert.Equal(squads.Groups, Make(mode, campaignStage).LastSquad);

        new Node("Battle").Add<LongBattle>();
        Fly(LongBattle.Seconds);
        sortie.Mode.SendStageEnd(true);
        Settle();
        // Free places hold Squads.Empty, which is no ship and has no entry in ShipList.
        Assert.All(
            squads.Ships.Where(static it => it != Squads.Empty),
            it => Assert.Equal(1, Hub.userData.ShipList[$"{it}"].ClearCount)
        );
    }

    // Ships of the second era. Operations take ships of all eras, the campaign only those of its own.
    const int Later = 91;
    const int AlsoLater = 101;

    /// <summary>Chooses a squad for the first chapter of the campaign, and then another one for a record.</summary>
    void ChooseForBoth(int[] campaign, int[] record)
    {
        LogIn();
        // The record's squad is kept last, so it is the newer one when the callers ask the
        // campaign for its squad.
        Make(PLAY_DATA.PLAYMODE.CAMPAIGN).KeepSquad(campaign);
        Make(PLAY_DATA.PLAYMODE.BATTLE_RECORD).KeepSquad(record);
        Assert.Equal(Utility.GroupsOf(record), Make(PLAY_DATA.PLAYMODE.BATTLE_RECORD).LastSquad);
    }

    /// <summary>
    /// The second row mixes ship 11, which the campaign takes, with a later one: a single later
    /// ship is enough to rule the squad out.
    /// </summary>
    [Theory]
    [InlineData(Later, AlsoLater)]
    [InlineData(11, Later)]
    public void A_squad_for_operations_with_later_ships_is_not_offered_for_the_campaign(params int[] ships)
    {
        int[] campaign = SquadOf(11, 21, 31);
        ChooseForBoth(campaign, SquadOf(ships));
        Assert.Equal(Utility.GroupsOf(campaign), Make(PLAY_DATA.PLAYMODE.CAMPAIGN).LastSquad);
    }

    [Fact]
    public void A_squad_for_operations_that_may_fly_in_the_campaign_is_offered_there_too()
    {
        int[] record = SquadOf(31, 11);
        ChooseForBoth(SquadOf(11, 21, 31), record);
        Assert.Equal(Utility.GroupsOf(record), Make(PLAY_DATA.PLAYMODE.CAMPAIGN).LastSquad);
    }

    /// <summary>
    /// Fills the places behind the ships with Squads.Empty. More ships than Squads.Places would
    /// make the count negative, and Repeat would throw.
    /// </summary>
    static int[] SquadOf(params int[] ships) =>
        [.. ships, .. Enumerable.Repeat(Squads.Empty, Squads.Places - ships.Length)];
}
