using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The real ship on the real rig. A ship that was hidden in the midst of something can do it again.</summary>
public sealed class HangarShipTests : ScreenTest
{
    readonly LobbyManager lobby;
    readonly LobbyShips ships;

    public HangarShipTests()
    {
        Assets.Mount(PopupTest.content);
        Tables["ShipData"] = """
            id,model,type_side,Era_Type,ShipGroupId,Grade,HangarCutScene
            11,Tern,1,1,1,1,10001
            12,Nowhere,1,1,1,1,10001
            13,Mite,1,1,1,1,10001
            """;
        Tables["Res_CutAni"] = "id,Desc,Name\n10001,,HangarShow\n";
        Tables["profilelobbyshiplist.json"] = """
            {"2": {"BASE": {"camera_depth": -30}, "BASE_GUILD_LIGHT": {"camera_depth": -66}}, "8": {"BASE": {"camera_depth": -29}}}
            """;
        AddHall("Classic_Light_Hangar", "ClassicLight");
        AddHall("Guild_Light_hangar", "GuildLight");
        Scenes.Source = new SceneFiles();
        var data = new Node("PLAY_DATA").Add<PLAY_DATA>();
        Scenes.Keep(data.Node);
        data.dataShip.Init();
        data.resCutAnis.Init();
        data.dataProfileShip.Init();
        var account = new Node("NetworkManager").Add<NetworkManager>().userData;
        account.ShipList["11"] = new P_ShipData { RecordID = "11" };
        Files["hangar/test.xml"] = """
            <LobbyManager draft="true">
              <UILobbySideChange name="uiSideChange"/>
              <LobbyShips name="lobbyShips" use="hangar/ships"/>
              <LobbyShipIntro name="shipIntro" use="hangar/show"/>
            </LobbyManager>
            """;
        Template.Clear();
        lobby = Template.Make<LobbyManager>("hangar/test");
        lobby.Enabled = false;
        ships = lobby.lobbyShips;
        lobby.shipIntro.Init();
        ships.Init();
        ships.SetShip(11);
        Settle();
    }

    public override void Dispose()
    {
        Assets.Unmount(PopupTest.content);
        Template.Clear();
        base.Dispose();
    }

    [Theory]
    [InlineData(0.5f)] // its wings begin to open
    [InlineData(2.5f)] // it rises
    [InlineData(6)] // it hovers
    public void A_ship_that_was_hidden_in_the_air_stands_and_can_rise_again(float held)
    {
        ships.SetLobbyShipBooster();
        Wait(held);
        ships.TurnOnShipModel(false);
        ships.HideLobbyShipBooster();
        ships.TurnOnShipModel(true);
        Wait(1);
        Assert.Equal(0, Height, 0.01f);
        ships.SetLobbyShipBooster();
        Wait(6);
        Assert.True(Height > 2);
        ships.HideLobbyShipBooster();
        Wait(5);
        Assert.Equal(0, Height, 0.01f);
    }

    [Fact]
    public void A_ship_that_is_held_in_the_air_during_a_scene_rises_after_it()
    {
        lobby.shipIntro.is_shipinfo_intro = true;
        ships.SetShip(11);
        Wait(0.5f);
        ships.SetLobbyShipBooster();
        Wait(8);
        Assert.True(Height > 2);
        ships.HideLobbyShipBooster();
        Wait(5);
        Assert.Equal(0, Height, 0.01f);
    }

