using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Guides in the real lobby, with the server that knows which ones a player has seen.</summary>
public sealed class GuideTests : SceneTest
{
    public GuideTests()
    {
        // The guides' scripts lie beside the tables.
        Tables.dataTutorial.Reload();
        Prepare(static context => (context.Data.Name, context.Data.AttendList) = ("Ada", []));
    }

    [Fact]
    public void A_guide_that_was_cut_off_begins_again_and_one_that_was_skipped_does_not()
    {
        Enter();
        Assert.Equal((true, First), (Guides.m_IsUITutorial, Guides.m_TutoID));
        // The game was ended in the midst of the guide.
        RestartServer();
        Enter();
        Assert.Equal((true, First), (Guides.m_IsUITutorial, Guides.m_TutoID));

        Screen.ShowSkipTutorial();
        Screen.m_BtnPopupOk.fncOnClick!(Screen.m_BtnPopupOk);
        Settle();
        Assert.False(Guides.m_IsUITutorial);
        RestartServer();
        Enter();
        Assert.Equal((false, true), (Guides.m_IsUITutorial, Hub.userData.Tutorial.Contains(First)));
    }

    [Fact]
    public void A_gift_of_the_day_that_cannot_be_had_holds_up_no_guide()
    {
        LogIn();
        // The server knows nothing of it.
        Hub.userData.AttendList["1"] = new() { RecordID = "1", RewardRecordID = "1" };
        Scenes.Open(PLAY_DATA.SCENE_LOBBY);
        Settle();
        var gifts = Service<UIAttendRewardPupup>.Found!;
        Fly(1);
        Settle();
        Assert.True(gifts.IsOpen);
        LobbyManager.ins.popup.Hide();
        gifts.OnClickConFirm();
        Fly(1);
        Assert.Equal((true, First), (Guides.m_IsUITutorial, Guides.m_TutoID));
    }

    [Fact]
    public void A_guide_repeats_the_step_that_the_server_has_refused()
    {
        Enter();
        Hub.SendStep(new C2S_ReadMail { MailID = "none" }, (S2C_ReadMail _) => { });
        Settle();
        Assert.True(LobbyManager.ins.popup.IsOpen);
        Assert.Equal((true, true, First), (Guides.m_IsUITutorial, Guides.m_IsTutorial, Guides.m_TutoID));
        Assert.True(Screen.m_TutoClickRect.m_Obj.IsShown);
    }

    /// <summary>
    /// The popup that offers a present closes with the press, and the guide has to open it again. If the server refuses twice,
    /// the guide comes again after the next login.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_present_that_the_server_has_refused_can_still_be_taken(int refusals)
    {
        LeaveOnly(Fuel, static context => (context.Data.Level, context.Data.PlayToken) = (4, 0));
        Enter();
        Begin();
        for (int i = 0; i < refusals; i++)
        {
            Press();
            Server.IsRefusing = true;
            Press();
            Server.IsRefusing = false;
            LobbyManager.ins.popup.Hide();
        }
        if (refusals > 1)
        {
            Assert.DoesNotContain(Fuel, Hub.userData.Tutorial);
            Guides.StartTutorial(TUTORIAL_DATA_LIST.TutorialStartPage.Lobby);
            Assert.Equal((false, false), (Guides.m_IsUITutorial, Guides.IsTutorial));
            NetworkManager.Screens.Publish(ScreenEvent.LogOut);
            Enter();
            Begin();
        }
        Press();
        Press();
        // Some fuel may have come back by itself.
        Assert.Equal((false, true), (Guides.m_IsUITutorial, Hub.userData.PlayToken >= 30));

        static void Begin()
        {
            // A present of the main menu comes first.
            UIPopupBase.HideAll();
            Guides.StartTutorial(TUTORIAL_DATA_LIST.TutorialStartPage.Lobby);
            Assert.Equal(Fuel, Guides.m_TutoID);
            Screen.m_BtnBack.fncOnClick!(Screen.m_BtnBack);
        }
    }

