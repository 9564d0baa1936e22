/*
 * Checks how a battle turns the account, the data tables and the chosen flight into the figures of
 * the player's ships. Data and Account reach objects that the battle reads too, so what a test
 * writes there before Open decides how the ships begin. Tests that compare two states measure the
 * lead, change a row, the account or the flight, and call Battle.mgrStage.InitPlayer to set the
 * ships up again from the changed data. AssertRaises does this for portraits and paints, with the
 * constants Power to Speed as places in the array from FiguresOfLead.
 */
namespace Vimra.Game.Tests;

/// <summary>The figures with which ships begin a battle.</summary>
public sealed class SortieTests : BattleRig
{
    static PLAY_DATA Data => PLAY_DATA.ins;

    static P_UserData Account => NetworkManager.ins.userData;

    /// <summary>
    /// Puts -1, which stands for no wingman, into all six places, so that hull and shield of the
    /// lead hold nothing that wingmen bring. It assigns a new array instead of writing into the old
    /// one, so a test can keep the old array and put it back later.
    /// </summary>
    static void LeaveWingmenAtHome() => Data.PLAY_WING = [-1, -1, -1, -1, -1, -1];

    [Fact]
    public void Three_leaders_have_two_wingmen_each_and_the_first_one_flies()
    {
        Open();
        // Leads hold the places 0 to 2 and wingmen those from 10 on, so the two ranges can't meet.
        // Three leads with two wingmen each make the six numbers 10 to 15.
        Assert.Equal([0, 1, 2], Battle.list_player.Select(it => it!.pos_index));
        Assert.Equal([10, 11, 12, 13, 14, 15], Battle.list_squad.Select(it => it!.pos_index));
        Assert.Equal(Battle.list_player[0], Lead);
    }

    [Fact]
    public void Ships_are_found_by_their_ids_and_the_lead_stands_for_those_that_are_missing()
    {
        // No ship of the sortie may have this id, or the lookup would find that ship instead of
        // falling back to the lead.
        const int Missing = 999;
        Open();
        Assert.Equal(Battle.list_player[1], Battle.GetPlayer(Data.PLAY_SHIP[1]));
        Assert.Equal(Lead, Battle.GetPlayer(Missing));
    }

    [Fact]
    public void Higher_levels_and_parts_make_a_ship_stronger()
    {
        var row = Data.dataShip.dic[Data.PLAY_SHIP[0]];
        // Wingmen add to the hull of their lead, which would blur what level and parts do.
        LeaveWingmenAtHome();
        Open();
        // Both figures are copied as numbers, since the setup below changes what Lead shows.
        float hp = Lead.data.hpmax,
            level = Lead.hp_level;
        Account.ShipList[$"{row.id}"].Level = 20;
        Account.ShipList[$"{row.id}"].Parts = [5, 5, 5];
        // The ships took their figures from the account when the battle opened, so the new level
        // and parts count after this setup.
        Battle.mgrStage.InitPlayer();
        // The margin of 1 asks for a real gain and not for a difference in rounding.
        Assert.InRange(Lead.hp_level, level + 1, float.MaxValue);
        Assert.InRange(Lead.data.hpmax, hp + 1, float.MaxValue);
        // The share of the hull that comes from the ship's row stays the same, so the gain above
        // must come from level and parts.
        Assert.Equal(row.hpmax, Lead.hp_ship);
    }

    [Fact]
    public void A_ship_that_the_account_lacks_flies_at_its_first_level()
    {
        Account.ShipList.Clear();
        // A skill that stands twice in its table counts once.
        var skills = Data.dataShipSkill.m_DicGroup[Data.dataShip.dic[Data.PLAY_SHIP[0]].ShipGroupId];
        skills.Add(skills[0]);
        Open();
        // One check covers both shares of the hull: as long as neither is negative, a sum of 0
        // means that both are 0.
        Assert.Equal(0, Lead.hp_level + Lead.hp_total_ap);
        // The ship's own row still gives it a hull, so it can fly without an entry in the account.
        Assert.True(Lead.data.hp > 0);
    }

