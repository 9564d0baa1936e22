/*
 * Answers whether a single condition of an enemy's rule holds at this moment. EnemyAI.Holds asks
 * for the codes of a rule in their order and stops at the first that fails, so a rule needs all of
 * them. A static table maps each code to a delegate that compares the row's numbers with the
 * enemy, the player's ship, the wave or the stage. The helpers below it supply the measured
 * values, and give NaN or null where there is nothing to measure, so that both the upper and the
 * lower check fail instead of one of them passing by accident.
 */
using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.ENEMY_AI_DATA_LIST.CONDITION;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The conditions of the rules of enemies. Percents are of hulls and shields, times in milliseconds.</summary>
static class EnemyConditions
{
    /// <param name="value">The value in the rule's row; more is the second one.</param>
    public delegate bool Condition(Enemy me, int value, int more);

    /// <summary>Whether a condition holds. Unknown ones always do.</summary>
    public static bool Holds(ENEMY_AI_DATA_LIST.CONDITION code, Enemy me, int value, int more) =>
        !all.TryGetValue(code, out var condition) || condition(me, value, more);

    /// <summary>
    /// CONDITION.Death is not among them. EnemyAI.Holds judges it itself, and here it then passes
    /// as an unknown code.
    /// </summary>
    public static IEnumerable<ENEMY_AI_DATA_LIST.CONDITION> Known => all.Keys;