    /// <summary>A guide is only noted as seen once the player has its present.</summary>
    [Theory]
    [InlineData(Fuel)]
    [InlineData(Hangar)]
    [InlineData(Case)]
    [InlineData(Errand)]
    public void A_guide_gives_its_present_also_when_the_player_has_no_room_for_it(int guide)
    {
        LeaveOnly(
            guide,
            static context =>
            {
                context.Data.Level = 4;
                context.Data.InventorySlot = 0;
                context.Data.PlayToken = int.MaxValue;
                foreach (var ship in context.Data.ShipList.Values)
                    Shipyard.Train(ship, int.MaxValue);
            }
        );
        Enter();
        UIPopupBase.HideAll();
        Guides.StartTutorial(TUTORIAL_DATA_LIST.TutorialStartPage.Lobby);
        for (int presses = 0; presses < 10 && Guides.m_IsUITutorial; presses++)
        {
            Press();
            Fly(3);
        }
        Assert.Equal((false, true), (Guides.m_IsUITutorial, Hub.userData.Tutorial.Contains(guide)));
    }

    /// <summary>Things that a guide has lent become the player's own once. The second time the usual rules hold.</summary>
    [Fact]
    public void A_guide_pays_once()
    {
        Prepare(context =>
        {
            context.Data.Level = 12;
            context.Data.Cash = 0;
            var ship = context.Data.ShipList.Values.First();
            ShipAnswers.Rename(context, ship, Tables.dataShip.GetGrupGradeData(ship.GroupID, 2)!);
        });
        LogIn();
        var fitted = new C2S_EquipBoostCard
        {
            RecordID = Hub.userData.ShipList.Keys.First(),
            ItemID = IPractice.FirstCard,
            Equip = true,
        };
        (int Guide, object Request)[] steps =
        [
            (2, new C2S_ChargePlayToken()),
            (
                4,
                new C2S_ShipExpUp
                {
                    RecordID = fitted.RecordID,
                    ItemRecordID = $"{ITEM_DATA_LIST.GuideLog}",
                    Stack = 1,
                }
            ),
            (11, fitted),
            (150, new C2S_ScoutReward { RecordID = $"{ScoutCrew.GuideErrand}" }),
        ];
        foreach (var (guide, request) in steps)
        {
            Assert.NotNull(Step(guide, request));
            Assert.Null(Step(guide, request));
        }
        // The errand counts like all others.
        Assert.Equal(1, Hub.userData.GameRecordList[0]);
        // Another guide doesn't pay for it either, as it pays for something else.
        Assert.Null(Step(guide: 12, fitted));
        Assert.Null(Step(guide: 7777, new C2S_ChargeMoney()));

        S2C_Tutorial? Step(int guide, object request) =>
            Ask<S2C_Tutorial>(
                new C2S_Tutorial
                {
                    ID = guide,
                    Protocol = request.GetType().Name,
                    Json = Json.Write(request),
                }
            );
    }

    /// <summary>
    /// The first case holds the ship that a new squad misses. Players whose guide ended before it get that ship too.
    /// </summary>
    /// <param name="skips">Whether the player left the guide; null if it wasn't over.</param>
    [Theory]
    [InlineData(null)]
    [InlineData(false)]
    [InlineData(true)]
    public void The_first_case_brings_a_whole_ship_once(bool? skips)
    {
        LogIn();
        int ships = Hub.userData.ShipList.Count;
        if (skips is { } isSkip)
        {
            Assert.NotNull(Ask<S2C_Tutorial>(new C2S_Tutorial { ID = 12, IsSkip = isSkip }));
            // The letter waits for a player who stays away for months.
            Server.Clock = static () => Now.AddDays(100);
            LogIn();
            var letter = Ask<S2C_MailList>(new C2S_MailList())!
                .MailList.Single(static it => it.RewardList.Exists(static gift => gift.Type == RewardType.Ship));
            // The goods that the letter names.
            Assert.Equal($"{Ids.GuidesCase}", letter.Extra);
            Assert.NotNull(Ask<S2C_RewardMail>(new C2S_RewardMail { MailID = letter.MailID }));
        }
        var present = new C2S_BuyShop { RecordID = $"{Ids.GuidesCase}", Count = 1 };
        Assert.Equal(skips.HasValue, Ask<S2C_BuyShop>(present) is null);
        Assert.Null(Ask<S2C_BuyShop>(present));
        RestartServer();
        LogIn();
        Assert.Equal(ships + 1, Hub.userData.ShipList.Count);
    }

