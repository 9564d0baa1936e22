using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;
using CUTSCNEN_MODE = Vimra.Game.CutSceneManager.CUTSCNEN_MODE;

namespace Vimra.Game;

/// <summary>
/// The rules of a battle that depend on its play mode, as most modes have them. A mode that does anything else has a class of its
/// own in this folder, which is found by itself. What lobby and server ask as well stands in <see cref="PlayMode"/>.
/// </summary>
public class BattleRules
{
    /// <summary>The rules of the battle that is being prepared or played.</summary>
    public static BattleRules Now => all.Of(Data.m_PlayMode);

    /// <summary>
    /// Whether one stage follows the other in the same battle, with the same squads, until one is lost. Only then is there a
    /// result.
    /// </summary>
    public virtual bool IsRun => false;

    /// <summary>The run as its last stage has left it; null in the first stage.</summary>
    public virtual P_ChallengeData.ChallengeTemp? LastRun => null;

    /// <summary>Whether fuel runs out, and enough destroyed enemies call a shuttle that brings some.</summary>
    public virtual bool HasFuel => false;

    /// <summary>
    /// Whether the player learns to fly. Nothing of the script is left out then, and nothing leads away from it.
    /// </summary>
    public virtual bool IsLesson => false;

    /// <summary>
    /// Whether there are clock, briefing, pause, special skill and the other ships. Otherwise the player only steers and shoots.
    /// </summary>
    public virtual bool HasFullDisplay => true;

    /// <summary>Whether the player can leave the whole battle at any time, with a button of its own.</summary>
    public virtual bool CanBeSkipped => false;

    /// <summary>Whether hits damage the player's ships and are counted. Otherwise they are only shown.</summary>
    public virtual bool HurtsPlayer => true;

    /// <summary>Whether all ships aim equally far.</summary>
    public virtual bool HasOneReach => false;

    // Shows.

    /// <summary>Whether the part of the script before the first wave is played.</summary>
    public virtual bool HasOpening => true;

    /// <summary>Whether the films of the script are played.</summary>
    public virtual bool HasFilms => true;

    /// <summary>Whether the last film stays, and the next thing begins over its last picture.</summary>
    public virtual bool EndsInFilm => false;

    /// <summary>Whether bosses are shown when they come and when they fall.</summary>
    public virtual bool PresentsBosses => true;

    /// <summary>Begins the battle, if the script doesn't begin it with a film.</summary>
    public virtual void Open(IntroManager intro) => intro.StartIntro();

    /// <summary>Keeps how far the player has come. Called after the film of the opening, and when the last film begins.</summary>
    public virtual void SaveProgress(CUTSCNEN_MODE film) { }

    // The stage, the squad and their names.

    /// <summary>Chooses the stage, if no lobby has done so.</summary>
    public virtual void ChooseStage() { }

    /// <summary>Builds the ships that the player flies. If none can fly, the battle is left at once.</summary>
    public virtual void BuildSquad(StageManager stage)
    {
        if (Data.IS_GUEST)
            stage.BuildTestFlight();
        else
            stage.BuildSortie();
    }

    /// <summary>The words for the stage, as the display, the pause and the result show them.</summary>
    /// <param name="chosen">The words by the title of the flight and the texts of the stage.</param>
    public virtual StageWords Words(StageWords chosen) => chosen;

    /// <summary>The planet that the flight helps; empty for none.</summary>
    public virtual string Planet => "";

    /// <summary>The time that a victory saves the planet, as a text; empty for none.</summary>
    public virtual string PlanetReward => "";

    // Enemies, and the score for them.

    /// <summary>Gives an enemy its strength in this mode.</summary>
    public virtual void Strengthen(Enemy enemy)
    {
        float factor = 1 + Data.STAGE_AP_HP;
        if (PlayMode.Now.GrowsEnemies && PLAY_DATA.ins.IsOn(OP_KEY.IS_TOTAL_AP))
            enemy.Grow(enemy.data.hpmax * factor, enemy.data.shield * factor);
    }

    /// <summary>The enemy in place of the one that the script names; null for that one itself.</summary>
    public virtual ENEMY_DATA? ReplacementFor(SHOW_ENEMY_DATA row) => null;

    /// <summary>The item that falls when one was drawn; null for none.</summary>
    public virtual ITEM_DROP_DATA? DropOf(ITEM_DROP_DATA drawn) => drawn;

    /// <summary>The score for some points, with the bonuses of the ship that has earned them.</summary>
    /// <param name="agent">The ship that has destroyed something for these points; null for points of another kind.</param>
    public virtual int ScoreFor(int points, FieldShip? agent = null) =>
        agent.OrNull() is Player { data.type: AIR_DATA.PLAYER_TYPE.Player } ship
            ? points
                + (int)ship.GetSkillScore(points)
                + (int)(PlayManager.ins.m_PlayerLeaderData?.GetScoreCheck(points, ship) ?? 0)
            : points;

    /// <summary>The mode that these rules are for.</summary>
    protected virtual PLAYMODE Mode => PLAYMODE.MAX;

    protected static PLAY_DATA Data => ins;

    static readonly ByMode<BattleRules> all = new(static it => it.Mode, new BattleRules());
}
