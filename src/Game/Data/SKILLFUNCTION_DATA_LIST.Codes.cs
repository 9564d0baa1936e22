namespace Vimra.Game;

public partial class SKILLFUNCTION_DATA_LIST
{
    /// <summary>
    /// The effects that skills can have. The methods marked <c>[SkillKind]</c> carry them out. An effect without such a method
    /// only brings the buffs and the view among its values, and the skills that follow.
    /// </summary>
    public enum FUNCTION
    {
        None,
        ChargeBeam,
        MissileBomb,
        MultiGuidedMissile,
        NormalSkillSpeedUp,
        NormalSkillSpeedUp_Camera,
        CallVolunteer,
        CallEnemyGroup,
        ShieldRecovery,
        PowerUp,
        Novadart,
        Invincible,
        IonCannonTurret,
        NormalTypeChange,
        ConcentratedAttack,
        NormalSkillSpeedUpLaserBomb,
        TagStackNormalSpeedUp,
        AllSkillMoveSpeedUp,
        MultiGuidedMissileStep,
        MissileBombIon,
        EnemySlowMotion,
        AllBulletEraseArea,
        LaserBomb,
        TagStack,
        KillCount,
        SetupObject,
        MissileShotGun,
        LaserEraseArea,
        AllVimraGainUp,
        TagAllyShieldRecovery,
        LaserPiercing,
        MissileGuidedBomb,
        MissileBombNet,
        TargetMissAll,
        MissileGField,
        QuakeburstCharge,
        TagAllyHPRepair,
        TagAllySPGain,
        CallAllyHelp,
        HPRepair,
        EMP,
        Jamming,
        IsHitCount,
        VimraWave,
        Hushveil,
        VimraStasis,
        Telekinetic,
        SupportBombing,
        EngineBooster_Part1,
        EngineBooster_Part2,
        VimraLightning,
        MissileEMP,
        NormalSpeedUpObject,
        HitAbsorbEMPObject,
        HitAbsorbIonType3Object,
        HitAbsorbGFieldObject,
        MissileEraseArea,
        DebrisCount,
        DebrisStack,
        LaserAimLengthPer,
        AllAimLengthPer,
        TagSkillActivate,
        DamageWave,
        MoveLinkSkill,
        MissileHomingBomb,
        Max,
    }

    /// <summary>The meanings that a value of a skill can have. Each effect reads those that it needs.</summary>
    public enum SKILLFNC_VALUE_TYPE
    {
        None,

        /// <summary>A buff that the skill gives, a row of <see cref="PLAY_DATA.dataBuff"/>. A skill can have several.</summary>
        SkillBuffDataID,

        /// <summary>The milliseconds in which light gathers before a beam.</summary>
        CastingTime,

        /// <summary>0 if the beam passes through ships; otherwise the first one stops it.</summary>
        Piercing,

        /// <summary>The milliseconds between two hits or repairs.</summary>
        DotTime,

        /// <summary>Not read by the game.</summary>
        Shield_RateRecovery,

        /// <summary>
        /// How far ahead the skill goes: the place of its area, or where its missile bursts. For VimraWave, the strength of the
        /// throw.
        /// </summary>
        Distance,

        /// <summary>The radius that the skill reaches.</summary>
        Area,

        /// <summary>The width of the area in which a turret finds a target.</summary>
        AimArea,

        /// <summary>The distance up to which a turret finds a target.</summary>
        TargetDistance,

        /// <summary>The muzzles from which the guns fire for a while, such as <see cref="SKILL_DATA.AllGuns"/>.</summary>
        FireType,

        /// <summary>
        /// The number of the called wave, in <see cref="PLAY_DATA.VolunteerData"/> or <see cref="PLAY_DATA.AICallWaveData"/>.
        /// </summary>
        TableID,

        /// <summary>The number of missiles in a group.</summary>
        FireCount,

        /// <summary>The number of groups.</summary>
        FireGroupCount,

        /// <summary>The milliseconds between two groups.</summary>
        FireGroupIntervalTime,

        /// <summary>1 if a warning comes before the barrage.</summary>
        WarningBool,

        /// <summary>The milliseconds for which an enemy takes aim before its barrage.</summary>
        AimTime,

        /// <summary>How fast the crosshair follows the lead meanwhile: at 1000, half of the way in 1/60 s.</summary>
        AimUISpeed,

        /// <summary>How far to the sides the shots of a barrage scatter, in hundredths of a unit.</summary>
        ConcentratedArea,

        /// <summary>The percentage of a beam's power that its blast has.</summary>
        DamageAreaRatePower,

        /// <summary>The highest number of events that the skill counts.</summary>
        MaxStackCount,

        /// <summary>The view while the skill lasts, a row of <see cref="PLAY_DATA.dataCamera"/>.</summary>
        Op_CameraDataID,

        /// <summary>The speed of the others in slow motion, in percent.</summary>
        EnemyTimeScale,

        /// <summary>The speed of the caster's own bullets in slow motion, in percent.</summary>
        PCTimeScale,