    [Fact]
    public void A_story_lends_its_ships_at_levels_of_its_own()
    {
        var stage = Data.dataEpicStage.dic.GetAt(0).Value;
        SampleBattle.Choose(PLAY_DATA.PLAYMODE.EPIC, stage);
        // The account's level differs from the 7 that the story lends, so a battle that took the
        // wrong one would fail below.
        Account.ShipList[$"{Data.PLAY_SHIP[0]}"].Level = 2;
        const int Level = 7,
            Skills = 1,
            Parts = 3;
        // Place 0 belongs to the first ship of the sortie. The values stand in the order level,
        // skills, parts, and must be there before Open sets up the ships.
        stage.UseNPCShipValue[0] = [Level, Skills, Parts];
        Open();
        var row = Lead.data_ship;
        // The hull gained by level is the rate in the row of level 7 times the standard hull of
        // the ship.
        Assert.Equal(Data.lvShip.dic[Level].rate_hp * row.StandardHPmax, Lead.hp_level, 0.01f);
        // Levels of a part count from 1 and the list from 0, so level 3 is found at index 2.
        var parts = Data.dataShipParts.m_Dic[row.ShipGroupId].Select(static it => it[Parts - 1]);
        // The sum of all values of these parts must come back as the sum of the four shares. This
        // shows that nothing is lost or counted twice, not which value went to which share.
        Assert.Equal(
            parts.Sum(static it => it.StatVaules.Sum()),
            Lead.hp_parts + Lead.shield_parts + Lead.power_parts + Lead.vimra_parts
        );
    }

    /// <summary>The cases give how much more than its own hull a leader may have, as a share.</summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(9)]
    public void A_leader_carries_its_wingmens_hulls_within_its_limit(float limit)
    {
        // With this table empty, no row of it can add to hull or shield beside the wingmen.
        Data.dataLeaderBuffCondition.dic.Clear();
        Data.dataShip.dic[Data.PLAY_SHIP[0]].SquadHPShieldRate = limit;
        // Kept before the places are emptied, so that the same wingmen can return for the second
        // measurement.
        int[] wingmen = Data.PLAY_WING;
        LeaveWingmenAtHome();
        Open();
        var (hull, shield) = (Lead.data.hpmax, Lead.data.shieldmax);
        Data.PLAY_WING = wingmen;
        Battle.mgrStage.InitPlayer();
        var theirs = Battle.list_squad[..2].Select(static it => it!.data).ToArray();
        // A lead with a hull of 1000 and a limit of 0.1 gets at most 1100, however much its
        // wingmen bring. With a limit of 9 the bound is 10000, so their whole hulls fit unless
        // they exceed nine times its own. The first two of list_squad are the wingmen of the first
        // lead.
        Assert.Equal(Math.Min(hull + theirs.Sum(static it => it.hpmax), hull * (1 + limit)), Lead.data.hpmax, 0.5f);
        Assert.Equal(
            Math.Min(shield + theirs.Sum(static it => it.shieldmax), shield * (1 + limit)),
            Lead.data.shieldmax,
            0.5f
        );
        // The lead begins full, including what its wingmen have added to the greatest values.
        Assert.Equal(Lead.data.hpmax, Lead.data.hp);
        Assert.Equal(Lead.data.shieldmax, Lead.data.shield);
    }

    // The figures in the order of FiguresOfLead.
    const int Power = 0;
    const int Hull = 1;
    const int Shield = 2;
    const int Gauge = 3;
    const int Speed = 4;

    [Theory]
    [InlineData(StatCode.Thumb_Powercore, Power)]
    [InlineData(StatCode.Thumb_HP, Hull)]
    [InlineData(StatCode.Thumb_SPcapacity, Gauge)]
    [InlineData(StatCode.Thumb_MoveSpeed, Speed)]
    public void A_portrait_adds_its_share_to_the_figure_that_it_names(StatCode code, int figure)
    {
        var portrait = Data.dataThumbnail.dic[1];
        Account.Thumbnail = $"{portrait.Id}";
        // The account wears the portrait before the battle opens, but its row gets code and share
        // when AssertRaises calls this, between the two measurements.
        AssertRaises(figure, share => (portrait.StatCode, portrait.StatValue) = ([code], [share]));
    }

