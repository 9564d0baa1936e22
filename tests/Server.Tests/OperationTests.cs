/*
 * Runs the server's rules for records, stories, licence flights and a daily battle by sending
 * start and end requests and checking the answers. A test first calls LogInWith, which shapes the
 * account and then logs in. Small builders make the requests, and the Win helpers pair an accepted
 * start with a won end and return its rewards. Limits, fuel and licences are then read from
 * refusal codes, from the account on the server or from the client's own state.
 */
using Vimra.Game;
using Vimra.Packer;

namespace Vimra.Server.Tests;

/// <summary>Records, stories and licences: what opens them, and what an entry takes.</summary>
public sealed class OperationTests : ServerTest
{
    // The first chapter of the campaign, with whose last stage records and stories open.
    const int FirstChapter = 111;

    // Records and stories can be flown three times a day.
    const int EntriesADay = 3;

    /// <summary>Logs in a player who has perhaps come far enough for records and stories.</summary>
    void LogInWith(int level = 20, bool hasChapter = true)
    {
        // The account is shaped before LogIn, so the session starts with this level, ship and
        // chapter.
        Prepare(context =>
        {
            context.Data.Level = level;
            // Given whatever the arguments are, because StartLicenceFlight fills its squad only
            // with ships the licence lets fly.
            context.Give(RewardType.Ship, LaterShip, 1);
            if (hasChapter)
                CampaignAnswers.ClearChapter(context, Tables.dataStageGroup.m_GroupDic[FirstChapter]);
        });
        LogIn();
    }

    // A ship of the second era. The licence takes no others.
    const int LaterShip = 91;

    BATTLE_RECORD_STAGE_DATA Record => Tables.dataBattleRecrodStage.dic[Ids.FirstRecord];

    /// <summary>
    /// Builds a new request on each call; a test that must repeat the very same request has to keep
    /// the instance.
    /// </summary>
    C2S_BattleRecordStageStart StartRecord() => new() { RecordID = $"{Record.Id}", ShipList = Squad("11") };

    /// <summary>
    /// Only the id is set and no victory is claimed, so the server takes the flight as lost.
    /// </summary>
    C2S_BattleRecordStageEnd LoseRecord() => new() { RecordID = $"{Record.Id}" };

    [Fact]
    public void A_record_can_be_flown_three_times_a_day()
    {
        LogInWith();
        for (int i = 0; i < EntriesADay; i++)
        {
            AssertAccepted(StartRecord());
            AssertAccepted(LoseRecord());
        }
        // Three start and defeat pairs have used up the day, so the fourth start is refused even
        // though none was won.
        AssertRefused(StartRecord(), Result.SE_MaxStagePlay);
    }

    [Fact]
    public void A_record_waits_for_its_level()
    {
        // The chapter stays cleared here, so only the level is too low. The server answers with
        // the same code as for a missing chapter, which is why the two conditions are tested
        // apart.
        LogInWith(level: 6);
        AssertRefused(StartRecord(), Result.SE_NotPrevStageClear);
    }

    [Fact]
    public void A_record_waits_for_a_stage_of_the_campaign()
    {
        LogInWith(hasChapter: false);
        AssertRefused(StartRecord(), Result.SE_NotPrevStageClear);
    }

    /// <summary>
    /// The light side stranger is stored in the request, then the dark side is asked for and that
    /// answer dropped. Sending the same request again after the defeat shows that neither step
    /// makes the server forget the first stranger.
    /// </summary>
    [Fact]
    public void The_stranger_who_comes_along_stays_after_a_defeat_and_a_look_at_the_other_side()
    {
        LogInWith();
        var start = StartRecord();
        start.PartyUserID = StrangerOf(SideType.LightSide);
        start.PartyType = EPartyType.Recomm;
        StrangerOf(SideType.DarkSide);
        AssertAccepted(start);
        AssertAccepted(LoseRecord());
        AssertAccepted(start);

        string StrangerOf(SideType side) =>
            Ask<S2C_RecommendData>(new C2S_RecommendData { Side = side }).RecommendData!.UserData!._id;
    }