        /// <summary>The milliseconds before the skill begins. Nothing can hurt the ship in that time.</summary>
        Op_SkillStartDelay,

        /// <summary>The thing that the skill puts into the field, a row of <see cref="PLAY_DATA.dataSetupObject"/>.</summary>
        SetupObjectID,

        /// <summary>The effect of the explosion, a row of <see cref="PLAY_DATA.resEffects"/>.</summary>
        BombEffect,

        /// <summary>Not read by the game.</summary>
        BombLoopEffect,

        /// <summary>Not read by the game.</summary>
        BombEndEffect,

        /// <summary>Not read by the game.</summary>
        BombNetEffect,

        /// <summary>The angle between the middle of a cone and its edge, in degrees.</summary>
        AreaAngle,

        /// <summary>The percentage of a companion's gains that goes to the player's gauge.</summary>
        AllyHitGainPer,

        /// <summary>The percentage by which the gauge gains more from hits.</summary>
        HitGainPer,

        /// <summary>The percentage by which the gauge gains more from kills.</summary>
        KillGainPer,

        /// <summary>
        /// The percentage of the full shield that is recovered. Things in the field have thousandths of a percent.
        /// </summary>
        ShieldRecoveryPer,

        /// <summary>The milliseconds for which an area stays.</summary>
        AreaTime,

        /// <summary>The number of ships that a beam passes through.</summary>
        MaxPiercingCount,

        /// <summary>Not read by the game.</summary>
        EffectScale,

        /// <summary>The effects of a long explosion, a number for <see cref="Utility.GetExplosionGroup"/>.</summary>
        BombEffectGroup,

        /// <summary>0 if the missile flies through all ships and bursts only at its end.</summary>
        NoHitPiercing,

        /// <summary>Not read by the game.</summary>
        HPRepair,

        /// <summary>The percentage of the full gauge that is gained. Things in the field have thousandths of a percent.</summary>
        SPGainPer,

        /// <summary>
        /// The percentage of the whole hull that is repaired. Things in the field have thousandths of a percent.
        /// </summary>
        HPRepairPer,

        /// <summary>
        /// The ships that are repaired: 0 the ship itself, 1 its squad, 2 all ships of the player, 3 enemies near it.
        /// </summary>
        ApplyTo,

        /// <summary>The distance up to which enemies are repaired.</summary>
        ApplyArea,

        /// <summary>The number of enemies that are repaired at most.</summary>
        ApplyNum,

        /// <summary>The milliseconds for which ships are stunned.</summary>
        ApplyTime,

        /// <summary>1 if homing shots lose the ship.</summary>
        IsFollowCancel,

        /// <summary>Not read by the game.</summary>
        Rate_ap_power_apply,

        /// <summary>The number of hits after which an absorber bursts; 0 for never.</summary>
        MaxHitCount,

        /// <summary>How far mines are thrown at most.</summary>
        SetupArea,

        /// <summary>The distance at which a mine or a mace reacts to an opponent.</summary>
        ReactArea,

        /// <summary>The milliseconds from then until the mine bursts.</summary>
        ReactExplosionTime,

        /// <summary>The speed at which mines drift, in hundredths of a unit a second.</summary>
        MineMoveSpeed,

        /// <summary>The number of mines.</summary>
        MineCount,

        /// <summary>The percentage by which a thing raises the power of its side.</summary>
        PowerUpPer,

        /// <summary>Not read by the game.</summary>
        InvincibleEffect,

        /// <summary>
        /// The speed of thrown enemies. For a barrage, how fast it follows the lead, in ten-thousandths of a unit a second.
        /// </summary>
        Speed,

        /// <summary>A percentage by which <see cref="Distance"/> is multiplied when enemies are thrown.</summary>
        RateDistance,

        /// <summary>A percentage by which <see cref="Speed"/> is multiplied when enemies are thrown.</summary>
        RateSpeed,

        /// <summary>The number of enemies that a power catches at most.</summary>
        MaxVimraCount,

        /// <summary>The milliseconds for which enemies are lifted.</summary>
        WeightlessnessTime,

        /// <summary>How far ahead the wall stands that catches bullets.</summary>
        StopLine,

        /// <summary>The line that is said, a row of <see cref="PLAY_DATA.dataSpeech"/>.</summary>
        SpeechCall,

        /// <summary>The number of missiles in the first part of a volley.</summary>
        FireCount1st,

        /// <summary>The number of missiles in the second part.</summary>
        FireCount2nd,

        /// <summary>The percentage by which the guns of a side make shorter delays between shots.</summary>
        SpeedUpDelayPer,

        /// <summary>The percentage by which they make shorter pauses between bursts.</summary>
        SpeedUpDelay2Per,

        /// <summary>The skill that a bullet fires on its way, a row of <see cref="PLAY_DATA.dataSkill"/>.</summary>
        Skill_ID,

        /// <summary>The percentage of the usual speed at which missiles turn; 0 for the usual speed.</summary>
        HomingSpeedRatio,

        /// <summary>The seconds for which a missile follows its target in any case.</summary>
        HomingLimitTime,
        Max,
    }
}
