/*
 * Checks the hangar's pages one at a time against small tables and two ships of the player. The
 * constructor fills the tables, loads them and gives the player both ships, so a test only adds
 * what its page needs and then opens it. Helpers such as OpenPaints and OpenPart change the
 * account before they hand data to the page, because the page is filled from it at that moment.
 * Expected texts are mostly keys, as the text source returns the key it is asked for.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The pages of the hangar, each alone, with two ships of which the second has less.</summary>
public sealed class HangarPageTests : PopupTest
{
    // The player's ships. The second has only one skill.
    const int ShipWithMore = 12;
    const int ShipWithLess = 21;

    // Paints of the first ship. It comes in the first one.
    const string OwnPaint = "41";
    const string OtherPaint = "42";

    public HangarPageTests()
    {
        Tables["ShipData"] = $"""
            id,ShipGroupId,Grade,type_side
            {ShipWithMore},1,2,1
            {ShipWithLess},2,1,1
            """;
        // The first ship gets skills 11 to 17, each with its own kind and type; for 3 the row
        // begins 13,1,13,3,3. The second ship gets only skill 21.
        Tables["ShipSkillData"] =
            "Id,ShipGroupId,SkillId,SkillKind,SkillType,StatCode1,StringId,Icon,ProjectileIcon\n"
            + string.Join('\n', Enumerable.Range(1, 7).Select(static it => $"1{it},1,1{it},{it},{it},0,1{it},0,0"))
            + "\n21,2,21,1,1,0,21,0,0";
        // The first ship's skill has two levels, the second ship's only one. Level 1 is therefore
        // already the top for the second ship.
        Tables["ShipSkillLevelData"] = """
            Id,ShipGroupId,SkillType,Level,Cost,Condition_ShipLevel,Condition_Grade,Condition_MissionId,Value1
            1,1,1,1,10,1,1,0,1
            2,1,1,2,10,1,1,0,1
            3,2,1,1,10,1,1,0,1
            """;
        // A part at level 1 takes its price and material from its own row, 100 and 2, but the
        // limits from the row of the next level, ship level 8 and grade 3. The second tab has a
        // single row, so its part is at its top from the start.
        Tables["ShipPartsData"] = """
            Id,ShipGroupId,TabId,LimitShipLevel,LimitGradeLevel,Level,Cost,NeedItem1,Needcount1,StatCode1,StatVaule1,StingId
            1,1,1,1,1,1,100,3101,2,Add_Power,5,1
            2,1,1,8,3,2,200,3101,4,Add_Power,9,1
            3,1,2,1,1,1,100,3101,2,Add_Hp,40,1
            """;
        // Paint 43 fits the first ship but is never given to the player, and 51 belongs to the
        // other ship. Either would raise the count of offered paints above two.
        Tables["ShipDecalData"] = $"""
            itemId,shipGroupId,SlotId,Ship_Decal
            {OwnPaint},1,1,Own
            {OtherPaint},1,2,Reed
            43,1,3,0
            51,2,1,Other
            """;
        Tables["ShipSkillString"] = """
            id,Name_US
            11,First
            21,Other
            """;
        // Reads the tables as they are now, so rows have to be set before this call.
        Data.LoadCSV();
        // A level is shown as its bare number, which lets a test expect "1" in place of the key.
        Text.Strings = static key => key == "SM_Level" ? "{0}" : key;
        Canvas.Node.Add<UIModelThumbs>();
        // Both ships have their parts at level 1 and one learnt skill at level 1. Its key is the
        // skill's id, 11 or 21; that the second equals the ship's id is chance.
        foreach (var (ship, group) in ((int, int)[])[(ShipWithMore, 1), (ShipWithLess, 2)])
            Hub.userData.ShipList[$"{ship}"] = new()
            {
                RecordID = $"{ship}",
                GroupID = group,
                Level = 5,
                Parts = [1, 1, 1],
                SkillList = { [$"{group}1"] = 1 },
            };
    }

    [Fact]
    public void No_skill_of_the_ship_before_stays()
    {
        var page = Make<UILobbyShipsSkillInfo>("hangar/skills");
        page.SetInfo(ShipWithMore);
        Assert.All(page.passiveItems, static it => Assert.True(it.Node.IsActive));
        // The same page is filled again, from seven skills to one. Rows that the second ship
        // doesn't fill have to be switched off, or they would keep the first ship's skills.
        page.SetInfo(ShipWithLess);
        Assert.All(page.passiveItems, static it => Assert.False(it.Node.IsActive));
        Assert.False(page.items[1].Node.IsActive);
        Assert.Equal("Other", page.items[0].m_SkillName.Value);
        Assert.Equal($"{ShipWithLess}", page.items[0].data!.m_ShipIndex);
    }

    [Fact]
    public void A_skill_at_its_top_has_no_next_step()
    {
        var page = Make<UILobbyShipsSkillInfo>("hangar/skills");
        page.SetInfo(ShipWithLess);
        Assert.Null(page.items[0].data!.Step);
    }

    [Fact]
    public void The_collection_explains_a_skill_that_nobody_has_learnt_at_its_first_level()
    {
        // The click opens the detail popup that hangs on the lobby, so a lobby with that popup has
        // to exist before it.
        var lobby = new Node("lobby").Add<LobbyManager>();
        lobby.Enabled = false;
        lobby.uiPopupSkillDetail = Make<UIPopupSkillDetail>("popup/skill-detail");
        var page = Make<UILobbyCollectionShipInfo>("collection/ship-info");
        page.Init();
        // Null takes the place of a ship of the player, so no learnt level is at hand and the
        // popup falls back to level 1.
        page.skills.SetShip(Data.dataShip.dic[ShipWithMore], null);
        page.skills.m_SkillIconBtns[0].fncOnClick!(null!);
        Assert.Equal("SM_Hanger_Special · 1", lobby.uiPopupSkillDetail.txtLV.Value);
    }

    [Fact]
    public void The_light_on_an_improved_part_does_not_stay_if_the_page_closes_before_it_has_faded()
    {
        var light = Make<Image>("hangar/light");
        light.Get<Animator>()!.Play("UIFX_Card_Upgrade");
        Pass(0.1f);
        Assert.NotEqual(0, light.Color.A);
        // Switched off in the middle of the fade, the light keeps the colour it has just then,
        // unless it is reset when it is shown again.
        light.SetActive(false);
        light.SetActive(true);
        Pass(0.1f);
        Assert.Equal(0, light.Color.A);
    }

    /// <summary>
    /// The row of paints. The one in which the ship comes stands last and is worn; the player has another one, too.
    /// </summary>
    UILobbyShipDecal OpenPaints()
    {
        Hub.userData.DecalList = [OwnPaint, OtherPaint];
        Hub.userData.ShipList[$"{ShipWithMore}"].Decal = OwnPaint;
        var row = Make<UILobbyShipDecal>("hangar/paints");
        row.Init();
        row.SetShipData(Data.dataShip.dic[ShipWithMore]);
        return row;
    }

    [Fact]
    public void The_players_paints_are_offered_and_the_worn_one_is_marked()
    {
        var row = OpenPaints();
        Assert.Equal(2, row.btns.Count(static it => it.obj.IsActive));
        // The own paint has the lower slot but stands last, so the mark is on the second line.
        Assert.Equal([false, true], row.imgLine.Take(2).Select(static it => it.Node.IsActive));
    }

    [Fact]
    public void A_paint_that_is_tried_on_is_kept_when_the_row_closes()
    {
        var row = OpenPaints();
        // Index 0 is the other paint, since the own one is moved to the end. Trying it on sends
        // nothing; the request goes out when the row is switched off.
        row.ClickDecal(0);
        Step();
        Assert.Empty(Server.Got);
        row.SetActive(false);
        Step(2);
        Assert.Equal(OtherPaint, Json.Read<C2S_ShipDecal>(Server.Last.Body!)!.DecalRecordID);
        // When the row is looked at again, the server isn't asked twice.
        row.SetActive(true);
        row.SetActive(false);
        Step(2);
        Assert.Single(Server.Got);
    }

    /// <summary>
    /// Opens a part of the ship. Its next level asks for level 8, for the third grade and for two pieces of material.
    /// </summary>
    UILobbyShipsPartsInfo OpenPart(int level = 8, int grade = 3, int material = 2, int part = 0)
    {
        // The grade is read from the ship's row in the loaded table, not from the player's record.
        // It has to be set before SetInfo, as do level, money and material.
        Data.dataShip.dic[ShipWithMore].Grade = grade;
        Hub.userData.ShipList[$"{ShipWithMore}"].Level = level;
        // Exactly the price of the step from level 1, so the test of the price stands on its
        // limit.
        Hub.userData.Money = 100;
        // RecordID holds the 3101 that the parts table names in NeedItem1, while the list's key is
        // only the ItemID.
        Hub.userData.ItemList["1"] = new()
        {
            ItemID = "1",
            RecordID = "3101",
            Stack = material,
        };
        var page = Make<UILobbyShipsPartsInfo>("hangar/parts");
        page.Init();
        // Parts count from 0 and the table's tabs from 1, so part 0 is tab 1.
        page.SetInfo(ShipWithMore, part);
        return page;
    }

    [Fact]
    public void A_part_can_be_improved_if_nothing_is_missing()
    {
        var page = OpenPart();
        Assert.Empty(page.WhyNot());
        Assert.True(page.price.IsEnough);
        Assert.Equal("SM_Hanger_PartsWhere", page.txtWhere.Value);
    }

    [Fact]
    public void A_part_asks_for_material()
    {
        var page = OpenPart(material: 1);
        // One piece of the two is there. The lack is told as a reason, and the button shows both
        // numbers.
        Assert.Equal(["SM_PartsItemLack"], page.WhyNot());
        Assert.Equal("1", page.m_ItemBtns[0].txtHave.Value);
        Assert.Equal("/2", page.m_ItemBtns[0].txtNeed.Value);
    }

    [Fact]
    public void A_part_tells_the_missing_level_and_grade_before_the_player_presses()
    {
        var page = OpenPart(level: 7, grade: 2);
        // Level 7 misses 8 and grade 2 misses 3. The level comes first in the list, and the page's
        // line shows that first reason.
        Assert.Equal(["SM_LimitShipLevel", "SM_LimitShipGrade"], page.WhyNot());
        Assert.Equal("SM_LimitShipLevel", page.txtWhere.Value);
    }

    [Fact]
    public void A_part_shows_its_values_now_and_after_the_next_level()
    {
        var page = OpenPart();
        var (power, hull) = (page.stats[0], page.stats[1]);
        // The values are those of the Add_Power rows, 5 at level 1 and 9 at level 2. The hull's 40
        // comes from the second tab, which this page doesn't improve.
        Assert.Equal("5", power.txtValue.Value);
        Assert.Equal("9", power.txtValueAfter.Value);
        // That of another part stays as it is.
        Assert.Equal("40", hull.txtValue.Value);
    }

    [Fact]
    public void A_part_at_its_top_takes_no_more()
    {
        var page = OpenPart(part: 1);
        Assert.True(page.objMax.IsActive);
        Assert.False(page.btnUpgrade.obj.IsActive);
        // The player still sees what he has of the material, but without a next level there is no
        // amount to ask for.
        Assert.Equal("2", page.m_ItemBtns[0].txtHave.Value);
        Assert.Equal("", page.m_ItemBtns[0].txtNeed.Value);
    }
}
