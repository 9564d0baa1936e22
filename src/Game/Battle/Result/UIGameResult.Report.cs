/*
 * Supplies the figures of the battle for the server and takes in what comes back for a league run.
 * The figures are read from the running battle at each access, so they change until the flight has
 * ended. In a league run, GoOn either loads the next stage or starts the ending; ShowChallengeEnd
 * then opens the screen, and RecieveChallengeEnd fills it with the answer. From creation to
 * destruction, it also listens for the game being closed, to keep a victory that has not been
 * shown.
 */
using Vimra.Engine;

namespace Vimra.Game;

// The report of the battle to the server.
public sealed partial class UIGameResult : IBattleReport, ILeagueRun
{
    /// <summary>The server's answer to the end of a league run.</summary>
    [NotCopied]
    public S2C_ChallengeEnd? m_ChallengeData;

    bool IBattleReport.IsFlying => !is_show;
    /// <summary>
    /// A new dictionary on each access, so adding or removing entries in it leaves the battle's own
    /// counts alone.
    /// </summary>
    OrderedDictionary<string, int> IBattleReport.DestroyList => new(Battle.DestroyList);
    OrderedDictionary<string, int> IBattleReport.ProbList => new(Battle.ProbList);
    OrderedDictionary<string, int> IBattleReport.CrashList => new(Battle.CrashList);
    OrderedDictionary<string, int> IBattleReport.DropItemList => new(Battle.DropItemList);
    int[] IBattleReport.AttackedList => Battle.AttackedList;
    int IBattleReport.StarShipPoint => Battle.mgrUI.status.statusMode.StarShipPoint;
    float IBattleReport.curTime => (float)Battle.mgrUI.status.curTime;
    double IBattleReport.dirScore => Battle.mgrUI.status.dirScore;
    float IBattleReport.m_ComboTotalCount => Battle.m_ComboTotalCount;
    /// <summary>
    /// Null tells that the battle has no combo data, which differs from an array of zeros.
    /// </summary>
    int[]? IBattleReport.m_ComboCountMaxs => Battle.m_ComboData is null ? null : Battle.m_ComboCountMaxs;
    float ILeagueRun.Vimra => Battle.m_PlayerSpecialSkill.GetVimraGage();
    float ILeagueRun.ChallengeTime => Battle.mgrUI.status.m_ChallengeTime;
    float ILeagueRun.ShuttleGage => Battle.mgrUI.status.m_ChallengeShuttleCount;
    double ILeagueRun.StartScore => Battle.m_ChallengeStartScore;

    /// <summary>
    /// A squad without a player gives null, but both counters are read before that check, so the
    /// index must lie within UseSpecial and UseTag.
    /// </summary>
    C2S_ShipData? IBattleReport.Leader(int squad) =>
        StateOf(Battle.list_player.ElementAtOrDefault(squad), Battle.UseSpecial[squad], Battle.UseTag[squad]);

    C2S_ShipData? IBattleReport.Wingman(int index) => StateOf(Battle.list_squad.ElementAtOrDefault(index), 0, 0);

    public void AddShips(List<P_RewardedData> rewards) => Battle.mgrUI.m_GetShip.OrNull()?.AddList(rewards);

    public void GoOn(bool hasNext)
    {
        if (hasNext)
        {
            Battle.ComboInit();
            Battle.mgrUI.m_UIChallengeNextStage.OrNull()?.NextStageLoading();
        }
        else
            Battle.mgrIntro.ChallengeStageEnd(isEnd: false);
    }

    /// <summary>Shows that a league run is over.</summary>
    public void ShowChallengeEnd()
    {
        // Returns early if the result is already open, so parts in sight are not hidden again.
        ShowInitObject();
        m_UIChallengeResult.ShowChallengeEnd();
    }

    public void RecieveChallengeEnd(S2C_ChallengeEnd data)
    {
        // Kept because the page of rewards reads it later, after ClickRewardOk has replaced the
        // callback below with ShowReward.
        m_ChallengeData = data;
        m_UIChallengeResult.m_EndCallback = ActiveButton;
        m_UIChallengeResult.CloaeChallengeEnd(data);
    }

    public void Leave() => Battle.mgrUI.change.ClickLobby();

    protected override void OnCreated() => App.Quitting += KeepVictory;

    /// <summary>
    /// Without this, the static event would keep a destroyed result alive and still call it.
    /// </summary>
    protected override void OnDestroyed() => App.Quitting -= KeepVictory;

    /// <summary>Stores the report of a won flight if the game is closed before the result was shown.</summary>
    void KeepVictory()
    {
        // Single screens show a result without a battle.
        if (Battle == null || is_show || BattleRules.Now.IsRun || !Data.IsServed)
            return;
        // The film after an epic task comes before the end of the battle.
        if (Battle.mgrWave.m_GameResult == WaveManager.GameResult.Succese || Battle.mgrUI.status.epicEvent.isClear)
            PlayMode.Now.KeepVictory();
    }

    /// <summary>
    /// The casts cut off fractions, so 0.9 hp is reported as 0.
    /// </summary>
    static C2S_ShipData? StateOf(Player? ship, int specials, int tags) =>
        ship == null
            ? null
            : new C2S_ShipData
            {
                hp = (int)ship.data.hp,
                shield = (int)ship.data.shield,
                useSpecial = specials,
                useTag = tags,
            };
}
