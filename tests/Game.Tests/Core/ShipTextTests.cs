/*
 * Checks the texts and figures that screens show for ships: skill and boost card descriptions,
 * stats with their units, delays between shots, and the ship details. Most tests read the game's
 * tables through Data, so their literal results, such as 33 or "Beam cannon", depend on those
 * tables. Ships reach the code under test by two ways: as arguments, or through the account in
 * NetworkManager, whose ShipList a test fills first. The gun test goes further and plays a battle,
 * measuring the shots against what the details promise.
 */
using static Vimra.Game.PLAY_DATA;
using static Vimra.Game.SHIP_SKILL_LEVEL_DATA_LIST;

namespace Vimra.Game.Tests;

/// <summary>Texts and figures of the game's own ships, as screens show them.</summary>
public sealed class ShipTextTests : BattleRig
{
    // A ship's group
    const int Tern = 1;

    /// <summary>
    /// A property and not a field, so that each use reads the instance that is current at that
    /// moment.
    /// </summary>
    static PLAY_DATA Data => ins;

    [Fact]
    public void Each_level_of_a_skill_tells_what_it_does()
    {
        // Assert.All passes on an empty collection, so without this line a table that failed to
        // load would go unnoticed.
        Assert.NotEmpty(Data.dataShipSkill.dic);
        Assert.All(
            Data.dataShipSkill.dic.Values,
            static skill =>
            {
                const int Levels = 10;
                string text = Data.strShipSkill.dic[skill.StingId].Code;
                // The same text is filled in for levels 1 to 10. A brace left over means that a
                // place in the text found no value, and two equal results mean that a level
                // changes nothing the player can read.
                string[] told =
                [
                    .. Enumerable.Range(1, Levels).Select(level => Utility.GetDefualtSkillStr(text, skill, level)),
                ];
                Assert.DoesNotContain(told, static it => it.Contains('{'));
                Assert.Equal(Levels, told.Distinct().Count());
            }
        );
    }

    // The power of Tern's guns is 33 in the game's tables; from level 3 on it is 35.
    [Theory]
    [InlineData(0, "33")]
    [InlineData(1, "33")]
    [InlineData(3, "35")]
    public void The_level_of_a_skill_adds_to_its_value(int level, string told) =>
        Assert.Equal(told, Utility.GetDefualtSkillStr("{0}", GunsOfTern(STATCODE.Add_Rate_Power), level));

    // Guns leave no buff that could last.
    [Theory]
    [InlineData(STATCODE.Add_Rate_Power, STATCODE.Add_Buff_Time)]
    [InlineData(STATCODE.Add_Buff_Time, STATCODE.Add_Rate_Power)]
    public void A_value_that_the_tables_lack_leaves_its_place_to_the_next(STATCODE first, STATCODE second) =>
        Assert.Equal("33, {1}", Utility.GetDefualtSkillStr("{0}, {1}", GunsOfTern(first, second), 0));

    /// <summary>
    /// Makes a new skill with the identity of Tern's guns but with only the given stat codes, so
    /// that {0} stands for the first code and {1} for the second. The table's own entry stays
    /// unchanged for other tests. First throws if Tern has no skill of the kind Guns.
    /// </summary>
    static SHIP_SKILL_DATA GunsOfTern(params STATCODE[] values)
    {
        var skill = Data.dataShipSkill.m_DicGroup[Tern].First(static it => it.SkillKind == SHIP_SKILL_DATA.Guns);
        return new()
        {
            ShipGroupId = skill.ShipGroupId,
            SkillKind = skill.SkillKind,
            SkillType = skill.SkillType,
            StatCodes = values,
        };
    }

    [Fact]
    public void A_boost_card_adds_to_what_its_skill_does()
    {
        // The text shows the figure of the skill with the card in it, 35, and not the card's own
        // 20. The card must name a skill that exists: with -1 there is nothing to work from, and
        // the place in the text stays unfilled.
        var card = new BOOSTCARD_CONDITION_DATA
        {
            SkillId = Data.dataShip.dicGroup[Tern].normal_skill,
            StatCodes = [STATCODE.Add_Rate_Power],
            StatValues = [20],
        };
        Assert.Equal("35%", Utility.GetDefualtBoostStr("{0}%", card));
        card.SkillId = -1;
        Assert.Equal("{0}%", Utility.GetDefualtBoostStr("{0}%", card));
    }

