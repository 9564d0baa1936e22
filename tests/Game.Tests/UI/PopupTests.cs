/*
 * Drives the game's popups by taps, the back key and direct calls, and checks what they show, when
 * they close and which callback they run. The constructor loads the tables and makes one message
 * box, `box`, which a good part of the tests use; the others make a popup of their own. Callbacks
 * built by Hear put a word into `heard`, so a test can compare which answers came, in what order
 * and how often. Buttons ignore a tap that comes too soon after opening, so tests call Pass before
 * they tap. Where a popup asks the server, Pass lets the request go out and Server.Agree then
 * answers it.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class PopupTests : PopupTest
{
    readonly UIPopup box;
    /// <summary>
    /// xUnit makes a new instance for each test case, so the list starts empty and holds the
    /// answers of one case, in the order they came.
    /// </summary>
    readonly List<string> heard = [];

    public PopupTests()
    {
        Canvas.Node.Add<UIModelThumbs>();
        Data.LoadCSV();
        box = Make<UIPopup>("popup/message");
        box.Init();
    }

    /// <summary>
    /// Gives back an action and runs nothing yet. The word gets into the list when the popup calls
    /// the action, so a callback that runs twice shows up twice.
    /// </summary>
    Action Hear(string what) => () => heard.Add(what);

    /// <summary>
    /// The words of the shown buttons follow the order of this array, not their places on the
    /// screen. A shown button with an empty label still counts, so Cancel beside an unlabelled Yes
    /// gives "Cancel " with a space at the end.
    /// </summary>
    string Buttons =>
        string.Join(
            ' ',
            new[] { box.btnCancel, box.btnOK, box.btnYes, box.btnNone!, box.btnKeep, box.btnDelete, box.btnSkip }
                .Where(static it => it.obj.IsShown)
                .Select(static it => it.txt!.Value)
        );

    /// <summary>
    /// One sentence has 21 characters with its space, so the longest case puts 8,400 characters
    /// into the box.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(40)]
    [InlineData(400)]
    public void The_words_stay_above_the_buttons_however_many_they_are(int sentences)
    {
        box.ShowUseMoney(
            string.Concat(Enumerable.Repeat("The berth is closed. ", sentences)),
            RewardType.Cash,
            5,
            null
        );
        // The areas belong to different nodes, so both edges are turned into world positions
        // before they are compared. Y grows upwards: the lower edge of the words has to lie above
        // the upper edge of the button.
        float foot = box.words.Node.ToWorld(new(box.words.Rect.Area.Min, 0)).Y,
            top = box.btnYes.Node.ToWorld(new(box.btnYes.Rect.Area.Max, 0)).Y;
        Assert.True(foot > top);
        // The other end counts too: words kept clear of the buttons must not grow out of the top
        // of the sheet instead.
        float head = box.words.Node.ToWorld(new(box.words.Rect.Area.Max, 0)).Y;
        Assert.True(head < box.sheet.Node.ToWorld(new(box.sheet.Area.Max, 0)).Y);
    }

    /// <summary>
    /// The Japanese case has a full-width question mark and no space after it, so a split that
    /// looks for "? " would miss it. In the English case the space between the sentences belongs to
    /// neither part.
    /// </summary>
    [Theory]
    [InlineData("Save? The game restarts.", "Save?", "The game restarts.")]
    [InlineData("保存しますか？ゲームが再起動します。", "保存しますか？", "ゲームが再起動します。")]
    public void The_first_sentence_stands_above_the_rest(string message, string first, string rest)
    {
        box.Show(message, null);
        Assert.Equal((first, rest), (box.txt.Value, box.txtMore.Value));
    }

    [Fact]
    public void What_comes_while_a_message_is_open_waits_with_its_own_buttons()
    {
        box.ShowSelect("Sell it?", Hear("sold"), Hear("kept"), "SM_Btn_Save");
        // The box is still open, so this message is held back together with its callback and its
        // single OK button. Until the first one is answered, text and buttons stay those of the
        // question.
        box.Show("No connection.", Hear("read"));
        Assert.Equal(("Sell it?", "Cancel Save"), (box.txt.Value, Buttons));
        Pass(0.3f);
        ScreenTest.Tap(box.btnYes.Node);
        Assert.Equal(("No connection.", "OK"), (box.txt.Value, Buttons));
        // So early a press doesn't count, as nobody has read the words yet.
        ScreenTest.Tap(box.btnOK.Node);
        Assert.True(box.IsOpen);
        Pass(0.3f);
        ScreenTest.Tap(box.btnOK.Node);
        Assert.False(box.IsOpen);
        // "kept" is missing because the question was answered with yes, and "read" stands here
        // once although OK was tapped twice.
        Assert.Equal(["sold", "read"], heard);
    }

    [Fact]
    public void The_cross_and_the_back_key_save_nothing_and_lose_nothing()
    {
        // ShowSave has three ways out: one callback saves, the other gives the changes up, and the
        // back key or the cross closes the box without running either.
        box.ShowSave("Save your changes?", Hear("saved"), Hear("lost"));
        Assert.True(BackKey.Press());
        Assert.Equal((false, 0), (box.IsOpen, heard.Count));
        // A plain question has no cross. It is closed again with ClickCancel before the next
        // ShowSave, which would otherwise wait behind it.
        box.ShowSelect("Sell it?", null);
        Assert.False(box.btn!.IsShown);
        box.ClickCancel();
        box.ShowSave("Save your changes?", Hear("saved"), Hear("lost"));
        Pass(0.3f);
        ScreenTest.Tap(box.btn.Node);
        Assert.Equal((false, 0), (box.IsOpen, heard.Count));
        box.ShowSave("Save your changes?", Hear("saved"), Hear("lost"));
        // The cancel button, unlike the cross, is a real answer and runs the second callback. The
        // list has stayed empty until here, so "lost" can come from this call alone.
        box.ClickCancel();
        Assert.Equal(["lost"], heard);
    }

    [Fact]
    public void Whoever_is_asked_about_skipping_goes_on_with_the_bright_button_and_the_back_key()
    {
        // The first callback belongs to skipping and the second to going on, in the same order as
        // the two labels. Buttons lists them the other way round, since btnKeep stands before
        // btnSkip in its array.
        void Ask() => box.ShowSkip("Skip the show?", Hear("skipped"), Hear("went on"), "Skip", "Watch on");
        Ask();
        Assert.Equal("Watch on Skip", Buttons);
        Assert.True(box.btnKeep.Get<ButtonLook>()!.isBright);
        Assert.False(box.btnSkip.Get<ButtonLook>()!.isBright);
        Pass(0.3f);
        ScreenTest.Tap(box.btnKeep.Node);
        Ask();
        // The back key needs no waiting time, while the taps before and after it come 0.3 seconds
        // after the question. It gives the same answer as btnKeep.
        Assert.True(BackKey.Press());
        Ask();
        Pass(0.3f);
        ScreenTest.Tap(box.btnSkip.Node);
        Assert.Equal(["went on", "went on", "skipped"], heard);
    }

    [Fact]
    public void A_message_that_the_game_puts_away_makes_room_for_the_next_one()
    {
        box.ShowSelect("Sell it?", Hear("sold"), Hear("kept"), "");
        box.Show("No connection.", Hear("read"));
        // Hide closes the question without an answer, so neither "sold" nor "kept" is heard, and
        // the waiting message comes up at once with its own button.
        box.Hide();
        Assert.Equal(("No connection.", "OK"), (box.txt.Value, Buttons));
        Assert.True(BackKey.Press());
        Assert.Equal((false, "read"), (box.IsOpen, string.Join(' ', heard)));
    }

    [Fact]
    public void In_battle_no_button_takes_a_tutorial_on()
    {
        ButtonObject[] buttons =
        [
            box.btnCancel,
            box.btnOK,
            box.btnYes,
            box.btnNone!,
            box.btnKeep,
            box.btnDelete,
            box.btnSkip,
        ];
        // The marks are set first, so that the check below can't pass just because they were off
        // from the start. A button missing from the array would go unchecked.
        foreach (var it in buttons)
            it.m_IsTutorial = true;
        box.TutorialDisable();
        Assert.DoesNotContain(buttons, static it => it.m_IsTutorial);
    }

    // Messages come from servers and tables, and may be empty.
    [Theory]
    [InlineData(null, false, "")]
    [InlineData(" \n", false, "")]
    [InlineData("\nThe berth is closed. ", true, "The berth is closed.")]
    public void A_message_without_words_does_not_open(string? message, bool isOpen, string text)
    {
        // Null and mere white space leave the box closed and its text empty. The third case opens,
        // with the line break before the words and the space after them cut off.
        box.ShowSelect(message!, Hear("ok"));
        Assert.Equal((isOpen, text), (box.IsOpen, box.txt.Value));
    }

    /// <summary>
    /// Null and an empty label are different things: null falls back to "OK", while an empty one
    /// leaves the button shown without a word. Anything else is a key of the text table, such as
    /// the one that gives "Save".
    /// </summary>
    [Theory]
    [InlineData(null, "Cancel OK")]
    [InlineData("", "Cancel ")]
    [InlineData("SM_Btn_Save", "Cancel Save")]
    public void A_question_tells_what_it_costs(string? yes, string buttons)
    {
        box.ShowUseMoney("Buy it?", RewardType.Money, 2_000_000_000, Hear("bought"), yes);
        Assert.Equal((buttons, "2,000,000,000", true), (Buttons, box.txtMoneyCount.Value, box.imgMoney.Node.IsShown));
        // The first question has to be closed here, or the second would wait behind it and the
        // checks would still see the old price. Its "bought" is never heard.
        box.ClickCancel();
        // A number without a currency shows no sign of another one.
        box.ShowUseMoney("Use them?", (Sprite?)null, 3, Hear("used"), yes);
        Assert.Equal(("3", false), (box.txtMoneyCount.Value, box.imgMoney.Node.IsShown));
        Pass(0.4f);
        box.ClickOK();
        Assert.Equal(["used"], heard);
        // The box is used again for a message without a price, so the row with the money must be
        // hidden and not left over from the question.
        box.Show("Done.", null);
        Assert.False(box.objMoney.IsShown);
    }

    [Theory]
    [InlineData(true, "deleted")]
    [InlineData(false, "")]
    public void What_is_lost_for_good_goes_only_with_the_button_that_says_so(bool isSure, string answer)
    {
        box.ShowDelete("Delete your account?", Hear("deleted"), "SM_Btn_Delete");
        Assert.Equal("Cancel Delete", Buttons);
        // This press and the early tap after it must both leave the box open; the one check of
        // IsOpen covers the two.
        box.ClickLockPlane();
        // The rest of a double click doesn't count.
        ScreenTest.Tap(box.btnDelete.Node);
        Assert.True(box.IsOpen);
        Pass(0.4f);
        // ShowDelete gets no callback for a refusal, so btnKeep closes the box and the list stays
        // empty.
        ScreenTest.Tap((isSure ? box.btnDelete : box.btnKeep).Node);
        Assert.False(box.IsOpen);
        Assert.Equal(answer, string.Join(' ', heard));
        // The same box now shows a plain notice, and the buttons of the deletion must have made
        // way for OK.
        box.Show("Done.", null);
        Assert.Equal("OK", Buttons);
    }

    // The back key agrees to a notice, which may lead on to the login. For a question it means no.
    [Theory]
    [InlineData(false, 0, "ok")]
    [InlineData(false, 5, "ok")]
    [InlineData(false, 60, "ok")]
    [InlineData(true, 0, "no")]
    [InlineData(true, 60, "no")]
    public void The_back_key_answers_at_any_moment(bool isQuestion, int frames, string answer)
    {
        if (isQuestion)
            box.ShowSelect("Sell it?", Hear("ok"), Hear("no"), "");
        else
            box.Show("Log in again.", Hear("ok"));
        // With 0 frames the key comes in the very moment of opening. A button would ignore so
        // early a tap, but the back key has to work.
        Step(frames);
        Assert.True(BackKey.Press());
        Assert.False(box.IsOpen);
        Assert.Equal([answer], heard);
        // Press tells whether something took the key. The box is closed and nothing else is open,
        // so the second press finds no taker and the answer isn't given again.
        Assert.False(BackKey.Press());
    }

    /// <summary>
    /// The cases sit on the border: a price equal to the balance is enough, one more is not. 41
    /// fuel is too much for a balance of 40 although there are 300 credits, so each kind is held
    /// against its own balance.
    /// </summary>
    [Theory]
    [InlineData(RewardType.Money, 300, true)]
    [InlineData(RewardType.Money, 301, false)]
    [InlineData(RewardType.Cash, 1, false)]
    [InlineData(RewardType.PlayToken, 40, true)]
    [InlineData(RewardType.PlayToken, 41, false)]
    [InlineData(RewardType.EventTicket, 5, true)]
    [InlineData(RewardType.EventTicket, 6, false)]
    public void A_price_is_red_when_there_is_too_little_of_its_own_money(RewardType money, long cost, bool isEnough)
    {
        (Hub.userData.Money, Hub.userData.Cash) = (300, 0);
        (Hub.CurrentPlayToken, Hub.CurrentEventTicket) = (40, 5);
        var refresh = Make<UIRefreshPopup>("popup/refresh");
        // The opened brace is never closed, which string.Format would answer with an exception.
        // The popup must fill in {0} all the same and leave the rest as it is.
        refresh.Show("New goods?", "{0} left, {broken", 2, money, cost, null);
        Assert.Equal(isEnough, refresh.price.IsEnough);
        Assert.Equal(isEnough, refresh.price.txtPrice.Color != Color.Named("danger"));
        // Texts come from tables: one that can't be filled is still shown.
        Assert.Equal("2 left, {broken", refresh.txtComment.Value);
    }

    // A double click on the goods reaches the button that has just come under the finger, and two fingers can leave one button.
    [Fact]
    public void What_is_paid_for_is_meant_and_paid_once()
    {
        var sale = Make<UIViewPopup>("popup/view");
        sale.Show(RewardType.Cash, 80, new P_RewardData { Type = RewardType.Money, Stack = 1000 }, Hear("paid"));
        Pass(0.1f);
        ScreenTest.Tap(sale.btnOK.Node);
        Assert.Equal((true, 0), (sale.IsOpen, heard.Count));
        // Pass turns 0.1 seconds into 7 frames. The tap after 7 frames was ignored, the one after
        // 14 counts, so the waiting time ends between the two.
        Pass(0.1f);
        ScreenTest.Tap(sale.btnOK.Node);
        ScreenTest.Tap(sale.btnOK.Node);
        Assert.Equal(["paid"], heard);
    }

    [Fact]
    public void Several_levels_at_once_are_told_together()
    {
        // The division is one of whole numbers: levels 3 and 4 get 20 friends and level 5 gets 21.
        // The fuel limits are 63, 64 and 65.
        foreach (int level in new[] { 3, 4, 5 })
            Data.lvAccount.dic[level] = new() { PlayToken_Max = 60 + level, Friend_Max = 20 + level / 5 };
        var popup = Make<UILevelUpPopup>("popup/level-up");
        // Notes the state at level 3 and again at level 4, and leaves the loop at level 5. The
        // popup must compare with the first note, 63, and not with the 64 of the step between.
        for (Hub.userData.Level = 3; Hub.userData.Level < 5; Hub.userData.Level++)
            popup.SetPreviousPlayToken();
        popup.Show();
        Assert.Equal(
            ("5", "63", "65", "20", "21"),
            (
                popup.txtLv.Value,
                popup.maxFuel.txtPre.Value,
                popup.maxFuel.txtAfter.Value,
                popup.maxFriend.txtPre.Value,
                popup.maxFriend.txtAfter.Value
            )
        );
        // The fuel itself hasn't changed in this test, so it has no arrow, while its limit has one
        // value before and another after.
        Assert.False(popup.fuel.objArrow.IsShown);
        // Only what opens at the new level itself.
        Assert.Equal(("Daily battles", 3), (popup.item[0].txt.Value, popup.item.Count(static it => it.IsShown)));
        popup.Hide();
        Pass(0.4f);
        Hub.userData.Level = 6;
        // Nothing was noted for this level, so there is nothing to compare with. The numbers noted
        // for the first showing must not turn up again.
        popup.Show();
        Assert.False(popup.maxFuel.objArrow.IsShown);
    }

    // Each quick flight notes the fuel before it, though few bring a level.
    [Fact]
    public void A_new_level_tells_the_fuel_that_was_there_just_before()
    {
        Data.lvAccount.dic[3] = new();
        var popup = Make<UILevelUpPopup>("popup/level-up");
        Hub.userData.Level = 3;
        // Both notes are taken at level 3, and the later one wins: 20, not 50. Between levels it
        // is the other way round, as the test above shows, where the limits of the lowest level
        // are kept.
        foreach (int fuel in new[] { 50, 20 })
        {
            Hub.CurrentPlayToken = fuel;
            popup.SetPreviousPlayToken();
        }
        (Hub.userData.Level, Hub.CurrentPlayToken) = (4, 35);
        popup.Show();
        Assert.Equal(("20", "35"), (popup.fuel.txtPre.Value, popup.fuel.txtAfter.Value));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_level_can_wait_until_something_else_has_been_shown(bool waits)
    {
        var popup = Make<UILevelUpPopup>("popup/level-up");
        popup.waits = waits;
        // The event opens the popup by itself unless `waits` is set. Show, called below, opens it
        // in either case.
        NetworkManager.Screens.Publish(ScreenEvent.LevelUp);
        Assert.Equal(!waits, popup.IsOpen);
        popup.Show();
        popup.fncHide = Hear("on");
        popup.Hide();
        // The second Hide finds the popup closed already and must not run the follow-up again, or
        // whatever comes next would start twice.
        popup.Hide();
        Assert.Equal(["on"], heard);
    }

    [Fact]
    public void Popups_work_while_the_game_stands_still()
    {
        // A battle is halted by setting the time scale to 0. Popups have to open, take presses and
        // close by a clock that ignores the scale, or the player could never leave.
        Time.Scale = 0;
        Step();
        box.ShowSelect("Leave the battle?", Hear("left"), null, "");
        // The press comes while the box is still opening, but can be seen.
        Pass(0.2f);
        ScreenTest.Tap(box.btnYes.Node);
        Assert.Equal(["left"], heard);
        box.Show("Saved.", null);
        // The sheet that grows is two nodes above the button. After two frames its scale is on the
        // way, at least 0.9 and not yet 1; after a second it has to be exactly 1.
        var sheet = box.btnOK.Node.Parent!.Parent!;
        Step(2);
        Assert.InRange(sheet.LocalScale.X, 0.9f, 0.999f);
        Pass(1);
        Assert.Equal(1, sheet.LocalScale.X);
        ScreenTest.Tap(box.btnOK.Node);
        Assert.False(box.IsOpen);
    }

    [Fact]
    public void Names_of_players_are_never_read_as_marks()
    {
        const string Name = "<color=#FF0000>Wren</color>";
        box.Show($"Remove {Name}?", null);
        // The value keeps the angle brackets as letters and HasMarks is off, so a player can't
        // colour the text of others by choosing such a name.
        Assert.Equal((false, $"Remove {Name}?"), (box.txt.HasMarks, box.txt.Value));
        Step(30);
        // As the tags are written out, the line is longer than the bare name would make it, and it
        // still has to stay within its width.
        Assert.True(box.txt.Rect.Width <= 560);
    }

    /// <summary>
    /// Nothing is written for a count of 0 or for a ship. Five billion is more than an int can hold
    /// (2,147,483,647), so the count has to stay a long all the way; divided by a million it reads
    /// "5000.00M".
    /// </summary>
    [Theory]
    [InlineData(RewardType.Money, 0, "")]
    [InlineData(RewardType.Money, 1, "1")]
    [InlineData(RewardType.Money, 2_000_000_000, "2000.00M")]
    [InlineData(RewardType.Money, 5_000_000_000, "5000.00M")]
    [InlineData(RewardType.Ship, 1, "")]
    [InlineData(RewardType.BoostCard, 3, "3")]
    public void An_icon_counts_from_nothing_to_billions(RewardType type, long count, string text)
    {
        var icon = Make<UIItemDescPopup>("popup/item-desc").m_AniObject.m_ItemIcon;
        icon.SetData(type, "0", count);
        Assert.Equal(text, icon.txtCount.Value);
    }

    [Theory]
    [InlineData(1, RewardType.Item)] // a portrait has this id too
    [InlineData(70_001, RewardType.Thumbnail)]
    [InlineData(70_002, RewardType.Item)] // nothing has it
    public void An_id_is_an_item_first_and_then_a_portrait(int id, RewardType type)
    {
        // Lends the data of portrait 1 to an id that no item has. Id 1 itself is found among the
        // items first, and 70,002 is in neither table and stays an item. A portrait shows no
        // count, though 3 is passed.
        Data.dataThumbnail.dic[70_001] = Data.dataThumbnail.dic[1];
        var icon = Make<UILobbyItemIcon>("kit/item");
        icon.SetItemID(id, 3);
        Assert.Equal((type, type == RewardType.Item ? "3" : ""), (icon.Reward.Type, icon.txtCount.Value));
        Assert.Equal("Flight hours", UILobbyItemIcon.NameOf(RewardType.EventTicket, ""));
    }

    // Ships, cards and portraits have ids that items have too.
    [Theory]
    [InlineData(RewardType.Item, "1", true)]
    [InlineData(RewardType.Money, "0", true)]
    [InlineData(RewardType.EventTicket, "0", true)]
    [InlineData(RewardType.PlanetSupportTime, "0", true)]
    [InlineData(RewardType.Ship, "11", false)]
    [InlineData(RewardType.BoostCard, "11", false)]
    [InlineData(RewardType.Thumbnail, "1", false)]
    public void Only_items_and_money_are_explained(RewardType type, string id, bool isExplained)
    {
        // The popup is never handed to the icon. It has to exist before the tap, which must find
        // it without help.
        var popup = Make<UIItemDescPopup>("popup/item-desc");
        var icon = Make<UILobbyItemIcon>("kit/item");
        icon.SetData(type, id, 1);
        ScreenTest.Tap(icon.Node);
        Assert.Equal(isExplained, popup.IsOpen);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(5)]
    [InlineData(8)]
    public void A_box_is_explained_where_its_contents_are_shown(int kind)
    {
        Data.dataItem.dic[50] = new()
        {
            id = 50,
            MainType = 5,
            SubType = kind,
        };
        var popup = Make<UIItemDescPopup>("popup/item-desc");
        // A battle has no such popup.
        popup.ShowItemIndex(50);
        int shown = 0;
        // Without ShowBox the call above must simply not fail. With it, the id of the box is
        // handed on and this popup stays closed, so that two explanations don't lie on top of each
        // other.
        popup.ShowBox = id => shown = id;
        popup.ShowItemIndex(50);
        Assert.Equal((50, false), (shown, popup.IsOpen));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_item_is_explained_on_a_sheet_that_opens_or_on_a_card_at_once(bool isSheet)
    {
        var popup = Make<UIItemDescPopup>("popup/item-desc");
        // The sheet or card that was shown before must not stay behind.
        foreach (bool before in new[] { true, false })
        {
            // Opens another item in one of the two forms, then the wanted one over it without a
            // Hide between. The second call replaces the first and doesn't wait behind it, as a
            // message would.
            popup.ShowItemIndex(2, before);
            popup.ShowItemIndex(1, isSheet);
            var shown = isSheet ? popup.m_AniObject : popup.m_NonAniObject;
            Assert.Equal(
                (isSheet, !isSheet, "Crystals"),
                (popup.m_AniObject.IsShown, popup.m_NonAniObject.IsShown, shown.m_TxtItemTitle.Value)
            );
            popup.Hide();
            // A sheet is still active right after Hide, as it takes time to close; a card is gone
            // at once. After 0.4 seconds both are inactive.
            Assert.Equal(isSheet, popup.obj.IsActive);
            Pass(0.4f);
            Assert.False(popup.obj.IsActive);
        }
    }

    [Fact]
    public void A_price_is_asked_for_and_the_follow_up_runs_once()
    {
        var sale = Make<UIViewPopup>("popup/view");
        sale.Show(
            RewardType.Cash,
            2_000_000_000,
            new P_RewardData { Type = RewardType.Money, Stack = 1 },
            Hear("paid")
        );
        var price = sale.Node.GetBelow<PriceTag>()!.txtPrice;
        Assert.Equal("2000.00M", price.Value);
        Pass(0.4f);
        ScreenTest.Tap(sale.btnOK.Node);
        ScreenTest.Tap(sale.btnOK.Node);
        Assert.Equal((false, "paid"), (sale.IsOpen, string.Join(' ', heard)));
        // The popup is used a second time with the same price tag. A price of 0 is written as
        // "Free" and stays in sight, and a missing callback is allowed.
        sale.Show(RewardType.Cash, 0, new P_RewardData { Type = RewardType.Money, Stack = 1 }, null);
        Assert.Equal((true, "Free"), (price.Node.IsShown, price.Value));
    }

    [Fact]
    public void A_name_that_is_refused_can_be_written_again_and_one_that_is_taken_is_shown()
    {
        var write = Make<UILobbyStringChangePopup>("popup/string-change");
        write.ShowPopup(UILobbyStringChangePopup.ChangeMode.AccountNameChange, isFirst: true);
        Pass(0.4f);
        // A first name can't be put off.
        BackKey.Press();
        Assert.True(write.IsOpen);

        // One letter is refused by the popup itself: the count of 0 shows that no request has gone
        // to the server.
        write.m_Input.Value = "W";
        write.OnClickSendConFirm();
        Assert.Equal((0, "This name is too short."), (Server.Got.Count, write.m_ChangeInputTitle.Value));
        write.m_Input.Value = "Wren";
        write.OnClickSendConFirm();
        // The request needs some frames to reach the server, and the answer some more to reach the
        // popup, hence a Pass on both sides of Agree.
        Pass(0.1f);
        // Agree delivers an answer, and its Result says whether the name was accepted. Here it
        // refuses: the name moves into the description and the field is emptied.
        Server.Agree(new S2C_Name { Result = Result.SE_DuplicatedName, Name = "Wren" });
        Pass(0.1f);
        Assert.Equal(
            ("This name is taken.", "[Wren]", ""),
            (write.m_ChangeInputTitle.Value, write.m_ChangeInputDesc.Value, write.m_Input.Value)
        );
        // The player can type on at once.
        Assert.True(write.m_Input.HasFocus);
        write.m_Input.Value = "Wren2";
        // The second try is sent with Enter in place of OnClickSendConFirm, which also proves that
        // the field still takes keys. The pushed keys are read in the frames that Step runs.
        Input.Push(new(InputKind.KeyDown, Key: Key.Enter));
        Input.Push(new(InputKind.KeyUp, Key: Key.Enter));
        Step(2);
        Pass(0.1f);
        Server.Agree(new S2C_Name { Result = Result.Success, Name = "Wren2" });
        Pass(0.5f);
        Assert.Equal((true, "[Wren2]"), (write.m_ChangeSuccessObj.IsShown, write.m_ChangeSuccessName.Value));
        // Now that there is a name, the back key closes the popup, though it was opened with
        // isFirst.
        BackKey.Press();
        Pass(0.4f);
        Assert.False(write.IsOpen);
    }

    [Theory]
    [InlineData(Result.SE_BadWordMessage, "Some of this can't be used here.", "*** all")]
    [InlineData(Result.SE_InvalidMessage, "This text can't be used.", "Hello all")]
    public void A_refused_introduction_stays_open_and_tells_why(Result result, string why, string text)
    {
        var write = Make<UILobbyStringChangePopup>("popup/string-change");
        write.ShowPopup(UILobbyStringChangePopup.ChangeMode.ProfileChange, isFirst: false);
        Pass(0.4f);
        write.m_Input.Value = "Hello all";
        write.OnClickSendConFirm();
        Pass(0.1f);
        // Both cases get the same covered text from the server. For a bad word it replaces what
        // was typed; for an invalid text the player's own words stay, to be changed.
        Server.Agree(new S2C_Message { Result = result, Message = "*** all" });
        Pass(0.1f);
        Assert.Equal((true, why, text), (write.IsOpen, write.m_ChangeInputTitle.Value, write.m_Input.Value));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_types_behind_a_message_but_goes_on_after_it(bool comesFirst)
    {
        var message = Make<UIPopup>("popup/message");
        var write = Make<UILobbyStringChangePopup>("popup/string-change");
        void Ask() => write.ShowPopup(UILobbyStringChangePopup.ChangeMode.AccountNameChange, isFirst: true);
        if (!comesFirst)
            Ask();
        Assert.Equal(!comesFirst, write.m_Input.HasFocus);
        message.Show("Saved.", null);
        if (comesFirst)
            Ask();
        Assert.False(write.m_Input.HasFocus);
        // The key goes to the message, whichever popup was opened last. The popup below stays open
        // and gets the focus back, so typing goes on without another tap.
        BackKey.Press();
        Assert.True(write.m_Input.HasFocus);
    }

    [Fact]
    public void Words_that_are_refused_are_covered_in_a_notice_of_a_guild()
    {
        // Takes the first refused word from the table itself, so the test holds for whatever the
        // table contains.
        string word = Data.dataFiltering.list[0];
        var write = Make<UILobbyStringChangePopup>("popup/string-change");
        // The first callback hears of a cancel, the second receives the finished text, and the
        // last argument is what stands in the field at the start.
        write.ShowPopup(
            UILobbyStringChangePopup.ChangeMode.GuildNoticeChange,
            isFirst: false,
            Hear("cancelled"),
            heard.Add,
            "Fly tonight"
        );
        Assert.Equal("Fly tonight", write.m_Input.Value);
        write.m_Input.Value = $"No {word} here";
        Pass(0.4f);
        ScreenTest.Tap(write.m_ConFirm.Node);
        // The callback gets the notice with one star for each letter of the word, and "cancelled"
        // isn't heard.
        Assert.Equal([$"No {new string('*', word.Length)} here"], heard);
        Pass(0.4f);
        Assert.False(write.IsOpen);
    }

    [Fact]
    public void An_answer_that_comes_late_is_not_taken_for_another()
    {
        var write = Make<UILobbyStringChangePopup>("popup/string-change");
        write.ShowPopup(UILobbyStringChangePopup.ChangeMode.ProfileChange, isFirst: false);
        Pass(0.4f);
        write.m_Input.Value = "Hello all";
        write.OnClickSendConFirm();
        Pass(0.1f);
        BackKey.Press();
        write.ShowPopup(UILobbyStringChangePopup.ChangeMode.AccountNameChange, isFirst: false);
        // This answers the introduction that was sent before the popup was closed; no name has
        // been sent yet. The text is stored for the account, but the form for the name must not
        // take it for its own success.
        Server.Agree(new S2C_Message { Message = "Hello all" });
        Pass(0.1f);
        Assert.Equal(("Hello all", true), (Hub.userData.Message, write.m_ChangeInputObj.IsShown));
    }

    // While a name has to be chosen there is no way out.
    [Theory]
    [InlineData(false, 0, "cancelled")]
    [InlineData(false, 60, "cancelled")]
    [InlineData(true, 60, "")]
    public void Whoever_asks_for_words_hears_once_that_the_player_gives_none(bool isFirst, int frames, string told)
    {
        var write = Make<UILobbyStringChangePopup>("popup/string-change");
        write.ShowPopup(UILobbyStringChangePopup.ChangeMode.AccountNameChange, isFirst, Hear("cancelled"));
        Step(frames);
        // The second cancel finds the popup closed and tells nothing more. With isFirst both have
        // no effect: the popup stays open and the callback silent.
        write.OnClickCancel();
        write.OnClickCancel();
        Assert.Equal((isFirst, told), (write.IsOpen, string.Join(' ', heard)));
    }

    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(-350, 0, 1)]
    [InlineData(350, -600, 1)]
    [InlineData(0, 600, -1)] // near the top there is room only below the finger
    public void A_tip_stands_beside_the_press_on_the_screen_until_the_next_one(float x, float y, int above)
    {
        var tip = Make<UITooltip>("popup/tooltip");
        var locked = new Node("locked", Canvas.Node);
        locked.Rect.Size = new Vector2(40);
        locked.Rect.Anchored = new Vector2(x, y);
        locked.Add<PressArea>();
        // Twelve repeats make a wide tip, so that a press near the side would push it off the
        // screen if it weren't moved back.
        locked.Add<Button>().Click.Add(() => tip.Refuse(string.Join(' ', Enumerable.Repeat("Not yet.", 12))));
        ScreenTest.Tap(locked);
        var box = Canvas.AreaOf(tip.m_TextBgTran);
        Assert.True(tip.m_TextBgTran.Node.IsShown);
        // Canvas positions start in the middle, so a width of 720 runs from -360 to 360. The left
        // edge may go no further right than 360 less the width of the tip, which keeps its right
        // edge on the screen too.
        Assert.InRange(box.X, -360, 360 - box.Width);
        // Y grows upwards, so 1 means that the tip is above the press. At 600 just 40 are left to
        // the upper edge at 640, and it has to go below.
        Assert.Equal(above, MathF.Sign(box.Middle.Y - y));
        Step(30);
        Assert.True(tip.m_TextBgTran.Node.IsShown);
        Input.Push(new(InputKind.Down, Vector2.One));
        Step();
        Assert.False(tip.m_TextBgTran.Node.IsShown);
    }

    [Fact]
    public void A_side_counts_to_its_new_power_and_the_last_change_counts()
    {
        var tip = Make<UITooltip>("popup/tooltip");
        // The power lies in the bits from 36 upwards. The cast has to come before the shift: an
        // int would be shifted by 36 modulo 32, that is by 4.
        void Have(int power) => Hub.userData.BoardData.Dark[(int)BoardType.AP] = (long)power << 36;
        (tip.curSide, tip.preAP) = (SideType.DarkSide, 100);
        Have(100);
        tip.ShowAP(0);
        Assert.False(tip.objAPChange.obj.IsActive);
        Have(1400);
        tip.ShowAP(0);
        // Counting starts at the old power, 100, and not at the new one.
        Assert.Equal("100", tip.objAPChange.txt.Value);
        Pass(0.8f);
        Assert.NotEqual("100", tip.objAPChange.txt.Value);
        // A second change comes while the first number is still on show. It must end at 1,390, so
        // the count towards 1,400 may not write over it.
        tip.preAP = 1400;
        Have(1390);
        tip.ShowAP(0);
        Pass(1.2f);
        Assert.Equal((true, "1,390"), (tip.objAPChange.obj.IsActive, tip.objAPChange.txt.Value));
        Pass(1.5f);
        Assert.False(tip.objAPChange.obj.IsActive);
    }

    [Theory]
    [InlineData(1, 5, "9:1")]
    [InlineData(99, 3, "9:2 7:1")]
    public void A_box_gives_what_is_chosen_and_no_more(int stack, int boxes, string sent)
    {
        // The Value of the item, 58, is the GroupId of the rows below, which ties the box to its
        // choices. Both texts must be in place before Init reads them.
        Tables["ItemData"] = $"Id,MainType,SubType,Value,Stack\n50,5,8,58,{stack}";
        Tables["SelectBoxData"] = "Id,GroupId,RewardType,RecordId,Stack\n5,58,Item,1,1\n9,58,Item,2,1\n7,58,Item,3,1";
        Data.dataItem = new();
        Data.dataSelectBox = new();
        Data.dataItem.Init();
        Data.dataSelectBox.Init();
        var popup = Make<UISelectBoxPopup>("popup/select-box");
        popup.Show(new P_ItemData { RecordID = "50", Stack = boxes });
        Assert.False(popup.btnOk.btn.IsInteractable);
        SELECT_BOX_DATA Row(int at) => (SELECT_BOX_DATA)popup.m_Grid.GetCellData(at);
        // The rows come sorted by falling id, though the table has them as 5, 9, 7.
        Assert.Equal([9, 7, 5], [Row(0).Id, Row(1).Id, Row(2).Id]);
        if (popup.IsStackBox)
        {
            // Three boxes allow three picks: two of 9, then one of the two wanted of 7, and none
            // of 5. That gives "9:2 7:1".
            popup.Choose(Row(0), 2);
            popup.Choose(Row(1), 2);
            popup.Choose(Row(2), 1);
        }
        else
        {
            // A box that doesn't stack gives one thing, even if the player has five of them. The
            // later choice replaces the earlier, so 9 is sent and 7 is not.
            popup.Choose(Row(1), 1);
            popup.Choose(Row(0), 1);
        }
        Pass(0.3f);
        ScreenTest.Tap(popup.btnOk.Node);
        ScreenTest.Tap(popup.btnOk.Node);
        Pass(0.1f);
        var request = Json.Read<C2S_SelectBox>(Server.Last.Body!);
        Assert.Equal(sent, string.Join(' ', request.SelectList.Select(static it => $"{it.Key}:{it.Value}")));
        Server.Agree(new S2C_SelectBox());
        Pass(0.1f);
        Assert.False(popup.IsOpen);
        // The second tap has sent nothing.
        Assert.Single(Server.Got);
    }
}
