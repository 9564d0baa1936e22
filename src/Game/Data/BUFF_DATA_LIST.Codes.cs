namespace Vimra.Game;

public partial class BUFF_DATA_LIST
{
    /// <summary>
    /// The effects that buffs can have. Those that begin with PS_ act once, when the battle begins; all others while the buff
    /// lasts. Values are percents where the name ends in Per, and amounts where it ends in Add, unless a comment says otherwise.
    /// </summary>
    public enum BUFF_CODE
    {
        None,

        /// <summary>
        /// The guns fire sooner. The first value shortens the delay between shots, the second the pause between bursts.
        /// </summary>
        NormalDelayUpPer,

        /// <summary>The guns fire later, by the same two values.</summary>
        NormalDelayDownPer,

        /// <summary>The second weapon fires sooner, by the same two values.</summary>
        Skill1DelayUpPer,

        /// <summary>The second weapon fires later.</summary>
        Skill1DelayDownPer,

        /// <summary>The third weapon fires sooner.</summary>
        Skill2DelayUpPer,

        /// <summary>The third weapon fires later.</summary>
        Skill2DelayDownPer,
        MoveSpeedUpPer,
        MoveSpeedDownPer,

        /// <summary>Only shown.</summary>
        SlowMotionPer,

        /// <summary>All shots of the ship are stronger.</summary>
        NormalPowerUpPer,
        NormalPowerDownPer,
        NormalPowerUpAdd,
        NormalPowerDownAdd,

        /// <summary>Only shown.</summary>
        DotTime,

        /// <summary>The ship is hurt again and again, by this percentage of the hit that has brought the buff.</summary>
        DotTimeDamagePer,

        /// <summary>Shots at the ship miss it. The two values are the heights at which they pass, and chance picks one.</summary>
        TargetMissAll,

        /// <summary>Hits hurt the ship more.</summary>
        DamageUpPer,

        /// <summary>Hits hurt the ship less.</summary>
        DamageDownPer,

        /// <summary>Enemies that ram the ship hurt it more.</summary>
        CrashDamageUpPer,

        /// <summary>Enemies that ram the ship hurt it less.</summary>
        CrashDamageDownPer,

        /// <summary>The guns reach farther.</summary>
        LaserAimLengthPer,

        /// <summary>All weapons reach farther.</summary>
        AllAimLengthPer,

        /// <summary>Hits hurt the ship less while its shield holds.</summary>
        InShieldDamageDownPer,
        LaserDamageDownPer,

        /// <summary>The ship draws items from farther away.</summary>
        DebrisGetAreaPer,

        /// <summary>The hull is repaired again and again, by thousandths of a percent.</summary>
        HPRepairPer,

        /// <summary>The shield recovers again and again, by thousandths of a percent.</summary>
        ShieldRecoveryPer,

        /// <summary>The gauge of the special skill gains again and again, by thousandths of a percent.</summary>
        SPGainPer,
        KillScoreUpPer,

        /// <summary>The first value makes all shots stronger, the second lets the guns fire sooner.</summary>
        Enemy_BerserkerMode,

        /// <summary>Only a text.</summary>
        OnlyForString,

        /// <summary>Only an icon.</summary>
        OnlyForIcon,

        /// <summary>All weapons find targets in a wider area.</summary>
        Aim_Length_All,

        /// <summary>The guns find targets in a wider area.</summary>
        Aim_Length_normal,

        /// <summary>The second weapon finds targets in a wider area.</summary>
        Aim_Length_skill1,

        /// <summary>The milliseconds by which ships can take over sooner.</summary>
        TagCoolTimeDownAdd,
        PS_PowerUpAdd,
        PS_PowerUpPer,
        PS_MaxHPUpAdd,
        PS_MaxHPUpPer,

        /// <summary>The hull is repaired again and again, by thousandths of a percent.</summary>
        PS_HPRepairTimePer,
        PS_MaxShieldUpAdd,
        PS_MaxShieldUpPer,

        /// <summary>The shield recovers again and again, by thousandths of a percent.</summary>
        PS_ShieldRecoveryTimePer,

        /// <summary>Hits hurt the ship less, by thousandths of a percent.</summary>
        PS_DamageDownPer,

