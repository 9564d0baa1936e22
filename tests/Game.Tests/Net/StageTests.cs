using System.Runtime.CompilerServices;
using Vimra.Engine;

namespace Vimra.Game.Tests;

public class StageTests : NetTest
{
    static PLAY_DATA Data => PLAY_DATA.ins;
    static PlayMode Campaign => PlayMode.Of(PLAY_DATA.PLAYMODE.CAMPAIGN);
    static Flight First => new() { Mode = Campaign.Id, Stage = Campaign.Stage(111001) };

    readonly Entry entry;

    public StageTests()
    {
        Tables["StageGroupData"] = "StageGroupID,CampaignID,SideType,LevelType\n111,1,LightSide,1";
        Tables["StageData"] = """
            Id,StageGroupID,PreviousStage,TimeLimit,Mode_Value
            111001,111,1,300,120
            111002,111,2,300,0
            """;
        Tables["UnlockContentsData"] = """
            Id,Contents,Is_Unlock,UnlockCode1,UnlockValue1
            1,SquadSlot2,1,AccountLv,3
            2,SquadSlot3,1,AccountLv,9
            """;
        Data.LoadTables();
        for (int id = 1; id < 10; id++)
            Hub.userData.ShipList[$"{id}"] = new P_ShipData { RecordID = $"{id}" };
        entry = new Node("Stage").Add<Entry>();
    }

    [Fact]
    public void A_start_sends_the_open_squads_and_hands_the_stage_over()
    {
        Hub.userData.Level = 3;
        Campaign.SendStageStart(First with { Leaders = [1, 4, 7], Wingmen = [2, -1, 5, 6, 8, 9] });
        string?[] ships = ["1", "2", null, "4", "5", "6", null, null, null];
        Assert.Equal(ships, Json.Read<C2S_StageStart>(Server.Last.Body!).ShipList);

        Server.Agree(new S2C_StageStart { RecordID = "111001" });
        Step();
        Assert.Equal([1, 4, -1], Data.PLAY_SHIP);
        Assert.Equal(PLAY_DATA.PLAYMODE.CAMPAIGN, entry.Mode);
        Assert.Equal(111001, Data.STAGE_ID);
        Assert.Equal(111001, Data.END_STAGE_ID[(1, SideType.LightSide, 1)]);
    }

    [Fact]
    public void Once_more_flies_who_was_chosen_and_the_next_flight_nobody_of_the_last()
    {
        var friend = new P_PartyUserData { UserData = new() { _id = "f" } };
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
        // The story has brought other ships, and a skill has called one.
        Data.PLAY_SHIP[0] = 4;
        Data.PLAY_WING[0] = 5;
        Data.STAGE_AP_HP = 1;
        Data.m_ShipListIndex.Clear();
        Campaign.SendRetry();
        var again = Json.Read<C2S_StageStart>(Server.Last.Body!);
        Assert.Equal("1", again.ShipList[0]);
        Assert.Null(again.ShipList[1]);
        Assert.Equal("f", again.PartyUserID);
        Server.Agree(new S2C_StageStart { RecordID = "111001", PartyUserData = friend });
        Step();
        Assert.Equal(1, Data.PLAY_SHIP[0]);
        Assert.Equal(-1, Data.PLAY_WING[0]);
        Assert.Equal(0f, Data.STAGE_AP_HP);
        Assert.Equal(9, Data.PLAY_FRIEND_SHIP);
        Assert.Equal([5], Data.m_ShipListIndex);

        Data.dataEpicStage.dic[7] = new() { Id = 7 };
        PlayMode
            .Of(PLAY_DATA.PLAYMODE.EPIC)
            .SendStageStart(new Flight { Mode = PLAY_DATA.PLAYMODE.EPIC, Stage = Data.dataEpicStage.dic[7] });
        Server.Agree(new S2C_EpicStageStart { RecordID = "7" });
        Step();
        Assert.Equal(7, Data.STAGE_ID);
        Assert.Null(Data.m_PlayFriendData);
        Assert.Equal(-1, Data.PLAY_SHIP[0]);
        Assert.Empty(Data.m_ShipListIndex);
    }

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