    /// <summary>
    /// Checks by Up and Down include the limit itself, so at exact equality both hold;
    /// SummonEnemyCountUp is an exception and needs more than its value. Way points count from 1 in
    /// the rows and from 0 in act_index: at act_index 2, MyWayPointCheck holds for 3, and
    /// MyWayPointNext for 2 or less. TargetCheck treats a value that is neither the companion nor a
    /// place as 0, the lead. IsPartsSlotDestory holds with 1 when the part is gone, and with 0
    /// while it is there. Rate draws anew at every check, so a short m_AICallTime gives it more
    /// chances.
    /// </summary>
    static readonly Dictionary<ENEMY_AI_DATA_LIST.CONDITION, Condition> all = new()
    {
        [Rate] = static (_, value, _) => PlayManager.Dice.Whole(0, PlayManager.AllChances + 1) < value,

        // Hulls and shields. For a ship without a shield, no condition of shields holds.
        [MyHPCheckUp] = static (me, value, _) => Hull(me) >= value * Percent,
        [MyHPCheckDown] = static (me, value, _) => Hull(me) <= value * Percent,
        [MyShieldCheckUp] = static (me, value, _) => Shield(me) >= value * Percent,
        [MyShieldCheckDown] = static (me, value, _) => Shield(me) <= value * Percent,
        [UserHPCheckUp] = static (_, value, _) => Hull(Lead) >= value * Percent,
        [UserHPCheckDown] = static (_, value, _) => Hull(Lead) <= value * Percent,
        [UserShieldCheckUp] = static (_, value, _) => Shield(Lead) >= value * Percent,
        [UserShieldCheckDown] = static (_, value, _) => Shield(Lead) <= value * Percent,
        [MothershipHpCheckUp] = static (me, value, _) => Hull(me.enemy_mother) >= value * Percent,
        [MothershipHpCheckDown] = static (me, value, _) => Hull(me.enemy_mother) <= value * Percent,
        [MothershipShieldCheckUp] = static (me, value, _) => Shield(me.enemy_mother) >= value * Percent,
        [MothershipShieldCheckDown] = static (me, value, _) => Shield(me.enemy_mother) <= value * Percent,
        [BossHpRateUp] = static (_, value, _) => BossBar >= value * Percent,
        [BossHpRateDown] = static (_, value, _) => BossBar <= value * Percent,

        // Times
        [StageTimeCheckUp] = static (me, value, _) => StageTime(me) >= value * Millisecond,
        [StageTimeCheckDown] = static (me, value, _) => StageTime(me) <= value * Millisecond,
        [WaveTimeCheckUp] = static (_, value, _) => WaveTime >= value * Millisecond,
        [WaveTimeCheckDown] = static (_, value, _) => WaveTime <= value * Millisecond,

        // Places
        [TargetDistanceCheckUp] = static (me, value, _) => DistanceToLead(me) >= value,
        [TargetDistanceCheckDown] = static (me, value, _) => DistanceToLead(me) <= value,
        [MyZposCheckUp] = static (me, value, _) => me.tran.Position.Z >= value,
        [MyZposCheckDown] = static (me, value, _) => me.tran.Position.Z <= value,
        [MyWayPointCheck] = static (me, value, _) => me.act_index + 1 == value,
        [MyWayPointNext] = static (me, value, _) => me.act_index + 1 > value,
        [WayIndexCheck] = static (me, value, _) =>
            me.actType >= Enemy.ACT.WAIT && me.point_index[(int)me.actType] == value,
        [LinkCountCheck] = static (me, value, _) => me.GetLoopCnt() == value,
        [WayRotationCount] = static (_, value, _) => IsInFlight && Battle.mgrBoss.stage.Count_Loop == value,
        [WavePointCheck] = static (_, value, _) => IsInFlight && Battle.mgrBoss.stage.GetCurrentMove() == value,
        [WavePointNext] = static (_, value, _) => IsInFlight && Battle.mgrBoss.stage.GetCurrentMove() <= value,

        // The enemy itself
        [TargetCheck] = static (me, value, _) =>
            me.targetType == (value == EnemyAI.AtCompanion || Aims.IsAtPlace(value) ? value : 0),
        [MyActTyeCheck] = static (me, value, _) =>
            value switch
            {
                0 => me.actType == Enemy.ACT.INTRO,
                1 => me.actType == Enemy.ACT.BATTLE,
                2 => me.actType == Enemy.ACT.RETURN,
                3 => me.actType == Enemy.ACT.OUTTRO,
                _ => true,
            },
        [MyBuffCheck_TRUE] = static (me, value, _) => me.BuffCheck(value),
        [MyBuffCheck_FALSE] = static (me, value, _) => !me.BuffCheck(value),
        [IsMotherCheck] = static (me, _, _) =>
            me.enemy_mother.OrNull() is not { is_mother_fighter: true, actType: not Enemy.ACT.NONE },
        [SummonEnemyCountUp] = static (me, value, _) => !me.is_mother_fighter || me.listWeapon.Count > value,
        [SummonEnemyCountDown] = static (me, value, _) => !me.is_mother_fighter || me.listWeapon.Count <= value,
        [IsPartsSlotDestory] = static (me, value, more) => more != (HasPart(me, value) ? 1 : 0),

        // The others, and what has become of them
        [EnemyCountUp] = static (_, value, _) => Battle.mgrEnemy.GetEnemyCount() >= value,
        [EnemyCountDown] = static (_, value, _) => Battle.mgrEnemy.GetEnemyCount() <= value,
        [EnemyIndexCheck] = static (me, value, _) => Battle.mgrEnemy.IsCheckEnemyId(value, me),
        [FriendCheck] = static (_, _, _) => Battle.playerFriend.OrNull() is { IsShown: true },
        [EnemyDestoryCount] = static (_, value, more) =>
            value < 1 ? Battle.m_DestroyTotalCount >= more : Counted(Battle.DestroyList, value, more),
        [EnemyMoveEndCount] = static (_, value, more) =>
            value == 0 ? Battle.m_BreakAwayTotalCount >= more : Counted(Battle.BreakAwayList, value, more),
        [EnemyCollisionCount] = static (_, value, _) => Battle.m_CrashTotalCount >= value,
        [SummonEnemyDestoryCount] = static (_, value, more) =>
            Battle.m_SummonChildDestroyList.TryGetValue(value, out var children) && children.Destroyed >= more,
        [SummonPartsSlotDestoryCount] = static (me, value, more) =>
            Battle.m_PartsSummonChildDestroyList.TryGetValue(
                (me.show_data is { mohter_index: not 0 } row ? row.mohter_index : me.ENEMY_ID, value),
                out int lost
            )
            && lost >= more,

        // The stage
        [WaveIndexCheck] = static (_, value, _) => Battle.mgrWave.GetCurIndex() == value,
        [StageModeCheck] = static (_, value, _) =>
            PLAY_DATA.ins.m_PlayMode
            == value switch
            {
                0 => PLAYMODE.CAMPAIGN,
                1 => PLAYMODE.CHALLENGE,
                2 => PLAYMODE.DAILY_BATTLE,
                3 => PLAYMODE.EPIC,
                4 => PLAYMODE.BATTLE_RECORD,
                _ => PLAYMODE.MAX,
            },
        [StageLevelCheck] = static (_, value, _) => StageLevel() == value,
    };

    static EnemyConditions()
    {
        for (int i = 0; i < EnemyAI.Variables; i++)
        {
            // A copy for each round, as the delegates keep the variable and not its value. With i
            // itself, all would read index 10 after the loop.
            int slot = i;
            // The enemy's own variables, which EnemyAI.Do writes and InitAI clears for each life.
            // Array_Slot counts from 1, so slot 1 is index 0 and belongs to ArrayVarCheck_1.
            all[ArrayVarCheck_1 + slot] = (me, value, _) => me.check_Var[slot] == value;
            // The battle's variables, which all enemies share: a rule of one enemy can set them
            // through EnemyActions, and a rule of another can wait for the value.
            all[GlobalArrayVarCheck_1 + slot] = (_, value, _) => Battle.m_GrobalCheckVar[slot] == value;
        }
    }

