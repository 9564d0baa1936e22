/*
 * Adapts the shared battle rules to play mode CHALLENGE, where the base class finds them through
 * Mode. The rules keep no state: they read the run from the user data, the stage and difficulty
 * from the play data, and the league's row from the stage manager, so these must be filled before
 * the battle asks. Enemies pass through two steps, a swap by id in ReplacementFor and a scaling
 * between two ability rows in Strengthen. Missing table rows lead to a warning and leave the enemy
 * as it was.
 */
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The rules of a league run.</summary>
public sealed class LeagueRules : BattleRules
{
    protected override PLAYMODE Mode => PLAYMODE.CHALLENGE;
    public override bool IsRun => true;
    public override bool HasFuel => true;

    /// <summary>
    /// A run that has not flown yet counts as none, so its first stage gets null, as it does
    /// without a network manager.
    /// </summary>
    public override P_ChallengeData.ChallengeTemp? LastRun =>
        NetworkManager.ins?.userData.ChallengeData?.IngData is { HasFlown: true } run ? run : null;

    /// <summary>Only stages with a boss have films.</summary>
    public override bool HasFilms => PlayManager.IsBossStage;

    public override bool PresentsBosses => PLAY_DATA.ins.IsOn(OP_KEY.IS_CHALLANGE_BOSS_INTRO);

    public override StageWords Words(StageWords chosen) =>
        chosen with
        {
            Caption = Text.Strings("SM_Ingame_BattleStep").Replace("{0}", $"{Data.m_ChallengeStepLevel}"),
            Name = Text.Strings(LeagueMode.LeagueWord),
        };

    /// <summary>Each stage has ships of its own in the places that the script keeps for them.</summary>
    public override ENEMY_DATA? ReplacementFor(SHOW_ENEMY_DATA row)
    {
        if (row.act_type is < ACT_TYPE.ChallengeEnemyCall_1 or > ACT_TYPE.ChallengeEnemyCall_5)
            return null;
        // The place counts from zero: ChallengeEnemyCall_1 gives 0 and takes the first entry of
        // ChangeEnemy. The values must stay consecutive in the enum.
        int place = row.act_type - ACT_TYPE.ChallengeEnemyCall_1;
        int[] others = Data.CHALLENGE_DATA_STAGE?.ChangeEnemy ?? [];
        // A list that is too short gives -1, which goes through the same lookup, so a missing
        // place and an unknown id both end in the warning and null.
        int id = place < others.Length ? others[place] : -1;
        var kind = Data.groupEnemy.GetValueOrDefault(id);
        if (kind is null)
            Log.Warning($"The league has no enemy {id} for {row.act_type}.");
        return kind;
    }

    /// <summary>Some items fall as others, or not at all.</summary>
    public override ITEM_DROP_DATA? DropOf(ITEM_DROP_DATA drawn) =>
        drawn.Change_ItemDropId_Challenge == 0
            ? drawn
            : Data.dataItemDrop.dic.GetValueOrDefault(drawn.Change_ItemDropId_Challenge);

    /// <summary>The league and its difficulty add bonuses of their own.</summary>
    public override int ScoreFor(int points, FieldShip? agent = null)
    {
        var stage = PlayManager.ins.mgrStage;
        if (stage.m_LeagueData is not { } league)
            return base.ScoreFor(points, agent);
        // The order matters, as each step works on the rounded result of the one before. With 100
        // points, a league factor of 1.5, no ship bonus and a share of 0.25, 150 is reached first,
        // then 37.5 is cut to 37, which makes 187.
        points = base.ScoreFor((int)MathF.Round(league.GetBonusScorePer * points), agent);
        return points + (int)(stage.m_CallengeLodBonusSocrePer * points);
    }

    /// <summary>The league has the same enemies at any difficulty. The table tells how strong they are at each level.</summary>
    public override void Strengthen(Enemy enemy)
    {
        var row = enemy.data_enemy!;
        if (row.Era_Type == 0 || row.type_side == SideType.All)
            return;
        var levels = PlayManager.ins.m_ChallengeLevelData;
        var ofEra = row.Era_Type == Eras.Classic ? levels?.EnemyLevel_Classic : levels?.EnemyLevel_Sequel;
        // The difficulty is an index into the list of the enemy's era. Without a list or entry the
        // level is 0, which still needs a row of its own below.
        int level = ofEra?.ElementAtOrDefault(Data.m_ChallengeLod) ?? 0;
        var abilities = Data.dataChallengeEnemyAbilityData.m_Dic;
        if (
            !abilities.TryGetValue((row.type_side, row.Era_Type, row.Level), out var own)
            || !abilities.TryGetValue((row.type_side, row.Era_Type, level), out var wanted)
        )
        {
            Log.Once(
                LogKind.Warning,
                $"The league has no enemies of level {row.Level} or {level} of side {row.type_side}, era {row.Era_Type}."
            );
            return;
        }
        enemy.Scale(own, wanted);
        enemy.wingmanAttack_Time = Enemy.Scaled(
            enemy.wingmanAttack_Time,
            own.wingmanAttack_Time,
            wanted.wingmanAttack_Time
        );
        enemy.wingmanAttack_DPS = Enemy.Scaled(
            enemy.wingmanAttack_DPS,
            own.wingmanAttack_DPS,
            wanted.wingmanAttack_DPS
        );
    }
}
