using Vimra.Engine;
using static Vimra.Game.BUFF_DATA_LIST;
using PLAYER_TYPE = Vimra.Game.AIR_DATA.PLAYER_TYPE;

namespace Vimra.Game;

/// <summary>
/// The effects of each buff on a ship. Kinds that aren't here are only shown, or count before the battle begins.
/// </summary>
sealed class BuffKind
{
    /// <summary>The kind of a buff; null if the buff changes nothing in battle.</summary>
    public static BuffKind? Of(BUFF_CODE code) => all.GetValueOrDefault(code);

    /// <summary>Works out the amounts of a buff when a ship gets it.</summary>
    public void Measure(Giving it) => measure?.Invoke(it);

    /// <summary>Changes the ship when the buff begins to act, and changes it back when the buff ends.</summary>
    /// <param name="sign">1 when the buff begins to act, -1 when it ends.</param>
    public void Change(ShipSkill ship, ShipBuff buff, int sign) => change?.Invoke(ship, buff, sign);

    /// <summary>Does what a buff repeats, such as damage or repair.</summary>
    public void Tick(ShipSkill ship, ShipBuff buff) => tick?.Invoke(ship, buff);

    /// <summary>The part of the buff that grows with the giver's counters, such as that of destroyed enemies.</summary>
    public Growth GrowsBy { get; private init; } = Growth.Value;

    public enum Growth
    {
        None,

        /// <summary>The amounts grow.</summary>
        Value,

        /// <summary>The delays of guns change more. A change of ships counts less for them than for amounts.</summary>
        Delay,
    }

    /// <summary>A buff that a ship is given.</summary>
    public readonly record struct Giving(ShipSkill Ship, ShipBuff Buff)
    {
        /// <summary>The first value of the row, with what the giver's levels add.</summary>
        public int Value1 { get; init; }

        /// <summary>The second value of the row, with what the giver's levels add.</summary>
        public int Value2 { get; init; }

        /// <summary>The power of the hit that brings the buff.</summary>
        public float Power { get; init; }

        /// <summary>The power against a ship without a shield, if the hit is made for shields; -1 for none.</summary>
        public float Power2 { get; init; }

        /// <summary>The factor for what the giver has counted.</summary>
        public float Growth { get; init; }
    }

    /// <summary>A row of the table of effects.</summary>
    const int RageEffect = 244;

    /// <summary>A row of the table of sounds.</summary>
    const int RageSound = 2051;

    // For each gun, the changes of its delays between shots and between bursts.
    static readonly (Figure Delay, Figure Pause)[] delays =
    [
        (static it => ref it.add_normal_delay, static it => ref it.add_normal_delay2),
        (static it => ref it.add_skill1_delay, static it => ref it.add_skill1_delay2),
        (static it => ref it.add_skill2_delay, static it => ref it.add_skill2_delay2),
    ];

