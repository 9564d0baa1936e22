using Vimra.Game;
using static Vimra.Game.SKILLFUNCTION_DATA_LIST;
using static Vimra.Packer.ShipSkillTables;
using Kind = Vimra.Game.SETUP_OBJECT_DATA_LIST.FUNCTION;
using Value = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Packer;

/// <summary>Things that skills put into the field: lamps, turrets, mines. Each does its work by a skill of its own.</summary>
static class SetupObjectTables
{
    /// <summary>The things that ships of the players set up. There is one of each kind that the battle knows.</summary>
    public const int Shield = (int)Kind.ShieldGenerator,
        RepairLamp = (int)Kind.HPRepairObject,
        ShieldLamp = (int)Kind.ShieldRecoveryObject,
        GaugeLamp = (int)Kind.SPGainObject,
        Hook = (int)Kind.IonMaceObject,
        Duster = (int)Kind.AllBulletEraseAreaObject,
        PowerLamp = (int)Kind.PowerUpObject,
        StunningBowl = (int)Kind.HitAbsorbEMPObject,
        DrawingBowl = (int)Kind.HitAbsorbGFieldObject,
        Bellows = (int)Kind.NormalSpeedUpObject,
        Launcher = (int)Kind.MissileTarget;

    // Things that bosses set up. Their hulls are small shares, as those of bosses are very large.
    const int BeamCannon = (int)Kind.ChargeBeamTarget,
        Turret = (int)Kind.BeamTarget,
        IonTurret = (int)Kind.IonBeamTarget,
        Mines = (int)Kind.MineObject,
        BombBowl = (int)Kind.HitAbsorbBombObject,
        IonBowl = (int)Kind.HitAbsorbIonType3Object;

    /// <param name="Time">Milliseconds until the thing is gone.</param>
    /// <param name="Hull">Hull in thousandths of the owner's; 0 if the thing can't be hit or rammed.</param>
    /// <param name="Power">Thousandths of the owner's power.</param>
    /// <param name="Every">Milliseconds from one shot to the next, of those that shoot by themselves.</param>
    /// <param name="Function">The function of the thing's skill.</param>
    /// <param name="Buff">The buff whose name floats up from ships that the thing strengthens; 0 for none.</param>
    sealed record Thing(
        int Id,
        string Model,
        int Time,
        int Hull = 0,
        int Power = 1000,
        int Every = 0,
        Shot? Shot = null,
        FUNCTION Function = FUNCTION.None,
        (Value Type, int Amount)[]? Values = null,
        int Buff = 0
    )
    {
        /// <summary>The name of the thing's work, as the game knows it.</summary>
        public string Does => $"{(Kind)Id}";
    }

    /// <summary>The values of a skill that sets a thing up before a player's ship.</summary>
    public static (Value Type, int Amount)[] SetsUp(int thing) => [(Value.SetupObjectID, thing), (Value.Distance, 110)];

    static readonly Shot none = new("0", From: AllGuns);
    static readonly Shot light = new("beam", From: AllGuns, Speed: 1000, Delay: 150, Count: 4, Pause: 1200, Rate: 600);

    // The shots of enemies' things are slow enough to be flown around.
    static readonly Shot slow = new("beam", Speed: 190, Delay: 260, Count: 3, Pause: 2600, Rate: 250);

