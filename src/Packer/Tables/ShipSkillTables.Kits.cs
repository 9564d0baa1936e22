using Vimra.Campaign;
using Vimra.Game;
using static Vimra.Game.BUFF_DATA_LIST;

namespace Vimra.Packer;

// Shots, what ships have by their class, and what a ship always has.
static partial class ShipSkillTables
{
    /// <summary>A shot, or a burst of shots. Times are milliseconds.</summary>
    /// <param name="Model">The look: a file of content/bullets.</param>
    /// <param name="From">The muzzles that fire it, such as <see cref="Launchers"/>.</param>
    /// <param name="Speed">Units a second.</param>
    /// <param name="Delay">The time from one shot of a burst to the next.</param>
    /// <param name="Count">Shots in a burst, between two pauses.</param>
    /// <param name="Rate">The damage, in thousandths of the ship's firepower.</param>
    /// <param name="Follow">Whether the shot follows its target: 0 if not, else how near it looks for another one.</param>
    public sealed record Shot(
        string Model,
        int From = GunAfterGun,
        int Speed = 0,
        int Delay = 0,
        int Count = 0,
        int Pause = 0,
        int Rate = 1000,
        int Follow = 0
    )
    {
        /// <summary>Adds the shot to the table of all skills.</summary>
        /// <param name="armour">The armour that the shot is made for.</param>
        /// <param name="life">Milliseconds for which the shot flies; 1 leaves that to its speed.</param>
        /// <param name="more">Further cells, such as those of a skill that follows.</param>
        public void AddTo(
            ComputedTable skills,
            int id,
            string name,
            int function = 0,
            DAMAGE_ARMOR_TYPE armour = DAMAGE_ARMOR_TYPE.Medium_Armor,
            int life = 1,
            params (string, object)[] more
        ) =>
            skills.Row([
                ("id", id),
                ("name", name),
                ("model", Model),
                ("type", From),
                ("speed", Speed),
                ("delay", Delay),
                ("size", 100),
                ("delay2", Pause),
                ("count", Count),
                // Nearer than this it flies straight on.
                ("is_follow", Follow > 0 ? 30 : 0),
                ("function_id", function),
                ("view_time", life),
                ("rate_power", Rate),
                ("Damage_Armor_Type", (int)armour),
                ("Retargeting_area", Follow),
                ("Retargeting_count", Follow > 0 ? 1 : 0),
                ("Retargeting_SuicideTime", Follow > 0 ? 3000 : 0),
                // Ships can be steered while they fire, also when an animation plays.
                ("AniControll_Switch", 1),
                // Missiles and torpedoes jerk the ship that they hit.
                ("CollisionType", Follow > 0 ? 1 : 0),
                // For skills that are made in the editor: more power, and shots that miss.
                ("add_power", ""),
                ("count_miss", ""),
                ("rate_power_count_miss", ""),
                ("enemy_target_fake", ""),
                ("enemy_target_fake_pixel", ""),
                .. more,
            ]);
    }

    /// <summary>
    /// The weapons that ships of a class share, and the first thing that they always have. The two missile places fire by
    /// themselves, like the guns.
    /// </summary>
    sealed record Kit(Shot Guns, Shot Missiles, Shot Heavy, Passive First);

    /// <summary>
    /// Something that a ship always has: <see cref="Start"/> at its first level, <see cref="Step"/> more with each.
    /// </summary>
    /// <param name="Text">The text for players; {0} is the value.</param>
    /// <param name="Start">
    /// In percents, or in the unit for which SkillUpgradeCodeValueData has a row: texts divide it by that.
    /// </param>
    /// <param name="Icon">A row of Res_ShipSkill_Icon.</param>
    /// <param name="Every">
    /// Milliseconds from one time to the next, of what works in steps. Repairs come every second, and their texts tell of ten.
    /// </param>
    public sealed record Passive(string Name, string Text, BUFF_CODE Code, int Start, int Step, int Icon, int Every = 0)
    {
        /// <summary>Whether the wingmen have it too.</summary>
        public bool ForSquad { get; init; }

