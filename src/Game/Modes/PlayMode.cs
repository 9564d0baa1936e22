using static Vimra.Game.BeforWindow;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// A kind of flight: what lobby, server and battle ask about it, how it starts, and who hears how it went. Each has its class in this
/// room, which is found by itself; nearly all are a <see cref="ServedMode{TStage, TStart, TOpened, TEnd, TPaid}"/>. What its battles do
/// in their own way stands in <c>BattleRules</c>, and who may fly it in a <c>Sortie</c>.
/// </summary>
public abstract class PlayMode
{
    /// <summary>That of the flight that is being prepared or flown.</summary>
    public static PlayMode Now => Of(ins.m_PlayMode);

    public static PlayMode Of(PLAYMODE mode) => all.Of(mode);

    public static IEnumerable<PlayMode> All => all.Known;

    /// <summary>Under which number accounts keep it.</summary>
    public abstract PLAYMODE Id { get; }

    /// <summary>Its stages can have missions, which earn stars.</summary>
    public virtual bool HasMissions => true;

    /// <summary>The result offers the same stage once more.</summary>
    public virtual bool CanRepeat => false;

    /// <summary>Another player's ship can fly along.</summary>
    public virtual bool HasCompanion => false;

    /// <summary>Ships are stronger in stages of their own era.</summary>
    public virtual bool HasEraBonus => false;

    /// <summary>Enemies become tougher with the power that the stage asks for.</summary>
    public virtual bool GrowsEnemies => false;

    /// <summary>The next enemies come sooner when there is none left to shoot at.</summary>
    public virtual bool HurriesEnemies => false;

    /// <summary>Ships wear their own paint, whatever the player has chosen.</summary>
    public virtual bool HasStoryPaint => false;

    /// <summary>Only the first squad flies.</summary>
    public virtual bool IsForOneSquad => false;

    /// <summary>Ships fly only for who has the licence of their era.</summary>
    public virtual bool NeedsLicence => true;

    /// <summary>Ships that have flown rest until the next day.</summary>
    public virtual bool LetsShipsRest => false;

    /// <summary>Its stages can teach something while they are flown.</summary>
    public virtual bool HasLessons => false;

    /// <summary>
    /// The file in which each of its stages has its cast, so that it is loaded before the battle; empty for none. The packer writes it.
    /// </summary>
    public abstract string LoadList { get; }

    /// <summary>What its stages are called and what they are about; none where they have no words.</summary>
    public abstract STRING_DATA_LIST? Texts { get; }

    public abstract IEnumerable<COMMON_STAGE_DATA> Stages { get; }

    public abstract COMMON_STAGE_DATA? Stage(int id);

    /// <summary>What the account has done in one of its stages; none before the first flight, and where nothing is kept.</summary>
    public abstract P_StageBase? Done(COMMON_STAGE_DATA stage);

    /// <summary>The lessons of a stage have been given: only those that are meant to be are repeated.</summary>
    public virtual bool IsLearned(COMMON_STAGE_DATA stage) => Done(stage)?.Clear == true;

    /// <summary>How the player's account stands to a stage; none where entries cost nothing, or when the tables don't know it.</summary>
    public abstract StageEntryFacts? EntryTo(int stage);

    /// <summary>The side and era whose ships fly a stage.</summary>
    public virtual (SideType Side, int Era) HomeOf(COMMON_STAGE_DATA stage) => (SideType.LightSide, 1);

    /// <summary>Under which names those who count such things know that a stage has been entered and cleared.</summary>
    public virtual (string? Enter, string? Clear) MilestonesOf(int stage) => default;

    /// <summary>Under which name the account keeps the squads of its stages: all share theirs, unless eras are told apart.</summary>
    public virtual string SquadKey(SideType side, int era) =>
        P_UserData.GetPlayingShipKey((int)PLAYMODE.CAMPAIGN, side, HasEras ? era : 0);

    /// <summary>The window in which its stages are chosen: the lobby opens it again after a battle.</summary>
    public abstract WindowsName Home { get; }

    /// <summary>The stage that starts and reports mean by a number.</summary>
    public virtual COMMON_STAGE_DATA? StageOf(int record) => Stage(record);

    /// <summary>Asks the server to open a flight, and flies it.</summary>
    public abstract RequestInfo? SendStageStart(Flight flight);

    /// <summary>Asks for the flight that has just ended once more, as it was started.</summary>
    public void SendRetry() => SendRetry(Data.Flight);

    /// <summary>The same with another companion, or with none.</summary>
    /// <param name="ship">The companion's flagship; -1 without one.</param>
    public void SendRetry(string companion, EPartyType type, int ship) =>
        SendRetry(Data.Flight with { PartyUserID = companion, PartyType = type, CompanionShip = ship });

    /// <summary>Reports the battle that has just ended.</summary>
    /// <param name="lost">Runs when nothing came of it: the server has refused the report, or nobody could be asked.</param>
    public abstract void SendStageEnd(bool Clear, Action? lost = null);

    /// <summary>What the server hears at the end; none where it hears nothing.</summary>
    internal abstract Type? Report { get; }

    /// <summary>Sends a report, and takes its answer.</summary>
    internal abstract RequestInfo? Deliver(P_StageEnd report);

    protected abstract void SendRetry(Flight flight);

    /// <summary>Flies what the server has opened.</summary>
    protected internal static void Enter(Flight flight)
    {
        Data.Begin(flight);
        Partner<IStageEntry>.Found?.ReadyGame();
    }

    protected static PLAY_DATA Data => ins;
    protected static NetworkManager Hub => NetworkManager.ins;

    /// <summary>Whether eras are told apart.</summary>
    protected static bool HasEras => Data.GetOption(OP_KEY.IS_ERA_SETTING) != 0;

    static readonly ByMode<PlayMode> all = new(static it => it.Id, new NoMode());
}
