using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>What guides give, lend and pay for.</summary>
public sealed class GuidePresentTests : GuideTest
{
    /// <summary>Opens the lobby for a player without fuel, and begins the guide that brings some.</summary>
    void EnterWithoutFuel()
    {
        LeaveOnly(
            Fuel,
            static context =>
            {
                context.Data.Level = 4;
                context.Data.PlayToken = 0;
            }
        );
        Enter();
        BeginFuelGuide();
    }

    static void BeginFuelGuide()
    {
        // A present of the main menu comes first.
        UIPopupBase.HideAll();
        Guides.StartTutorial(TUTORIAL_DATA_LIST.TutorialStartPage.Lobby);
        Assert.Equal(Fuel, Guides.m_TutoID);
        Tap();
    }

    /// <summary>Opens the popup with the present, and presses its button.</summary>
    /// <param name="isRefused">Whether the server refuses the request.</param>
    void TakePresent(bool isRefused)
    {
        Press();
        Server.IsRefusing = isRefused;
        Press();
        Server.IsRefusing = false;
        if (isRefused)
            LobbyManager.ins.popup.Hide();
    }

    void AssertHasFuel()
    {
        Assert.False(Guides.m_IsUITutorial);
        // Some fuel may have come back by itself.
        Assert.True(Hub.userData.PlayToken >= 30);
    }

    /// <summary>The popup that offers a present closes with the press, and the guide has to open it again.</summary>
    [Fact]
    public void A_present_that_the_server_has_refused_can_still_be_taken()
    {
        EnterWithoutFuel();
        TakePresent(isRefused: true);
        TakePresent(isRefused: false);
        AssertHasFuel();
    }

    [Fact]
    public void A_guide_whose_present_was_refused_twice_comes_again_after_the_next_login()
    {
        EnterWithoutFuel();
        TakePresent(isRefused: true);
        TakePresent(isRefused: true);
        Assert.DoesNotContain(Fuel, Hub.userData.Tutorial);
        Guides.StartTutorial(TUTORIAL_DATA_LIST.TutorialStartPage.Lobby);
        Assert.False(Guides.m_IsUITutorial);
        Assert.False(Guides.IsTutorial);
        NetworkManager.Screens.Publish(ScreenEvent.LogOut);
        Enter();
        BeginFuelGuide();
        TakePresent(isRefused: false);
        AssertHasFuel();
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
        Assert.False(Guides.m_IsUITutorial);
        Assert.Contains(guide, Hub.userData.Tutorial);
    }

    /// <summary>Logs in a player with a ship at its second grade, who can't pay for anything, and returns the ship's id.</summary>
    string LogInWithoutCrystals()
    {
        Prepare(context =>
        {
            context.Data.Level = 12;
            context.Data.Cash = 0;
            var ship = context.Data.ShipList.Values.First();
            ShipAnswers.Rename(context, ship, Tables.dataShip.GetGrupGradeData(ship.GroupID, 2)!);
        });
        LogIn();
        return Hub.userData.ShipList.Keys.First();
    }

    /// <summary>A request that is made in a step of a guide.</summary>
    static C2S_Tutorial Step(int guide, object request) =>
        new()
        {
            ID = guide,
            Protocol = request.GetType().Name,
            Json = Json.Write(request),
        };

    void AssertPaidOnce(C2S_Tutorial step)
    {
        AssertAccepted(step);
        AssertRefused(step);
    }

    [Fact]
    public void A_guide_pays_once_for_fuel()
    {
        LogInWithoutCrystals();
        AssertPaidOnce(Step(Fuel, new C2S_ChargePlayToken()));
    }

    static C2S_ShipExpUp GuideLogFor(string ship) =>
        new()
        {
            RecordID = ship,
            ItemRecordID = $"{ITEM_DATA_LIST.GuideLog}",
            Stack = 1,
        };

    [Fact]
    public void A_guide_gives_a_flight_log_once() => AssertPaidOnce(Step(Hangar, GuideLogFor(LogInWithoutCrystals())));

    static C2S_EquipBoostCard GuideCardFor(string ship) =>
        new()
        {
            RecordID = ship,
            ItemID = IPractice.FirstCard,
            Equip = true,
        };

    [Fact]
    public void A_card_that_a_guide_lends_becomes_the_players_own_once() =>
        AssertPaidOnce(Step(BoostCards, GuideCardFor(LogInWithoutCrystals())));

    [Fact]
    public void A_guide_calls_an_errand_back_once_and_it_counts_like_all_others()
    {
        LogInWithoutCrystals();
        AssertPaidOnce(Step(Errand, new C2S_ScoutReward { RecordID = $"{ScoutCrew.GuideErrand}" }));
        Assert.Equal(1, Hub.userData.GameRecordList[(int)GameRecord.Scouts]);
    }

    [Fact]
    public void What_a_guide_has_paid_for_is_not_paid_by_another_one()
    {
        var card = GuideCardFor(LogInWithoutCrystals());
        AssertAccepted(Step(BoostCards, card));
        AssertRefused(Step(Case, card));
    }