    /// <summary>
    /// Percentages and plain figures go up to the next whole number, 12.2 to 13 and 100.1 to 101,
    /// but an excess as small as float noise does not count: 100.00001 stays 100. Seconds keep one
    /// decimal, so 0.25 becomes 0.3.
    /// </summary>
    [Theory]
    [InlineData(StatCode.Detail_Powercore, 1620, "1620")]
    [InlineData(StatCode.Detail_Beamhitspeed, 0.25f, "0.3 sec")]
    [InlineData(StatCode.Detail_Beamoutput, 12.2f, "13%")]
    [InlineData(StatCode.Detail_Mobility, 100.00001f, "100")]
    [InlineData(StatCode.Detail_SPcapacity, 100.1f, "101")]
    [InlineData(StatCode.Add_Hp, 1500, "1500")]
    public void Stats_have_their_units(StatCode code, float value, string told) =>
        Assert.Equal(told, Utility.GetStatStr(code, value));

    [Fact]
    public void Levels_and_parts_raise_a_stat()
    {
        var ship = Data.dataShip.dicGroup[Tern];
        // GetStat is not handed the player's ship. It finds the parts through this entry of
        // ShipList, so a later change to own.Parts shows in the next call.
        var own = NetworkManager.ins.userData.ShipList[$"{ship.id}"] = new()
        {
            RecordID = $"{ship.id}",
            GroupID = Tern,
            Parts = [1, 1, 1],
        };
        float first = Utility.GetStat(StatCode.Detail_Durability, ship, 1);
        Assert.True(Utility.GetStat(StatCode.Detail_Durability, ship, 20) > first);
        own.Parts = [5, 5, 5];
        Assert.True(Utility.GetStat(StatCode.Detail_Durability, ship, 1) > first);
        // A level beyond the table adds nothing.
        own.Parts = [];
        // With no parts and a level that has no row, nothing but the ship's base value is left, so
        // the two must be exactly equal.
        Assert.Equal(ship.hpmax, Utility.GetStat(StatCode.Detail_Durability, ship, 9999));
    }

    [Fact]
    public void A_single_shot_has_its_own_delay() =>
        Assert.Equal(1, Utility.GetDelay(delay: 1, delay2: 0, count: 1, shipLv: 1, buffValue: 0), 4);

    // Buffs are written in thousandths of a percent.
    [Fact]
    public void A_buff_shortens_the_delay_between_shots() =>
        Assert.Equal(0.9f, Utility.GetDelay(delay: 1, delay2: 0, count: 1, shipLv: 1, buffValue: 10_000), 4);

    /// <summary>
    /// A burst of three has one long delay of 1 and two short ones of 0.2 between its shots. The
    /// result is the mean for one shot: 1.4 / 3, about 0.467.
    /// </summary>
    [Fact]
    public void The_shots_of_a_burst_share_its_delays() =>
        Assert.Equal(
            (1 + 2 * 0.2f) / 3,
            Utility.GetDelay(delay: 1, delay2: 0.2f, count: 3, shipLv: 1, buffValue: 0),
            4
        );

    [Fact]
    public void Details_tell_what_there_is_to_tell()
    {
        var ship = Data.dataShip.dicGroup[Tern];
        // A local function and not a stored array, because the same details are read twice, before
        // and after the totals are worked out. The range starts at ShipDetail_MainWeapon and ends
        // just before Max.
        string[] Told() =>
            [
                .. Enumerable
                    .Range((int)StatCode.ShipDetail_MainWeapon, StatCode.Max - StatCode.ShipDetail_MainWeapon)
                    .Select(it => Utility.GetStatValue(ship, null, (StatCode)it, 1)),
            ];

        // Details come from totals that must be worked out first. Until UpdateValue has run for
        // the ship, each of them is an empty text.
        Assert.All(Told(), static it => Assert.Equal("", it));
        Data.dataTotalAPValue.UpdateValue(ship, null, "");
        string[] told = Told();
        Assert.DoesNotContain("", told);
        Assert.DoesNotContain("NO_STRING", told);
        Assert.Equal("Beam cannon", told[0]);
        // The last detail but one has nothing to tell for this ship and shows a dash, which
        // differs from the empty text of totals that are not there yet.
        Assert.Equal("-", told[^2]);
    }

    [Theory]
    [InlineData("Tern", StatCode.ShipDetail_MainWeapon, "Beam cannon")]
    [InlineData("Gannet", StatCode.ShipDetail_MainWeapon, "Missile launcher")]
    // Its own skill, at the first level
    [InlineData("Fulmar", StatCode.ShipDetail_CollisionDamageDown, "10")]
    public void Details_tell_what_sets_ships_apart(string name, StatCode detail, string told)
    {
        var ship = Data.dataShip.dicGroup.Values.First(it => it.name == name);
        var own = new P_ShipData { RecordID = $"{ship.id}", GroupID = ship.ShipGroupId };
        // Each skill of the ship's group is owned at level 1, under its id written as text. The
        // collision detail of Fulmar comes from such a skill.
        foreach (var skill in Data.dataShipSkill.m_DicGroup[ship.ShipGroupId])
            own.SkillList[$"{skill.SkillId}"] = 1;
        NetworkManager.ins.userData.ShipList[own.RecordID] = own;
        Assert.Equal(told, Utility.GetStatValue(ship, own, detail, 1));
    }

