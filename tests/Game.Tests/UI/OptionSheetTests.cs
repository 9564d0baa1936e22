/*
 * Drives the options page of a paused battle through its life: a choice is made, a request to save
 * goes out, the fake server agrees, and the page is left. A choice takes effect at once, but the
 * page counts it as unsaved until the server agrees to a request that covers it, and closing the
 * page takes an unsaved choice back. The constructor sets up the option table, the account and the
 * message box that the tests share. Later tests use the larger page of the lobby to check what
 * sliders and switches do to sound, picture and news.
 */
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game.Tests;

/// <summary>Options in the midst of a battle: there is no lobby.</summary>
public sealed class OptionSheetTests : PopupTest
{
    readonly UIPopup box;
    readonly OptionSheet sheet;

    public OptionSheetTests()
    {
        // The table has to be in place before Init and InitOption, which run on it. It holds just
        // the two options that the save tests change.
        Tables["GameOption"] = """
            Code,Value,StringId
            IS_GRAPHIC_BLOOM,1,1
            IS_DAMAGE_FONTS,1,2
            """;
        ins.dataOption.Init();
        ins.InitOption();
        // An account that already has options. With null here the page would ask the server to
        // save as soon as it opens, as the test of a new account shows.
        Hub.ExtraData.UserOption = new();
        Connector.popup = box = Make<UIPopup>("popup/message");
        sheet = Make<OptionSheet>("result/pause-options");
        sheet.obj.SetActive(true);
    }

    /// <summary>
    /// Single throws if the page has no item for the key, or two of them, so a broken layout fails
    /// here and not in a later assertion.
    /// </summary>
    static UILobbyOptionItem ItemOf(OptionSheet page, OP_KEY key) => page.items.Single(it => it.key == key);

    UILobbyOptionItem Glow => ItemOf(sheet, OP_KEY.IS_GRAPHIC_BLOOM);

    /// <summary>
    /// Answers the request that is under way and lets two frames pass, so that the page has dealt
    /// with the answer before anything is checked. A request must have gone out before.
    /// </summary>
    void AgreeToSave()
    {
        Server.Agree(new S2C_Option { UserOption = new() });
        Step(2);
    }

    [Fact]
    public void A_change_counts_when_the_server_has_agreed()
    {
        Assert.False(sheet.btnSave.btn.IsInteractable);
        Glow.Choose(0);
        Assert.True(sheet.btnSave.btn.IsInteractable);
        sheet.ClickSave();
        AgreeToSave();
        Assert.False(sheet.isChange);
        Assert.True(box.IsOpen);
        Assert.False(PLAY_DATA.ins.IsOn(OP_KEY.IS_GRAPHIC_BLOOM));
    }

    /// <summary>Changes two options after a request, and expects that they are still to be saved when the server agrees.</summary>
    void CheckLaterChanges(OptionSheet page)
    {
        // Both choices come after the request, so the agreement below doesn't cover them: isChange
        // has to stay true although the server has answered. The answer repeats the options that
        // were asked for, and Asked needs a request to have been sent by then.
        ItemOf(page, OP_KEY.IS_DAMAGE_FONTS).Choose(SwitchedOn);
        ItemOf(page, OP_KEY.IS_GRAPHIC_BLOOM).Choose(0);
        Server.Agree(new S2C_Option { UserOption = Server.Asked<C2S_Option>()!.UserOption });
        Step(2);
        Assert.True(page.isChange);
        Assert.True(PLAY_DATA.ins.IsOn(OP_KEY.IS_DAMAGE_FONTS));
        Assert.False(PLAY_DATA.ins.IsOn(OP_KEY.IS_GRAPHIC_BLOOM));
    }

    /// <summary>Leaves the page, and expects that nothing of the later changes is left.</summary>
    static void CheckUndone(OptionSheet page)
    {
        // Closing takes back both choices of CheckLaterChanges: damage fonts go from on to off,
        // bloom from off to on.
        page.SetActive(false);
        Assert.False(PLAY_DATA.ins.IsOn(OP_KEY.IS_DAMAGE_FONTS));
        Assert.True(PLAY_DATA.ins.IsOn(OP_KEY.IS_GRAPHIC_BLOOM));
    }

    [Fact]
    public void A_change_that_comes_after_the_request_is_still_to_be_saved()
    {
        // Nothing has been changed yet, but the request goes out all the same. CheckLaterChanges
        // relies on it.
        sheet.ClickSave();
        CheckLaterChanges(sheet);
        Assert.True(box.IsOpen);
        CheckUndone(sheet);
    }