    [Fact]
    public void A_guide_that_does_not_exist_pays_for_nothing()
    {
        const int Unknown = 7777;
        LogInWithoutCrystals();
        AssertRefused(Step(Unknown, new C2S_ChargeMoney()));
    }

    static C2S_BuyShop CaseOfGuide => new() { RecordID = $"{Ids.GuidesCase}", Count = 1 };

    /// <summary>The case holds the ship that a new squad misses.</summary>
    [Fact]
    public void The_case_of_a_guide_brings_a_whole_ship_once()
    {
        LogIn();
        int ships = Hub.userData.ShipList.Count;
        AssertAccepted(CaseOfGuide);
        AssertRefused(CaseOfGuide);
        RestartServer();
        LogIn();
        Assert.Equal(ships + 1, Hub.userData.ShipList.Count);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Players_whose_guide_ended_before_its_case_get_the_ship_by_mail(bool isSkipped)
    {
        LogIn();
        int ships = Hub.userData.ShipList.Count;
        AssertAccepted(new C2S_Tutorial { ID = Case, IsSkip = isSkipped });
        // The letter waits for a player who stays away for months.
        SetClock(Now.AddDays(100));
        LogIn();
        var letter = Letters().Single(static it => it.RewardList.Exists(static gift => gift.Type == RewardType.Ship));
        // The goods that the letter names.
        Assert.Equal($"{Ids.GuidesCase}", letter.Extra);
        AssertAccepted(new C2S_RewardMail { MailID = letter.MailID });
        AssertRefused(CaseOfGuide);
        RestartServer();
        LogIn();
        Assert.Equal(ships + 1, Hub.userData.ShipList.Count);
    }

    [Fact]
    public void The_request_in_a_step_of_a_guide_also_returns_final_totals()
    {
        Prepare(static context => context.Give(RewardType.Item, Ids.MaterialBox, 10));
        LogIn();
        var open = new C2S_UseItem { UseItemList = new() { [$"{Ids.MaterialBox}"] = new() { Stack = 10 } } };
        var reply = Json.Read<S2C_UseItem>(Ask<S2C_Tutorial>(Step(First, open)).Json!);
        Assert.All(
            reply.RewardedList.GroupBy(static it => it.RecordID),
            static it => Assert.Single(it.Select(static one => one.Object).Distinct())
        );
    }

    [Fact]
    public void A_ship_trained_in_a_guide_has_its_new_power_at_once()
    {
        LogIn();
        var ship = Hub.userData.ShipList.Values.First();
        var step = Step(Hangar, GuideLogFor(ship.RecordID));
        var raised = Json.Read<S2C_ShipExpUp>(Ask<S2C_Tutorial>(step).Json!).ShipData!;
        Assert.True(raised.AP > ship.AP);
    }

    /// <summary>Offers credits to the player, and presses the button that the guide about them asks for.</summary>
    void TakeCredits(bool isRefused)
    {
        Purchase.OfferMore(RewardType.Money);
        Assert.Equal(Credits, Guides.m_TutoID);
        Fly(0.5f);
        Server.IsRefusing = isRefused;
        Press();
        Server.IsRefusing = false;
        LobbyManager.ins.popup.Hide();
        Assert.False(Guides.m_IsUITutorial);
    }

    /// <summary>A player who can't pay is told once that crystals buy credits, and gets some as a present.</summary>
    [Fact]
    public void Players_short_of_credits_learn_once_where_more_come_from()
    {
        LeaveOnly(Credits, static context => context.Data.Money = 0);
        Enter();
        long crystals = Hub.userData.Cash;
        Assert.False(Guides.m_IsUITutorial);
        TakeCredits(isRefused: true);
        Assert.Equal(0, Hub.userData.Money);
        TakeCredits(isRefused: false);
        Assert.Equal(5000, Hub.userData.Money);
        Assert.Equal(crystals, Hub.userData.Cash);

        Purchase.OfferMore(RewardType.Money);
        Assert.False(Guides.m_IsUITutorial);
        Assert.Equal("20", LobbyManager.ins.uiCharge.uiLobbyStagePopup.price.txtPrice.Value);
    }

    /// <summary>The guide pays for its offer until the server knows that it was skipped, and not afterwards.</summary>
    [Fact]
    public void Players_who_skip_a_guide_do_not_buy_what_it_has_offered()
    {
        const int Crystals = 500;
        LeaveOnly(
            Credits,
            static context =>
            {
                context.Data.Money = 0;
                context.Data.Cash = Crystals;
            }
        );
        Enter();
        Purchase.OfferMore(RewardType.Money);
        Skip();
        Screen.m_TutoClickBtn.fncOnClick!(Screen.m_TutoClickBtn);
        Settle();
        Assert.False(Guides.m_IsUITutorial);
        Assert.Equal(0, Hub.userData.Money);
        Assert.Equal(Crystals, Hub.userData.Cash);
    }
}
