/*
 * Builds a block of text from the running battle's figures and writes it to txtInfo.
 * UpdateChangeDelay calls UpdateInfoPrint each frame while the controls are shown, and m_InfoMode
 * then picks one of three print methods for the chosen ship. These only append to the shared
 * strInfo, through Line and Figures, so the buffer has to be cleared before they run and read
 * after them.
 */
using System.Text;
using Vimra.Engine;
using BUFF_CODE = Vimra.Game.BUFF_DATA_LIST.BUFF_CODE;

namespace Vimra.Game;

// Values of the battle for developers, shown while the option for them is on.
public partial class UIChange
{
    /// <summary>
    /// The page that is shown: 0 for counts, 1 for what parts and portraits add, 2 for passive effects. Set it in change.xml.
    /// </summary>
    public int m_InfoMode;

    /// <summary>The ship whose values are shown: the first lead.</summary>
    [NotCopied]
    public Player? m_InfoPlayer;

    /// <summary>
    /// While the panel is hidden the smoothed time stands still too, and goes on from its old value
    /// when the panel returns.
    /// </summary>
    public void UpdateInfoPrint()
    {
        if (!objInfo.IsShown)
            return;
        // Goes a tenth of the way to the newest time, also on calls that print nothing, or the
        // mean would see just two samples a second. It starts at 0: with steady steps of 0.02 it
        // becomes 0.002, then 0.0038, so the rate reads high until it settles.
        deltaTime += (Time.RealDelta * World.FramesAPicture - deltaTime) * 0.1f;
        // The ship is looked up only once a print is due. It is kept, even when the lead changes,
        // until OrNull no longer yields it; then the current lead takes its place. Without a ship
        // nextPrintTime stays as it is, so the next call tries again.
        if (
            Time.Now < nextPrintTime
            || (m_InfoPlayer = m_InfoPlayer.OrNull() ?? Battle.player).OrNull() is not { } ship
        )
            return;
        nextPrintTime = Time.Now + 0.5;
        strInfo.Clear();
        if (m_InfoMode == 0)
            PrintCounts(ship);
        else if (m_InfoMode == 1)
            PrintParts(ship);
        else
            PrintPassives(ship);
        txtInfo.Value = strInfo.ToString();
    }

    readonly StringBuilder strInfo = new();

    /// <summary>The smoothed seconds from one picture to the next.</summary>
    float deltaTime;
    double nextPrintTime;

    // Weapons, as GetTargetDistanceMax counts them.
    const int Guns = 1;
    const int Missiles = 2;

    /// <summary>
    /// The picture rate is rounded up after 0.01 is taken off: 60.004 becomes 59.994 and shows as
    /// 60, where rounding up alone would give 61.
    /// </summary>
    void PrintCounts(Player ship)
    {
        var stats = ship.data;
        var gauge = Battle.m_PlayerSpecialSkill;
        var stage = Battle.mgrStage;
        Line("SM_BattleInfo_Wave", Battle.mgrWave.GetCurIndex());
        if (BattleRules.Now.IsRun)
            Line("SM_BattleInfo_Script", PLAY_DATA.ins.COMMON_STAGE_DATA?.WaveTable);
        // The mean of equal times is never quite exact.
        Line("SM_BattleInfo_Frames", deltaTime > 0 ? MathF.Ceiling(1 / deltaTime - 0.01f) : 0);
        // These five counts belong to the whole battle, not to the chosen ship, and start again
        // from 0 in Init.
        Line("SM_BattleInfo_BeamsFired", BeamShot);
        Line("SM_BattleInfo_BeamsAimed", BeamShotAim);
        Line("SM_BattleInfo_BeamsHit", BeamHit);
        Line("SM_BattleInfo_HitsTaken", DamageCount);
        Line("SM_BattleInfo_DamageTaken", DamageValue);
        Line("SM_BattleInfo_FirepowerOf", ship.power_ship, ship.power_level, ship.power_parts);
        Line("SM_BattleInfo_HullOf", ship.hp_ship, ship.hp_level, ship.hp_parts);
        Line("SM_BattleInfo_ShieldOf", ship.shield_ship, ship.shield_level, ship.shield_parts);
        Line("SM_BattleInfo_FirepowerNow", stats.power);
        Line("SM_BattleInfo_AddedRate", stats.add_rate_power);
        Line("SM_BattleInfo_HullNow", stats.hp, stats.hpmax);
        Line("SM_BattleInfo_ShieldNow", stats.shield, stats.shieldmax);
        Line("SM_BattleInfo_Gauge", gauge.m_Vimra, gauge.m_VimraMax);
        Line("SM_BattleInfo_FirepowerAll", stage.total_power, stage.rate_power, ship.power_total_ap);
        Line("SM_BattleInfo_HullAll", stage.total_hp, stage.rate_hp, ship.hp_total_ap);
        Line("SM_BattleInfo_ShieldAll", stage.total_shield, stage.rate_shield, ship.shield_total_ap);
        Line("SM_BattleInfo_Reach", stats.TargetDistanceMax);
        Line("SM_BattleInfo_ReachGuns", ship.GetTargetDistanceMax(Guns));
        Line("SM_BattleInfo_ReachMissiles", ship.GetTargetDistanceMax(Missiles));
    }

