using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;
using CUTSCNEN_MODE = Vimra.Game.CutSceneManager.CUTSCNEN_MODE;

namespace Vimra.Game;

/// <summary>
/// What a battle does in the way of its play mode; here, as most of them do it. A mode that does anything else has a class of its own
/// in this room, which is found by itself. What lobby and server ask as well stands in <see cref="PlayMode"/>.
/// </summary>
public class BattleRules
{
    /// <summary>Those of the battle that is being prepared or played.</summary>
    public static BattleRules Now => all.Of(ins.m_PlayMode);

    /// <summary>One stage follows the other in the same battle, with the same squads, until one is lost. Only then is there a result.</summary>
    public virtual bool IsRun => false;

    /// <summary>The run as its last stage has left it; none in the first one.</summary>
    public virtual P_ChallengeData.ChallengeTemp? LastRun => null;

    /// <summary>Fuel runs out, and enough kills call a shuttle that brings some.</summary>
    public virtual bool HasFuel => false;

    /// <summary>Somebody learns to fly: nothing of the script is left out, and nothing leads away from it.</summary>
    public virtual bool IsLesson => false;

    /// <summary>Score, clock, briefing, pause, special skill and the other ships. Otherwise one only steers and shoots.</summary>
    public virtual bool HasFullDisplay => true;

    /// <summary>All of it can be left at any time, with a button of its own.</summary>
    public virtual bool CanBeSkipped => false;

    /// <summary>Blows take something from the player's ships, and are counted. Otherwise they are only shown.</summary>
    public virtual bool HurtsPlayer => true;

    /// <summary>All ships aim equally far.</summary>
    public virtual bool HasOneReach => false;

    // Shows.

    /// <summary>What the script has for the time before the first wave is shown.</summary>
    public virtual bool HasOpening => true;

    /// <summary>The films of the script are played.</summary>
    public virtual bool HasFilms => true;

    /// <summary>The last film stays, and what follows begins over its last picture.</summary>
    public virtual bool EndsInFilm => false;

    /// <summary>Great enemies are shown when they come and when they fall.</summary>
    public virtual bool PresentsGreatOnes => true;

    /// <summary>Begins without a film.</summary>
    public virtual void Open(IntroManager intro) => intro.StartIntro();

    /// <summary>Keeps how far the player has come: the opening's film has been seen, or the last one begins.</summary>
    public virtual void Remember(CUTSCNEN_MODE film) { }

    // Who flies where, and what that is called.

    /// <summary>Chooses it where no lobby has.</summary>
    public virtual void ChooseStage() { }

    public virtual void BuildSquad(StageManager stage)
    {
        if (ins.IS_GUEST)
            stage.BuildTestFlight();
        else
            stage.BuildSortie();
    }

    public virtual StageWords Words(StageWords chosen) => chosen;

    /// <summary>The planet that it helps; empty for none.</summary>
    public virtual string Planet => "";

    /// <summary>The time that a victory saves the planet.</summary>
    public virtual string PlanetReward => "";

    // Enemies, and what they are worth.

    /// <summary>Makes one as strong as it is in this mode.</summary>
    public virtual void Strengthen(Enemy enemy)
    {
        var (it, more) = (enemy.data, 1 + ins.STAGE_AP_HP);
        if (PlayMode.Now.GrowsEnemies && ins.GetOption(OP_KEY.IS_TOTAL_AP) != 0)
            enemy.Grow(it.hpmax * more, it.shield * more);
    }

    /// <summary>Who comes in the place of the enemy that the script names; none for that one itself.</summary>
    public virtual ENEMY_DATA? StandIn(SHOW_ENEMY_DATA row) => null;

    /// <summary>What falls where a thing was drawn; none for nothing.</summary>
    public virtual ITEM_DROP_DATA? DropOf(ITEM_DROP_DATA drawn) => drawn;

    /// <summary>What points count for, with the bonuses of those who have earned them.</summary>
    /// <param name="agent">Who has shot something down for them; none for any others.</param>
    public virtual int Worth(int points, FieldShip? agent = null) =>
        agent.OrNull() is Player { data.type: AIR_DATA.PLAYER_TYPE.Player } ship
            ? points
                + (int)ship.GetSkillScore(points)
                + (int)(PlayManager.ins.m_PlayerLeaderData?.GetScoreCheck(points, ship) ?? 0)
            : points;

    /// <summary>The mode whose battles are like this.</summary>
    protected virtual PLAYMODE Mode => PLAYMODE.MAX;

    static readonly ByMode<BattleRules> all = new(static it => it.Mode, new BattleRules());
}
