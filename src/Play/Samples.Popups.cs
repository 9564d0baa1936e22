/*
 * Fills popups with made-up content so that each can be looked at by itself. Every entry of the
 * table pairs a popup's type with the code that opens it, either in place or in one of the Show
 * methods below. Several of them first write into the shared user data of NetworkManager and only
 * then show the popup, and what they write stays there for whatever is shown next. HowMany lets
 * the person who starts the game choose between variants, while two static flags switch variants
 * from one showing to the next.
 */
using Vimra.Game;

namespace Vimra.Play;

static partial class Samples
{
    /// <summary>
    /// Some amounts follow HowMany: at 14, UIViewPopup has a price of 14 * 2400 = 33600 and
    /// UIPopupItemList gets Rewards(14). UILobbyItemPopup takes the item whose box has the most
    /// contents, so its list is as long as the tables allow.
    /// </summary>
    static readonly Sample[] popups =
    [
        For<UIPopup>(static it =>
            it.ShowSelect("Take the Marten to the league?\nIt flies for you until the season ends.", null, null, "")
        ),
        For<UIHotTimeEventAllViewPopup>(static it => it.SetData()),
        For<UIRewardPopup>(static it => it.SetItems(SomeRewards(), HowMany == CardAndGifts ? Rewards(1) : null)),
        // With VIMRA_COUNT=0 it asks how the game is liked.
        For<UILobbyShopPackageInformPopup>(static it =>
        {
            // A count of 0 would otherwise mean no goods, so it is free to choose the other face
            // of this popup.
            if (HowMany == AskForReview)
                it.ShowReview();
            else
                it.Show(GoodsFor(it));
        }),
        For<UIShopPopup>(static it => it.Show(GoodsFor(it))),
        For<UILobbyShopCrystalGetPopup>(static it =>
            it.Show([Reward(RewardType.Cash, 0, 200)], "crystals_3_s.jpg", isFree: false)
        ),
        For<UILobbyItemPopup>(static it =>
            it.ShowItemIndex(PLAY_DATA.ins.dataItem.dic.Keys.MaxBy(static id => BoxContents.Of(id).Count))
        ),
        // On the sheet and on the card in turn.
        For<UIItemDescPopup>(static it =>
        {
            // Flipped before use, so the first showing has isAni true and the second false.
            isOnSheet = !isOnSheet;
            it.ShowItemIndex(PLAY_DATA.ins.dataItem.dic.GetAt(8).Key, isAni: isOnSheet);
        }),
        For<UILevelUpPopup>(ShowLevelUp),
        For<UIRaderPopup>(static it =>
        {
            // A fresh state replaces the one that the chapter had, such as the last stage that
            // ShowOpenStages enters under the same key. It has to be in place before Show.
            NetworkManager.ins.userData.StageGroupStateList[FirstChapter] = new();
            it.Show(SourcesOfTapes, "Where tapes come from");
        }),
        For<UIStageOpenPopup>(ShowOpenStages),
        For<GetShip>(static it =>
        {
            // One of each rarity.
            it.AddList([
                .. PLAY_DATA
                    .ins.dataShip.dicGroup.Values.GroupBy(static ship => ship.HiddenGrade)
                    .OrderBy(static rarity => rarity.Key)
                    .Select(static rarity => Reward(RewardType.Ship, rarity.Last().id, 1)),
            ]);
            // The list is handed over first, as the start takes only a callback, which has nothing
            // to do here.
            it.StartGetShip(static () => { });
        }),
        For<UIScoutGetPopup>(static it =>
        {
            var scout = PLAY_DATA.ins.dataScout.dicSpecial.Values.First();
            // Show gets only the scout's id, so the time is entered in the user data beforehand,
            // under the id as text. It is counted from GetCurrentTime and not from this machine's
            // clock, and lies 95 minutes ahead.
            NetworkManager.ins.userData.ScoutGroupData.SpecialScoutList[$"{scout.Id}"] = NetworkManager
                .ins.GetCurrentTime()
                .AddMinutes(95);
            it.Show(scout.Id);
        }),
        For<UILobbyFriendSelect>(static it =>
        {
            it.m_FriendRewardCallBack = it.Hide;
            it.Show(new(RecommendType.Scout, SideType.LightSide, 1, Friend()), static _ => { });
        }),
        // A friend, who brings points, and a stranger in turn.
        For<UIFriendAccompanyResult>(static it =>
        {
            isFriend = !isFriend;
            if (isFriend)
                it.Show(Friend("Lamplighters"), EPartyType.Friend, point: 15);
            else
                it.Show(Friend("Lamplighters"), EPartyType.Recomm, point: 0);
        }),
        For<UIViewPopup>(static it => it.Show(RewardType.Cash, price: HowMany * 2400, Rewards(2)[^1], valueOK: null)),
        For<UIRefreshPopup>(static it =>
            it.Show(
                "New goods?",
                "You can do this {0} more times today.",
                count: 3,
                RewardType.Money,
                price: 12000,
                valueOK: null
            )
        ),
        For<UIPopupSkillDetail>(static it =>
        {
            // The skill is the first in the group of the flagship, so the ship and the skill on
            // the popup belong together whichever flagship is set.
            var ship = PLAY_DATA.ins.dataShip.dic[Utility.ToId(SampleAccount.Flagship)];
            it.Show(PLAY_DATA.ins.dataShipSkill.m_DicGroup[ship.ShipGroupId][0], lv: 6, ship.id);
        }),
        For<UILeaderBuffInfoPopup>(static it => it.Show(shipGroupID: 9, grade: 3)),
        For<UIBoostCardSkillDetailPopup>(static it => it.Show(PLAY_DATA.ins.dataBoostCard.m_Dic[BestHeroCard])),
        For<UILanguagePopup>(static it => it.Show(new UILobbyOptionItem())),
        For<UILobbyCharge>(static it => ShowCharge(it.uiLobbyStagePopup)),
        For<UIWritePopup>(static it =>
            it.Show("Delete this account?", "Type DELETE to go on.", "DELETE", static _ => { })
        ),
        For<UIPopupItemList>(static it =>
            it.Show(Rewards(HowMany), "In this case", "One of these is yours when you open it.")
        ),
        For<UILobbyStringChangePopup>(static it =>
        {
            NetworkManager.ins.userData.Message = "Flies late, lands early";
            it.ShowPopup(UILobbyStringChangePopup.ChangeMode.ProfileChange, isFirst: false);
        }),
        For<UISelectBoxPopup>(ShowChoiceBox),
        For<UIBattleSkipItemUse>(static it =>
        {
            // The entry has a fixed key, so a second showing replaces it and doesn't add another
            // 12. The item itself is named by RecordID, as text, and has to be the same one that
            // SetInfo gets as a number.
            NetworkManager.ins.userData.ItemList["ticket"] = new() { RecordID = $"{SupplyTicket}", Stack = 12 };
            it.SetInfo(SupplyTicket, max: 5, consumebase: 4, enterCount: 5, RewardType.PlayToken, static _ => { });
        }),
        // This popup opens from its board.
        For<UINoticePopup>(static _ => { }),
    ];

