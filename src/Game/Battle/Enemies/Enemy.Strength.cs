using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

// How strong it is in this kind of battle.
public partial class Enemy
{
    void ScaleFigures()
    {
        var registry = PLAY_DATA.ins;
        if (registry.IS_GUEST || registry.m_PlayMode == PLAYMODE.FIRST_TUTORIAL)
            return;
        var stage = PlayManager.ins.mgrStage;
        if (data_enemy!.Type_enemy == Volunteer)
        {
            Grow(data.hpmax + stage.rate_hp, data.shieldmax + stage.rate_shield);
            data.power += stage.rate_power;
        }
        else if (registry.m_PlayMode == PLAYMODE.CHALLENGE)
            ScaleForLeague(registry);
        else if (registry.m_PlayMode == PLAYMODE.PLANET_SUPPORT)
            ScaleForPlanet(registry);
        else if (ModeFacts.Now.GrowsEnemies)
            if (registry.GetOption(OP_KEY.IS_TOTAL_AP) != 0)
                Grow(data.hpmax * (1 + registry.STAGE_AP_HP), data.shield * (1 + registry.STAGE_AP_HP));
    }

    void Grow(float hp, float shield)
    {
        data.hp = data.hpmax = MathF.Max(1, hp);
        if (data.shieldmax != 0)
            data.shield = data.shieldmax = MathF.Max(0, shield);
    }

    /// <summary>The league meets the same enemies at any level: the table says what a level is worth.</summary>
    void ScaleForLeague(PLAY_DATA registry)
    {
        var row = data_enemy!;
        if (row.Era_Type == 0 || row.type_side == SideType.All)
            return;
        var levels = PlayManager.ins.m_ChallengeLevelData;
        var ofEra = row.Era_Type == 1 ? levels?.EnemyLevel_Classic : levels?.EnemyLevel_Sequel;
        int level = ofEra?.ElementAtOrDefault(registry.m_ChallengeLod) ?? 0;
        var abilities = registry.dataChallengeEnemyAbilityData.m_Dic;
        if (
            !abilities.TryGetValue(KeyAt(row.Level), out var own)
            || !abilities.TryGetValue(KeyAt(level), out var wanted)
        )
        {
            Log.Once(
                LogKind.Warning,
                $"The league has no enemies of level {row.Level} or {level} of side {row.type_side}, era {row.Era_Type}."
            );
            return;
        }
        Scale(own, wanted);
        wingmanAttack_Time = Scaled(wingmanAttack_Time, own.wingmanAttack_Time, wanted.wingmanAttack_Time);
        wingmanAttack_DPS = Scaled(wingmanAttack_DPS, own.wingmanAttack_DPS, wanted.wingmanAttack_DPS);

        int KeyAt(int level) => CHALLENGE_ENEMY_ABILITY_DATA_LIST.Key(row.type_side, row.Era_Type, level);
    }

    /// <summary>Over a planet they grow with the missions that the player has cleared there.</summary>
    void ScaleForPlanet(PLAY_DATA registry)
    {
        var row = data_enemy!;
        var abilities = registry.dataPlanetSupportEnemyAbility;
        if (
            abilities.dic.GetValueOrDefault((row.type_side, row.Era_Type, row.Level)) is { } own
            && registry.dataPlanetSupportEnemyLevel.GetAbilityData(
                row.type_side,
                row.Era_Type,
                registry.PLANET_MISSION_CLEAR_CNT,
                abilities
            )
                is { } wanted
        )
            Scale(own, wanted);
    }

    void Scale(ENEMY_ABILITY_DATA_BASE own, ENEMY_ABILITY_DATA_BASE wanted)
    {
        data.hp = data.hpmax = MathF.Max(1, Scaled(data.hp, own.hp, wanted.hp));
        data.shield = data.shieldmax = Scaled(data.shield, own.shield, wanted.shield);
        data.power = Scaled(data.power, own.power, wanted.power);
        data.crash_power = Scaled(data.crash_power, own.crash_power, wanted.crash_power);
        vimra_point = (int)Scaled(vimra_point, own.vimra_point, wanted.vimra_point);
        score_point = (int)Scaled(score_point, own.score_point, wanted.score_point);
    }

    // What is worth nothing at its own level has nothing to grow by.
    static float Scaled(float value, float from, float to) => from == 0 ? value : value / from * to;
}