    /// <summary>
    /// A story's start carries no ships; WinStory names them only in the end request.
    /// </summary>
    static C2S_EpicStageStart StartStory(int id = 1) => new() { RecordID = $"{id}" };

    /// <summary>A lost battle has taken its entry, and the player sees it.</summary>
    [Fact]
    public void A_story_can_be_flown_three_times_a_day()
    {
        LogInWith();
        // Counts down what should remain after each defeat: 2, 1, 0 for three entries a day. The
        // start after 0 is the one refused.
        for (int left = EntriesADay - 1; left >= 0; left--)
        {
            AssertAccepted(StartStory());
            // The start was sent directly, so the flight is set up here for PlayMode.Now to report
            // the defeat through the client's own code. That lets the check below read the
            // client's count of entries.
            Tables.Begin(new Flight { Mode = PLAY_DATA.PLAYMODE.EPIC, Stage = Tables.dataEpicStage.dic[1] });
            PlayMode.Now.SendStageEnd(false);
            Settle();
            Assert.Equal(left, PlayMode.Of(PLAY_DATA.PLAYMODE.EPIC).EntryTo(1)!.EntriesLeft);
        }
        AssertRefused(StartStory(), Result.SE_MaxStagePlay);
    }

    [Fact]
    public void A_story_waits_for_its_level()
    {
        LogInWith(level: 8);
        // No code is given, so this test holds only that the start is refused, not why.
        AssertRefused(StartStory());
    }

    [Fact]
    public void A_story_waits_for_a_stage_of_the_campaign()
    {
        LogInWith(hasChapter: false);
        AssertRefused(StartStory(), Result.SE_NotPrevStageClear);
    }

    [Fact]
    public void A_story_waits_for_the_one_before()
    {
        LogInWith();
        AssertRefused(StartStory(id: 2), Result.SE_NotPrevStageClear);
    }

    /// <summary>Wins the first story with a large battle's finds.</summary>
    S2C_EpicStageEnd WinStory()
    {
        // Every call spends one of the day's three entries, so a test can win at most three times
        // after logging in.
        AssertAccepted(StartStory());
        return Ask<S2C_EpicStageEnd>(
            new C2S_EpicStageEnd
            {
                RecordID = "1",
                Clear = true,
                playTime = 230,
                ShipList = new()
                {
                    ["12"] = new() { leader = true, hp = 10 },
                },
                DestroyList = new() { ["2823"] = 30 },
                DropItemList = new() { ["2_2"] = 4 },
            }
        );
    }

    /// <summary>The crystals for a first victory and for stars.</summary>
    static P_RewardedData[] CrystalsOf(S2C_EpicStageEnd end) =>
        [.. end.ExRewardedList.Concat(end.MissionRewardedList).Where(static it => it.Type == RewardType.Cash)];

    [Fact]
    public void A_story_pays_for_what_its_enemies_have_dropped()
    {
        LogInWith();
        // One single money reward must reach 40; several smaller ones adding up to it would not
        // pass.
        Assert.Contains(WinStory().DropItemRewardedList, static it => it is { Type: RewardType.Money, Stack: >= 40 });
    }

    [Fact]
    public void Crystals_for_the_first_victory_and_for_stars_of_a_story_add_up()
    {
        LogInWith();
        // Read before the battle, as the sum below needs the crystals held without the rewards.
        long before = Hub.userData.Cash;
        var crystals = CrystalsOf(WinStory());
        // With a single reward the check below could not show that rewards add up.
        Assert.True(crystals.Length > 1);
        // Each reward tells what the player has in the end.
        string sum = $"{before + crystals.Sum(static it => it.Stack)}";
        // With 100 crystals before and rewards of 50 and 10, both entries must say 160, not 150
        // and 160.
        Assert.All(crystals, it => Assert.Equal(sum, it.Object));
    }