    [Fact]
    public void The_first_options_of_a_new_account_are_saved_by_themselves_but_not_what_is_changed_then()
    {
        Hub.SendAuth(null!, "", "http://vimra.example");
        Connector.BeginAnew();
        // Has to be null before the page opens, for that is what makes the page send its first
        // request without a call of ClickSave.
        Hub.ExtraData.UserOption = null;
        var page = Make<OptionSheet>("result/pause-options");
        page.obj.SetActive(true);
        CheckLaterChanges(page);
        // The player hasn't asked for it, so there is no message.
        Assert.False(box.IsOpen);
        CheckUndone(page);
    }

    [Fact]
    public void Options_are_saved_also_if_their_page_has_been_opened_again_before_the_server_agrees()
    {
        Glow.Choose(0);
        sheet.ClickSave();
        // Closing would undo a change that nobody has asked to save. This one is already on its
        // way, so it must outlast both the closing and the new opening.
        sheet.SetActive(false);
        sheet.SetActive(true);
        AgreeToSave();
        Assert.False(sheet.isChange);
        Assert.False(PLAY_DATA.ins.IsOn(OP_KEY.IS_GRAPHIC_BLOOM));
        Assert.True(box.IsOpen);
    }

    [Fact]
    public void Options_are_saved_also_if_the_battle_has_gone_before_the_server_agrees()
    {
        Glow.Choose(0);
        sheet.ClickSave();
        // The step lets the sheet really go before the answer comes. The saved value must be kept
        // without it, but no message is shown.
        World.Destroy(sheet.Node);
        Step();
        AgreeToSave();
        Assert.False(PLAY_DATA.ins.IsOn(OP_KEY.IS_GRAPHIC_BLOOM));
        Assert.False(box.IsOpen);
    }

    [Fact]
    public void Whatever_can_be_changed_can_be_saved()
    {
        // Goes through the items of both pages. Each gets a value that differs from its present
        // one (0 becomes SwitchedOn, anything else becomes 0), and then its old value back, so
        // that the next item is tried with the others as they were.
        foreach (var page in new[] { sheet, Make<UILobbyOption>("options/option").options })
        foreach (var item in page.items)
        {
            float before = ins.GetOption(item.key);
            item.Choose(before == 0 ? SwitchedOn : 0);
            Assert.True(page.isChange, $"{item.key} is kept nowhere: see OPTION_DATA_LIST");
            item.Choose(before);
        }
    }

    [Fact]
    public void A_player_who_has_changed_nothing_leaves_without_a_question()
    {
        // False means that there is nothing to ask, so the caller needn't wait for an answer from
        // the box.
        Assert.False(sheet.AskFirst(static () => { }));
        Assert.False(box.IsOpen);
    }

    [Fact]
    public void The_way_out_opens_behind_the_message_that_the_options_are_saved()
    {
        // OK only sends the request, so the count is still 0 after it. The agreement then runs the
        // action and opens the box again with its message.
        int left = 0;
        Glow.Choose(0);
        Assert.True(sheet.AskFirst(() => left++));
        box.ClickOK();
        Assert.Equal(0, left);
        AgreeToSave();
        Assert.Equal(1, left);
        Assert.True(box.IsOpen);
        Assert.False(PLAY_DATA.ins.IsOn(OP_KEY.IS_GRAPHIC_BLOOM));
    }

    [Fact]
    public void Changes_can_be_given_up_on_the_way_out()
    {
        // Cancel needs no server: it takes the change back and runs the action at once.
        int left = 0;
        Glow.Choose(0);
        Assert.True(sheet.AskFirst(() => left++));
        box.ClickCancel();
        Assert.Equal(1, left);
        Assert.True(PLAY_DATA.ins.IsOn(OP_KEY.IS_GRAPHIC_BLOOM));
    }

    [Fact]
    public void A_late_answer_does_not_lead_on_a_player_who_has_left()
    {
        // The first question is answered with OK, which leaves a request under way, and the second
        // with Cancel, which leaves at once and makes the count 1. The agreement that follows must
        // not run the first action too, or the count would be 2.
        int left = 0;
        Glow.Choose(0);
        sheet.AskFirst(Leave);
        box.ClickOK();
        // The back key works while the answer is on its way.
        sheet.AskFirst(Leave);
        box.ClickCancel();
        AgreeToSave();
        Assert.Equal(1, left);

        void Leave()
        {
            // Closes the sheet as well, since that is how the late answer can tell that the player
            // has gone.
            left++;
            sheet.SetActive(false);
        }
    }

    // The sliders, in their order on the page
    const int Music = 0;
    const int Effects = 1;
    const int Places = 2;

    /// <summary>
    /// In the order of the constants above, so that one index fits both this array and the sliders
    /// of the page.
    /// </summary>
    static float[] Levels => [SoundManager.m_BGMVal, SoundManager.m_SoundVal, SoundManager.m_AmbientSoundVal];