        /// <summary>The grade at which the ship learns it; 1 if the ship doesn't have to wait for that.</summary>
        public int Grade { get; init; } = 1;

        /// <summary>Whether the ship's first mission teaches it.</summary>
        public bool IsTaught { get; init; }
    }

    static readonly Passive guns = new(
        "Clean lenses",
        "Guns hit {0}% harder.",
        BUFF_CODE.PS_LaserRatePowerUpPer,
        Start: 5,
        Step: 1,
        Icon: 61
    );
    static readonly Passive missiles = new(
        "Full racks",
        "Missiles hit {0}% harder.",
        BUFF_CODE.PS_MissileRatePowerUpPer,
        Start: 6,
        Step: 2,
        Icon: 62
    );
    static readonly Passive hull = new(
        "Double ribs",
        "Hull +{0}%",
        BUFF_CODE.PS_MaxHPUpPer,
        Start: 5,
        Step: 1,
        Icon: 6
    );
    static readonly Passive shield = new(
        "Wide glow",
        "Shield +{0}%",
        BUFF_CODE.PS_MaxShieldUpPer,
        Start: 6,
        Step: 2,
        Icon: 7
    );
    public static readonly Passive LightFeet = new(
        "Light feet",
        "Speed +{0}%",
        BUFF_CODE.PS_MoveSpeedUpPer,
        Start: 4,
        Step: 1,
        Icon: 8
    );

    static readonly Dictionary<ShipClass, Kit> kits = new()
    {
        [ShipClass.Interceptor] = new(
            Guns: new("beam_needle", Speed: 1350, Delay: 90, Count: 6, Pause: 360, Rate: 330),
            Missiles: new(
                "missile",
                From: Launchers,
                Speed: 1050,
                Delay: 250,
                Count: 2,
                Pause: 4000,
                Rate: 2000,
                Follow: 500
            ),
            Heavy: new("tail", From: Launchers, Speed: 1200, Delay: 200, Count: 2, Pause: 7000, Rate: 2600),
            First: guns
        ),
        [ShipClass.Bomber] = new(
            Guns: new("tail", Speed: 1200, Delay: 260, Count: 3, Pause: 500, Rate: 850),
            Missiles: new(
                "missile",
                From: Launchers,
                Speed: 1000,
                Delay: 180,
                Count: 4,
                Pause: 4200,
                Rate: 2100,
                Follow: 500
            ),
            Heavy: new(
                "missile_heavy",
                From: Launchers,
                Speed: 1000,
                Delay: 400,
                Count: 1,
                Pause: 8000,
                Rate: 7000,
                Follow: 300
            ),
            First: missiles
        ),
        [ShipClass.Support] = new(
            Guns: new("beam_pulse", Speed: 1250, Delay: 150, Count: 4, Pause: 450, Rate: 440),
            Missiles: new(
                "missile",
                From: Launchers,
                Speed: 1050,
                Delay: 250,
                Count: 2,
                Pause: 4500,
                Rate: 1800,
                Follow: 600
            ),
            Heavy: new("tail", From: Launchers, Speed: 1150, Delay: 250, Count: 2, Pause: 7000, Rate: 2200),
            First: shield
        ),
        [ShipClass.Heavy] = new(
            Guns: new("beam_heavy", Speed: 1150, Delay: 220, Count: 3, Pause: 480, Rate: 720),
            Missiles: new(
                "missile",
                From: Launchers,
                Speed: 1000,
                Delay: 300,
                Count: 3,
                Pause: 5000,
                Rate: 2200,
                Follow: 400
            ),
            Heavy: new("tail", From: Launchers, Speed: 1100, Delay: 300, Count: 3, Pause: 8000, Rate: 3000),
            First: hull
        ),
    };

    /// <summary>The model of the shots that a class's guns fire. Beams have the colour of their side.</summary>
    public static string GunOf(Ship ship) =>
        kits[ship.Class].Guns.Model is var gun && ship.Side == Side.Vigil && gun.StartsWith("beam")
            ? gun + "_vigil"
            : gun;
}