    [Fact]
    public void The_request_in_a_step_of_a_guide_also_returns_final_totals()
    {
        Prepare(static context => context.Give(RewardType.Item, Ids.MaterialBox, 10));
        LogIn();
        var wrapped = Ask<S2C_Tutorial>(
            new C2S_Tutorial
            {
                ID = 1,
                Protocol = nameof(C2S_UseItem),
                Json = Json.Write(
                    new C2S_UseItem { UseItemList = new() { [$"{Ids.MaterialBox}"] = new() { Stack = 10 } } }
                ),
            }
        )!;
        var rewards = Json.Read<S2C_UseItem>(wrapped.Json!).RewardedList.GroupBy(static it => it.RecordID);
        Assert.All(rewards, static it => Assert.Single(it.Select(static one => one.Object).Distinct()));
    }

    [Fact]
    public void A_ship_trained_in_a_guide_has_its_new_power_at_once()
    {
        LogIn();
        var ship = Hub.userData.ShipList.Values.First();
        var log = new C2S_ShipExpUp
        {
            RecordID = ship.RecordID,
            ItemRecordID = $"{ITEM_DATA_LIST.GuideLog}",
            Stack = 1,
        };
        var step = new C2S_Tutorial
        {
            ID = 4,
            Protocol = nameof(C2S_ShipExpUp),
            Json = Json.Write(log),
        };
        var raised = Json.Read<S2C_ShipExpUp>(Ask<S2C_Tutorial>(step)!.Json!).ShipData!;
        Assert.True(raised.AP > ship.AP);
    }

    /// <summary>Both sides have a pilot who leads the player home after the first flight.</summary>
    [Theory]
    [InlineData(SideType.LightSide, "111001", 5)]
    [InlineData(SideType.DarkSide, "121001", 6)]
    public void After_the_first_victory_a_guide_leads_to_the_hangar(SideType side, string flown, int guide)
    {
        Prepare(context =>
        {
            context.Data.Tutorial = [First, 2, 12];
            context.Data.StageGroupStateList[flown[..3]] = new() { LastStageRecordID = flown };
        });
        Enter();
        Assert.False(Guides.m_IsUITutorial);
        LobbyManager.ins.Find<UILobbyStage>()!.ShowStage(1, side);
        // The guide waits for the stages, which the server knows.
        Settle();
        Assert.Equal(guide, Guides.m_TutoID);
    }

    /// <summary>The lobby opens with the stages then, and the hangar's guide waits in the hangar.</summary>
    [Fact]
    public void After_a_flight_a_guide_waits_until_its_own_screen_is_opened()
    {
        Prepare(static context =>
        {
            context.Data.Tutorial = [First, 5];
            context.Data.StageGroupStateList["111"] = new() { LastStageRecordID = $"{Ids.FirstStage}" };
        });
        LogIn();
        Tables.Begin(new() { Mode = PLAY_DATA.PLAYMODE.CAMPAIGN, Stage = Tables.dataStage.dic[Ids.FirstStage] });
        OpenLobby();
        Assert.True(LobbyManager.ins.Find<UILobbyStage>()!.IsOpen);
        LobbyManager.ins.uiTop.OnClickHome();
        Settle();
        Fly(1);
        Assert.Equal((true, 0), (LobbyManager.ins.uiLobby.obj.IsActive, Guides.m_TutoID));
        LobbyManager.ins.Find<UILobbyShipsInfo>()!.Show();
        Settle();
        Assert.Equal(Hangar, Guides.m_TutoID);
    }