    [Fact]
    public void A_tutorials_step_travels_inside_and_stays_one_when_it_is_refused()
    {
        var tutorial = new Node("Tutorial").Add<Tutorial>();
        tutorial.m_IsTutorial = true;
        Campaign.SendStageStart(First);
        var step = Json.Read<C2S_Tutorial>(Server.Last.Body!);
        Assert.Equal(8, step.ID);
        Assert.Equal("C2S_StageStart", step.Protocol);
        Assert.False(tutorial.m_IsTutorial);
        Server.Refuse("SE_ShortPlayToken");
        Step();
        Assert.True(tutorial.m_IsTutorial);

        Campaign.SendStageStart(First);
        string inner = Json.Write(new S2C_StageStart { RecordID = "111001" });
        Server.Agree(new S2C_Tutorial { TutoList = [8], Json = inner });
        Step();
        Assert.Equal(111001, Data.STAGE_ID);
        Assert.Equal(1, tutorial.Steps);
        Assert.Equal([8], Hub.userData.Tutorial);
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
            var result = new object();
            Campaign.SendStageEnd(
                true,
                () =>
                {
                    GC.KeepAlive(result);
                    lost++;
                }
            );
            return new(result);
        }
    }

    [Fact]
    public void An_end_reports_the_battle_and_credits_what_it_brought()
    {
        Data.Begin(First with { Leaders = [1, 4, -1], Wingmen = [2, 1, -1, -1, -1, -1] });
        Data.END_STAGE_ID[(1, SideType.LightSide, 1)] = 111001;
        var battle = new Node("Battle").Add<Battle>();
        Campaign.SendStageEnd(true);
        var report = Json.Read<C2S_StageEnd>(Server.Last.Body!);
        Assert.Equal(["1", "4", "2"], report.ShipList.Keys);
        Assert.True(report.ShipList["4"].leader);
        Assert.Equal(1, report.ShipList["4"].group);
        Assert.Equal(30, report.DefenceHP);
        Assert.Equal(60f, report.playTime);
        Assert.Equal(40_000_002, report.Score);
        Assert.Equal(2, report.ComboStep);

        Server.Agree(
            new S2C_StageEnd
            {
                Clear = 1,
                StageData = new() { RecordID = "111001", Clear = true },
                StageGroupStateData = new() { LastStageRecordID = "111001" },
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
        Assert.Equal(70L, Hub.userData.Money);
        Assert.Equal(1, battle.Results);
        Assert.True(Utility.IsClearStage(111001) && !Utility.IsClearStage(111002));
        Assert.Equal(0, Data.END_STAGE_ID[(1, SideType.LightSide, 1)]);
        Assert.Equal(["1"], Hub.newStageMission[111001]);
        Assert.Contains("f", Data.dataFriend.stageCoolList.Keys);
    }

    [Theory]
    [InlineData(9, 0)]
    [InlineData(35, 2)]
    [InlineData(60, 3)]
    public void Combo_steps_fill_one_after_the_other(float hits, int steps) =>
        Assert.Equal(steps, NetworkManager.ComboStep(hits, [10, 20, 30]));

    sealed class Entry : Component, IStageEntry
    {
        public PLAY_DATA.PLAYMODE? Mode;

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
        public int StarShipPoint => 37;
        public float curTime => 240;
        public double dirScore => 40_000_002.5;
        public float m_ComboTotalCount => 35;
        public int[]? m_ComboCountMaxs { get; } = [10, 20, 30];

        public C2S_ShipData? Leader(int squad) => new() { hp = 5 };

        public C2S_ShipData? Wingman(int index) => new() { hp = 4 };

        public void AddShips(List<P_RewardedData> rewards) { }

        public void ShowNetwork(S2C_StageEndBase reply) => Results++;
    }
}