    [Fact]
    public void A_story_that_is_known_brings_no_crystals()
    {
        LogInWith();
        WinStory();
        Assert.Empty(CrystalsOf(WinStory()));
    }

    // The flights of the second licence, in their order.
    static readonly int[] licenceFlights = [50200, 50201, 50202];

    C2S_LicenseStageStart StartLicenceFlight(int stage)
    {
        // The stage's own rule picks the ships. Leaders that are not above zero become empty
        // strings below, so the other ships keep their places in the list.
        var squad = new Squads(new LicenceSortie(Tables.dataLicenseStageData.dic[stage]).MayFly, isForOne: true);
        squad.FillStrongest();
        return new()
        {
            RecordID = $"{stage}",
            ShipList = Squad([.. squad.Leaders.Select(static it => it > 0 ? $"{it}" : "")]),
        };
    }

    S2C_LicenseStageEnd WinLicenceFlight(int stage)
    {
        AssertAccepted(StartLicenceFlight(stage));
        return Ask<S2C_LicenseStageEnd>(
            new C2S_LicenseStageEnd
            {
                RecordID = $"{stage}",
                Clear = true,
                playTime = 170,
                DestroyList = new() { [EnemyOf(Tables.dataLicenseStageData.dic[stage])] = 30 },
                DropItemList = new() { ["2_2"] = 4 },
            }
        );
    }

    [Fact]
    public void The_flights_of_a_licence_open_one_after_the_other()
    {
        LogInWith();
        // Neither of the two earlier flights has been won, so the last one is still closed.
        AssertRefused(StartLicenceFlight(licenceFlights[^1]), Result.SE_NotPrevStageClear);
    }

    [Fact]
    public void The_last_flight_of_a_licence_earns_it_and_opens_its_chapter()
    {
        const string Licence = "2";
        const string Chapter = "211";
        LogInWith();
        foreach (int stage in licenceFlights)
        {
            // Checked before each flight, the third included, so the licence can only come from
            // the last victory.
            Assert.DoesNotContain(Licence, AccountOnServer().LicenseList);
            Assert.Contains(WinLicenceFlight(stage).DropItemRewardedList, static it => it.Type == RewardType.Money);
        }
        var account = AccountOnServer();
        Assert.Contains(Licence, account.LicenseList);
        Assert.Contains(Chapter, account.StageGroupStateList.Keys);
    }

    [Fact]
    public void A_flight_of_a_licence_pays_once()
    {
        LogInWith();
        Assert.NotEmpty(WinLicenceFlight(licenceFlights[0]).DropItemRewardedList);
        // The second victory is still accepted, but its list of finds is empty.
        Assert.Empty(WinLicenceFlight(licenceFlights[0]).DropItemRewardedList);
    }

    [Fact]
    public void A_defeat_in_a_record_costs_its_fuel()
    {
        LogInWith();
        // Read before the start, so the difference covers start and end together and a second
        // charge at the end would show.
        int before = AccountOnServer().PlayToken;
        AssertAccepted(StartRecord());
        AssertAccepted(LoseRecord());
        Assert.Equal(before - Record.NeedPlayToken, AccountOnServer().PlayToken);
    }

    [Fact]
    public void A_defeat_in_a_daily_battle_costs_its_fuel_and_brings_nothing()
    {
        const int OfToday = 3;
        var battle = Tables.dataDailyBattleStage.dicEraGroup[1][OfToday][0];
        LogInWith();
        int before = AccountOnServer().PlayToken;
        AssertAccepted(new C2S_DailyBattleStart { RecordID = $"{battle.Id}", ShipList = Squad("11") });
        // The end leaves everything but the id unset, which counts as a defeat.
        var end = Ask<S2C_DailyBattleEnd>(new C2S_DailyBattleEnd { RecordID = $"{battle.Id}" });
        Assert.Empty(end.ExRewardedList);
        Assert.Equal(before - battle.NeedPlayToken, AccountOnServer().PlayToken);
    }
}