    static readonly Dictionary<BUFF_CODE, BuffKind> all = new()
    {
        [BUFF_CODE.NormalDelayUpPer] = Delays(0, -OfPercent),
        [BUFF_CODE.NormalDelayDownPer] = Delays(0, OfPercent),
        [BUFF_CODE.Skill1DelayUpPer] = Delays(1, -OfPercent),
        [BUFF_CODE.Skill1DelayDownPer] = Delays(1, OfPercent),
        [BUFF_CODE.Skill2DelayUpPer] = Delays(2, -OfPercent),
        [BUFF_CODE.Skill2DelayDownPer] = Delays(2, OfPercent),
        [BUFF_CODE.MoveSpeedUpPer] = Adds(OfPercent, static it => ref it.add_move_speed, static it => it.move_speed),
        [BUFF_CODE.MoveSpeedDownPer] = Adds(-OfPercent, static it => ref it.add_move_speed, static it => it.move_speed),
        [BUFF_CODE.NormalPowerUpPer] = Adds(OfPercent, static it => ref it.add_rate_power),
        [BUFF_CODE.NormalPowerDownPer] = Adds(-OfPercent, static it => ref it.add_rate_power),
        [BUFF_CODE.NormalPowerUpAdd] = Adds(1, static it => ref it.add_power),
        [BUFF_CODE.NormalPowerDownAdd] = Adds(-1, static it => ref it.add_power),
        [BUFF_CODE.DamageUpPer] = Adds(OfPercent, static it => ref it.HitDamagePer),
        [BUFF_CODE.DamageDownPer] = Adds(-OfPercent, static it => ref it.HitDamagePer),
        [BUFF_CODE.CrashDamageUpPer] = Adds(OfPercent, static it => ref it.m_CrashDamagePer),
        [BUFF_CODE.CrashDamageDownPer] = Adds(-OfPercent, static it => ref it.m_CrashDamagePer),
        [BUFF_CODE.InShieldDamageDownPer] = Adds(OfPercent, static it => ref it.m_InShieldDamageDownPer),
        [BUFF_CODE.LaserDamageDownPer] = Adds(OfPercent, static it => ref it.m_LaserDamageDownPer),
        [BUFF_CODE.Aim_Length_All] = Aims(guns: true, skills: true),
        [BUFF_CODE.Aim_Length_normal] = Aims(guns: true, skills: false),
        [BUFF_CODE.Aim_Length_skill1] = Aims(guns: false, skills: true),
        [BUFF_CODE.DotTimeDamagePer] = new()
        {
            measure = static it =>
            {
                it.Buff.m_Value = it.Value1 * OfPercent * it.Power * it.Growth;
                it.Buff.m_Value2 = it.Value1 * OfPercent * it.Power2;
            },
            tick = static (ship, buff) =>
            {
                bool isBare = buff.m_Damage_Armor_Type == DAMAGE_ARMOR_TYPE.Shield && ship.data.shield <= 0;
                ship.DotDamage(isBare ? buff.m_Value2 : buff.m_Value, buff.m_Damage_Armor_Type);
            },
        },
        [BUFF_CODE.TargetMissAll] = new()
        {
            GrowsBy = Growth.None,
            change = static (ship, buff, sign) =>
            {
                var data = ship.data;
                data.m_IsTargetMiss = sign > 0;
                data.m_TargetMissPer1 = sign > 0 ? buff.m_BuffData.Value1 : 0;
                data.m_TargetMissPer2 = sign > 0 ? buff.m_BuffData.Value2 : 0;
            },
        },
        [BUFF_CODE.LaserAimLengthPer] = OfPlayers(
            OfPercent,
            static (ship, value, _) => ship.SetTargetDistanceMaxLaser(value),
            PLAYER_TYPE.SummonPlayer,
            PLAYER_TYPE.FriednSummonPlayer
        ),
        [BUFF_CODE.AllAimLengthPer] = OfPlayers(
            OfPercent,
            static (ship, value, sign) => ship.SetTargetDistanceMaxAll(value, sign > 0),
            PLAYER_TYPE.SummonPlayer,
            PLAYER_TYPE.FriednSummonPlayer
        ),
        [BUFF_CODE.DebrisGetAreaPer] = OfPlayers(
            OfPercent,
            static (ship, value, _) => ship.SetItemMagneticDegreePer(value)
        ),
        [BUFF_CODE.KillScoreUpPer] = OfPlayers(
            OfPercent,
            static (ship, value, sign) =>
            {
                ship.m_KillScorePer += value;
                var status = PlayManager.ins.mgrUI.status;
                if (sign > 0)
                    status.StartScoreEffect();
                else
                    status.EndScoreEffect();
            }
        ),
        [BUFF_CODE.PS_KillDebrisUpPer] = new()
        {
            measure = static it => it.Buff.m_Value = it.Value1 * OfThousandthPercent * it.Growth,
            change = static (ship, buff, sign) =>
            {
                if (ship is not Player { data.type: PLAYER_TYPE.Player } player)
                    return;
                // Only the best source counts, so this one adds only what it exceeds the others by.
                if (sign > 0)
                    buff.m_Value2 = MathF.Max(buff.m_Value - player.m_KillDebrisUpPer, 0);
                player.m_KillDebrisUpPer += buff.m_Value2 * sign;
            },
        },
        [BUFF_CODE.HPRepairPer] = Repairs(
            static ship => ship.data.hpmax,
            static (ship, amount) => ShipSkill.RepairHull(ship, amount)
        ),
        [BUFF_CODE.ShieldRecoveryPer] = Repairs(
            static ship => ship.data.shieldmax,
            static (ship, amount) => ShipSkill.RepairShield(ship, amount)
        ),
        [BUFF_CODE.SPGainPer] = Repairs(
            static _ => PlayManager.ins.m_PlayerSpecialSkill.m_VimraMax,
            static (ship, amount) =>
            {
                if (ship is Player { data.type: PLAYER_TYPE.Player } player)
                    player.VimraRecoveryAni(amount);
            }
        ),
        [BUFF_CODE.TagCoolTimeDownAdd] = new()
        {
            GrowsBy = Growth.None,
            measure = static it => it.Buff.m_Value = it.Value1 * -0.001f,
            change = static (_, buff, sign) => PlayManager.ins.mgrUI.change.m_TagCoolTimeAdd += buff.m_Value * sign,
        },
        [BUFF_CODE.Enemy_BerserkerMode] = new()
        {
            GrowsBy = Growth.None,
            measure = static it =>
            {
                it.Buff.m_Value = it.Value1 * OfPercent;
                it.Buff.m_Delay1 = it.Value2 * -OfPercent * DelayOf(it.Ship, 0);
            },
            change = static (ship, buff, sign) =>
            {
                ship.data.add_rate_power += buff.m_Value * sign;
                ship.data.add_normal_delay += buff.m_Delay1 * sign;
                if (sign > 0)
                    ShownEffect.Request(
                        ship,
                        RageEffect,
                        ship.tran.Position,
                        ship,
                        static (ship, it) =>
                        {
                            it.AttachTo(ship.tran);
                            ship.PlaySound(RageSound);
                        }
                    );
            },
        },
    };

