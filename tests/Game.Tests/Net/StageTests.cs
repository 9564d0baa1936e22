/*
 * Checks the requests that start, repeat and end a flight, and what their answers do to the shared
 * state in PLAY_DATA.ins and Hub.userData. A test sends through a PlayMode, may read the request
 * back with Server.Asked, and lets the Server agree or refuse; the answer takes effect when frames
 * are stepped. Data.Begin puts a flight in progress without the server, for tests that start in
 * its midst. The components Entry, Tutorial and Battle implement interfaces through which the game
 * reaches the scene, and they record its calls or give it fixed values.
 */
using System.Runtime.CompilerServices;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The requests with which a flight begins and ends.</summary>
public sealed class StageTests : NetTest
{
    const int Stage1 = 111001;
    const int Stage2 = 111002;
    const int Epic = 7;

    static PLAY_DATA Data => PLAY_DATA.ins;
    static PlayMode Campaign => PlayMode.Of(PLAY_DATA.PLAYMODE.CAMPAIGN);
    /// <summary>
    /// Made anew at each read, with the stage looked up in the loaded tables, so it is of use only
    /// after LoadTables.
    /// </summary>
    static Flight First => new() { Mode = Campaign.Id, Stage = Campaign.Stage(Stage1) };

    // The stage to which the campaign's screen comes back, for the campaign, the side and the level
    static int WayBack
    {
        get => Data.END_STAGE_ID[(1, SideType.LightSide, 1)];
        set => Data.END_STAGE_ID[(1, SideType.LightSide, 1)] = value;
    }

    readonly Entry entry;

    public StageTests()
    {
        Tables["StageGroupData"] = "StageGroupID,CampaignID,SideType,LevelType\n111,1,LightSide,1";
        // The report of an end is worked out from this row: 300 is the time limit in seconds, and
        // 120 the full points of the target.
        Tables["StageData"] = $"""
            Id,StageGroupID,PreviousStage,TimeLimit,Mode_Value
            {Stage1},111,1,300,120
            {Stage2},111,2,300,0
            """;
        Tables["UnlockContentsData"] = """
            Id,Contents,Is_Unlock,UnlockCode1,UnlockValue1
            1,SquadSlot2,1,AccountLv,3
            2,SquadSlot3,1,AccountLv,9
            """;
        Data.LoadTables();
        // Nine ships are enough for three squads of a leader and two wingmen.
        for (int id = 1; id < 10; id++)
            Hub.userData.ShipList[$"{id}"] = new P_ShipData { RecordID = $"{id}" };
        // Has to be in the scene before an answer comes, since entering a stage calls ReadyGame on
        // it.
        entry = new Node("Stage").Add<Entry>();
    }

    // The second squad opens at level 3, the third one at level 9.
    void StartWithTwoSquads()
    {
        Hub.userData.Level = 3;
        // Wingmen come in pairs, one pair for each leader, and -1 is an empty place. The third
        // squad (7, 8, 9) is filled on purpose, though level 3 doesn't open it.
        Campaign.SendStageStart(First with { Leaders = [1, 4, 7], Wingmen = [2, -1, 5, 6, 8, 9] });
    }

    void AgreeToStart(P_PartyUserData? companion = null)
    {
        Server.Agree(new S2C_StageStart { RecordID = $"{Stage1}", PartyUserData = companion });
        Step();
    }

    [Fact]
    public void A_start_sends_only_the_squads_that_are_open()
    {
        StartWithTwoSquads();
        // Three places for each squad, its leader first. The wingman -1 becomes null at index 2,
        // and the closed third squad is null from index 6 on.
        string?[] ships = ["1", "2", null, "4", "5", "6", null, null, null];
        Assert.Equal(ships, Server.Asked<C2S_StageStart>()!.ShipList);
    }

    [Fact]
    public void The_stage_is_entered_when_the_server_agrees()
    {
        StartWithTwoSquads();
        // Sending the request must not enter the stage yet; that is left to the answer.
        Assert.Null(entry.Mode);
        AgreeToStart();
        Assert.Equal(PLAY_DATA.PLAYMODE.CAMPAIGN, entry.Mode);
        Assert.Equal(Stage1, Data.STAGE_ID);
        Assert.Equal([1, 4, -1], Data.PLAY_SHIP);
        Assert.Equal(Stage1, WayBack);
    }