    [Fact]
    public void A_ship_that_comes_late_is_seen_whoever_asked_for_it()
    {
        ships.SetSubShipView();
        ships.TurnOnShipModel(false);
        ships.SetShip(13);
        Settle();
        Assert.Equal(13, ships.dataShow!.id);
        Assert.True(ships.model!.IsShown);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_scene_gives_the_ship_and_the_view_back(bool isHiddenMeanwhile)
    {
        lobby.shipIntro.is_shipinfo_intro = true;
        ships.SetShip(11);
        Wait(0.5f);
        Assert.True(lobby.shipIntro.cam.IsShown);
        Assert.False(ships.cam.Enabled);
        Assert.Same(lobby.shipIntro.tranShipInside, ships.model!.Node.Parent);
        if (isHiddenMeanwhile)
        {
            ships.TurnOnShipModel(false);
            ships.TurnOnShipModel(true);
        }
        else
            Wait(4);
        Assert.False(lobby.shipIntro.cam.IsShown);
        Assert.True(ships.cam.Enabled);
        Assert.Same(ships.objectShip.tranAni, ships.model.Node.Parent);
    }

    [Fact]
    public void The_end_of_a_scene_does_not_cut_the_next_one_short()
    {
        float seconds = lobby.shipIntro.PlayState("HangarShow");
        Wait(seconds - 0.5f);
        lobby.shipIntro.PlayState("HangarShow");
        Wait(1);
        Assert.True(lobby.shipIntro.is_start_Ani);
        Wait(seconds);
        Assert.False(lobby.shipIntro.is_start_Ani);
    }

    [Fact]
    public void A_ship_shows_itself_in_its_place_after_an_arrival_that_was_cut_short()
    {
        lobby.shipIntro.PlayState("LoadingIntro_cutScn_001");
        Wait(1);
        Assert.True(ships.model!.Node.Position.Z > 30);
        lobby.shipIntro.Reset();
        lobby.shipIntro.PlayState("HangarShow");
        Wait(0.5f);
        Assert.Equal(0, ships.model.Node.Position.Length(), 0.1f);
    }

    [Fact]
    public void A_ship_wears_the_paint_of_its_owner_else_its_own()
    {
        LoadPaints();
        string painted = ships.model!.Look.Model.Decals.First();
        // The ship's lights stay as they are, however often it is painted.
        ships.model.BaseEmission = 2;
        ships.model.SetEmission(1);
        foreach (
            var (paint, worn) in ((string, string?)[])
                [("4102", painted), ("4101", null), ("4102", painted), ("?", null)]
        )
        {
            NetworkManager.ins.userData.ShipList["11"].Decal = paint;
            ships.SetShip(11);
            Assert.Equal(worn, ships.model.Look.Decal);
            Assert.Equal(2, ships.model.Look.Light);
        }
    }

    [Theory]
    [InlineData(4102, true)] // a paint that the player doesn't have
    [InlineData(-1, false)] // a lent ship, without the player's own paint
    [InlineData(4202, false)] // a paint for another ship
    [InlineData(9999, false)]
    public void Another_screen_chooses_the_paint_of_the_ship_that_it_shows(int paint, bool isPainted)
    {
        LoadPaints();
        NetworkManager.ins.userData.ShipList["11"].Decal = isPainted ? "4101" : "4102";
        ships.SetShip(11);
        ships.SetShip(11, paint, isOri: true, null, null, isLanding: true);
        Assert.Equal(isPainted ? ships.model!.Look.Model.Decals.First() : null, ships.model!.Look.Decal);
    }

    void LoadPaints()
    {
        Tables["ShipDecalData"] = """
            itemId,shipGroupId,SlotId,Ship_Decal
            4101,1,1,Tern_01
            4102,1,2,Tern_02
            4202,2,2,Gannet_02
            """;
        PLAY_DATA.ins.dataShipDecal.Init();
    }

    [Fact]
    public void A_paint_that_is_tried_on_is_seen_until_the_page_closes()
    {
        Tables["ShipDecalData"] = """
            itemId,shipGroupId,SlotId,Ship_Decal
            4101,1,1,Tern_01
            4102,1,2,Tern_02
            """;
        PLAY_DATA.ins.dataShipDecal.Init();
        var hub = NetworkManager.ins;
        var own = hub.userData.ShipList["11"];
        own.Decal = "4101";
        hub.userData.DecalList = ["4101", "4102"];
        hub.newDecal["4102"] = true;
        var page = Make<UILobbyShipsInfoDecal>(
            """
            <UILobbyShipsInfoDecal>
              <Node name="rectList"/>
              <ButtonObject name="btnChange"/>
              <ScrollView>
                <UIReuseGrid name="grid">
                  <UIItemDecal name="cell">
                    <PaintPicture name="m_ImgLoader" with="Image"/>
                    <Text name="txtName txtStat txtLock"/>
                    <Node name="btnLock objApply objSelect objNew"/>
                  </UIItemDecal>
                </UIReuseGrid>
              </ScrollView>
            </UILobbyShipsInfoDecal>
            """
        );
        page.SetInfo(11);
        page.Choose(PLAY_DATA.ins.dataShipDecal.dic[4102]);
        ships.SetShip(11);
        page.SetInfo(11);
        Assert.Equal(ships.model!.Look.Model.Decals.First(), ships.model.Look.Decal);
        Assert.NotEmpty(hub.newDecal);
        // A paint that the ship wears is no longer new.
        own.Decal = "4102";
        page.SetInfo(11);
        Assert.Empty(hub.newDecal);
        string? worn = ships.model.Look.Decal;
        page.Choose(PLAY_DATA.ins.dataShipDecal.dic[4101]);
        Assert.NotEqual(worn, ships.model.Look.Decal);
        page.Hide();
        Assert.Equal(worn, ships.model.Look.Decal);
    }

    [Theory]
    [InlineData(2)] // its legs are still down
    [InlineData(3.5f)] // they are up, and it rises
    [InlineData(6)] // it hovers
    public void A_ship_lands_on_its_legs_whenever_it_is_let_go(float held)
    {
        ships.SetLobbyShipBooster();
        Wait(held);
        ships.HideLobbyShipBooster();
        Wait(4);
        Assert.Equal("LobbyWingClose", Pose(0));
        Assert.Equal("LandinggearDown", Pose(1));
        string? Pose(int layer) => ships.model!.aniBody!.StateOf(layer);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // the other screen hasn't got it yet
    public void A_ship_that_another_screen_had_comes_back_on_its_legs(bool isOnItsWay)
    {
        var stage = new Node("stage");
        if (isOnItsWay)
            ships.RemoveShip();
        ships.SetShip(11, -1, isOri: true, stage, null, isLanding: false);
        if (!isOnItsWay)
            Assert.Same(stage, ships.model!.Node.Parent);
        ships.SetShip(11);
        Settle();
        Assert.Same(ships.objectShip.tranAni, ships.model!.Node.Parent);
        Assert.True(ships.model.objLanding!.IsActive);
    }

    [Theory]
    [InlineData(11)]
    [InlineData(12)] // has no model
    [InlineData(99)] // is no ship
    public void The_caller_is_told_even_if_the_ship_cannot_be_loaded(int ship)
    {
        int told = 0;
        ships.SetShip(ship, -1, isOri: true, null, () => told++, isLanding: true);
        Settle();
        Assert.Equal(1, told);
    }

    [Fact]
    public void A_ship_without_a_model_leaves_the_one_before()
    {
        var before = ships.model;
        ships.SetShip(12);
        Settle();
        ships.SetShip(11);
        Settle();
        Assert.Same(before, ships.model);
    }

    [Fact]
    public void A_scene_that_ends_while_a_ship_is_on_its_way_to_another_screen_keeps_its_own()
    {
        var stage = new Node("stage");
        int told = 0;
        lobby.shipIntro.is_shipinfo_intro = true;
        ships.SetShip(11);
        ships.SetShip(13, -1, isOri: true, stage, () => told++, isLanding: false);
        lobby.shipIntro.Reset();
        Assert.Equal(0, told);
        Assert.Equal("tranAni", ships.model!.Node.Parent!.Name);
        Settle();
        Assert.Equal(1, told);
        Assert.Equal("Mite", ships.model!.str_name);
        Assert.Equal("stage", ships.model.Node.Parent!.Name);
    }

    [Theory]
    [InlineData("view", false)]
    [InlineData("view", true)]
    [InlineData("place", false)]
    [InlineData("place", true)]
    public void A_ship_that_a_screen_has_sent_away_is_seen_when_it_is_next_asked_for(string what, bool isOnItsWay)
    {
        lobby.shipIntro.is_shipinfo_intro = isOnItsWay;
        ships.SetShip(isOnItsWay ? 13 : 11, -1, isOri: true, new Node("stage"), null, isLanding: true);
        if (what == "view")
            ships.SetSubShipView();
        else
            ships.SetTransAni();
        Settle();
        Assert.False(ships.model!.IsShown);
        ships.TurnOnShipModel(true);
        ships.SetShip(11);
        Settle();
        Assert.True(ships.model!.IsShown);
        lobby.shipIntro.Reset();
        Assert.Same(ships.objectShip.tranAni, ships.model.Node.Parent);
    }

    [Fact]
    public void A_screen_that_lies_over_the_hall_takes_its_picture_and_leaves_the_ship_there()
    {
        lobby.UIBackReset();
        _ = lobby.BlurredHangar;
        Assert.True(ships.hangar.IsReady);
        Assert.True(ships.model!.IsShown);
        Assert.True(ships.cam.IsShown);
    }

    [Fact]
    public void Every_ship_fits_into_the_main_menu_and_the_hangar()
    {
        Tables["profilelobbyshiplist.json"] = Read("profilelobbyshiplist.json");
        PLAY_DATA.ins.dataProfileShip.Reload();
        var cut = new List<string>();
        foreach (
            string model in Read("ShipModelGroupData.csv").Split('\n').Skip(1).Select(static it => it.Split(',')[0])
        )
        {
            if (model.Length == 0)
                continue;
            PLAY_DATA.ins.dataShip.dic[1] = new()
            {
                id = 1,
                model = model,
                type_side = SideType.LightSide,
                Era_Type = 1,
            };
            ships.SetShip(1);
            Settle();
            Assert.Equal(model, ships.model!.str_name);
            ships.MoveLobby();
            // A column of icons covers the right edge down to 614.
            if (Seen().Any(static it => it.X is < 0 or > 720 || it is { X: > 616, Y: < 614 }))
                cut.Add($"{model} in the menu");
            ships.MoveHangar();
            if (Seen().Any(static it => it.X is < 0 or > 720 || it.Y is < 190 or > 592))
                cut.Add($"{model} on its page");
            ships.MoveMyInfoChange();
            // Its pilot stands above the ship, the choice of the side below it.
            if (Seen().Any(static it => it.X is < 0 or > 720 || it.Y is < 276 or > 790))
                cut.Add($"{model} as a flagship to choose");
            ships.MoveHangarParts(0);
            // Its name stands above them, the parts' tabs below.
            if (
                Places(ships.model.throttles.Select(static it => it.Node.Position))
                    .Any(static it => it.Y is < 224 or > 592)
            )
                cut.Add($"The engines of {model} among its parts");
        }
        Assert.Empty(cut);

        static string Read(string table) =>
            System.Text.Encoding.UTF8.GetString(PopupTest.content.Read($"tables/{table}")!);

        // All corners of the ship in the picture.
        IEnumerable<Vector2> Seen() =>
            Places(
                from shape in ships.model!.Node.GetAllBelow<MeshRenderer>()
                where shape is { IsFar: false, Mesh: not null } && shape.Node.IsShown
                from corner in shape.Mesh!.Vertices
                select shape.Node.ToWorld(corner.Position)
            );

        // Where points of the hall are seen, from the upper left.
        IEnumerable<Vector2> Places(IEnumerable<Vector3> points)
        {
            ships.ResetCurrent();
            ships.MoveCamera(0, Ease.Linear);
            ships.SetCamDistanceFov(0, Ease.Linear);
            return points.Select(ships.cam.ToScreen).Select(static it => new Vector2(it.X, Screen.Height - it.Y));
        }
    }

    [Fact]
    public void A_scene_ends_when_its_ship_is_taken_away()
    {
        lobby.shipIntro.is_shipinfo_intro = true;
        ships.SetShip(11);
        ships.RemoveShip();
        Assert.False(lobby.shipIntro.cam.IsShown);
        Assert.True(ships.cam.Enabled);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // by asking for one that is no ship
    public void A_ship_that_is_taken_away_on_its_way_never_comes(bool isUnknown)
    {
        ships.SetShip(13, -1, isOri: true, null, null, isLanding: true);
        if (isUnknown)
            ships.SetShip(99, -1, isOri: true, null, null, isLanding: true);
        else
            ships.RemoveShip();
        Settle();
        Assert.Null(ships.model);
    }

    [Fact]
    public void A_ship_that_went_with_another_screens_stage_comes_anew()
    {
        var stage = new Node("stage");
        ships.SetShip(11, -1, isOri: true, stage, null, isLanding: true);
        World.Destroy(stage);
        ships.SetShip(11);
        Settle();
        Assert.Equal("Tern", ships.model!.str_name);
        Assert.Equal("tranAni", ships.model.Node.Parent!.Name);
    }

    [Fact]
    public void Without_any_place_in_the_table_the_camera_has_one_of_its_own()
    {
        Tables["profilelobbyshiplist.json"] = "{}";
        PLAY_DATA.ins.dataProfileShip.Init();
        ships.ResetCurrent();
        ships.hangar.objRot.LocalEuler = new(80, 0, 0);
        ships.MoveLobby();
        ships.MoveCamera(0, Ease.Linear);
        Assert.Equal(30, ships.hangar.objRot.LocalEuler.X, 0.01f);
    }

    [Fact]
    public void The_last_ship_that_was_asked_for_stays()
    {
        ships.RemoveShip();
        ships.SetShip(11, -1, isOri: true, null, () => ships.SetShip(13), isLanding: true);
        ships.SetShip(11);
        Settle();
        Assert.Equal("Tern", ships.model!.str_name);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)] // by a popup
    public void A_new_level_runs_over_the_ship_once_when_it_is_seen(bool isHidden, bool isCovered)
    {
        NetworkManager.Screens.Subscribe(ScreenEvent.ShipLevelUp, lobby, ships.ShowNewLevel);
        ships.TurnOnShipModel(!isHidden || isCovered);
        var popup = new Node("popup").Add<Sheet>();
        popup.obj = popup.Node;
        if (isCovered)
            popup.Show();
        var effect = ships.model!.EffectLevelUp;
        foreach (int level in (int[])[2, 2])
            NetworkManager.ins.SetRewardData(
                new()
                {
                    Type = RewardType.ShipExp,
                    RecordID = "11",
                    Object = Json.Write(new P_ShipData { RecordID = "11", Level = level }),
                },
                false
            );
        Assert.Equal(!isHidden, effect.Enabled);
        popup.Hide();
        ships.TurnOnShipModel(true);
        Wait(0.5f);
        Assert.True(effect.Enabled);
        Wait(0.6f);
        Assert.False(effect.Enabled);
        ships.TurnOnShipModel(true);
        Assert.False(effect.Enabled);
    }

    [Theory]
    [InlineData(71, -1, 0)]
    [InlineData(70, 1, 0.25f)]
    [InlineData(50, 2, 0.5f)]
    [InlineData(31, 2, 0.5f)]
    [InlineData(15, 4, 1)]
    [InlineData(0, 4, 1)]
    public void A_ship_looks_as_hurt_as_it_is_until_it_is_taken_away(float hull, int level, float soot)
    {
        Tables["SystemValueData"] = """
            Id,Code,Value
            1,ShipHpWarning_01,70
            2,ShipHpWarning_02,50
            3,ShipHpWarning_03,30
            4,ShipHpWarning_04,15
            """;
        PLAY_DATA.ins.dataSystem.Init();
        var ship = ships.model!;
        ship.CheckDamageEffect(new AIR_DATA { hp = hull * 5, hpmax = 500 });
        Assert.Equal(level, ship.effectValue);
        Assert.Equal(soot, ship.Look.Damage);
        ship.ReturnDamageEffect();
        Assert.Equal(-1, ship.effectValue);
        Assert.Equal(0f, ship.Look.Damage);
    }

    [Fact]
    public void A_hit_lights_a_ship_up_for_a_moment_in_red_when_little_of_it_is_left()
    {
        Tables["SystemValueData"] = "Id,Code,Value\n1,BossPartsWarningPer_Red,50\n";
        PLAY_DATA.ins.dataSystem.Init();
        var hull = ships.model!.renderers[0].Values;
        var flash = ships.model.Get<ArcwingFXSimpleAdditive>()!;
        foreach (var (left, color) in ((float, Color)[])[(0.49f, new Color(1, 0, 0)), (0.5f, Color.White)])
        {
            flash.Hit(left);
            flash.Hit(0);
            Assert.Equal(color, hull.GetColor("_HitColor"));
            Assert.Equal(1, hull.GetFloat("_HIT"));
            // The flash ends even if other tweens of the ship are cancelled.
            Tween.Cancel(ships.model.Node);
            Wait(0.3f);
            Assert.Equal(0, hull.GetFloat("_HIT"));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_collection_shows_a_ship_on_its_own_ground(bool isInScene)
    {
        lobby.shipIntro.is_shipinfo_intro = isInScene;
        ships.SetShip(11);
        ships.MoveCollection();
        ships.SetShip(13, -1, isOri: true, null, null, isLanding: false);
        Settle();
        ships.SetShip(11);
        Settle();
        ships.SetShip(11);
        var hall = ships.hangar.cur!.obj;
        Assert.False(ships.cam.Enabled);
        Assert.False(hall.IsActive);
        ships.MoveLobby();
        ships.SetShip(11);
        Assert.True(ships.cam.Enabled);
        Assert.True(hall.IsActive);
    }

    [Fact]
    public void A_guilds_hangar_is_looked_at_as_a_whole_and_left_again()
    {
        ships.hangar.SetSide(SideType.LightSide, 3);
        Settle();
        Assert.Equal(-66, Depth);
        // The hall stays, whichever ship is shown in it.
        ships.SetShip(11);
        Assert.Equal(ClassicLobbyHangarObject.QuelType.GuildLight, ships.hangar.showQual);
        ships.hangar.UnLoadHangar(ClassicLobbyHangarObject.QuelType.GuildLight);
        ships.RefreshSide();
        Assert.Equal(-30, Depth);
        Assert.Equal(ClassicLobbyHangarObject.QuelType.ClassicLight, ships.hangar.showQual);
        ships.hangar.SetSide(SideType.LightSide, 3);
        Settle();
        Assert.Equal(ClassicLobbyHangarObject.QuelType.GuildLight, ships.hangar.showQual);
    }

    sealed class Sheet : UIPopupBase;

    /// <summary>The camera's distance on the ship's screen.</summary>
    float Depth
    {
        get
        {
            ships.MoveHangar();
            ships.MoveCamera(0, Ease.Linear);
            ships.SetCamDistanceFov(0, Ease.Linear);
            return ships.hangar.cam.Node.LocalPosition.Z;
        }
    }

    float Height => ships.model!.objAniLobby.LocalPosition.Y;

    void AddHall(string scene, string hall) =>
        Files[$"scenes/{scene}.xml"] = $"""<ClassicLobbyHangarObject name="hangar" QUEL="{hall}" active="false"/>""";

    static void Wait(float seconds) => Step((int)(seconds * 64));

    static void Settle()
    {
        for (int i = 0; i < 10; i++)
        {
            BackgroundJobs.Wait(TimeSpan.FromSeconds(10));
            Step();
        }
    }
}