    void PrintParts(Player ship)
    {
        // The figures carry no names of their own, so the order of the arguments has to match what
        // the title says.
        Line("SM_BattleInfo_Parts", ship.hp_parts, ship.shield_parts, ship.vimra_parts, ship.power_parts);
        Line(
            "SM_BattleInfo_Portraits",
            ship.power_thumbnail_bonus,
            ship.shild_thumbnail_bonus,
            ship.movespeed_thumbnail_bonus
        );
        Line("SM_BattleInfo_PortraitsGauge", ship.vimra_thumbnail_bonus, ship.hp_thumbnail_bonus);
        Line("SM_BattleInfo_Paint", ship.power_decal_bonus, ship.shield_decal_bonus, ship.movespeed_decal_bonus);
        Line("SM_BattleInfo_PaintGauge", ship.vimra_decal_bonus, ship.hp_decal_bonus);
    }

    void PrintPassives(Player ship)
    {
        var passives = Battle.mgrStage.Passives;
        // Leads and wingmen share one list of passives: leads stand at their pos_index, wingmen
        // from FirstWingmanPassive on. A place beyond the list gives null, which prints as a title
        // with no lines. The guild's effects have no place, as one set serves all ships.
        int place = ship.IsWingman ? ship.WingIndex + SquadPassives.FirstWingmanPassive : ship.pos_index;
        Print("SM_BattleInfo_Ship", passives.m_DicShipPassive.ElementAtOrDefault(place));
        Print("SM_BattleInfo_BoostCards", passives.m_DicBoostPassive.ElementAtOrDefault(place));
        Print("SM_BattleInfo_Guild", passives.m_DicGuildPassive);
        Print("SM_BattleInfo_Leader", passives.m_DicLeaderPassive.ElementAtOrDefault(place));

        void Print(string title, Dictionary<BUFF_CODE, int[]>? effects)
        {
            strInfo.Append(Text.Strings(title)).Append('\n');
            foreach (var (code, values) in effects ?? [])
            {
                // Each effect needs at least two values. The divisors are floats, so shares keep
                // their fraction: PS_HPRepairTimePer with 5000 and 3000 prints 0.05 / 3.
                var (first, second) = UnitsOf(code);
                Figures($"  {code}", values[0] / first, values[1] / second);
            }
        }
    }

    /// <summary>
    /// The divisors that turn the values of a passive effect into shares and seconds; others are shown as they are.
    /// </summary>
    static (float, float) UnitsOf(BUFF_CODE code) =>
        code switch
        {
            BUFF_CODE.PS_PowerUpPer
            or BUFF_CODE.PS_MaxHPUpPer
            or BUFF_CODE.PS_MaxShieldUpPer
            or BUFF_CODE.PS_MaxVimraUpPer
            or BUFF_CODE.PS_WingmanDamageDownPer
            or BUFF_CODE.PS_LaserRatePowerUpPer
            or BUFF_CODE.PS_MissileRatePowerUpPer
            or BUFF_CODE.PS_KillScoreUpPer
            or BUFF_CODE.PS_InSpaceKillScoreUpPer
            or BUFF_CODE.PS_InAtmosphereKillScoreUpPer
            or BUFF_CODE.PS_MissileDamageDownPer
            or BUFF_CODE.PS_FromEliteDamageDownPer
            or BUFF_CODE.PS_LastAllySPUpPer
            or BUFF_CODE.PS_LastAllyRecoveryPer
            or BUFF_CODE.PS_LaserDamageDownPer => (100, 1),
            BUFF_CODE.PS_HPRepairTimePer or BUFF_CODE.PS_ShieldRecoveryTimePer => (100_000, 1000),
            BUFF_CODE.PS_DamageDownPer
            or BUFF_CODE.PS_DamageDownToCrashPer
            or BUFF_CODE.PS_InSpaceDamageDownPer
            or BUFF_CODE.PS_InAtmosphereDamageDownPer
            or BUFF_CODE.PS_ToEliteBonusDamageUpPer
            or BUFF_CODE.PS_ToBossBonusDamageUpPer
            or BUFF_CODE.PS_KillDebrisUpPer => (100_000, 1),
            BUFF_CODE.PS_TagCoolTimeDownAdd or BUFF_CODE.PS_LandmarkTimeDownAdd => (1000, 1),
            BUFF_CODE.PS_MissileDelayUpPer => (100, 100),
            _ => (1, 1),
        };

    /// <summary>
    /// Takes the key of a text, while Figures takes the finished title, which lets Print pass the
    /// name of an effect.
    /// </summary>
    void Line(string text, params ReadOnlySpan<object?> values) => Figures(Text.Strings(text), values);

    /// <summary>
    /// Values 5 and 3 give "title: 5 / 3" and a line break. A null value adds nothing, so its place
    /// stays empty.
    /// </summary>
    void Figures(string title, params ReadOnlySpan<object?> values)
    {
        strInfo.Append(title).Append(": ");
        for (int i = 0; i < values.Length; i++)
            strInfo.Append(i == 0 ? "" : " / ").Append(values[i]);
        strInfo.Append('\n');
    }
}