    /// <summary>New players aren't told everything at once, but they are told all of it in the first chapter.</summary>
    [Fact]
    public void Each_of_the_first_flights_brings_one_guide_at_most()
    {
        // Where a player comes by between two flights, whatever he is up to.
        TUTORIAL_DATA_LIST.TutorialStartPage[] way =
        [
            TUTORIAL_DATA_LIST.TutorialStartPage.FreePlayStage_L,
            TUTORIAL_DATA_LIST.TutorialStartPage.Lobby,
            TUTORIAL_DATA_LIST.TutorialStartPage.ShipSelect,
        ];
        Prepare(static context => context.Data.Tutorial = [First]);
        Enter();
        var (account, experience) = (Hub.userData, 0);
        foreach (var flight in Tables.dataStage.dicGroup[111])
        {
            account.StageGroupStateList["111"] = new() { LastStageRecordID = $"{flight.Id}" };
            experience += flight.Reward_Account_Exp;
            for (int need; experience >= (need = Tables.lvAccount.dic[account.Level].NeedExp); account.Level++)
                experience -= need;
            int before = account.Tutorial.Count;
            foreach (var page in way)
                for (Guides.StartTutorial(page); Guides.m_TutoID != 0; Guides.StartTutorial(page))
                {
                    account.Tutorial.Add(Guides.m_TutoID);
                    Guides.Hide();
                }
            Assert.True(account.Tutorial.Count <= before + 1, $"Several guides follow flight {flight.Id}.");
        }
        Assert.DoesNotContain(
            Tables.dataTutorial.dic.Values,
            it => way.Contains(it.startPage) && !account.Tutorial.Contains(it.id)
        );
    }

    [Fact]
    public void Pages_inside_a_screen_have_guides_of_their_own()
    {
        const int any = 8;
        Prepare(context =>
        {
            context.Data.Level = 20;
            context.Give(RewardType.Money, 0, 100_000);
            context.Data.Tutorial = [.. Tables.dataTutorial.dic.Keys.Where(static it => it != any)];
        });
        Enter();
        Ask<S2C_GuildCreate>(new C2S_GuildCreate { Name = "Sea Gulls", Side = SideType.LightSide });
        Hub.SendGuild();
        Settle();
        var guild = LobbyManager.ins.Find<UILobbyGuild>()!;
        var relief = LobbyManager.ins.Find<UILobbyPlanetSupport>()!;
        Check(
            TUTORIAL_DATA_LIST.TutorialStartPage.Guild_Mission,
            guild.Show,
            () => guild.ShowContent(UILobbyGuild.GuildContent.Quest)
        );
        guild.Hide();
        Check(
            TUTORIAL_DATA_LIST.TutorialStartPage.PlanetSupport_ShipSelect,
            relief.Show,
            () => relief.ShowShips(Tables.dataPlanetSupport.dic.GetAt(0).Value, SideType.LightSide)
        );

        void Check(TUTORIAL_DATA_LIST.TutorialStartPage page, Action screen, Action inside)
        {
            Tables.dataTutorial.m_DicStartPage[page] = [any];
            Live(screen);
            Assert.Equal(0, Guides.m_TutoID);
            Live(inside);
            Assert.Equal(any, Guides.m_TutoID);
            Guides.Hide();
        }

        static void Live(Action act)
        {
            act();
            Settle();
            Fly(2);
            Settle();
        }
    }

    /// <summary>A player who can't pay is told once that crystals buy credits, and gets some as a present.</summary>
    [Fact]
    public void Players_short_of_credits_learn_where_more_come_from()
    {
        LeaveOnly(Credits, static context => context.Data.Money = 0);
        Enter();
        long crystals = Hub.userData.Cash;
        Assert.False(Guides.m_IsUITutorial);
        // The first time the server refuses.
        foreach (int given in (int[])[0, 5000])
        {
            Purchase.OfferMore(RewardType.Money);
            Assert.Equal(Credits, Guides.m_TutoID);
            Fly(0.5f);
            Server.IsRefusing = given == 0;
            Press();
            Server.IsRefusing = false;
            LobbyManager.ins.popup.Hide();
            Assert.Equal((false, given, crystals), (Guides.m_IsUITutorial, Hub.userData.Money, Hub.userData.Cash));
        }

        Purchase.OfferMore(RewardType.Money);
        Assert.False(Guides.m_IsUITutorial);
        Assert.Equal("20", LobbyManager.ins.uiCharge.uiLobbyStagePopup.price.txtPrice.Value);
    }

    /// <summary>The guide pays for its offer until the server knows that it was skipped, and not afterwards.</summary>
    [Fact]
    public void Players_who_skip_a_guide_do_not_buy_what_it_has_offered()
    {
        LeaveOnly(Credits, static context => (context.Data.Money, context.Data.Cash) = (0, 500));
        Enter();
        Purchase.OfferMore(RewardType.Money);
        Screen.ShowSkipTutorial();
        Screen.m_BtnPopupOk.fncOnClick!(Screen.m_BtnPopupOk);
        Screen.m_TutoClickBtn.fncOnClick!(Screen.m_TutoClickBtn);
        Settle();
        Assert.Equal((false, 0, 500), (Guides.m_IsUITutorial, Hub.userData.Money, Hub.userData.Cash));
    }

