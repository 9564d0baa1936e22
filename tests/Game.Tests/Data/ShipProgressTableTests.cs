/*
 * Checks how tables about ship upgrades and the display of ships become lookups, units and
 * fallbacks. A test puts the text of a table into Tables and then calls Load, which makes the
 * table object and reads that text in Init, so the text has to be there first. Expected values
 * show what the reading drops, sorts or divides. The mission test needs no table and asks a
 * hand-made mission directly.
 */
namespace Vimra.Game.Tests;

/// <summary>Tables of what ships can become, and of how screens show them.</summary>
public sealed class ShipProgressTableTests : TableTest
{
    /// <summary>
    /// Group 1 has its second tab in the first row, so a list kept in file order would give [1, 2]
    /// levels and not [2, 1]. Group 2 must stay out of m_Dic[1].
    /// </summary>
    SHIP_PARTS_DATA_LIST LoadParts()
    {
        Tables["ShipPartsData"] = """
            Id,ShipGroupId,TabId,Level,NeedItem1,Needcount1,NeedItem2,Needcount2,NeedItem3,Needcount3,StatCode1,StatVaule1
            1,1,2,1,,,,,,,Add_Hp,0
            2,1,1,1,3101,2,3102,0,3103,4,Add_Power,5
            3,1,1,2,,,,,,,,
            4,2,1,1,,,,,,,,
            """;
        return Load<SHIP_PARTS_DATA_LIST>();
    }

    [Fact]
    public void The_parts_of_a_ship_stand_in_the_order_of_their_tabs_each_with_its_levels() =>
        Assert.Equal([2, 1], LoadParts().m_Dic[1].Select(static levels => levels.Count));

    /// <summary>
    /// Item 3102 has a count of 0 and is dropped together with that count, so both lists stay in
    /// step: 3103 and its 4 move to index 1.
    /// </summary>
    [Fact]
    public void Items_that_a_part_takes_keep_their_counts()
    {
        var part = LoadParts().m_Dic[1][0][0];
        Assert.Equal([3101, 3103], part.NeedItems);
        Assert.Equal([2, 4], part.Needcounts);
    }

    [Fact]
    public void A_stat_of_a_part_may_be_0()
    {
        var part = LoadParts().m_Dic[1][1][0];
        Assert.Equal([StatCode.Add_Hp], part.StatCodes);
        Assert.Equal([0], part.StatVaules);
    }

    /// <summary>
    /// Levels count from 1, so a part at level 4 has gone up 3 times. Part 0 takes them together, 3
    /// + 4 + 0 = 7; part 2 is the second entry, 5 - 1 = 4.
    /// </summary>
    [Theory]
    [InlineData(0, 7)]
    [InlineData(2, 4)]
    public void A_mission_can_be_about_one_part_alone(int part, int reached)
    {
        var mission = new SHIP_MISSION_DATA
        {
            missionCode = QUEST_DATA_LIST.CODE.ShipPartsUpCount,
            missionCodeValue = part,
        };
        Assert.Equal(reached, mission.ReachedBy(new(), new() { Parts = [4, 5, 1] }));
    }

    /// <summary>
    /// The last row in the file decides, not the highest level: grade 1 has the levels 1, 3 and 2
    /// in that order and gives 2.
    /// </summary>
    [Theory]
    [InlineData(1, 2)]
    [InlineData(2, 4)]
    [InlineData(3, 0)] // there is no such grade
    public void A_grade_ends_with_the_last_row_of_its_levels(int grade, int level)
    {
        Tables["ShipLevelData"] = TableOf(
            "Level=1 Con_Grade=1",
            "Level=3 Con_Grade=1",
            "Level=2 Con_Grade=1",
            "Level=4 Con_Grade=2"
        );
        Assert.Equal(level, Load<LV_SHIP_DATA_LIST>().GetGradeMaxLevel(grade));
    }

    [Fact]
    public void What_a_level_adds_is_written_in_tenths_of_a_percent()
    {
        Tables["ShipLevelData"] = TableOf("Level=1 rate_hp=25");
        Assert.Equal(0.025f, Load<LV_SHIP_DATA_LIST>().dic[1].rate_hp);
    }

    /// <summary>
    /// Add_Hp with Is_View 0 is left out, and the other two shown rows have another Stat_Type.
    /// Single would throw if one of them got in.
    /// </summary>
    [Fact]
    public void Details_of_ships_list_the_stats_that_are_shown()
    {
        Tables["StatOptionData"] = """
            Code,Is_View,Stat_Type
            Add_Hp,0,1
            Thumb_HP,1,1
            Add_Hp,1,2
            Decal_HP,1,0
            """;
        var stats = Load<STAT_OPTION_DATA_LIST>().dicSubType;
        Assert.Equal(StatCode.Thumb_HP, stats[STAT_OPTION_DATA_LIST.SubType.attack].Single().Code);
    }

    [Theory]
    [InlineData(6, "Tern", 40f, false)]
    [InlineData(6, "Adze", 30f, true)]
    [InlineData(7, "Tern", null, true)]
    [InlineData(8, "Tern", null, false)]
    public void Views_of_ships_fall_back_to_the_common_one(int view, string ship, float? angle, bool isCommon)
    {
        Tables["profilelobbyshiplist.json"] =
            """{"6":{"BASE":{"camera_fov":30},"Tern":{"camera_fov":40,"m_sha_name":"wide"}},"7":{}}""";
        // The lookup sets is_base as a side effect, so it has to be read after the call. View 7
        // exists but is empty: it finds nothing and still leaves is_base true, while the unknown
        // view 8 leaves it false.
        var ships = Load<PROFILE_SHIP>();
        Assert.Equal(angle, ships.GetLobbyShipProfile(view, ship)?.camera_fov);
        Assert.Equal(isCommon, ships.is_base);
    }

    [Fact]
    public void Paints_have_materials_for_the_hull_and_its_parts()
    {
        Tables["profilelobbyshippartdecallist.json"] =
            """{"Tern":{"dic":{"m00":"a","m00p02":"b","m03":"","m03p01":"c","m05":"d"}}}""";
        // The result has the hull's material first and then three parts, with an empty text for a
        // part that has none: p02 puts "b" at index 2. Paint m03 has no hull material to be found
        // by, so it gets no key, and its part "c" goes with it.
        var paints = Load<PROFILE_SHIP_PART_DECAL>();
        Assert.Equal(["a", "", "b", ""], paints.GetProfileShipDecalMat("Tern", "a")!);
        Assert.Equal(["a", "d"], paints.m_dic["Tern"].dicMaterialString.Keys);
        Assert.Null(paints.GetProfileShipDecalMat("Adze", "a"));
    }

    [Fact]
    public void Sizes_in_the_hall_are_percents()
    {
        // Hangar_ShipSize is divided by 100, while Lobby_Camera in the same row is taken as it
        // stands.
        Tables["LobbyShipSetData"] = "ShipGroupId,Lobby_Camera,Hangar_ShipSize\n3,-21.5,85";
        var row = Load<LOBBY_SHIPSET_DATA_LIST>().dic[3];
        Assert.Equal(-21.5f, row.Lobby_Camera);
        Assert.Equal(0.85f, row.Hangar_ShipSize);
    }
}