    /// <summary>
    /// Turns the percents of the rows into shares. A hull of 120 out of 300 is 0.4; with a value of
    /// 50 the limit is 0.5, so the check by Down holds and that by Up does not.
    /// </summary>
    const float Percent = 0.01f;
    const double Millisecond = 0.001;

    static PlayManager Battle => PlayManager.ins;
    /// <summary>
    /// Null if there is no such ship. The helpers accept that and give NaN.
    /// </summary>
    static Player? Lead => Battle.player;

    /// <summary>Whether a flight along the path beside a boss is under way.</summary>
    static bool IsInFlight => Battle.mgrBoss.HasPath;

    /// <summary>
    /// In seconds since the wave's start, by the battle's clock. A value of 5000 in WaveTimeCheckUp
    /// holds from 5 seconds on.
    /// </summary>
    static double WaveTime => Battle.mgrTime.GetTime() - Battle.mgrWave.wave_start_time;

    // Shares, 0 to 1. For a ship that isn't there NaN, so that no comparison holds.
    static float Hull(FieldShip? ship) => ship.OrNull() is { } it ? it.data.hp / it.data.hpmax : float.NaN;

    /// <summary>
    /// The division has to stay one of floating-point numbers: 0 out of 0 is then NaN, which fails
    /// each comparison, while whole numbers would throw an exception.
    /// </summary>
    static float Shield(FieldShip? ship) => ship.OrNull() is { } it ? it.data.shield / it.data.shieldmax : float.NaN;

    /// <summary>
    /// Takes the share from the bar on the screen and not from a ship. While the bar is hidden the
    /// result is NaN, so neither BossHpRateUp nor BossHpRateDown holds.
    /// </summary>
    static float BossBar => Battle.mgrUI.uiBoss is var bar && bar.objHP.IsActive ? bar.sliderHP.Value : float.NaN;

    /// <summary>The seconds left in the stage. Guests have no limit: for them the seconds that have passed.</summary>
    static float StageTime(Enemy me)
    {
        var status = Battle.mgrUI.status;
        // A start time of -1 means that no time can be told yet, so both checks fail. The
        // direction differs after that: StageTimeCheckUp with 30000 holds for guests once 30
        // seconds have passed, but for others as long as at least 30 are left.
        return status.playStartTime == -1 ? float.NaN
            : PLAY_DATA.ins.IS_GUEST ? (float)(me.GetTime() - status.playStartTime)
            : status.curTime;
    }

    /// <summary>
    /// Compared with the row's value as it is, without a factor, unlike percents and times.
    /// </summary>
    static float DistanceToLead(Enemy me) =>
        Lead.OrNull() is { } lead ? Vector3.Distance(me.tran.Position, lead.tran.Position) : float.NaN;

    /// <summary>
    /// Whether a living part sits in a slot. A part asks the list of its mother, so it can also
    /// learn about the parts beside it; a ship without a mother asks its own list.
    /// </summary>
    static bool HasPart(Enemy me, int slot)
    {
        foreach (var part in (me.enemy_mother.OrNull() ?? me).listWeapon)
            if (part != null && part.show_data?.weapon_index == slot && part.data.hp > 0)
                return true;
        // A slot that never had a part ends here too, and so counts as destroyed.
        return false;
    }

    /// <summary>
    /// The lists use the id as text, so enemy 12 is found under "12". An enemy without an entry
    /// fails even if the least count is 0.
    /// </summary>
    static bool Counted(Dictionary<string, int> list, int enemy, int least) =>
        list.TryGetValue(Utility.Interned($"{enemy}"), out int count) && count >= least;

    /// <summary>The level of the stage; null in modes whose stages have none.</summary>
    static int? StageLevel()
    {
        var registry = PLAY_DATA.ins;
        // The type of the stage's row decides where the level is found. A STAGE_DATA has it in its
        // group, and a group that is missing gives null. Null equals no number, so StageLevelCheck
        // then fails for every value.
        return registry.DATA_STAGE switch
        {
            STAGE_DATA stage => registry.dataStageGroup.m_GroupDic.GetValueOrDefault(stage.StageGroupID)?.LevelType,
            EPIC_STAGE_DATA stage => stage.LevelType,
            BATTLE_RECORD_STAGE_DATA stage => stage.LevelType,
            EVENT_STAGE_DATA stage => stage.LevelType,
            DAILY_BATTLE_STAGE_DATA stage => stage.Level,
            _ => null,
        };
    }
}