    [Theory]
    [InlineData("Tern")]
    [InlineData("Gannet")]
    public void Guns_fire_as_the_details_say(string name)
    {
        var ship = Data.dataShip.dicGroup.Values.First(it => it.name == name);
        // The ship must already be in the account here. Its skills are set to level 10 in place,
        // before Begin, so that the battle and the details work from the same levels.
        var own = NetworkManager.ins.userData.ShipList[$"{ship.id}"];
        foreach (var skill in Data.dataShipSkill.m_DicGroup[ship.ShipGroupId])
            own.SkillList[$"{skill.SkillId}"] = 10;
        Data.PLAY_SHIP[0] = ship.id;
        Begin();
        // The guns need a foe to fire at, or the waits in NextBurst would not end as they should.
        Foes.Make(0, 250);
        var gun = Lead.shotData[0];
        const int bursts = 5;
        // The first burst only sets the starting mark. Five more follow, so the time between first
        // and last covers exactly five intervals.
        double begun = NextBurst(),
            last = begun;
        for (int i = 0; i < bursts; i++)
            last = NextBurst();
        // Time per burst divided by the shots in a burst gives the mean delay of one shot, the
        // same measure as in the burst test above.
        Assert.Equal(Told(StatCode.ShipDetail_MainAP), (last - begun) / bursts / gun.data!.count, 0.005);

        var shot = Battle.Node.Root.GetAllBelow<Bullet>().First(it => it.IsShown && it.shotData == gun);
        // In battle the gifts of leaders make the ship itself stronger, too.
        int power = Data.dataTotalAPValue.GetUserShipValue(ship.id)!.total_ship_power;
        // The shot's power holds the strength that the ship has in battle. Dividing by that and
        // multiplying by the account's total brings it back to the figure that the details show.
        Assert.Equal(Told(StatCode.ShipDetail_MainD), shot.m_Damage.orgPower / Lead.data.power * power, 0.1);

        double Told(StatCode detail) => double.Parse(Utility.GetStatValue(ship, own, detail, own.Level));

        // Waits for the count to fall below zero and then to rise above it, so it returns the time
        // at which a new burst begins. Waiting only for a positive count would return at once in
        // the middle of a burst.
        double NextBurst()
        {
            Until(() => gun.bullet_count < 0, "It fires on and on.");
            Until(() => gun.bullet_count > 0, "It has stopped.");
            return Lead.GetTime();
        }
    }

    [Fact]
    public void Slow_ships_are_told_from_fast_ones()
    {
        // Sorted, so that the comparison does not depend on the order of the ships. Each of the
        // three words must occur and no other may.
        string[] told = [.. Data.dataShip.dicGroup.Values.Select(Utility.SpeedOf).Distinct().Order()];
        Assert.Equal(["Fast", "Slow", "Steady"], told);
    }

    [Fact]
    public void Another_players_ship_is_told_with_his_cards()
    {
        var ship = Data.dataShip.dicGroup[Tern];
        // Sets up a chain under the made-up id -1: the host's card "7" has the record -1, that
        // record leads to the passive skill -1, and this buff gives 30. If one link is missing,
        // the detail has nothing to show.
        Data.dataBuff.m_Dic[-1] = new() { BuffCode = BUFF_DATA_LIST.BUFF_CODE.PS_RewardMoneyAdd, Value1 = 30 };
        Data.dataBoostCard.m_Dic[-1] = new()
        {
            SkillDataList = [new() { skillType = BoostCardSkillType.Passive, skillId = -1 }],
        };
        var host = new P_UserData { BoostCardList = { ["7"] = new() { RecordID = "-1" } } };
        var own = new P_ShipData { RecordID = $"{ship.id}", BoostCard = ["7"] };
        host.ShipList[$"{ship.id}"] = own;
        // Totals for another player's ship are worked out from his account. The same host must
        // then be passed to GetStatValue, because without it the cards are looked up in the
        // player's own account.
        Data.dataTotalAPValue.UpdateFriendValue(ship, own, host);
        Assert.Equal("30", Utility.GetStatValue(ship, own, StatCode.ShipDetail_CreditCount, 1, host));
        // The player has such a ship, too, but not that card.
        NetworkManager.ins.userData.ShipList[$"{ship.id}"] = own;
        Assert.Equal("-", Utility.GetStatValue(ship, own, StatCode.ShipDetail_CreditCount, 1));
    }
}