    [Fact]
    public void A_flight_belongs_to_the_day_on_which_the_server_has_opened_it()
    {
        var now = Hub.GetCurrentTime();
        // The lambda reads the variable itself, so each later change of now moves the game's
        // clock.
        Hub.Clock = () => now;
        StartWithTwoSquads();
        now = now.AddDays(1);
        AgreeToStart();
        // The start was sent on the first day and answered on the second. The day counts from the
        // answer, so no night has passed.
        Assert.False(Data.IsFlownOvernight);
        now = now.AddDays(1);
        // This retry is sent and answered a day after the first answer, and the flight then counts
        // as flown overnight.
        Campaign.SendRetry();
        AgreeToStart();
        Assert.True(Data.IsFlownOvernight);
    }

    static readonly P_PartyUserData friend = new() { UserData = new() { _id = "f" } };

    /// <summary>Flies with a friend. Meanwhile the story brings other ships, and a skill calls one.</summary>
    static void FlyWithFriend()
    {
        Data.Begin(
            First with
            {
                Leaders = [1, -1, -1],
                PartyUserID = "f",
                PartyType = EPartyType.Friend,
                Companion = friend,
                CompanionShip = 9,
                Callable = [5],
            }
        );
        // From here on the battle's state differs from the flight given to Begin. A retry that
        // took its ships from these fields would ask for 4 instead of 1.
        Data.PLAY_SHIP[0] = 4;
        Data.PLAY_WING[0] = 5;
        Data.STAGE_AP_HP = 1;
        Data.m_ShipListIndex.Clear();
    }

    [Fact]
    public void Once_more_asks_for_those_who_were_chosen()
    {
        FlyWithFriend();
        Campaign.SendRetry();
        var again = Server.Asked<C2S_StageStart>()!;
        Assert.Equal("1", again.ShipList[0]);
        Assert.Null(again.ShipList[1]);
        Assert.Equal("f", again.PartyUserID);
    }

    [Fact]
    public void Once_more_flies_who_was_chosen()
    {
        FlyWithFriend();
        Campaign.SendRetry();
        AgreeToStart(friend);
        // The answer puts back what the battle has changed: ship 4 is 1 again, wingman 5 an empty
        // place, and the cleared list holds the callable 5.
        Assert.Equal(1, Data.PLAY_SHIP[0]);
        Assert.Equal(-1, Data.PLAY_WING[0]);
        Assert.Equal(0f, Data.STAGE_AP_HP);
        Assert.Equal(9, Data.PLAY_FRIEND_SHIP);
        Assert.Equal([5], Data.m_ShipListIndex);
    }

    [Fact]
    public void The_next_flight_has_nobody_of_the_last()
    {
        FlyWithFriend();
        // Makes the stage known under its id, by which the answer names it. The new flight chooses
        // no ships, hence the -1 below.
        var stage = Data.dataEpicStage.dic[Epic] = new() { Id = Epic };
        PlayMode
            .Of(PLAY_DATA.PLAYMODE.EPIC)
            .SendStageStart(new Flight { Mode = PLAY_DATA.PLAYMODE.EPIC, Stage = stage });
        Server.Agree(new S2C_EpicStageStart { RecordID = $"{Epic}" });
        Step();
        Assert.Equal(Epic, Data.STAGE_ID);
        Assert.Null(Data.m_PlayFriendData);
        Assert.Equal(-1, Data.PLAY_SHIP[0]);
        Assert.Empty(Data.m_ShipListIndex);
    }

    /// <summary>
    /// The caller hands over a stage object, but nothing here adds it to the game's data, as the
    /// epic test does. That isn't enough to enter it: STAGE_ID stays -1 and ReadyGame isn't called.
    /// </summary>
    [Fact]
    public void A_stage_that_nobody_knows_is_not_entered()
    {
        PlayMode
            .Of(PLAY_DATA.PLAYMODE.EVENT_STAGE)
            .SendStageStart(new Flight { Stage = new EVENT_STAGE_DATA { Id = 7 } });
        Server.Agree(new S2C_EventStageStart { RecordID = "7" });
        Step();
        Assert.Equal("", Box.Text);
        Assert.Equal(-1, Data.STAGE_ID);
        Assert.Null(entry.Mode);
    }

