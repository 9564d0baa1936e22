using Vimra.Engine;
using static Vimra.Game.BeforWindow;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>Runs in the league, stage after stage.</summary>
public sealed class LeagueMode
    : ServedMode<CHALLENGE_BATTLE_LIST_DATA, C2S_ChallengeStart, S2C_ChallengeStart, C2S_ChallengeEnd, S2C_ChallengeEnd>
{
    /// <summary>The word for these runs: a text by its number.</summary>
    public const string LeagueWord = "50014";

    /// <summary>The name of a difficulty in which the league can be flown.</summary>
    /// <param name="difficulty">From 0 on, as in <see cref="PLAY_DATA.m_ChallengeLod"/>.</param>
    public static string NameOfDifficulty(int difficulty) => Text.Strings($"{FirstDifficulty + difficulty}");

    public override PLAYMODE Id => PLAYMODE.CHALLENGE;
    public override string TitleOfOpening => Text.Strings(LeagueWord);
    public override string LoadList => "challengestageload";
    public override STRING_DATA_LIST Texts => Data.strChallengeBattleList;
    public override WindowsName Home => WindowsName.Lobby_Challenge;
    protected override OrderedDictionary<int, CHALLENGE_BATTLE_LIST_DATA> Table =>
        Data.dataChallengeBattleListData.m_Dic;

    /// <summary>The league has squads of its own.</summary>
    public override string SquadKey(SideType side, int era) => P_UserData.GetPlayingShipKey((int)Id, side, 0);

    public override bool IsResting(SideType side, int group, P_UserData? account = null) =>
        (account ?? Hub.userData).ChallengeData.GetBattleData(side).RepairShip.Contains(group);

    protected override (SideType Side, int Era)? FindHome(CHALLENGE_BATTLE_LIST_DATA stage) =>
        (stage.Side, Eras.Classic);

    protected override StageEntryFacts? FindEntry(CHALLENGE_BATTLE_LIST_DATA stage) => null;

    protected override C2S_ChallengeStart CreateStartRequest(Flight flight)
    {
        var season = Hub.userData.ChallengeData.GetSeasonData(flight.Side);
        return new C2S_ChallengeStart
        {
            Side = flight.Side,
            SeasonNO = season.SeasonNO,
            LeagueType = season.LeagueType,
            ShipList = NetworkManager.SetStageStartShipList(flight),
            SelLev = Difficulty,
        };
    }

    protected override void RecieveStageStart(S2C_ChallengeStart reply, Flight flight)
    {
        if (FindOpenedStage($"{reply.Stage}") is not { } stage)
            return;
        var leagues = Hub.userData.ChallengeData;
        leagues.GetSeasonData(reply.Side).LeagueType = reply.LeagueType;
        // If the battle is interrupted, the run goes on from here.
        leagues.IngData = new P_ChallengeData.ChallengeTemp
        {
            Side = reply.Side,
            Stage = reply.Stage,
            Step = reply.StepLevel,
            SelLev = Difficulty,
            SquadList = NetworkManager.SetStageStartShipList(flight),
        };
        EnterRun(flight, stage, reply.StepLevel);
    }

    /// <summary>Starts or continues a run at a stage.</summary>
    public static void EnterRun(Flight flight, CHALLENGE_BATTLE_LIST_DATA stage, int step) =>
        Enter(
            flight with
            {
                Stage = stage,
                LeagueType = Hub.userData.ChallengeData.GetSeasonData(flight.Side).LeagueType,
                RunStage = stage.Id,
                RunStep = step,
            }
        );

    /// <summary>The chosen difficulty as the server counts it, from 1.</summary>
    static int Difficulty => Data.m_ChallengeLod + 1;

    // The number of the text for the easiest difficulty. The others follow it.
    const int FirstDifficulty = 16803;

    /// <summary>Cleared stages are reported as well as the end of the run.</summary>
    internal override IEnumerable<Type> Reports => [.. base.Reports, typeof(C2S_ChallengeUpdate)];

    internal override RequestInfo? Deliver(P_StageEnd report) =>
        report is C2S_ChallengeUpdate stage ? Hub.Deliver(stage) : base.Deliver(report);

    protected override void FillReport(C2S_ChallengeEnd report, bool isClear)
    {
        report.Side = Data.CHALLENGE_DATA_STAGE!.Side;
        var season = Hub.userData.ChallengeData.GetSeasonData(report.Side);
        report.SeasonNO = season.SeasonNO;
        report.LeagueType = season.LeagueType;
        report.Clear = isClear;
        NetworkManager.SetLeagueStage(report);
    }

    protected override void RecieveStageEnd(S2C_ChallengeEnd reply)
    {
        if (reply.ChallengeData is { } leagues)
            Hub.userData.ChallengeData = leagues;
        // The report may have arrived late, in the lobby.
        NetworkManager.Screens.Publish(ScreenEvent.League);
        Hub.SetRewardData(reply.Point, valueRefresh: false);
        Hub.SetRewardData(reply.RewardedList);
        Hub.SetRewardData(reply.DropItemRewardedList);
        Data.alram.SetAlarm();
        Service<ILeagueRun>.Found?.RecieveChallengeEnd(reply);
        Data.m_SkillSummonShipData = null;
        Data.m_SkillFriendSummonData = null;
        Hub.ShowLate([.. reply.RewardedList, .. reply.DropItemRewardedList]);
    }
}