    // Values of HowMany that choose what a popup shows.
    const int AskForReview = 0;
    /// <summary>
    /// Shares its number with AskForReview; the two don't meet, as SomeRewards reads this one and
    /// another popup's entry the other.
    /// </summary>
    const int TapesForShip = 0;
    const int OnlyRarestShip = -1;
    /// <summary>
    /// SomeRewards gives a single card for it, and the entry of UIRewardPopup adds a second list,
    /// which is null for other counts. As -1 and -2 are taken, -3 is the first number to reach the
    /// general case below 0: Rewards(4), the rarest ship, then Rewards(3).
    /// </summary>
    const int CardAndGifts = -2;

    // Ids of rows in the tables.
    const int SupplyTicket = 5732;
    const int TernTape = 2101;
    const int BestHeroCard = 75;
    const int SourcesOfTapes = 201;
    const string FirstChapter = "111";
    /// <summary>
    /// Used both as a key of the stage table and, as text, for the last stage of FirstChapter, so
    /// it must be a row of that table.
    /// </summary>
    const int StageOfFirstChapter = 111005;

    // The looks of popups that show two in turn.
    static bool isOnSheet;
    /// <summary>
    /// The entries are static lambdas, which can't capture anything, so what they remember has to
    /// be in static fields. Starting at false and flipped before use, this one shows the friend
    /// with 15 points first.
    /// </summary>
    static bool isFriend;

    /// <summary>
    /// The flagship is the fourth of the player's own ships, so ElementAt throws if he has fewer
    /// than four.
    /// </summary>
    static P_UserSimpleData Friend(string guild = "") =>
        new()
        {
            Name = "Odile",
            Level = 27,
            GuildName = guild,
            FlagShip = NetworkManager.ins.userData.ShipList.Values.ElementAt(3),
        };

    /// <summary>
    /// The order makes the step: level 4 stands while the popup notes its previous state, and level
    /// 5 when it shows. The player stays at level 5 afterwards.
    /// </summary>
    static void ShowLevelUp(UILevelUpPopup popup)
    {
        NetworkManager.ins.userData.Level = 4;
        popup.SetPreviousPlayToken();
        NetworkManager.ins.userData.Level = 5;
        popup.Show();
    }