    [Fact]
    public void A_logout_during_a_guide_leaves_nothing_of_it_to_the_next_player()
    {
        Enter();
        Guides.SetTutoBoostCardDatas();
        NetworkManager.Screens.Publish(ScreenEvent.LogOut);
        Assert.Equal((false, false, 0), (Guides.m_IsUITutorial, Guides.m_IsTutorial, Guides.m_TutoID));
        // The lobby still stands for a moment, and may begin another one.
        Guides.StartTutorial(TUTORIAL_DATA_LIST.TutorialStartPage.Lobby);
        LogIn();
        OpenLobby();
        Assert.DoesNotContain(IPractice.FirstCard, Hub.userData.BoostCardList.Keys);
        Assert.Equal((true, First), (Screen.m_Obj.IsShown, Guides.m_TutoID));
    }

    /// <summary>
    /// Whatever screen is open and whatever is missing there: presses alone lead through every script that the game has.
    /// </summary>
    [Fact]
    public void Every_guide_can_be_pressed_through()
    {
        Enter();
        foreach (var (guide, script) in Tables.dataTutorial.m_DicTutorial)
        {
            Guides.Hide();
            LobbyManager.ins.uiTop.MoveLobbyMain();
            Settle();
            Guides.Hide();
            Guides.SetTestTutorial(script);
            for (int presses = 0; Screen.m_Obj.IsShown; presses++)
            {
                Assert.True(presses < 40, $"{Tables.dataTutorial.dic[guide].tutorialFile} doesn't end.");
                UIPopupBase.HideAll();
                var pressed = Screen.m_TutoClickRect.m_Obj.IsShown ? Screen.m_TutoClickBtn : Screen.m_BtnBack;
                pressed.fncOnClick!(pressed);
                Screen.m_BtnBack.fncOnClick!(Screen.m_BtnBack);
                Fly(0.5f);
            }
        }
    }

    /// <summary>A thing that isn't there, a line that nobody speaks, a step that nobody knows: a press leads on.</summary>
    [Theory]
    [InlineData("ShowClickUI,1,CANVAS_FRONT/nothing")]
    [InlineData("ShowClickUI,1,CANVAS_POPUP/nothing")]
    [InlineData("ShowClickUI,1,CANVAS_FRONT/UILobby/obj")]
    [InlineData("ShowSpeech,999999")]
    [InlineData("Dance")]
    public void A_mistake_in_a_script_does_not_stop_its_guide(string step)
    {
        Enter();
        Guides.Hide();
        Guides.SetTestTutorial(TUTORIAL_DATA_LIST.GetTutorialSectionData($"[Section,A<Progress>{step}]"));
        Assert.True(Screen.m_Obj.IsShown);
        Screen.m_BtnBack.fncOnClick!(Screen.m_BtnBack);
        Assert.False(Screen.m_Obj.IsShown);
    }

    const int First = 1;
    const int Fuel = 2;
    const int Hangar = 4;
    const int Case = 12;
    const int Credits = 14;
    const int Errand = 150;

    static UITutorialManager Guides => UITutorialManager.Instance;
    static UITutorial Screen => Guides.m_UITutorial!;

    /// <summary>Prepares a player who has seen all guides except one.</summary>
    void LeaveOnly(int guide, Action<RequestContext> more) =>
        Prepare(context =>
        {
            context.Data.Tutorial = [.. Tables.dataTutorial.dic.Keys.Where(it => it != guide)];
            more(context);
        });

    /// <summary>Presses the button that the guide asks for.</summary>
    static void Press()
    {
        Screen.m_TutoClickBtn.fncOnClick!(Screen.m_TutoClickBtn);
        Settle();
        Fly(0.5f);
    }

    void Enter()
    {
        Guides.Hide();
        LogIn();
        OpenLobby();
    }

    void OpenLobby()
    {
        // The login's own show would take its time.
        Tables.IS_PLAY_LOBBY_INTRO = true;
        Scenes.Open(PLAY_DATA.SCENE_LOBBY);
        Settle();
    }
}