        /// <summary>Enemies that ram the ship hurt it less, by thousandths of a percent.</summary>
        PS_DamageDownToCrashPer,
        PS_MaxVimraUpAdd,
        PS_MaxVimraUpPer,

        /// <summary>The milliseconds by which the ship can take over sooner.</summary>
        PS_TagCoolTimeDownAdd,

        /// <summary>Only shown.</summary>
        PS_RewardMoneyAdd,

        /// <summary>Not read by the game.</summary>
        PS_RewardPartsAdd,

        /// <summary>Not read by the game.</summary>
        PS_RewardTapeAdd,

        /// <summary>Not read by the game.</summary>
        PS_RewardAccExpAdd,

        /// <summary>Not read by the game.</summary>
        PS_RewardShipExpAdd,

        /// <summary>The milliseconds by which the ship has looked into a landmark sooner.</summary>
        PS_LandmarkTimeDownAdd,

        /// <summary>The minutes by which a scouting mission is shorter.</summary>
        PS_ScoutTimeDownAdd,

        /// <summary>The thousandths of a percent by which a scouting mission is shorter.</summary>
        PS_ScoutTimeDownPer,

        /// <summary>Enemies that have got away hurt a waiting lead less.</summary>
        PS_WingmanDamageDownPer,

        /// <summary>The guns are stronger.</summary>
        PS_LaserRatePowerUpPer,

        /// <summary>The second weapon is stronger.</summary>
        PS_MissileRatePowerUpPer,

        /// <summary>The second weapon fires sooner.</summary>
        PS_MissileDelayUpPer,
        PS_KillScoreUpPer,

        /// <summary>Of a leader alone: hits in space hurt less, by thousandths of a percent.</summary>
        PS_InSpaceDamageDownPer,

        /// <summary>Of a leader alone: hits in an atmosphere hurt less, by thousandths of a percent.</summary>
        PS_InAtmosphereDamageDownPer,

        /// <summary>Of a leader alone: kills in space score more.</summary>
        PS_InSpaceKillScoreUpPer,

        /// <summary>Of a leader alone: kills in an atmosphere score more.</summary>
        PS_InAtmosphereKillScoreUpPer,

        /// <summary>Of a leader alone: hits hurt elite enemies more, by thousandths of a percent.</summary>
        PS_ToEliteBonusDamageUpPer,

        /// <summary>Of a leader alone: hits hurt bosses more, by thousandths of a percent.</summary>
        PS_ToBossBonusDamageUpPer,

        /// <summary>Of a leader alone: it comes back once, with this percentage of its hull for each ship of its squad.</summary>
        PS_ReviveWithHPPer,

        /// <summary>Of a leader alone: the chance that it uses its special skill once more when it is lost.</summary>
        PS_LastSPUsePer,

        /// <summary>Enemies leave something behind more often, by thousandths of a percent.</summary>
        PS_KillDebrisUpPer,

        /// <summary>Missiles hurt the ship less.</summary>
        PS_MissileDamageDownPer,

        /// <summary>Elite enemies hurt the ship less.</summary>
        PS_FromEliteDamageDownPer,

        /// <summary>
        /// When the ship is lost, the gauge of the special skill gains this percentage for each ship of its squad.
        /// </summary>
        PS_LastAllySPUpPer,

        /// <summary>When the ship is lost, the other leads are repaired by this percentage for each ship of its squad.</summary>
        PS_LastAllyRecoveryPer,

        /// <summary>Beams hurt the ship less.</summary>
        PS_LaserDamageDownPer,
        PS_MoveSpeedUpPer,

        /// <summary>The guns fire sooner, by hundredths of a millisecond.</summary>
        PS_NormalDelayUpPer,

        /// <summary>The second weapon fires sooner, by hundredths of a millisecond.</summary>
        PS_Skill1DelayUpPer,

        /// <summary>The third weapon fires sooner, by hundredths of a millisecond.</summary>
        PS_Skill2DelayUpPer,

        /// <summary>All weapons find targets in a wider area.</summary>
        PS_Aim_Length_All,

        /// <summary>The guns find targets in a wider area.</summary>
        PS_Aim_Length_normal,

        /// <summary>The second weapon finds targets in a wider area.</summary>
        PS_Aim_Length_skill1,

        /// <summary>The gauge of the special skill gains again and again, by thousandths of a percent.</summary>
        PS_SPGainPer,
        max,
    }
}
