using static Vimra.Packer.ShipSkillTables;

namespace Vimra.Packer;

/// <summary>Things that skills put into the field: lamps, turrets, mines. Each does its work by a skill of its own.</summary>
static class SetupObjectTables
{
    /// <summary>The things that ships of the players set up.</summary>
    public const int Shield = 1,
        RepairLamp = 5,
        ShieldLamp = 6,
        GaugeLamp = 7,
        Hook = 9,
        Duster = 10,
        PowerLamp = 11,
        StunningBowl = 13,
        DrawingBowl = 15,
        Bellows = 16,
        Launcher = 17;

    // Things that bosses set up. Their hulls are small shares, as those of bosses are very large.
    const int BeamCannon = 2,
        Turret = 3,
        IonTurret = 4,
        Mines = 8,
        BombBowl = 12,
        IonBowl = 14;

    // The sound of lamps and of all else with a field around it.
    const int FieldHum = 2033;

    /// <param name="Does">One of the kinds that the battle knows.</param>
    /// <param name="Time">Milliseconds until the thing is gone.</param>
    /// <param name="Hull">Hull in thousandths of the owner's; 0 if the thing can't be hit or rammed.</param>
    /// <param name="Power">Thousandths of the owner's power.</param>
    /// <param name="Every">Milliseconds from one shot to the next, of those that shoot by themselves.</param>
    /// <param name="Function">The function of the thing's skill.</param>
    /// <param name="Buff">The buff whose name floats up from ships that the thing strengthens; 0 for none.</param>
    sealed record Thing(
        int Id,
        string Does,
        string Model,
        int Time,
        int Hull = 0,
        int Power = 1000,
        int Every = 0,
        Shot? Shot = null,
        string Function = "None",
        (string Type, int Value)[]? Values = null,
        int Buff = 0
    );

    /// <summary>The values of a skill that sets a thing up before a player's ship.</summary>
    public static (string Type, int Value)[] SetsUp(int thing) => [("SetupObjectID", thing), ("Distance", 110)];

    static readonly Shot none = new("0", From: AllGuns);
    static readonly Shot light = new("beam", From: AllGuns, Speed: 1000, Delay: 150, Count: 4, Pause: 1200, Rate: 600);

    // The shots of enemies' things are slow enough to be flown around.
    static readonly Shot slow = new("beam", Speed: 190, Delay: 260, Count: 3, Pause: 2600, Rate: 250);

    // Things have the number of their kind as their id. Recovery is given in thousandths of a percent.
    static readonly Thing[] things =
    [
        new(Shield, "ShieldGenerator", "Beacon", Time: 12000, Hull: 800),
        new(
            BeamCannon,
            "ChargeBeamTarget",
            "Launcher",
            Time: 15000,
            Hull: 25,
            Every: 5000,
            Shot: slow,
            Function: "ChargeBeam",
            Values: [("CastingTime", 1400), ("DotTime", 400)]
        ),
        new(Turret, "BeamTarget", "Launcher", Time: 15000, Hull: 25, Shot: slow),
        new(IonTurret, "IonBeamTarget", "Launcher", Time: 15000, Hull: 25, Shot: slow),
        new(
            RepairLamp,
            "HPRepairObject",
            "Beacon",
            Time: 8000,
            Function: "HPRepair",
            Values: [("ApplyTo", 2), ("HPRepairPer", 500), ("DotTime", 1000)]
        ),
        new(
            ShieldLamp,
            "ShieldRecoveryObject",
            "Beacon",
            Time: 10000,
            Function: "ShieldRecovery",
            Values: [("ApplyTo", 2), ("ShieldRecoveryPer", 4000), ("DotTime", 1000)]
        ),
        new(GaugeLamp, "SPGainObject", "Beacon", Time: 8000, Values: [("SPGainPer", 1000), ("DotTime", 1000)]),
        // Bosses lay them among their own people, whose hulls are made for the power of a squad.
        new(
            Mines,
            "MineObject",
            "Mine",
            Time: 12000,
            Power: 100_000,
            Values:
            [
                ("SetupArea", 60),
                ("ReactArea", 25),
                ("MineCount", 6),
                ("ReactExplosionTime", 300),
                ("Area", 60),
                ("MineMoveSpeed", 2000),
            ]
        ),
        new(Hook, "IonMaceObject", "Claw", Time: 8000, Values: [("ReactArea", 160)]),
        new(
            Duster,
            "AllBulletEraseAreaObject",
            "Beacon",
            Time: 2000,
            Function: "AllBulletEraseArea",
            Values: [("Area", 80), ("DotTime", 500)]
        ),
        new(
            PowerLamp,
            "PowerUpObject",
            "Beacon",
            Time: 8000,
            Function: "PowerUp",
            Values: [("ApplyTo", 2), ("PowerUpPer", 40)],
            Buff: BuffTables.Firepower
        ),
        new(
            BombBowl,
            "HitAbsorbBombObject",
            "Bowl",
            Time: 12000,
            Hull: 100,
            Shot: light with
            {
                Rate = 6000,
            },
            Values: [("MaxHitCount", 20), ("Area", 90)]
        ),
        new(
            StunningBowl,
            "HitAbsorbEMPObject",
            "Bowl",
            Time: 12000,
            Hull: 500,
            Function: "HitAbsorbEMPObject",
            Values: [("MaxHitCount", 20), ("Area", 160), ("ApplyTime", 2500)]
        ),
        new(
            IonBowl,
            "HitAbsorbIonType3Object",
            "Bowl",
            Time: 12000,
            Hull: 100,
            Shot: light,
            Function: "HitAbsorbIonType3Object",
            Values: [("MaxHitCount", 20), ("Area", 90)]
        ),
        new(
            DrawingBowl,
            "HitAbsorbGFieldObject",
            "Bowl",
            Time: 12000,
            Hull: 500,
            Shot: light,
            Function: "HitAbsorbGFieldObject",
            Values: [("MaxHitCount", 20), ("Area", 160), ("BombEffectGroup", 2)]
        ),
        new(
            Bellows,
            "NormalSpeedUpObject",
            "Beacon",
            Time: 8000,
            Function: "NormalSpeedUpObject",
            Values: [("ApplyTo", 2), ("SpeedUpDelayPer", 40), ("SpeedUpDelay2Per", 40)],
            Buff: BuffTables.QuickGuns
        ),
        new(
            Launcher,
            "MissileTarget",
            "Launcher",
            Time: 15000,
            Hull: 300,
            Every: 4000,
            Shot: new("missile", From: Launchers, Speed: 1000, Rate: 2000, Follow: 600),
            Function: "MultiGuidedMissileStep",
            Values: [("FireCount", 3), ("FireGroupCount", 1), ("FireGroupIntervalTime", 500)]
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
            (it.Shot ?? none).AddTo(skills, skill, it.Does, skill, 1, 1, HeardAs(111, 112));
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
                ("Sound_Engine", it.Model == "Beacon" && it.Id != Duster ? FieldHum : 0),
                ("Sound_Destroy", 121),
                ("Enemy_Delete_Distance", 200),
                ("SkillBuffID", it.Buff),
                ("End_type", 1),
                ("End_type_value", it.Id == Mines ? "EffectMineBurst" : "EffectTransform")
            );
        }
        foreach (var (skill, thing, distance) in laid)
        {
            none.AddTo(skills, skill, $"Sets up: {things.First(it => it.Id == thing).Does}", skill);
            AddFunction(functions, skill, "SetupObject", 1000, ("SetupObjectID", thing), ("Distance", distance));
        }
        return rows;
    }
}