    [Theory]
    [InlineData(StatCode.Decal_Powercore, Power)]
    [InlineData(StatCode.Decal_HP, Hull)]
    [InlineData(StatCode.Decal_Shield, Shield)]
    [InlineData(StatCode.Decal_Vimramax, Gauge)]
    [InlineData(StatCode.Decal_MoveSpeed, Speed)]
    public void A_paint_adds_its_share_to_the_figure_that_it_names(StatCode code, int figure)
    {
        const int Paint = 4102;
        var paint = Data.dataShipDecal.dic[Paint];
        // A paint belongs to one ship, so it is set on the account's entry for the first ship,
        // whereas a portrait is set on the account itself.
        Account.ShipList[$"{Data.PLAY_SHIP[0]}"].Decal = $"{Paint}";
        AssertRaises(figure, share => (paint.StatCode, paint.StatValue) = ([code], [share]));
    }

    /// <summary>Fails unless a gift raises one figure of a lead without wingmen, and no other.</summary>
    /// <param name="give">Gives the lead a share in hundredths of a percent.</param>
    static void AssertRaises(int figure, Action<int> give)
    {
        // Without wingmen the figures can be held against what the ship itself has.
        LeaveWingmenAtHome();
        Open();
        float[] before = FiguresOfLead();
        // 1500 hundredths of a percent are 15 percent, which is the 0.15 expected below.
        give(1500);
        Battle.mgrStage.InitPlayer();
        float[] after = FiguresOfLead();
        // All figures are compared, so a gift that also reaches a second one fails. If the hull is
        // meant, its share may go from 1.30 to 1.45, while power, shield, gauge and speed must
        // stay within 0.005 of what they were.
        for (int i = 0; i < after.Length; i++)
            Assert.Equal(i == figure ? 0.15f : 0, after[i] - before[i], 0.005f);
    }

    /// <summary>The figures of the lead as shares of what the ship itself has.</summary>
    static float[] FiguresOfLead() =>
        [
            Lead.data.power / Lead.OwnPower,
            Lead.data.hpmax / Lead.OwnHp,
            Lead.data.shieldmax / Lead.OwnShield,
            Lead.data.vimramax / Lead.OwnVimra,
            Lead.data.add_move_speed / Lead.data.move_speed,
        ];

    /// <param name="era">The era of the stage. The ship is of the first.</param>
    [Theory]
    [InlineData(1, 1.25f)]
    [InlineData(2, 1)]
    public void Ships_are_stronger_in_stages_of_their_own_era(int era, float factor)
    {
        LeaveWingmenAtHome();
        var row = Data.dataShip.dic[Data.PLAY_SHIP[0]];
        // Era and bonus are set before the first measurement, so the era of the stage is all that
        // changes between the two.
        row.Era_Type = 1;
        row.Era_Bonus = 0.25f;
        Open();
        var (power, hull, shield) = Figures();
        Data.Flight = Data.Flight with { StageEra = era };
        Battle.mgrStage.InitPlayer();
        var now = Figures();
        // With a bonus of 0.25, a stage of era 1 gives 1.25 times the figures and one of era 2
        // leaves them alone. The first measurement is the base of the ratio, so the flight that
        // Open finds must have another era than 1.
        Assert.Equal(factor, now.Power / power, 0.001f);
        Assert.Equal(factor, now.Hull / hull, 0.001f);
        Assert.Equal(factor, now.Shield / shield, 0.001f);

        static (float Power, float Hull, float Shield) Figures() =>
            (Lead.data.power, Lead.data.hpmax, Lead.data.shieldmax);
    }

    [Fact]
    public void A_companion_is_as_much_stronger_as_its_flagship()
    {
        var weak = FriendOf(1000);
        var strong = FriendOf(4000);
        // The two companions differ in AP alone, so the difference of 4000 - 1000 must arrive
        // whole in power and in hull.
        Assert.Equal(3000, strong.power - weak.power);
        Assert.Equal(3000, strong.hpmax - weak.hpmax);
        Assert.Equal(strong.hpmax, strong.hp);
        Assert.Equal(strong.shieldmax, strong.shield);

        // Each call opens a battle of its own. The data of the first companion is read after the
        // second battle has opened, so the two battles must not share one object for it.
        static AIR_DATA FriendOf(int strength)
        {
            int ship = Data.PLAY_SHIP[1];
            Data.Flight = Data.Flight with
            {
                CompanionShip = ship,
                Companion = new()
                {
                    UserData = new()
                    {
                        FlagShip = new()
                        {
                            RecordID = $"{ship}",
                            Level = 3,
                            AP = strength,
                        },
                    },
                },
            };
            Open();
            return Battle.playerFriend!.data;
        }
    }

