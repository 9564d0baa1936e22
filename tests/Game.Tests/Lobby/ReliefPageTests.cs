/*
 * Follows the player through the relief screen and its popups: sending ships, collecting gifts,
 * the end of a season, the facts of a planet and the sign on the menu. The tests put planets,
 * ships or seasons into the shared data, open a page or popup, and compare the message sent or the
 * texts shown. An answer from the server changes the user data, which the next check then reads.
 * Times hang on the fixed clock of the base class, and a test that needs a later moment replaces
 * it.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Squads, gifts and seasons of planets, as the player handles them.</summary>
public sealed class ReliefPageTests : ReliefPageTest
{
    [Fact]
    public void The_chosen_ships_fly_for_the_chosen_side()
    {
        // Neither ship is given a level here, and each counts as one level in the points: 18 + 1
        // for group 2 and 5 + 1 for group 1 make the 25 below.
        Hub.userData.ShipList["11"] = new() { RecordID = "11", GroupID = 1 };
        Hub.userData.ShipList["21"] = new() { RecordID = "21", GroupID = 2 };
        var screen = Page<UILobbyPlanetSupport>("relief/relief");
        var choice = screen.psShipSelect;
        choice.Show(Row(Moon), SideType.LightSide);
        choice.btnComplete.fncOnClick!(choice.btnComplete);
        Assert.Equal("SM_Planet_1ShipSelectSupport", Told);
        // The slots take the numbers of ships, but the message holds their groups, in the order of
        // the clicks: 21 and 11 become 2 and 1.
        choice.ClickSlot(21);
        choice.ClickSlot(11);
        Pass(1);
        // A ship of the third grade brings 18 points, one of the first 5, and each level one more.
        Assert.Equal("25", choice.txtPoint.Value);
        choice.btnComplete.fncOnClick!(choice.btnComplete);
        var sent = Sent<C2S_PlanetSupportStart>();
        Assert.Equal(Moon, sent.RecordID);
        Assert.Equal(SideType.LightSide, sent.Side);
        Assert.Equal([2, 1], sent.ShipGroupIDList);
    }

    /// <summary>
    /// The entry that the screen adds last must carry the planet's Id as its first argument, or the
    /// way back would not know which planet to show.
    /// </summary>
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
        // The third planet is known but has no gifts, so ToCollect leaves it out and the message
        // names two planets.
        foreach (var id in (string[])[Moon, Tide, "3"])
            Planets[id] = new() { RecordID = id, MiningStack = id == "3" ? 0 : 4 };
        var screen = Page<UILobbyPlanetSupport>("relief/relief");
        screen.Collect([]);
        Assert.Equal("", Told);
        screen.Collect(ReliefSeason.ToCollect());
        Assert.Equal([Moon, Tide], Sent<C2S_PlanetSupportReward>().RecordIDList);
        // The planets in the answer carry no gifts and take the place of the player's, so
        // ToCollect is empty afterwards. The rewards are added to money and crystals, and each row
        // of the list joins a planet with its own rewards.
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
        Assert.Equal(2400, Hub.userData.Money);
        Assert.Equal(7, Hub.userData.Cash);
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
        // The first argument holds what planets give, the second which side won each. Tide is in
        // both, so its row has Won; Moon is missing from the first and has none. The third planet
        // is in neither and falls back to SideType.All.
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
        Assert.Equal(SideType.DarkSide, rows[Moon].Side);
        Assert.Null(rows[Moon].Won);
        Assert.Equal(SideType.LightSide, rows[Tide].Side);
        Assert.NotNull(rows[Tide].Won);
        // Nobody has won the third planet.
        Assert.Equal(SideType.All, rows["3"].Side);
        Assert.Null(rows["3"].Won);
        // A lost planet shows what it would have given.
        Assert.Equal([(RewardType.Cash, 60)], rows[Moon].Rewards.Select(static it => (it.Type, it.Stack)));
    }

    [Fact]
    public void At_the_end_of_a_season_without_gifts_the_player_is_told_so()
    {
        var popup = Make<PlanetSupportPopupRewardLeague>("relief/season");
        popup.Show([], []);
        Assert.Equal("SM_Planet_SeasonLost", popup.txtDesc.Value);
    }

    /// <summary>
    /// The points saved at the start were 18 + 3 = 21, but the squad score is worked out from the
    /// ship as it is now, at level 10: 18 + 10 = 28. The filter keeps values made of digits and
    /// commas, which drops the times, and sorting by type gives the list a fixed order.
    /// </summary>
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
            BeginDate = Now.AddHours(-2),
            MiningBeginDate = Now,
            MiningEndDate = Now.AddHours(1),
        };
        var popup = Make<PlanetSupportPopupInfo>("relief/facts");
        popup.Show(Row(Moon));
        // The other facts are times.
        Assert.Equal(
            ["squadScore 28", "miningMaxStack 21", "contributionScore 1,200", "missionClearCount 3"],
            popup
                .states.Where(static it => it.txtValue.Value.All(static c => char.IsDigit(c) || c == ','))
                .OrderBy(static it => it.type)
                .Select(static it => $"{it.type} {it.txtValue.Value}")
        );
        Assert.False(popup.txtNobody.Node.IsActive);
    }

    [Fact]
    public void A_planet_without_the_players_ships_has_no_facts()
    {
        var popup = Make<PlanetSupportPopupInfo>("relief/facts");
        popup.Show(Row(Tide));
        Assert.All(popup.states, static it => Assert.Equal("-", it.txtValue.Value));
        Assert.True(popup.txtNobody.Node.IsActive);
    }

    /// <summary>
    /// Reading this has effects: it resets the local data and opens the page anew. The sign is made
    /// from the data as they are then, so a test has to set its planets and season first.
    /// </summary>
    bool MenuHasNews
    {
        get
        {
            Data.m_LocalData.Init();
            return Page<UILobbyPlanetSupport>("relief/relief").Sign.HasNews;
        }
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(12, true)]
    public void The_menu_tells_of_a_planet_that_can_hold_no_more_gifts(int gifts, bool hasNews)
    {
        Planets[Moon] = new() { RecordID = Moon, MiningStack = gifts };
        Assert.Equal(hasNews, MenuHasNews);
    }

    /// <summary>
    /// One of the two events comes in 5 seconds and the other in an hour, so each case shows that
    /// its own event is enough. With 11 gifts in store, the next one makes twelve and fills it.
    /// </summary>
    [Theory]
    [InlineData(11, 5, 3600)] // the last gift that the planet can hold
    [InlineData(0, 3600, 5)] // a mission
    public void The_menu_looks_again_as_soon_as_a_planet_calls(int gifts, int secondsToGift, int secondsToMission)
    {
        Planets[Moon] = new()
        {
            RecordID = Moon,
            MiningStack = gifts,
            MiningBeginDate = Now.AddHours(-1),
            MiningEndDate = Now.AddSeconds(secondsToGift),
            MissionList = [new() { RecordID = "1", StartTime = Now.AddSeconds(secondsToMission) }],
        };
        Data.m_LocalData.Init();
        // Otherwise the menu looks again when the minutes that it tells have changed.
        Data.m_PlanetSupportSystemData!.SeasonEndDate = Now.AddDays(1).AddSeconds(50);
        var page = Page<UILobbyPlanetSupport>("relief/relief");
        // This sign is kept from before the clock moves. Its Until must not lie after the event,
        // or the menu would go on showing the old sign; a sign read afterwards has the news.
        var sign = page.Sign;
        Assert.False(sign.HasNews);
        var later = Now.AddSeconds(5);
        Hub.Clock = () => later;
        Assert.True(sign.Until <= later);
        Assert.True(page.Sign.HasNews);
    }

    [Fact]
    public void The_menu_tells_of_a_season_that_has_ended()
    {
        Data.m_PlanetSupportSystemData!.SeasonEndDate = Now.AddDays(-1);
        Assert.True(MenuHasNews);
    }

    [Fact]
    public void The_menu_tells_of_a_new_season()
    {
        Hub.userData.PlanetSupportData.SeasonNO = 2;
        Assert.True(MenuHasNews);
    }

    /// <summary>Opens the page of a planet for which the two sides have earned points.</summary>
    PlanetSupportPlanetInfo ShowPlanet(int light, int dark)
    {
        Lobby.space = new Node("space").Add<LobbySpaceControl>();
        Planets[Moon] = new()
        {
            RecordID = Moon,
            Side = SideType.LightSide,
            Point = 117,
            MiningStack = 4,
            MiningBeginDate = Now,
            MiningEndDate = Now.AddHours(1),
        };
        // The player's own points and gifts stand in the user data, the points of both sides in
        // the global data. The page shows both, so both are filled before Show.
        Hub.dataGlobal[Moon] = new()
        {
            RecordID = Moon,
            LightSidePoint = light,
            DarkSidePoint = dark,
        };
        var page = Page<UILobbyPlanetSupport>("relief/relief").psPlanetInfo;
        page.Show(Row(Moon));
        return page;
    }

    /// <summary>
    /// The slider shows the light side's part of all points: 300 of 300 + 100 is 0.75. With equal
    /// points neither mark is lit.
    /// </summary>
    [Theory]
    [InlineData(300, 100, 0.75f)]
    [InlineData(100, 300, 0.25f)]
    [InlineData(200, 200, 0.5f)]
    public void A_planet_shows_which_side_does_more_for_it(int light, int dark, float share)
    {
        var page = ShowPlanet(light, dark);
        Assert.Equal(light > dark, page.objMarkLight.IsActive);
        Assert.Equal(dark > light, page.objMarkDark.IsActive);
        Assert.Equal(share, page.sliderLight.Value);
    }

    [Fact]
    public void The_gifts_that_wait_on_a_planet_can_be_taken_there()
    {
        var page = ShowPlanet(light: 300, dark: 100);
        Assert.Equal("4", page.txtCount.Value);
        Assert.Equal("/12", page.txtCountMax.Value);
        Assert.Equal("130%", page.txtPer.Value);
        // Both answers are empty, and the gifts of the first planet outlast them: the click still
        // finds something to take.
        Answer(new S2C_PlanetSupportRefresh());
        Answer(new S2C_PlanetSupportGlobalData());
        page.ClickTake();
        Assert.Equal([Moon], Sent<C2S_PlanetSupportReward>().RecordIDList);
    }

    [Fact]
    public void All_planets_are_listed_with_their_gifts_or_with_why_there_are_none()
    {
        // At level 16 the last planet is still locked. The first is full at 12, and the two
        // between are open but have nobody there, so each branch of the choice below is met.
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