    /// <summary>Starts a stage as a step of a guide.</summary>
    Tutorial StartInGuide()
    {
        var tutorial = new Node("Tutorial").Add<Tutorial>();
        tutorial.m_IsTutorial = true;
        // Sending turns m_IsTutorial off before there is an answer, so a refusal has to turn it on
        // again.
        Campaign.SendStageStart(First);
        Assert.False(tutorial.m_IsTutorial);
        return tutorial;
    }

    [Fact]
    public void A_start_that_a_guide_asks_for_travels_inside_the_guides_own_request()
    {
        var tutorial = StartInGuide();
        var step = Server.Asked<C2S_Tutorial>()!;
        Assert.Equal(tutorial.m_TutoID, step.ID);
        Assert.Equal(nameof(C2S_StageStart), step.Protocol);
    }

    /// <summary>
    /// The refusal leads to RepeatStep, which sets m_IsTutorial again, and not to NextTutorial, so
    /// Steps stays 0.
    /// </summary>
    [Fact]
    public void A_step_of_a_guide_that_is_refused_is_still_to_be_done()
    {
        var tutorial = StartInGuide();
        Server.Refuse("SE_ShortPlayToken");
        Step();
        Assert.True(tutorial.m_IsTutorial);
        Assert.Equal(0, tutorial.Steps);
    }

    [Fact]
    public void A_start_inside_a_guide_enters_the_stage_and_leads_the_guide_on()
    {
        var tutorial = StartInGuide();
        // The answer to the start is JSON text within the answer to the guide, and has to enter
        // the stage just as if it had come alone. TutoList tells apart from it which guides are
        // done.
        string inner = Json.Write(new S2C_StageStart { RecordID = $"{Stage1}" });
        Server.Agree(new S2C_Tutorial { TutoList = [tutorial.m_TutoID], Json = inner });
        Step();
        Assert.Equal(Stage1, Data.STAGE_ID);
        Assert.Equal(1, tutorial.Steps);
        Assert.Equal([tutorial.m_TutoID], Hub.userData.Tutorial);
    }

    [Fact]
    public void An_end_that_the_server_refuses_is_told_to_the_battle_which_then_leaves_memory()
    {
        Data.Begin(First);
        int lost = 0;
        var battle = FlyToEnd();
        Server.Refuse("SE_PacketError");
        Step(2);
        GC.Collect();
        Assert.Equal(1, lost);
        Assert.False(battle.TryGetTarget(out _));

        // It stands alone, so that no local variable still holds the result.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference<object> FlyToEnd()
        {
            // After FlyToEnd returns, only the callback holds this object. If the game kept the
            // callback after the refusal, the weak reference would still find its target.
            var result = new object();
            Campaign.SendStageEnd(
                true,
                () =>
                {
                    // Uses the result, so that the callback captures it.
                    GC.KeepAlive(result);
                    lost++;
                }
            );
            return new(result);
        }
    }

    /// <summary>Ends a flight whose battle is <see cref="Battle"/>.</summary>
    static Battle EndFlight()
    {
        // Ship 1 is both a leader and a wingman, to show that it is reported once.
        Data.Begin(First with { Leaders = [1, 4, -1], Wingmen = [2, 1, -1, -1, -1, -1] });
        // Holds a stage beforehand, so that a test can see the answer set it to 0.
        WayBack = Stage1;
        var battle = new Node("Battle").Add<Battle>();
        Campaign.SendStageEnd(true);
        return battle;
    }

    /// <summary>
    /// Leaders come first, then wingmen, without empty places and repeats: 1, 4, -1 and 2, 1 give
    /// 1, 4, 2. Groups count from 0, so the second squad is 1.
    /// </summary>
    [Fact]
    public void An_end_reports_each_ship_once_with_its_squad()
    {
        EndFlight();
        var ships = Server.Asked<C2S_StageEnd>()!.ShipList;
        Assert.Equal(["1", "4", "2"], ships.Keys);
        Assert.True(ships["4"].leader);
        Assert.Equal(1, ships["4"].group);
    }

