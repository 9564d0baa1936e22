using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The pages of the hangar, each alone, with two ships of which the second has less.</summary>
public sealed class HangarPageTests : PopupTest
{
    public HangarPageTests()
    {
        Tables["ShipData"] = """
            id,ShipGroupId,Grade,type_side
            12,1,2,1
            21,2,1,1
            """;
        Tables["ShipSkillData"] =
            "Id,ShipGroupId,SkillId,SkillKind,SkillType,StatCode1,StringId,Icon,ProjectileIcon\n"
            + string.Join('\n', Enumerable.Range(1, 7).Select(static it => $"1{it},1,1{it},{it},{it},0,1{it},0,0"))
            + "\n21,2,21,1,1,0,21,0,0";
        Tables["ShipSkillLevelData"] = """
            Id,ShipGroupId,SkillType,Level,Cost,Condition_ShipLevel,Condition_Grade,Condition_MissionId,Value1
            1,1,1,1,10,1,1,0,1
            2,1,1,2,10,1,1,0,1
            3,2,1,1,10,1,1,0,1
            """;
        Tables["ShipPartsData"] = """
            Id,ShipGroupId,TabId,LimitShipLevel,LimitGradeLevel,Level,Cost,NeedItem1,Needcount1,StatCode1,StatVaule1,StingId
            1,1,1,1,1,1,100,3101,2,Add_Power,5,1
            2,1,1,8,3,2,200,3101,4,Add_Power,9,1
            3,1,2,1,1,1,100,3101,2,Add_Hp,40,1
            """;
        Tables["ShipDecalData"] = """
            itemId,shipGroupId,SlotId,Ship_Decal
            41,1,1,Own
            42,1,2,Reed
            43,1,3,0
            51,2,1,Other
            """;
        Tables["ShipSkillString"] = """
            id,Name_US
            11,First
            21,Other
            """;
        Data.LoadCSV();
        Text.Strings = static key => key == "SM_Level" ? "{0}" : key;
        Canvas.Node.Add<UIModelThumbs>();
        foreach (var (id, group) in ((string, int)[])[("12", 1), ("21", 2)])
            Hub.userData.ShipList[id] = new()
            {
                RecordID = id,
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
        page.SetInfo(12);
        Assert.All(page.passiveItems, static it => Assert.True(it.Node.IsActive));
        page.SetInfo(21);
        Assert.All(page.passiveItems, static it => Assert.False(it.Node.IsActive));
        Assert.False(page.items[1].Node.IsActive);
        Assert.Equal("Other", page.items[0].m_SkillName.Value);
        Assert.Equal("21", page.items[0].data!.m_ShipIndex);
        // A skill at the top has no next step, and one that isn't learnt tells what its first step takes.
        Assert.Null(page.items[0].data!.Step);
    }

    [Fact]
    public void The_collection_explains_a_skill_that_nobody_has_learnt_at_its_first_level()
    {
        var lobby = new Node("lobby").Add<LobbyManager>();
        lobby.Enabled = false;
        lobby.uiPopupSkillDetail = Make<UIPopupSkillDetail>("popup/skill-detail");
        var page = Make<UILobbyCollectionShipInfo>("collection/ship-info");
        page.Init();
        page.skills.SetShip(Data.dataShip.dic[12], null);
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
        light.SetActive(false);
        light.SetActive(true);
        Pass(0.1f);
        Assert.Equal(0, light.Color.A);
    }

    [Fact]
    public void A_paint_that_is_tried_on_is_kept_when_the_row_closes()
    {
        Hub.userData.DecalList = ["41", "42"];
        Hub.userData.ShipList["12"].Decal = "41";
        var row = Make<UILobbyShipDecal>("hangar/paints");
        row.Init();
        row.SetShipData(Data.dataShip.dic[12]);
        Assert.Equal(2, row.btns.Count(static it => it.obj.IsActive));
        // The paint in which the ship comes stands last.
        Assert.Equal([false, true], row.imgLine.Take(2).Select(static it => it.Node.IsActive));
        row.ClickDecal(0);
        Assert.Empty(Server.Got);
        row.SetActive(false);
        Step(2);
        Assert.Equal("42", Json.Read<C2S_ShipDecal>(Server.Last.Body!)!.DecalRecordID);
        // When the row is looked at again, the server isn't asked twice.
        row.SetActive(true);
        row.SetActive(false);
        Step(2);
        Assert.Single(Server.Got);
    }

    [Theory]
    [InlineData(8, 3, 2, "")]
    [InlineData(8, 3, 1, "SM_PartsItemLack")]
    [InlineData(7, 2, 2, "SM_LimitShipLevel SM_LimitShipGrade")]
    public void A_part_asks_for_what_its_next_level_names(int level, int grade, int material, string missing)
    {
        Data.dataShip.dic[12].Grade = grade;
        Hub.userData.ShipList["12"].Level = level;
        Hub.userData.Money = 100;
        Hub.userData.ItemList["1"] = new()
        {
            ItemID = "1",
            RecordID = "3101",
            Stack = material,
        };
        var page = Make<UILobbyShipsPartsInfo>("hangar/parts");
        page.Init();
        page.SetInfo(12);
        Assert.Equal(missing, string.Join(' ', page.WhyNot()));
        // The reason is told before the player presses, as enough material beside a dark button explains nothing.
        Assert.Equal(
            missing.StartsWith("SM_Limit") ? "SM_LimitShipLevel" : "SM_Hanger_PartsWhere",
            page.txtWhere.Value
        );
        Assert.True(page.price.IsEnough);
        Assert.Equal("5", Stat(0).txtValue.Value);
        Assert.Equal("9", Stat(0).txtValueAfter.Value);
        Assert.Equal("40", Stat(1).txtValue.Value);
        Assert.Equal($"{material}", page.m_ItemBtns[0].txtHave.Value);
        Assert.Equal("/2", page.m_ItemBtns[0].txtNeed.Value);
        // The second part is at its top, and takes no more.
        page.SetInfo(12, part: 1);
        Assert.True(page.objMax.IsActive);
        Assert.False(page.btnUpgrade.obj.IsActive);
        Assert.Equal($"{material}", page.m_ItemBtns[0].txtHave.Value);
        Assert.Equal("", page.m_ItemBtns[0].txtNeed.Value);

        UILobbyShipGradeStatus Stat(int at) => page.stats[at];
    }
}