    [Theory]
    [InlineData(Music)]
    [InlineData(Effects)]
    [InlineData(Places)]
    public void Each_slider_is_heard_at_once_and_its_sign_silences_that_sound_alone(int row)
    {
        new Node("sounds").Add<SoundManager>();
        var volume = Make<UILobbyOption>("options/option").options.volumes[row];
        float[] lowered = [1, 1, 1],
            silenced = [1, 1, 1];
        // With row 1, for example, the levels go from 1, 0.5, 1 to 1, 0, 1 and back. The text
        // stays at 50 throughout, because the sign silences the sound without moving the slider.
        lowered[row] = 0.5f;
        silenced[row] = 0;

        volume.slider.Value = 0.5f;
        Assert.Equal(lowered, Levels);
        Assert.Equal("50", volume.txtVol.Value);
        volume.btnVol.btn.Click.Emit();
        Assert.Equal(silenced, Levels);
        Assert.Equal("50", volume.txtVol.Value);
        volume.btnVol.btn.Click.Emit();
        Assert.Equal(lowered, Levels);
        // The levels are static and outlive the test. The next row expects the other two at 1.
        volume.slider.Value = 1;
    }

    [Theory]
    [InlineData(0, 0.6f)]
    [InlineData(1, 0.8f)]
    [InlineData(2, 1)]
    public void The_quality_of_the_picture_has_three_steps(int choice, float sharpness)
    {
        var page = Make<UILobbyOption>("options/option").options;
        // The choice reaches Quality only through SetData.
        ItemOf(page, OP_KEY.GRAPHIC_RESOLUTION_QUALITY).btnSelect!.RefreshBtns(choice);
        UIOption.SetData();
        Assert.Equal(sharpness, Quality.RenderScale);
    }

    [Theory]
    [InlineData(OP_KEY.IS_GRAPHIC_BLOOM, nameof(Quality.Glows))]
    [InlineData(OP_KEY.IS_GRAPHIC_LIGHTING_ADD, nameof(Quality.Lights))]
    [InlineData(OP_KEY.QUALITY_IS_SHADOW, nameof(Quality.Shadows))]
    public void Each_switch_about_the_picture_leaves_out_just_what_it_names(OP_KEY key, string leftOut)
    {
        var page = Make<UILobbyOption>("options/option").options;
        foreach (
            var it in (OP_KEY[])[OP_KEY.IS_GRAPHIC_BLOOM, OP_KEY.IS_GRAPHIC_LIGHTING_ADD, OP_KEY.QUALITY_IS_SHADOW]
        )
            ItemOf(page, it).Choose(SwitchedOn);
        // All three were switched on above, so this click switches one off. The list of what is
        // not drawn must then hold that name alone: a switch that also took another with it would
        // add a second.
        ItemOf(page, key).btnBool!.Get<Button>()!.Click.Emit();
        UIOption.SetData();
        var drawn = new Dictionary<string, bool>
        {
            [nameof(Quality.Glows)] = Quality.Glows,
            [nameof(Quality.Lights)] = Quality.Lights,
            [nameof(Quality.Shadows)] = Quality.Shadows,
        };
        Assert.Equal([leftOut], drawn.Where(static it => !it.Value).Select(static it => it.Key));
    }

    [Theory]
    [InlineData(OP_KEY.IS_PUSH_EVENT, "News")]
    [InlineData(OP_KEY.IS_PUSH_LATE_NIGHT, "News at night")]
    public void Switching_news_on_or_off_is_confirmed_with_the_date(OP_KEY key, string news)
    {
        Data.LoadString("US");
        Text.Strings = SYSTEM_UI_STRING.Of;
        var told = Make<LoginUiTost>("login/toast");
        var item = ItemOf(Make<UILobbyOption>("options/option").options, key);
        // Starts from off, so that the first click switches the news on and the second switches it
        // off.
        item.Choose(0);
        var lever = item.btnBool!.Get<Button>()!;
        lever.Click.Emit();
        Assert.Equal($"{news} is on since {Time.Local:yyyy-MM-dd}.", told.m_Text.Value);
        lever.Click.Emit();
        Assert.Equal($"{news} is off since {Time.Local:yyyy-MM-dd}.", told.m_Text.Value);
    }

    [Fact]
    public void A_change_goes_with_the_sheet_if_it_is_not_saved()
    {
        // The picture must follow the value back, so Quality is checked as well as the stored
        // option.
        Glow.Choose(0);
        sheet.SetActive(false);
        Assert.True(PLAY_DATA.ins.IsOn(OP_KEY.IS_GRAPHIC_BLOOM));
        Assert.True(Quality.Glows);
    }
}
