/*
 * Checks the figures that dataTotalAPValue works out for a ship from its row, level, parts, paint,
 * skills, boost cards and the account's board. The constructor writes small tables, loads them
 * into the shared PLAY_DATA and gives the account one card and a board score. Most tests call
 * ValueOf, which calculates anew from the ship as it is then, so they may change the ship between
 * two calls. UpdateValue also stores its result, which GetUserShipValue hands out later.
 */
namespace Vimra.Game.Tests;

/// <summary>A ship with 100 power, 1000 durability and 200 shield, and what raises them.</summary>
public sealed class CombatPowerTests : NetTest
{
    static PLAY_DATA Data => PLAY_DATA.ins;

    /// <summary>
    /// Some entries lead nowhere on purpose: part 9 has no row, 0 is no part, and only card c1 is
    /// in the account's list. They must neither throw nor add anything of their own.
    /// </summary>
    readonly P_ShipData ship = new()
    {
        RecordID = "11",
        GroupID = 1,
        Level = 2,
        Parts = [2, 9, 0],
        Decal = "71",
        BoostCard = ["c1", "gone", null!],
    };

    public CombatPowerTests()
    {
        Tables["ShipData"] = """
            id,ShipGroupId,type_side,power,hpmax,shieldmax,StandardPower,HiddenClass,passive2,leaderbuff_id,Rate_ap_power_apply
            11,1,LightSide,100,1000,200,50,1,43,5,500
            12,1,LightSide,100,1000,200,50,1,0,0,500
            """;
        Tables["ShipLevelData"] = """
            Level,rate_power
            1,1000
            2,2000
            """;
        Tables["ShipPartsData"] = """
            Id,ShipGroupId,TabId,Level,StatCode1,StatVaule1
            1,1,1,1,Add_Power,1
            2,1,1,2,Add_Power,10
            3,1,2,1,Add_Hp,7
            """;
        Tables["ShipDecalData"] = "itemId,shipGroupId,SlotId,StatCode1,StatValue1\n71,1,1,Decal_HP,1000";
        Tables["BoostCardData"] = "Id,GroupId,SkillType1,SkillId1,Value1\n31,3,Passive,41,5";
        Tables["SkillBuffData"] = """
            id,BuffCode,Value1
            41,PS_PowerUpPer,5
            42,PS_LaserRatePowerUpPer,12
            43,PS_MaxHPUpPer,1
            """;
        Tables["ShipSkillData"] = """
            Id,ShipGroupId,SkillId,SkillKind,SkillType
            1,1,901,1,1
            2,1,907,7,2
            """;
        Tables["ShipSkillLevelData"] = """
            Id,ShipGroupId,SkillType,Level,Value1
            1,1,2,1,10
            2,1,2,2,20
            """;
        Tables["LeaderBuffConditionData"] = "Id,SkillBuffID\n5,42";
        Tables["SystemValueData"] = "Id,Code,Value\n1,RC_PowerRate_1,1500";
        Data.LoadTables();
        Data.InitOption();
        Hub.userData.BoostCardList["c1"] = new P_BoostCardData { RecordID = "31" };
        Hub.userData.BoardData.Light[(int)BoardType.Power] = P_BoardData.FromScore(40);
        // The second passive skill at its second level, whatever else the account keeps before it.
        ship.SkillList["999"] = 9;
        ship.SkillList["907"] = 2;
    }

    /// <summary>
    /// Worked out: 100 + 2 * 50 + 10 = 210, with the card's tenth 231, and with half of the board's
    /// 40 it is 251. The board's share is added after the percentage and is not raised by it.
    /// </summary>
    [Fact]
    public void Everything_that_raises_the_power_counts_once()
    {
        const int Row = 100,
            Level = 2 * 50,
            Parts = 10,
            Board = 40;
        // The card gives a tenth, and half of what the account has learnt counts for each ship.
        Assert.Equal((int)((Row + Level + Parts) * 1.1) + Board / 2, ValueOf(ship).total_ship_power);
    }

    [Fact]
    public void Everything_that_raises_the_hull_counts_once()
    {
        // The 7 belongs to part 3, the first level of tab 2. The ship does not name it: its second
        // place holds 9, which has no row, and the tab still counts with its first level. The
        // percentages are added up before they apply: 1007 * 1.3 = 1309.1, cut to 1309.
        const int Row = 1000,
            Parts = 7;
        // A tenth for the paint, and a fifth for the skill.
        Assert.Equal((int)((Row + Parts) * 1.3), ValueOf(ship).total_ship_hp);
    }

