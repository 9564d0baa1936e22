/*
 * Checks the lookups over ships and their grades, and what an account still needs to raise or get
 * a ship. The constructor adds a PLAY_DATA to a node, writes a ship table of three groups and
 * loads the tables; tests then ask data.dataShip, mostly with an account made by Account. Some
 * calls return their answer, while CheckGetShip and CheckGroupIndex leave it in listGet and
 * dicGroupRecordID, which must be read after them. A test that adds another table has to call
 * LoadTables again.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The table of ships, with their grades and the data tapes for them.</summary>
public sealed class ShipTableTests : GameTest
{
    // The groups of three ships. Their grades have the group's number with that of the grade behind it.
    const int Tern = 1;
    /// <summary>
    /// The numbers must fit the ids in the table and the division in Account: ship 22 is group 2,
    /// grade 2.
    /// </summary>
    const int Adze = 2;
    const int Burr = 3;
    const int Unknown = 9;

    // The data tapes that each of them takes
    const int TernTapes = 2101;
    const int AdzeTapes = 2102;
    const int BurrTapes = 2103;

    readonly PLAY_DATA data;

    public ShipTableTests()
    {
        data = new Node("registry").Add<PLAY_DATA>();
        // Rows may end early, and cells left out count as empty. Tern's boost places by grade are
        // 1, 1, 2, 3 and its tapes 10, 20, 30, 40; the sums expected below rest on these.
        Tables["ShipData"] = $"""
            id,type_side,ShipGroupId,Grade,TapeDriveItemId,TapeDriveItemCount,BoostSlot,move_speed,size,HangarCutScene
            11,1,{Tern},1,{TernTapes},10,1,35,120,0
            12,1,{Tern},2,{TernTapes},20,1,,,7
            13,1,{Tern},3,{TernTapes},30,2
            14,1,{Tern},4,{TernTapes},40,3
            21,2,{Adze},1,{AdzeTapes},10,1
            22,2,{Adze},2,{AdzeTapes},10,1
            31,2,{Burr},1,{BurrTapes},10,1
            """;
        data.LoadTables();
    }

    /// <summary>
    /// Makes an account that owns the given ship ids. The group comes from dropping the last digit,
    /// 12 / 10 = 1, which holds only while grades have one digit.
    /// </summary>
    static P_UserData Account(params string[] ships)
    {
        var account = new P_UserData();
        foreach (string id in ships)
            account.ShipList.Add(id, new() { RecordID = id, GroupID = Utility.ToId(id) / 10 });
        return account;
    }

    /// <summary>
    /// An unknown paint and an empty one both fall back to the row with SlotId 1, whose picture is
    /// white.
    /// </summary>
    [Theory]
    [InlineData("4102", "red")]
    [InlineData("4199", "white")]
    [InlineData("", "white")]
    public void A_ship_whose_paint_is_unknown_is_seen_in_its_first(string paint, string picture)
    {
        Tables["ShipDecalData"] = """
            itemId,shipGroupId,SlotId,ShipIcon
            4101,1,1,white
            4102,1,2,red
            """;
        // The constructor loaded the tables before this one was written, so they are loaded once
        // more, and the row of ship 11 is taken from the new load.
        data.LoadTables();
        var account = Account("11");
        account.ShipList["11"].Decal = paint;
        Assert.Equal(picture, data.dataShip.GetShipIcon(data.dataShip.dic[11], account));
    }

    /// <summary>
    /// Speed and size are written in hundredths: 35 gives 0.35 and 120 gives 1.2. An empty speed
    /// becomes 10 and an empty size 1, not 0.
    /// </summary>
    [Theory]
    [InlineData(11, 0.35f, 1.2f, 0)]
    // Empty cells
    [InlineData(12, 10, 1, 7)]
    public void A_ship_has_the_speed_size_and_scene_of_its_row(int ship, float speed, float size, int scene)
    {
        var row = data.dataShip.dic[ship];
        Assert.Equal(speed, row.move_speed);
        Assert.Equal(size, row.size);
        Assert.Equal(scene, row.GetHangarCutScene());
    }

    /// <summary>
    /// The dark side has three rows but two groups, Adze and Burr, so it counts 2; Tern's four
    /// grades count as 1.
    /// </summary>
    [Theory]
    [InlineData(SideType.LightSide, 1)]
    [InlineData(SideType.DarkSide, 2)]
    public void A_side_counts_its_ships_not_their_grades(SideType side, int ships) =>
        Assert.Equal(ships, data.dataShip.dicSideCnt[side]);

    [Theory]
    [InlineData(Tern, 3, 13)]
    [InlineData(Unknown, 1, null)]
    public void A_ship_is_found_by_its_group_and_grade(int group, int grade, int? ship) =>
        Assert.Equal(ship, data.dataShip.GetGrupGradeData(group, grade)?.id);

    [Theory]
    [InlineData(Tern, 3)]
    [InlineData(Unknown, -1)]
    public void The_top_grade_has_all_places_for_boost_cards(int group, int places) =>
        Assert.Equal(places, data.dataShip.GetMaxBoostSlot(group));

    /// <summary>
    /// Tern has two places from grade 3 on. For a place that no grade opens the two methods differ:
    /// one gives 0, the other -1.
    /// </summary>
    [Fact]
    public void A_place_for_boost_cards_opens_at_some_grade()
    {
        var ships = data.dataShip;
        Assert.Equal(3, ships.GetBoostSlotGrade(Tern, 2));
        Assert.Equal(3, ships.GetLimitShipGradeUnlockBoostSlot(Tern, 2));
        // There is no fourth place.
        Assert.Equal(0, ships.GetBoostSlotGrade(Tern, 4));
        Assert.Equal(-1, ships.GetLimitShipGradeUnlockBoostSlot(Tern, 4));
    }

    /// <summary>
    /// A ship at its top grade gives -1, as 22 does, since Adze ends with grade 2.
    /// </summary>
    [Theory]
    [InlineData(12, 13)]
    // The account doesn't have this one, so its id stays.
    [InlineData(11, 11)]
    [InlineData(22, -1)]
    public void The_next_grade_of_a_ship(int ship, int next) =>
        Assert.Equal(next, data.dataShip.GetNextShip(ship, Account("12", "22")));

    // The account has the second grade of the Tern, and the Adze at its top.
    [Theory]
    [InlineData(TernTapes, 30, 70)]
    [InlineData(AdzeTapes, 0, -1)]
    [InlineData(BurrTapes, 0, 0)]
    public void Data_tapes_that_a_ship_still_takes(int tape, int toNextGrade, int toTheTop)
    {
        // Tern at grade 2 needs 30 for grade 3 and 30 + 40 = 70 to the top. A ship at its top
        // gives 0 and -1, and one that the account lacks gives 0 for both, so -1 tells the two
        // apart.
        var ships = data.dataShip;
        var account = Account("12", "22");
        Assert.Equal(toNextGrade, ships.GetShipTapedriveNeedCount(tape, account));
        Assert.Equal(toTheTop, ships.GetShipDataTapeMaxNeedCount(tape, account));
    }

    /// <summary>
    /// The tapes of the first grade count too: 10 + 20 + 30 + 40 = 100.
    /// </summary>
    [Fact]
    public void Data_tapes_that_a_ship_takes_from_nothing_to_the_top() =>
        Assert.Equal(100, data.dataShip.GetNotHaveShipDataTapeMaxNeedCount(TernTapes));

    /// <summary>
    /// Burr takes 10 tapes. One stack of 6 is too few, but 6 + 5 = 11 from two entries is enough,
    /// so stacks are summed by RecordID whatever their keys are. Owned ships stay out of the list.
    /// </summary>
    [Fact]
    public void A_ship_can_be_had_as_soon_as_there_are_enough_tapes()
    {
        var ships = data.dataShip;
        var account = Account("12", "22");
        account.ItemList.Add("a", new() { RecordID = $"{BurrTapes}", Stack = 6 });
        ships.CheckGetShip(account);
        Assert.Empty(ships.listGet);
        account.ItemList.Add("b", new() { RecordID = $"{BurrTapes}", Stack = 5 });
        ships.CheckGetShip(account);
        Assert.Equal([Burr], ships.listGet);
        // Another account begins anew.
        ships.CheckGetShip(Account("31"));
        Assert.Empty(ships.listGet);
    }

    [Fact]
    public void The_ships_of_an_account_are_found_by_their_groups()
    {
        // Fills dicGroupRecordID from the account, so it has to run before the lookup. The value
        // is the ship's record id as text, not its group.
        data.dataShip.CheckGroupIndex(Account("12", "22"));
        Assert.Equal("22", data.dataShip.dicGroupRecordID[Adze]);
    }
}
