using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Missions, squads and gifts of planets, as the player handles them.</summary>
public sealed class ReliefPageTests : PageTest
{
    const string Moon = "1";
    const string Tide = "2";

    DateTime now = new(2030, 5, 3, 12, 0, 0, DateTimeKind.Utc);

    public ReliefPageTests()
        : base(FourShips)
    {
        Hub.Clock = () => now;
        Data.m_PlanetSupportSystemData = new() { SeasonNO = 3, SeasonEndDate = now.AddDays(2) };
        Hub.userData.PlanetSupportData = new() { SeasonNO = 3 };
        Lobby.uiRewardPopup = Make<UIRewardPopup>("popup/reward");
    }

    static OrderedDictionary<string, P_PlanetSupportData.PlanetData> Planets =>
        NetworkManager.ins.userData.PlanetSupportData.PlanetList;

    static PLANET_SUPPORT_DATA Row(string planet) => Data.dataPlanetSupport.dic[Utility.ToId(planet)];

    ReliefMission Mission(int id, bool isStarted = false, int begunBefore = 0) =>
        new(
            Data.dataPlanetSupportMission.dic[id],
            new()
            {
                RecordID = $"{id}",
                Started = isStarted,
                StartTime = now.AddSeconds(-begunBefore),
            }
        );

    void Own(string thing, int count) =>
        Hub.userData.ItemList["1"] = new()
        {
            ItemID = "1",
            RecordID = thing,
            Stack = count,
        };

    [Theory]
    [InlineData(4, false)]
    [InlineData(5, true)]
    public void A_planet_gets_the_things_that_it_asks_for_once_there_are_enough(int owned, bool isSent)
    {
        Own("3101", owned);
        var popup = Make<UILobbyPlanetSupportPopup>("relief/mission");
        popup.Show(Mission(102));
        Assert.Equal(($"{owned}/5", isSent), (popup.txtMissionItemCnt.Value, popup.btnMissionOK.btn.IsInteractable));
        if (!isSent)
            return;
        popup.ClickMissionStart();
        var sent = Sent<C2S_PlanetSupportMissionItem>();
        Assert.Equal(
            (Moon, "102", "3101", 5),
            (sent.RecordID, sent.MissionRecordID, sent.ItemRecordID, sent.ItemStack)
        );
    }

    [Theory]
    // A mission of half an hour, which ten crystals finish at once.
    [InlineData(false, 0, "start now")]
    [InlineData(true, 1799, "now")]
    [InlineData(true, 1801, "collect")]
    public void A_mission_that_takes_time_is_begun_bought_off_or_done(bool isStarted, int begunBefore, string offers)
    {
        Hub.userData.Cash = 10;
        var popup = Make<UILobbyPlanetSupportPopup>("relief/mission");
        popup.Show(Mission(101, isStarted, begunBefore));
        string[] shown =
        [
            popup.btnMissionOK.Node.IsActive ? "start" : "",
            popup.btnMissionNow.Node.IsActive ? "now" : "",
            popup.btnMissionReward.Node.IsActive ? "collect" : "",
        ];
        Assert.Equal(offers, string.Join(' ', shown.Where(static it => it != "")));
        if (offers == "collect")
            popup.ClickMissionReward();
        else
            popup.ClickMissionNow();
        var sent = Sent<C2S_PlanetSupportMissionReward>();
        Assert.Equal((Moon, "101", offers != "collect"), (sent.RecordID, sent.MissionRecordID, sent.Cost));
    }

    [Fact]
    public void Whoever_lacks_crystals_pays_for_no_mission()
    {
        Lobby.uiCharge = Make<UILobbyCharge>("charge/charge");
        Hub.userData.Cash = 9;
        var mission = Make<UILobbyPlanetSupportPopup>("relief/mission");
        mission.Show(Mission(101));
        mission.ClickMissionNow();
        var wait = Make<PlanetSupportPopupMissionCool>("relief/mission-wait");
        wait.Show(Mission(101, begunBefore: -600));
        wait.ClickMissionCoolReset();
        Step();
        Assert.Empty(Server.Got);
        Hub.userData.Cash = 10;
        wait.Show(Mission(101, begunBefore: -600));
        wait.ClickMissionCoolReset();
        Assert.Equal("101", Sent<C2S_PlanetSupportMissionInitCoolTime>().MissionRecordID);
    }