    Action<Giving>? measure;
    Action<ShipSkill, ShipBuff, int>? change;
    Action<ShipSkill, ShipBuff>? tick;

    /// <summary>Finds one of a ship's values, so that it can be read and changed.</summary>
    delegate ref float Figure(FIELD_SHIP_AIR_DATA data);

    /// <summary>The seconds between two shots of a gun; 0 if the ship doesn't have it.</summary>
    static float DelayOf(ShipSkill ship, int gun) => ship.shotData.ElementAtOrDefault(gun)?.GetSkillDelay() ?? 0;

    /// <summary>The seconds between two bursts of a gun; 0 if the ship doesn't have it.</summary>
    static float PauseOf(ShipSkill ship, int gun) => ship.shotData.ElementAtOrDefault(gun)?.GetSkillDelay2() ?? 0;

    /// <summary>A buff that changes a value of the ship.</summary>
    /// <param name="part">The factor from the table's value to the change, below 0 if the buff lowers the value.</param>
    /// <param name="of">The value of the ship that the change is a part of; null for a fixed amount.</param>
    static BuffKind Adds(float part, Figure figure, Func<FIELD_SHIP_AIR_DATA, float>? of = null) =>
        new()
        {
            measure = it => it.Buff.m_Value = it.Value1 * part * (of?.Invoke(it.Ship.data) ?? 1) * it.Growth,
            change = (ship, buff, sign) => figure(ship.data) += buff.m_Value * sign,
        };

    /// <summary>A buff that changes the delays of a gun by a part of what they are.</summary>
    /// <param name="gun">0 for the normal shot, 1 and 2 for the skills.</param>
    /// <param name="part">The factor from the table's value to the change, below 0 if the gun gets faster.</param>
    static BuffKind Delays(int gun, float part)
    {
        var (delay, pause) = delays[gun];
        return new()
        {
            GrowsBy = Growth.Delay,
            measure = it =>
            {
                it.Buff.m_Delay1 = it.Value1 * part * DelayOf(it.Ship, gun) * it.Growth;
                it.Buff.m_Delay2 = it.Value2 * part * PauseOf(it.Ship, gun) * it.Growth;
            },
            change = (ship, buff, sign) =>
            {
                delay(ship.data) += buff.m_Delay1 * sign;
                pause(ship.data) += buff.m_Delay2 * sign;
            },
        };
    }

    /// <summary>A buff that changes how wide a ship aims, for its guns, for its skills or for both.</summary>
    static BuffKind Aims(bool guns, bool skills) =>
        new()
        {
            GrowsBy = Growth.None,
            measure = it =>
            {
                it.Buff.m_Value = guns ? it.Value1 * OfPercent * it.Ship.data.aim_length : 0;
                it.Buff.m_Value2 = skills ? it.Value1 * OfPercent * it.Ship.data.aim_length_skill1 : 0;
            },
            change = static (ship, buff, sign) =>
            {
                ship.data.add_aim_length += buff.m_Value * sign;
                ship.data.add_aim_length_skill1 += buff.m_Value2 * sign;
                if (PlayManager.ins.player.OrNull() is { } lead)
                    PlayManager.ins.mgrUI.aim.UpdateAimArea(lead);
            },
        };

    /// <summary>A buff that acts only on the player's own ships.</summary>
    /// <param name="change">Takes the ship, the signed amount, and 1 when the buff begins to act or -1 when it ends.</param>
    /// <param name="also">Further types of ships on which the buff acts.</param>
    static BuffKind OfPlayers(float part, Action<Player, float, int> change, params PLAYER_TYPE[] also) =>
        new()
        {
            measure = it => it.Buff.m_Value = it.Value1 * part * it.Growth,
            change = (ship, buff, sign) =>
            {
                if (ship is Player player && (ship.data.type == PLAYER_TYPE.Player || also.Contains(ship.data.type)))
                    change(player, buff.m_Value * sign, sign);
            },
        };

    /// <summary>A buff that repeatedly gives back a part of a maximum.</summary>
    static BuffKind Repairs(Func<ShipSkill, float> of, Action<ShipSkill, float> repair) =>
        new()
        {
            measure = it => it.Buff.m_Value = it.Value1 * OfThousandthPercent * of(it.Ship) * it.Growth,
            tick = (ship, buff) => repair(ship, buff.m_Value),
        };
}
