namespace Vimra.Game;

// The strength of an enemy in the mode that is played.
public partial class Enemy
{
    void ScaleFigures()
    {
        if (PLAY_DATA.ins.IS_GUEST)
            return;
        if (!data_enemy!.IsVolunteer)
        {
            BattleRules.Now.Strengthen(this);
            return;
        }
        var stage = PlayManager.ins.mgrStage;
        Grow(data.hpmax + stage.rate_hp, data.shieldmax + stage.rate_shield);
        data.power += stage.rate_power;
    }

    internal void Grow(float hp, float shield)
    {
        data.hp = data.hpmax = MathF.Max(1, hp);
        if (data.shieldmax != 0)
            data.shield = data.shieldmax = MathF.Max(0, shield);
    }

    /// <summary>Makes the enemy as strong as the same enemy is at another level.</summary>
    /// <param name="own">The table's values for the enemy's own level.</param>
    internal void Scale(ENEMY_ABILITY_DATA_BASE own, ENEMY_ABILITY_DATA_BASE wanted)
    {
        data.hp = data.hpmax = MathF.Max(1, Scaled(data.hp, own.hp, wanted.hp));
        data.shield = data.shieldmax = Scaled(data.shield, own.shield, wanted.shield);
        data.power = Scaled(data.power, own.power, wanted.power);
        data.crash_power = Scaled(data.crash_power, own.crash_power, wanted.crash_power);
        vimra_point = (int)Scaled(vimra_point, own.vimra_point, wanted.vimra_point);
        score_point = (int)Scaled(score_point, own.score_point, wanted.score_point);
    }

    // A value that is 0 at the own level has no factor to grow by.
    internal static float Scaled(float value, float from, float to) => from == 0 ? value : value / from * to;
}