    [Fact]
    public void The_chosen_ships_fly_for_the_chosen_side()
    {
        foreach (var id in (string[])["11", "21"])
            Hub.userData.ShipList[id] = new() { RecordID = id, GroupID = id[0] - '0' };
        var screen = Page<UILobbyPlanetSupport>("relief/relief");
        var choice = screen.psShipSelect;
        choice.Show(Row(Moon), SideType.LightSide);
        choice.btnComplete.fncOnClick!(choice.btnComplete);
        Assert.Equal("SM_Planet_1ShipSelectSupport", Told);
        choice.ClickSlot(21);
        choice.ClickSlot(11);
        Pass(1);
        // A ship of the third grade brings 18 points, one of the first 5, and each level one more.
        Assert.Equal("25", choice.txtPoint.Value);
        choice.btnComplete.fncOnClick!(choice.btnComplete);
        var sent = Sent<C2S_PlanetSupportStart>();
        Assert.Equal((Moon, SideType.LightSide), (sent.RecordID, sent.Side));
        Assert.Equal([2, 1], sent.ShipGroupIDList);
    }

    [Fact]
    public void The_way_back_to_the_choice_of_ships_leads_to_its_planet()
    {
        var screen = Page<UILobbyPlanetSupport>("relief/relief");
        screen.ShowShips(Row(Tide), SideType.LightSide);
        screen.BackAddBeforeWindow();
        Assert.Equal(Row(Tide).Id, Data.m_BeforWindowList[^1].args[0]);
    }

    [Fact]
    public void Gifts_of_all_planets_are_listed_and_leave_their_planets()
    {
        foreach (var id in (string[])[Moon, Tide, "3"])
            Planets[id] = new() { RecordID = id, MiningStack = id == "3" ? 0 : 4 };
        var screen = Page<UILobbyPlanetSupport>("relief/relief");
        screen.Collect([]);
        Assert.Equal("", Told);
        screen.Collect(ReliefSeason.ToCollect());
        Assert.Equal([Moon, Tide], Sent<C2S_PlanetSupportReward>().RecordIDList);
        Answer(
            new S2C_PlanetSupportReward
            {
                PlanetList = [new() { RecordID = Moon }, new() { RecordID = Tide }],
                RewardedList =
                {
                    [Moon] =
                    [
                        new()
                        {
                            Type = RewardType.Money,
                            Object = "2400",
                            Stack = 2400,
                        },
                    ],
                    [Tide] =
                    [
                        new()
                        {
                            Type = RewardType.Cash,
                            Object = "7",
                            Stack = 7,
                        },
                    ],
                },
            }
        );
        Assert.Equal((2400, 7), (Hub.userData.Money, Hub.userData.Cash));
        Assert.Empty(ReliefSeason.ToCollect());
        Assert.Equal(
            [(Moon, 2400), (Tide, 7)],
            Rows<PlanetSupportRewardAllItemData>(screen.rewardAll.grid)
                .Select(static it => (it.pPlanetData.RecordID, it.rewardedDatas.Single().Stack))
        );
    }

    [Fact]
    public void At_the_end_of_a_season_the_planets_of_the_own_side_give_what_they_have_promised()
    {
        var popup = Make<PlanetSupportPopupRewardLeague>("relief/season");
        popup.Show(
            new() { [Tide] = [P_RewardData.Of(RewardType.Cash, 0, 60)] },
            new()
            {
                [Moon] = new() { RecordID = Moon, Side = SideType.DarkSide },
                [Tide] = new() { RecordID = Tide, Side = SideType.LightSide },
            }
        );
        Assert.Equal("SM_Planet_SeasonDesc", popup.txtDesc.Value);
        var rows = Rows<UIPlanetSupportPopupRewardItemData>(popup.grid).ToDictionary(static it => it.tData.RecordID);
        Assert.Equal((SideType.DarkSide, false), (rows[Moon].Side, rows[Moon].Won is not null));
        Assert.Equal((SideType.LightSide, true), (rows[Tide].Side, rows[Tide].Won is not null));
        Assert.Equal((SideType.All, false), (rows["3"].Side, rows["3"].Won is not null));
        // A lost planet shows what it would have given.
        Assert.Equal([(RewardType.Cash, 60)], rows[Moon].Rewards.Select(static it => (it.Type, it.Stack)));
        popup.Show([], []);
        Assert.Equal("SM_Planet_SeasonLost", popup.txtDesc.Value);
    }

