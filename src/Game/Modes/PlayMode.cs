using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// A kind of flight, with all that lobby, server and battle ask about it. Each has its class in this room, which is found by itself;
/// what a new one must answer is abstract. What its battles do in their own way stands in <c>BattleRules</c>, and who may fly it in a
/// <c>Sortie</c>.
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

    /// <summary>The list in which each of its stages has its cast; empty for none.</summary>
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

    protected static PLAY_DATA Data => ins;
    protected static NetworkManager Hub => NetworkManager.ins;

    /// <summary>Whether eras are told apart.</summary>
    protected static bool HasEras => Data.GetOption(OP_KEY.IS_ERA_SETTING) != 0;

    static readonly ByMode<PlayMode> all = new(static it => it.Id, new NoMode());
}

/// <summary>A kind of flight whose stages stand in a table.</summary>
public abstract class PlayMode<TStage> : PlayMode
    where TStage : COMMON_STAGE_DATA
{
    public sealed override IEnumerable<COMMON_STAGE_DATA> Stages => Table.Values;

    public sealed override COMMON_STAGE_DATA? Stage(int id) => Table.GetValueOrDefault(id);

    public sealed override P_StageBase? Done(COMMON_STAGE_DATA stage) => stage is TStage row ? Done(row) : null;

    public sealed override StageEntryFacts? EntryTo(int stage) =>
        Table.TryGetValue(stage, out var row) ? EntryTo(row) : null;

    public sealed override (SideType Side, int Era) HomeOf(COMMON_STAGE_DATA stage) =>
        (stage is TStage row ? HomeOf(row) : null) ?? base.HomeOf(stage);

    protected abstract OrderedDictionary<int, TStage> Table { get; }

    protected virtual P_StageBase? Done(TStage stage) => null;

    protected abstract StageEntryFacts? EntryTo(TStage stage);

    /// <returns>None when the tables don't know where it belongs.</returns>
    protected abstract (SideType Side, int Era)? HomeOf(TStage stage);
}