    [Fact]
    public void An_end_reports_the_battle()
    {
        EndFlight();
        var report = Server.Asked<C2S_StageEnd>()!;
        // 37 of the target's 120 points are left, in percent.
        Assert.Equal(30, report.DefenceHP);
        // 240 of 300 seconds were left.
        Assert.Equal(60f, report.playTime);
        // The battle has 40,000,002.5 and the fraction is dropped. On the way the score must not
        // pass through a float: near 40 million floats are 4 apart and can't hold this number.
        Assert.Equal(40_000_002, report.Score);
        Assert.Equal(2, report.ComboStep);
    }

    [Fact]
    public void The_answer_to_an_end_credits_what_the_flight_has_brought()
    {
        var battle = EndFlight();
        Server.Agree(
            new S2C_StageEnd
            {
                Clear = 1,
                StageData = new() { RecordID = $"{Stage1}", Clear = true },
                StageGroupStateData = new() { LastStageRecordID = $"{Stage1}" },
                RewardedList = [new() { Type = RewardType.Money, Object = "70" }],
                MissionRewardedIDList = ["1"],
                PartyUserData = new()
                {
                    PartyType = EPartyType.Friend,
                    UserData = new() { _id = "f" },
                },
            }
        );
        Step();
        Assert.Equal(1, battle.Results);
        Assert.Equal(70, Hub.userData.Money);
        Assert.Equal(["1"], Hub.newStageMission[Stage1]);
        Assert.True(Utility.IsClearStage(Stage1));
        Assert.False(Utility.IsClearStage(Stage2));
        Assert.Equal(0, WayBack);
        // The friend rests now.
        Assert.Contains("f", Data.dataFriend.stageCoolList.Keys);
    }

    /// <summary>
    /// Each step uses up its hits before the next one fills. Of 35 hits, 10 fill the first step and
    /// 20 the second, and the 5 left don't fill the third, which makes 2. All three need 10 + 20 +
    /// 30 = 60.
    /// </summary>
    [Theory]
    [InlineData(9, 0)]
    [InlineData(35, 2)]
    [InlineData(60, 3)]
    public void Combo_steps_fill_one_after_the_other(float hits, int steps) =>
        Assert.Equal(steps, NetworkManager.ComboStep(hits, [10, 20, 30]));

    sealed class Entry : Component, IStageEntry
    {
        public PLAY_DATA.PLAYMODE? Mode;

        /// <summary>
        /// Takes the mode from the shared data at the moment of the call, so the tests also see
        /// that it was set before the stage is entered.
        /// </summary>
        public void ReadyGame() => Mode = Data.m_PlayMode;
    }

    sealed class Tutorial : Component, ITutorialSteps
    {
        public int Steps;
        public bool m_IsTutorial { get; set; }
        public int m_TutoID => 8;

        public void ResetRect() { }

        public void NextTutorial() => Steps++;

        public void SkipHide() { }

        public void RepeatStep() => m_IsTutorial = true;

        public void StartAtResult() { }
    }

    sealed class Battle : Component, IBattleReport
    {
        public int Results;
        public bool IsFlying => false;
        public OrderedDictionary<string, int> DestroyList { get; } = [];
        public OrderedDictionary<string, int> ProbList { get; } = [];
        public OrderedDictionary<string, int> CrashList { get; } = [];
        public OrderedDictionary<string, int> DropItemList { get; } = [];
        public int[] AttackedList { get; } = [];
        /// <summary>
        /// Of 120 points this is 30.8 percent, which is reported as 30: cut off, not rounded.
        /// </summary>
        public int StarShipPoint => 37;
        public float curTime => 240;
        public double dirScore => 40_000_002.5;
        public float m_ComboTotalCount => 35;
        public int[]? m_ComboCountMaxs { get; } = [10, 20, 30];

        /// <summary>
        /// Gives data for any squad, even an empty one, so it is the flight's places that decide
        /// which ships are reported.
        /// </summary>
        public C2S_ShipData? Leader(int squad) => new() { hp = 5 };

        public C2S_ShipData? Wingman(int index) => new() { hp = 4 };

        public void AddShips(List<P_RewardedData> rewards) { }

        public void ShowNetwork(S2C_StageEndBase reply) => Results++;
    }
}