    // Recovery is given in thousandths of a percent.
    static readonly Thing[] things =
    [
        new(Shield, "Beacon", Time: 12000, Hull: 800),
        new(
            BeamCannon,
            "Launcher",
            Time: 15000,
            Hull: 25,
            Every: 5000,
            Shot: slow,
            Function: FUNCTION.ChargeBeam,
            Values: [(Value.CastingTime, 1400), (Value.DotTime, 400)]
        ),
        new(Turret, "Launcher", Time: 15000, Hull: 25, Shot: slow),
        new(IonTurret, "Launcher", Time: 15000, Hull: 25, Shot: slow),
        new(
            RepairLamp,
            "Beacon",
            Time: 8000,
            Function: FUNCTION.HPRepair,
            Values: [(Value.ApplyTo, Fleet), (Value.HPRepairPer, 500), (Value.DotTime, 1000)]
        ),
        new(
            ShieldLamp,
            "Beacon",
            Time: 10000,
            Function: FUNCTION.ShieldRecovery,
            Values: [(Value.ApplyTo, Fleet), (Value.ShieldRecoveryPer, 4000), (Value.DotTime, 1000)]
        ),
        new(GaugeLamp, "Beacon", Time: 8000, Values: [(Value.SPGainPer, 1000), (Value.DotTime, 1000)]),
        // Bosses lay them among their own people, whose hulls are made for the power of a squad.
        new(
            Mines,
            "Mine",
            Time: 12000,
            Power: 100_000,
            Values:
            [
                (Value.SetupArea, 60),
                (Value.ReactArea, 25),
                (Value.MineCount, 6),
                (Value.ReactExplosionTime, 300),
                (Value.Area, 60),
                (Value.MineMoveSpeed, 2000),
            ]
        ),
        new(Hook, "Claw", Time: 8000, Values: [(Value.ReactArea, 160)]),
        new(
            Duster,
            "Beacon",
            Time: 2000,
            Function: FUNCTION.AllBulletEraseArea,
            Values: [(Value.Area, 80), (Value.DotTime, 500)]
        ),
        new(
            PowerLamp,
            "Beacon",
            Time: 8000,
            Function: FUNCTION.PowerUp,
            Values: [(Value.ApplyTo, Fleet), (Value.PowerUpPer, 40)],
            Buff: BuffTables.Firepower
        ),
        new(
            BombBowl,
            "Bowl",
            Time: 12000,
            Hull: 100,
            Shot: light with
            {
                Rate = 6000,
            },
            Values: [(Value.MaxHitCount, 20), (Value.Area, 90)]
        ),
        new(
            StunningBowl,
            "Bowl",
            Time: 12000,
            Hull: 500,
            Function: FUNCTION.HitAbsorbEMPObject,
            Values: [(Value.MaxHitCount, 20), (Value.Area, 160), (Value.ApplyTime, 2500)]
        ),
        new(
            IonBowl,
            "Bowl",
            Time: 12000,
            Hull: 100,
            Shot: light,
            Function: FUNCTION.HitAbsorbIonType3Object,
            Values: [(Value.MaxHitCount, 20), (Value.Area, 90)]
        ),
        new(
            DrawingBowl,
            "Bowl",
            Time: 12000,
            Hull: 500,
            Shot: light,
            Function: FUNCTION.HitAbsorbGFieldObject,
            Values: [(Value.MaxHitCount, 20), (Value.Area, 160), (Value.BombEffectGroup, Vortex)]
        ),
        new(
            Bellows,
            "Beacon",
            Time: 8000,
            Function: FUNCTION.NormalSpeedUpObject,
            Values: [(Value.ApplyTo, Fleet), (Value.SpeedUpDelayPer, 40), (Value.SpeedUpDelay2Per, 40)],
            Buff: BuffTables.QuickGuns
        ),
        new(
            Launcher,
            "Launcher",
            Time: 15000,
            Hull: 300,
            Every: 4000,
            Shot: new("missile", From: Launchers, Speed: 1000, Rate: 2000, Follow: 600),
            Function: FUNCTION.MultiGuidedMissileStep,
            Values: [(Value.FireCount, 3), (Value.FireGroupCount, 1), (Value.FireGroupIntervalTime, 500)]
        ),
    ];

    // The skills of the things stand behind those of the enemies.
    const int Skills = 8100;

    /// <summary>Things that bosses set up: the skill that their rules name, the thing, and how far before them.</summary>
    static readonly (int Skill, int Thing, int Distance)[] laid =
    [
        (8024, Mines, 80),
        (8051, BombBowl, 90),
        (8052, Turret, 70),
        (8053, BeamCannon, 70),
        (8054, IonBowl, 90),
        (8055, IonTurret, 70),
    ];

    /// <summary>The table of the things. Their skills go to the tables of all skills.</summary>
    public static ComputedTable Create(ComputedTable skills, ComputedTable functions)
    {
        var rows = new ComputedTable("SetupObjectData");
        foreach (var it in things)
        {
            int skill = Skills + it.Id;
            // Only things of bosses strike whole areas, so this is heard on ships of the player.
            (it.Shot ?? none).AddTo(
                skills,
                skill,
                it.Does,
                function: skill,
                more: HeardAs(SoundIds.ShieldHit, SoundIds.HullHit)
            );
            AddFunction(functions, skill, it.Function, it.Shot is null ? 0 : 2000, it.Values ?? []);
            rows.Row(
                ("id", it.Id),
                ("Function", it.Does),
                ("model_bullet", "Crate"),
                ("model", it.Model),
                ("Rate_power_apply", it.Power),
                ("Rate_HP_apply", it.Hull),
                ("Rate_shield_apply", it.Hull),
                ("Active_time", it.Time),
                ("Is_target", it.Hull > 0 ? 1 : 0),
                ("Is_Crash", it.Hull > 0 ? 1 : 0),
                ("TargetDistanceMin", 0),
                ("TargetDistanceMax", 1000),
                ("normal_skill", 0),
                ("setup_skill_CallTime", it.Every),
                ("setup_skill", skill),
                // Lamps hum, and all else with a field around it.
                ("Sound_Engine", it.Model == "Beacon" && it.Id != Duster ? SoundIds.FieldHum : 0),
                ("Sound_Destroy", SoundIds.SmallExplosion),
                ("Enemy_Delete_Distance", 200),
                ("SkillBuffID", it.Buff),
                ("End_type", 1),
                ("End_type_value", it.Id == Mines ? "EffectMineBurst" : "EffectTransform")
            );
        }
        foreach (var (skill, thing, distance) in laid)
        {
            none.AddTo(
                skills,
                skill,
                $"Sets up: {things.First(it => it.Id == thing).Does}",
                function: skill,
                armour: DAMAGE_ARMOR_TYPE.Light_Armor
            );
            AddFunction(
                functions,
                skill,
                FUNCTION.SetupObject,
                1000,
                (Value.SetupObjectID, thing),
                (Value.Distance, distance)
            );
        }
        return rows;
    }
}