    [Fact]
    public void A_companion_who_has_changed_ships_since_being_chosen_comes_with_the_new_one()
    {
        // CompanionShip names the ship that was chosen and RecordID the one that the companion now
        // flies. Where they differ, the record decides.
        int chosen = Data.PLAY_SHIP[1],
            sent = Data.PLAY_SHIP[2];
        Data.Flight = Data.Flight with
        {
            CompanionShip = chosen,
            Companion = new()
            {
                UserData = new()
                {
                    FlagShip = new() { RecordID = $"{sent}", Level = 3 },
                },
            },
        };
        Open();
        Assert.Equal(sent, Battle.playerFriend!.data_ship.id);
    }

    /// <summary>
    /// The cases give the account's strength in percents of what the stage asks for, how hard that makes the stage, and the
    /// factors of the damage that squad and enemies take then.
    /// </summary>
    [Theory]
    [InlineData(60, 5, 1.4f, 0.7f)]
    [InlineData(80, 4, 1.2f, 0.85f)]
    [InlineData(100, 3, 1, 1)]
    [InlineData(130, 2, 0.9f, 1.05f)]
    [InlineData(200, 1, 0.8f, 1.1f)]
    public void The_weaker_the_account_the_stronger_its_enemies(int percent, int level, float taken, float dealt)
    {
        // The table holds whole percents. At 60 percent of the wanted strength, EnemyPowerUp2
        // makes 1 + 0.40 = 1.4 for the damage taken, and EnemyHPUp2 makes 1 - 0.30 = 0.7 for the
        // damage dealt. At 200 percent, the Down2 rows make 0.8 and 1.1.
        foreach (
            var (key, value) in new[]
            {
                ("EnemyPowerUp2", 40),
                ("EnemyPowerUp", 20),
                ("EnemyPowerDown", 10),
                ("EnemyPowerDown2", 20),
                ("EnemyHPUp2", 30),
                ("EnemyHPUp", 15),
                ("EnemyHPDown", 5),
                ("EnemyHPDown2", 10),
            }
        )
            Data.dataSystem.dic[key] = new() { Value = value };
        Data.DATA_STAGE!.RecommentAP = 1000;
        // The stage asks for 1000, so ten times the percents gives the account's strength: 60
        // becomes 600.
        Account.BoardData.Light[(int)BoardType.AP] = P_BoardData.FromScore(percent * 10);
        Begin();
        Assert.Equal(level, Battle.mgrStage.LOD);
        var foe = Foes.Make(0, 300);
        var (own, theirs) = Hits();
        // Level 3 leaves damage as it is. The same lead and foe are hit again at this level, so
        // the division below cancels armour and whatever else bears on both hits.
        Battle.mgrStage.SetLOD(3);
        var usual = Hits();
        Assert.Equal(taken, own / usual.Own, 0.01f);
        Assert.Equal(dealt, theirs / usual.Theirs, 0.01f);

        (float Own, float Theirs) Hits()
        {
            // Both are filled up before each pair of hits, so that a hit of 1000 neither breaks
            // them nor starts from what the last one left. The lead's loss is read from its shield
            // and the foe's from its hull.
            Lead.data.shield = Lead.data.shieldmax = foe.data.hp = 1e5f;
            Lead.Damage(1000, DAMAGE_ARMOR_TYPE.None, null, DAMAGE_FONT_TYPE.DamageType);
            Hit(foe, 1000);
            return (1e5f - Lead.data.shield, 1e5f - foe.data.hp);
        }
    }

    [Fact]
    public void A_second_sortie_keeps_nothing_of_the_first()
    {
        Open();
        var wingman = Battle.list_squad[0];
        int buffs = Battle.mgrStage.Passives.m_DicPassive.Sum(it => it.Count);
        Battle.mgrStage.InitPlayer();
        // Old ships leave during the next step, so the check on the wingman has to come after it.
        Step();
        // The variable still refers to the old wingman, so this relies on the type's own equality,
        // which treats a removed object as null. Assert.Null would look at the reference and fail.
        Assert.True(wingman == null);
        var passives = Battle.mgrStage.Passives.m_DicPassive;
        Assert.Equal(10, passives.Count);
        // If the passives of the first setup stayed, the second would add its own to them and the
        // sum would grow.
        Assert.Equal(buffs, passives.Sum(it => it.Count));
    }
}