    [Fact]
    public void The_facts_of_a_planet_tell_the_players_own_part()
    {
        // The ship was on its third level when it was sent.
        Hub.userData.ShipList["21"] = new()
        {
            RecordID = "21",
            GroupID = 2,
            Level = 10,
        };
        Planets[Moon] = new()
        {
            RecordID = Moon,
            Side = SideType.LightSide,
            ShipGroupIDList = [2],
            Point = 21,
            TotalStack = 21,
            Contribute = 1200,
            MissionClear = 3,
            BeginDate = now.AddHours(-2),
            MiningBeginDate = now,
            MiningEndDate = now.AddHours(1),
        };
        var popup = Make<PlanetSupportPopupInfo>("relief/facts");
        popup.Show(Row(Moon));
        Assert.Equal(
            "squadScore 28, miningMaxStack 21, contributionScore 1,200, missionClearCount 3",
            string.Join(
                ", ",
                popup
                    .states.Where(static it => it.txtValue.Value.All(static c => char.IsDigit(c) || c == ','))
                    .OrderBy(static it => it.type)
                    .Select(static it => $"{it.type} {it.txtValue.Value}")
            )
        );
        Assert.False(popup.txtNobody.Node.IsActive);
        popup.Show(Row(Tide));
        Assert.All(popup.states, static it => Assert.Equal("-", it.txtValue.Value));
        Assert.True(popup.txtNobody.Node.IsActive);
    }

    [Theory]
    // The cases give the account's season, the gifts that wait of twelve, and the days until the season ends.
    [InlineData(3, 0, 2, false)]
    [InlineData(3, 12, 2, true)]
    [InlineData(2, 0, 2, true)]
    [InlineData(3, 0, -1, true)]
    public void The_menu_tells_of_full_planets_and_of_a_season_that_is_over(
        int season,
        int gifts,
        int days,
        bool hasNews
    )
    {
        Data.m_LocalData.Init();
        Hub.userData.PlanetSupportData.SeasonNO = season;
        Planets[Moon] = new() { RecordID = Moon, MiningStack = gifts };
        Data.m_PlanetSupportSystemData!.SeasonEndDate = now.AddDays(days);
        Assert.Equal(hasNews, Page<UILobbyPlanetSupport>("relief/relief").Sign.HasNews);
    }

    [Theory]
    [InlineData(300, 100, true, false, 0.75f)]
    [InlineData(100, 300, false, true, 0.25f)]
    [InlineData(200, 200, false, false, 0.5f)]
    public void A_planet_shows_which_side_does_more_for_it_and_what_waits_there(
        int light,
        int dark,
        bool leadsLight,
        bool leadsDark,
        float share
    )
    {
        Lobby.space = new Node("space").Add<LobbySpaceControl>();
        Planets[Moon] = new()
        {
            RecordID = Moon,
            Side = SideType.LightSide,
            Point = 117,
            MiningStack = 4,
            MiningBeginDate = now,
            MiningEndDate = now.AddHours(1),
        };
        Hub.dataGlobal[Moon] = new()
        {
            RecordID = Moon,
            LightSidePoint = light,
            DarkSidePoint = dark,
        };
        var page = Page<UILobbyPlanetSupport>("relief/relief").psPlanetInfo;
        page.Show(Row(Moon));
        Assert.Equal(
            (leadsLight, leadsDark, share),
            (page.objMarkLight.IsActive, page.objMarkDark.IsActive, page.sliderLight.Value)
        );
        Assert.Equal(("4", "/12", "130%"), (page.txtCount.Value, page.txtCountMax.Value, page.txtPer.Value));
        Answer(new S2C_PlanetSupportRefresh());
        Answer(new S2C_PlanetSupportGlobalData());
        page.ClickTake();
        Assert.Equal([Moon], Sent<C2S_PlanetSupportReward>().RecordIDList);
    }

    [Fact]
    public void All_planets_are_listed_with_their_gifts_or_with_why_there_are_none()
    {
        Hub.userData.Level = 16;
        Planets[Moon] = new() { RecordID = Moon, MiningStack = 12 };
        var rows = Data
            .dataPlanetSupport.dic.Values.Select(static it =>
            {
                var row = Template.Make<PlanetSupportPopupListItem>("relief/list-planet");
                row.UpdateData(new UIPlanetSupportPopupListItemData(it, isNew: false));
                return row.objUnlock.IsActive ? row.txtCount.Value
                    : row.objLock.IsActive ? "closed"
                    : row.txtWhy.Value;
            })
            .ToList();
        Assert.Equal(["12/12", "SM_Planet_Nobody", "SM_Planet_Nobody", "closed"], rows);
    }
}
