using static Vimra.Game.BeforWindow;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// A kind of flight: its properties for lobby, server and battle, its start, and the report of its end. Each mode is a class in
/// this folder and is found without being registered; nearly all derive from
/// <see cref="ServedMode{TStage, TStart, TOpened, TEnd, TPaid}"/>. Rules of its battles that differ are in <c>BattleRules</c>,
/// its choice of ships is in a <c>Sortie</c>.
/// </summary>
public abstract class PlayMode
{
    /// <summary>The mode of the flight that is being prepared or flown.</summary>
    public static PlayMode Now => Of(ins.m_PlayMode);

    public static PlayMode Of(PLAYMODE mode) => all.Of(mode);

    public static IEnumerable<PlayMode> All => all.Known;

    /// <summary>The number under which accounts store the mode.</summary>
    public abstract PLAYMODE Id { get; }

    /// <summary>Whether stages can have missions, which earn stars.</summary>
    public virtual bool HasMissions => true;

    /// <summary>Whether the result screen offers the same stage again.</summary>
    public virtual bool CanRepeat => false;

    /// <summary>Whether another player's ship can fly along.</summary>
    public virtual bool HasCompanion => false;

    /// <summary>Whether ships are stronger in stages of their own era.</summary>
    public virtual bool HasEraBonus => false;

    /// <summary>Whether enemies become tougher with the power that the stage asks for.</summary>
    public virtual bool GrowsEnemies => false;

    /// <summary>Whether the next enemies come sooner when none is left to shoot at.</summary>
    public virtual bool HurriesEnemies => false;

    /// <summary>Whether ships wear their original paint instead of the player's choice.</summary>
    public virtual bool HasStoryPaint => false;

    /// <summary>Whether only the first squad flies.</summary>
    public virtual bool IsForOneSquad => false;

    /// <summary>Whether a ship can only be flown with the licence of its era.</summary>
    public virtual bool NeedsLicence => true;

    /// <summary>Whether stages can have lessons during the flight.</summary>
    public virtual bool HasLessons => false;

    /// <summary>
    /// The name of the file that lists what each stage needs, so that it is loaded before the battle; empty for none. The packer
    /// writes this file.
    /// </summary>
    public abstract string LoadList { get; }

    /// <summary>The line over the word of a victory.</summary>
    public virtual string TitleOfVictory => Data.PLAY_TITLE;

    /// <summary>The line over the word of a defeat: the side, and the era if each has its own ships.</summary>
    public virtual string TitleOfDefeat => Utility.GetSideText(Data.PLAY_SIDE, Data.PLAY_CHAPTER, true);

    /// <summary>The line over the name of a stage when it opens.</summary>
    public virtual string TitleOfOpening => TitleOfDefeat;

    /// <summary>Whether the texts of the stages also give them numbers, such as "2-5".</summary>
    public virtual bool HasStageNumbers => false;

    /// <summary>The names and descriptions of the stages; null if they have none.</summary>
    public abstract STRING_DATA_LIST? Texts { get; }

    public abstract IEnumerable<COMMON_STAGE_DATA> Stages { get; }

    public abstract COMMON_STAGE_DATA? Stage(int id);

    /// <summary>The account's progress in a stage; null before the first flight, and in modes that store none.</summary>
    public abstract P_StageBase? ProgressOf(COMMON_STAGE_DATA stage);

    /// <summary>Whether the player has had the lessons of a stage. Only those marked as repeating are given again.</summary>
    public virtual bool IsLearned(COMMON_STAGE_DATA stage) => ProgressOf(stage)?.Clear == true;

    /// <summary>
    /// What an entry to a stage takes, and whether the player has it; null if entries are free or the stage is unknown.
    /// </summary>
    public abstract StageEntryFacts? EntryTo(int stage);

    /// <summary>The side and era whose ships fly a stage. Modes for ships of all eras name the classic one.</summary>
    public virtual (SideType Side, int Era) HomeOf(COMMON_STAGE_DATA stage) => (SideType.LightSide, Eras.Classic);

    /// <summary>Whether an account has the licence for a ship, or needs none.</summary>
    /// <param name="account">The owner of the ship; the player by default.</param>
    public bool HasLicence(SHIP_DATA ship, P_UserBase? account = null) =>
        !NeedsLicence || Utility.IsLicense(ship.type_side, ship.Era_Type, account);

    /// <summary>Whether the ships of a group have flown, and rest until the next day.</summary>
    /// <param name="account">The owner of the ships; the player by default.</param>
    public virtual bool IsResting(SideType side, int group, P_UserData? account = null) => false;

    /// <summary>The names under which entering and clearing a stage are counted in statistics; null for none.</summary>
    public virtual (string? Enter, string? Clear) MilestonesOf(int stage) => default;

    /// <summary>
    /// The key under which the account stores the squads for a stage. Modes share their squads, but eras may have their own.
    /// </summary>
    public virtual string SquadKey(SideType side, int era) =>
        P_UserData.GetPlayingShipKey((int)PLAYMODE.CAMPAIGN, side, HasEras ? era : 0);

    /// <summary>The window in which stages are chosen. The lobby opens it again after a battle.</summary>
    public abstract WindowsName Home { get; }

    /// <summary>The stage to which the number in a start request or a report belongs.</summary>
    public virtual COMMON_STAGE_DATA? StageOf(int record) => Stage(record);

    /// <summary>Asks the server to open a flight, and starts it when the answer comes.</summary>
    public abstract RequestInfo? SendStageStart(Flight flight);

    /// <summary>Starts the flight that has just ended again, unchanged.</summary>
    public RequestInfo? SendRetry() => SendRetry(Data.Flight);

    /// <summary>Starts the last flight again with another companion, or without one.</summary>
    /// <param name="ship">The companion's flagship; -1 for none.</param>
    public RequestInfo? SendRetry(string companion, EPartyType type, int ship) =>
        SendRetry(Data.Flight with { PartyUserID = companion, PartyType = type, CompanionShip = ship });

    /// <summary>Reports the battle that has just ended.</summary>
    /// <param name="lost">Called if the report fails: the server has refused it, or can't be reached.</param>
    public abstract void SendStageEnd(bool Clear, Action? lost = null);

    /// <summary>Stores the report of a victory, as the game is being closed. It goes out with the next lobby.</summary>
    public abstract void KeepVictory();

    /// <summary>The types of the reports on a battle; empty for modes that send none.</summary>
    internal abstract IEnumerable<Type> Reports { get; }

    /// <summary>Sends a report and applies the answer.</summary>
    internal abstract RequestInfo? Deliver(P_StageEnd report);

    protected abstract RequestInfo? SendRetry(Flight flight);

    /// <summary>Starts a flight that the server has opened.</summary>
    protected internal static void Enter(Flight flight)
    {
        Data.Begin(flight);
        Service<IStageEntry>.Found?.ReadyGame();
    }

    protected static PLAY_DATA Data => ins;
    protected static NetworkManager Hub => NetworkManager.ins;

    /// <summary>Whether each era has squads of its own.</summary>
    protected static bool HasEras => PLAY_DATA.ins.IsOn(OP_KEY.IS_ERA_SETTING);

    static readonly ByMode<PlayMode> all = new(static it => it.Id, new NoMode());
}