    /// <summary>
    /// Everything the popup is asked to check is prepared first: the level, a missing licence, the
    /// last stage and a flight on that stage. Only then do the two checks run, the second for a
    /// rise from level 5 to 12. Removing a licence that isn't there does nothing.
    /// </summary>
    static void ShowOpenStages(UIStageOpenPopup popup)
    {
        NetworkManager.ins.userData.Level = 12;
        NetworkManager.ins.userData.LicenseList.Remove("2");
        NetworkManager.ins.userData.StageGroupStateList[FirstChapter] = new()
        {
            LastStageRecordID = $"{StageOfFirstChapter}",
        };
        var stage = PLAY_DATA.ins.dataStage.dic[StageOfFirstChapter];
        PLAY_DATA.ins.Begin(new Flight { Stage = stage, Side = SideType.LightSide });
        popup.CheckShow_afterClearStage();
        popup.CheckShow_afterLvUp(preLv: 5);
        // Set before Show, so that the OK button leads on to the licence.
        popup.fncOK = popup.LicenseShow;
        popup.Show();
    }

    /// <summary>
    /// The row of the table and the reward type must name the same thing, here PlayToken for both.
    /// The empty action means that agreeing buys nothing.
    /// </summary>
    static void ShowCharge(UILobbyStagePopup popup) =>
        popup.SetCharge(
            PLAY_DATA.ins.dataCharge.dic[CHARGE_DATA_LIST.PlayToken],
            RewardType.PlayToken,
            "More fuel?",
            "You can do this 3 more times today.",
            now: 84,
            number: 1,
            static () => { }
        );

    static void ShowChoiceBox(UISelectBoxPopup popup)
    {
        // An item counts as a choice box when its Value is the key of a group in dataSelectBox.
        // First throws if the table has none.
        var box = PLAY_DATA.ins.dataItem.dic.Values.First(static it =>
            PLAY_DATA.ins.dataSelectBox.dicGroup.ContainsKey(it.Value)
        );
        popup.Show(new P_ItemData { RecordID = $"{box.id}", Stack = 3 });
        // The cell comes from the popup's own grid, so this has to follow Show. Choosing 2 stays
        // within the stack of 3 boxes.
        popup.Choose((SELECT_BOX_DATA)popup.m_Grid.GetCellData(1), count: 2);
    }

    /// <summary>
    /// As many rewards as VIMRA_COUNT says, or something rare if it names one of the cases above. Other numbers below 0 show the
    /// rarest ship behind four rewards and before as many as the number says.
    /// </summary>
    static List<P_RewardedData> SomeRewards() =>
        HowMany switch
        {
            TapesForShip => [TapeInsteadOfShip],
            OnlyRarestShip => [RarestShip],
            CardAndGifts => [Reward(RewardType.BoostCard, PLAY_DATA.ins.dataBoostCard.m_Dic.Last().Key, 1)],
            < 0 => [.. Rewards(4), RarestShip, .. Rewards(-HowMany)],
            _ => Rewards(HowMany),
        };

    /// <summary>
    /// Goes by Grade, while the entry of GetShip sorts by HiddenGrade. Of several ships with the
    /// highest grade MaxBy takes the first.
    /// </summary>
    static P_RewardedData RarestShip =>
        Reward(RewardType.Ship, PLAY_DATA.ins.dataShip.dic.Values.MaxBy(static it => it.Grade)!.id, 1);

    /// <summary>
    /// Orig holds the ship in whose place the 20 tapes are given.
    /// </summary>
    static P_RewardedData TapeInsteadOfShip =>
        new()
        {
            Type = RewardType.Item,
            RecordID = $"{TernTape}",
            Stack = 20,
            Orig = Reward(RewardType.Ship, PLAY_DATA.ins.dataShip.dic.GetAt(0).Key, 1),
        };

    /// <summary>
    /// Picks the first row of the shop that suits the popup's actual type, as entries for different
    /// popups call it. A popup without a case of its own, such as UILobbyShopPackageInformPopup,
    /// gets an item with a Sale above 0. First throws when no row suits, so each case needs at
    /// least one in the table.
    /// </summary>
    static SHOP_DATA GoodsFor(UIShopPopup popup) =>
        PLAY_DATA.ins.dataShop.dic.Values.First(it =>
            popup switch
            {
                UILobbyShopLevelPackPopup => it.RewardType == RewardType.LevelPackData,
                UIMemberShipPopup => it.RewardType == RewardType.MemberShip,
                UILobbyShopSubscribeInfoPopup => it.RewardType == RewardType.Subscribe,
                UILobbyShopConfirmPopup => it.FirstBonus_Stack > 0,
                _ => it is { RewardType: RewardType.Item, Sale: > 0 },
            }
        );
}