    [Fact]
    public void The_value_of_a_ship_is_the_sum_of_its_figures()
    {
        var value = ValueOf(ship);
        // 200 is the shield of the row, which nothing here raises.
        Assert.Equal(value.total_ship_power + value.total_ship_hp + 200, value.total_ship_ap);
        Assert.Same(value, Data.dataTotalAPValue.GetUserShipValue(11));
    }

    /// <summary>
    /// The buff is found in two steps: leaderbuff_id 5 leads to the condition row, and its
    /// SkillBuffID 42 to the laser buff of 12, which is held as the share 0.12.
    /// </summary>
    [Fact]
    public void The_buff_of_a_leader_is_part_of_its_value() =>
        Assert.Equal(0.12f, ValueOf(ship).d_rate_leader_laser_power, 0.001f);

    [Fact]
    public void A_skill_counts_by_its_level()
    {
        int before = ValueOf(ship).total_ship_hp;
        ship.SkillList["907"] = 1;
        // At level 1 the skill gives 10 instead of 20 percent: 1007 * 1.2 = 1208.4, cut to 1208,
        // against 1309 before.
        Assert.Equal(before - 101, ValueOf(ship).total_ship_hp);
    }

    [Fact]
    public void A_ship_without_parts_has_the_hull_of_its_row()
    {
        ship.SkillList["907"] = 1;
        // With a single place in the list, tab 2 is not reached, and its 7 is missing from the
        // hull.
        ship.Parts = [0];
        // A tenth each for the paint and the skill.
        Assert.Equal(1000 + 200, ValueOf(ship).total_ship_hp);
    }

    static ShipAPValue ValueOf(P_ShipData ship) => Data.dataTotalAPValue.UpdateValue(Row(11), ship, "");

    [Fact]
    public void A_ship_that_has_grown_in_a_flight_is_worth_more_at_once()
    {
        var power = Data.dataTotalAPValue;
        ship.Level = 1;
        int before = power.UpdateValue(Row(11), ship, "").total_ship_ap;
        ship.Level = 2;
        // The reward carries the whole ship as JSON. The test does not call UpdateValue again, so
        // SetRewardData itself has to renew the stored value.
        Hub.SetRewardData(
            new()
            {
                Type = RewardType.ShipExp,
                RecordID = "11",
                Object = Json.Write(ship),
            },
            false
        );
        // The level's 50, and a tenth of them for the card.
        Assert.Equal(before + 55, power.GetUserShipValue(11)!.total_ship_ap);
    }

    /// <summary>
    /// Without a record the ship counts at level 1 with a first part: 100 + 50 + 1 = 151. Its class
    /// 1 has the rate 1500, which makes 226.5, told as 227. The value is not stored as one of the
    /// account's ships.
    /// </summary>
    [Fact]
    public void A_class_raises_ships_where_the_accounts_records_do_not()
    {
        Data.dicOption![PLAY_DATA.OP_KEY.IS_TOTAL_AP] = 0;
        var value = Data.dataTotalAPValue.UpdateValue(Row(12), null, "");
        Assert.Equal(227, value.total_ship_power);
        Assert.Equal(151, value.total_ship_power_org);
        Assert.Null(Data.dataTotalAPValue.GetUserShipValue(12));
    }

    [Fact]
    public void Others_count_with_their_own_records_and_a_new_grade_takes_the_old_ones_place()
    {
        var power = Data.dataTotalAPValue;
        // A board score of 100 adds its half, 50. With -1 the 20 of this account's own board are
        // added instead.
        Assert.Equal(151 + 50, power.UpdateFriendValue(Row(12), null, "", null, 100, 0, 0).total_ship_power);
        Assert.Equal(151 + 20, power.UpdateFriendValue(Row(12), null, "", null, -1, 0, 0).total_ship_power);
        power.UpdateValue(Row(11), ship, "");
        // The argument is the group of the ship and not its id: ship 11 is of group 1.
        power.RemoveUserShipValue(1);
        Assert.Null(power.GetUserShipValue(11));
    }

    [Fact]
    public void A_stat_without_a_total_counts_as_0_and_is_told_as_an_error()
    {
        var value = Data.dataTotalAPValue.UpdateValue(Row(11), ship, "");
        Assert.Equal(value.total_ship_power, value.TotalOf(StatCode.Detail_APPowercore));
        Assert.Equal(value.total_ship_hp, value.TotalOf(StatCode.Detail_APDurability));
        Assert.Equal(200, value.TotalOf(StatCode.Detail_APShield));
        Assert.Equal(0, value.TotalOf(StatCode.Add_MoveSpeed));
        ExpectErrors("Add_MoveSpeed has no total.");
    }

    static SHIP_DATA Row(int id) => Data.dataShip.dic[id];
}
