using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>What guides give, lend and pay for.</summary>
public sealed class GuidePresentTests : GuideTest
{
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
            (Fuel, new C2S_ChargePlayToken()),
            (
                Hangar,
                new C2S_ShipExpUp
                {
                    RecordID = fitted.RecordID,
                    ItemRecordID = $"{ITEM_DATA_LIST.GuideLog}",
                    Stack = 1,
                }
            ),
            (BoostCards, fitted),
            (Errand, new C2S_ScoutReward { RecordID = $"{ScoutCrew.GuideErrand}" }),
        ];
        foreach (var (guide, request) in steps)
        {
            Assert.NotNull(Step(guide, request));
            Assert.Null(Step(guide, request));
        }
        // The errand counts like all others.
        Assert.Equal(1, Hub.userData.GameRecordList[0]);
        // Another guide doesn't pay for it either, as it pays for something else.
        Assert.Null(Step(Case, fitted));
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
            Assert.NotNull(Ask<S2C_Tutorial>(new C2S_Tutorial { ID = Case, IsSkip = isSkip }));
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
                ID = First,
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
            ID = Hangar,
            Protocol = nameof(C2S_ShipExpUp),
            Json = Json.Write(log),
        };
        var raised = Json.Read<S2C_ShipExpUp>(Ask<S2C_Tutorial>(step)!.Json!).ShipData!;
        Assert.True(raised.AP > ship.AP);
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
}
