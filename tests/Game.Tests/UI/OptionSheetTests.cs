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
        Tables["GameOption"] = """
            Code,Value,StringId
            IS_GRAPHIC_BLOOM,1,1
            IS_DAMAGE_FONTS,1,2
            """;
        ins.dataOption.Init();
        ins.InitOption();
        Hub.ExtraData.UserOption = new();
        Connector.popup = box = Make<UIPopup>("popup/message");
        sheet = Make<OptionSheet>("result/pause-options");
        sheet.obj.SetActive(true);
    }

    UILobbyOptionItem Glow => sheet.items.Single(static it => it.key == OP_KEY.IS_GRAPHIC_BLOOM);

    [Fact]
    public void A_change_counts_when_the_server_has_agreed()
    {
        Assert.False(sheet.btnSave.btn.IsInteractable);
        Glow.Choose(0);
        Assert.True(sheet.btnSave.btn.IsInteractable);
        sheet.ClickSave();
        Server.Agree(new S2C_Option { UserOption = new() });
        Step(2);
        Assert.False(sheet.isChange);
        Assert.True(box.IsOpen);
        Assert.False(UIOption.IsOn(OP_KEY.IS_GRAPHIC_BLOOM));
    }

    [Theory]
    [InlineData(false)]
    // The options of a new account are saved by themselves when a scene begins.
    [InlineData(true)]
    public void A_change_that_comes_after_the_request_is_still_to_be_saved(bool isByItself)
    {
        var page = sheet;
        if (isByItself)
        {
            Hub.SendAuth(null!, "", "http://vimra.example");
            Connector.BeginAnew();
            Hub.ExtraData.UserOption = null;
            page = Make<OptionSheet>("result/pause-options");
            page.obj.SetActive(true);
        }
        else
            page.ClickSave();
        page.items.Single(static it => it.key == OP_KEY.IS_DAMAGE_FONTS).Choose(0.01f);
        page.items.Single(static it => it.key == OP_KEY.IS_GRAPHIC_BLOOM).Choose(0);
        Server.Agree(new S2C_Option { UserOption = Server.Asked<C2S_Option>()!.UserOption });
        Step(2);
        Assert.True(page.isChange);
        Assert.True(UIOption.IsOn(OP_KEY.IS_DAMAGE_FONTS));
        Assert.False(UIOption.IsOn(OP_KEY.IS_GRAPHIC_BLOOM));
        Assert.Equal(!isByItself, box.IsOpen);
        // Nothing of it is stored yet.
        page.SetActive(false);
        Assert.False(UIOption.IsOn(OP_KEY.IS_DAMAGE_FONTS));
        Assert.True(UIOption.IsOn(OP_KEY.IS_GRAPHIC_BLOOM));
    }

    [Fact]
    public void Options_are_saved_also_if_their_page_has_been_opened_again_before_the_server_agrees()
    {
        Glow.Choose(0);
        sheet.ClickSave();
        sheet.SetActive(false);
        sheet.SetActive(true);
        Server.Agree(new S2C_Option { UserOption = new() });
        Step(2);
        Assert.False(sheet.isChange);
        Assert.False(UIOption.IsOn(OP_KEY.IS_GRAPHIC_BLOOM));
        Assert.True(box.IsOpen);
    }

    [Fact]
    public void Options_are_saved_also_if_the_battle_has_gone_before_the_server_agrees()
    {
        Glow.Choose(0);
        sheet.ClickSave();
        World.Destroy(sheet.Node);
        Step();
        Server.Agree(new S2C_Option { UserOption = new() });
        Step(2);
        Assert.False(UIOption.IsOn(OP_KEY.IS_GRAPHIC_BLOOM));
        Assert.False(box.IsOpen);
    }

    [Fact]
    public void Whatever_can_be_changed_can_be_saved()
    {
        foreach (var page in new[] { sheet, Make<UILobbyOption>("options/option").options })
        foreach (var item in page.items)
        {
            float before = ins.GetOption(item.key);
            item.Choose(before == 0 ? 0.01f : 0);
            Assert.True(page.isChange, $"{item.key} is kept nowhere: see OPTION_DATA_LIST");
            item.Choose(before);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Leaving_changed_options_asks_whether_to_save_them(bool saves)
    {
        int left = 0;
        Assert.False(sheet.AskFirst(() => left++));
        Glow.Choose(0);
        Assert.True(sheet.AskFirst(() => left++));
        if (saves)
        {
            box.ClickOK();
            Server.Agree(new S2C_Option { UserOption = new() });
            Step(2);
            // The way on is open behind the message.
            Assert.Equal(1, left);
            Assert.True(box.IsOpen);
        }
        else
            box.ClickCancel();
        Assert.Equal(1, left);
        Assert.Equal(saves, !UIOption.IsOn(OP_KEY.IS_GRAPHIC_BLOOM));
    }

    [Fact]
    public void A_late_answer_does_not_lead_on_a_player_who_has_left()
    {
        int left = 0;
        Glow.Choose(0);
        sheet.AskFirst(Leave);
        box.ClickOK();
        // The back key works while the answer is on its way.
        sheet.AskFirst(Leave);
        box.ClickCancel();
        Server.Agree(new S2C_Option { UserOption = new() });
        Step(2);
        Assert.Equal(1, left);

        void Leave()
        {
            left++;
            sheet.SetActive(false);
        }
    }

    [Theory]
    [InlineData(0, "0.5 1 1", "0 1 1")]
    [InlineData(1, "1 0.5 1", "1 0 1")]
    [InlineData(2, "1 1 0.5", "1 1 0")]
    public void Each_slider_is_heard_at_once_and_its_sign_silences_that_sound_alone(
        int row,
        string lowered,
        string silenced
    )
    {
        new Node("sounds").Add<SoundManager>();
        var volume = Make<UILobbyOption>("options/option").options.volumes[row];
        volume.slider.Value = 0.5f;
        Assert.Equal(lowered, Levels());
        Assert.Equal("50", volume.txtVol.Value);
        volume.btnVol.btn.Click.Emit();
        Assert.Equal(silenced, Levels());
        Assert.Equal("50", volume.txtVol.Value);
        volume.btnVol.btn.Click.Emit();
        Assert.Equal(lowered, Levels());
        volume.slider.Value = 1;

        static string Levels() =>
            FormattableString.Invariant(
                $"{SoundManager.m_BGMVal} {SoundManager.m_SoundVal} {SoundManager.m_AmbientSoundVal}"
            );
    }

    [Fact]
    public void Each_option_about_the_picture_changes_what_it_names()
    {
        var items = Make<UILobbyOption>("options/option").options.items.ToDictionary(static it => it.key);
        var sharpness = new List<float>();
        foreach (int choice in (int[])[1, 0, 2])
        {
            items[OP_KEY.GRAPHIC_RESOLUTION_QUALITY].btnSelect!.RefreshBtns(choice);
            UIOption.SetData();
            sharpness.Add(Quality.RenderScale);
        }
        Assert.Equal([0.8f, 0.6f, 1], sharpness);

        OP_KEY[] switches = [OP_KEY.IS_GRAPHIC_BLOOM, OP_KEY.IS_GRAPHIC_LIGHTING_ADD, OP_KEY.QUALITY_IS_SHADOW];
        foreach (var key in switches)
            items[key].Choose(0.01f);
        var drawn = new List<(bool Glows, bool Lights, bool Shadows)>();
        foreach (var key in switches)
        {
            items[key].btnBool!.Get<Button>()!.Click.Emit();
            UIOption.SetData();
            drawn.Add((Quality.Glows, Quality.Lights, Quality.Shadows));
            items[key].Choose(0.01f);
        }
        Assert.Equal([(false, true, true), (true, false, true), (true, true, false)], drawn);
    }

    [Theory]
    [InlineData(OP_KEY.IS_PUSH_EVENT, "News")]
    [InlineData(OP_KEY.IS_PUSH_LATE_NIGHT, "News at night")]
    public void Switching_news_on_or_off_is_confirmed_with_the_date(OP_KEY key, string news)
    {
        Data.LoadString("US");
        Text.Strings = SYSTEM_UI_STRING.Of;
        var told = Make<LoginUiTost>("login/toast");
        var item = Make<UILobbyOption>("options/option").options.items.Single(it => it.key == key);
        item.Choose(0);
        foreach (string state in (string[])["on", "off"])
        {
            item.btnBool!.Get<Button>()!.Click.Emit();
            Assert.Equal($"{news} is {state} since {Time.Local:yyyy-MM-dd}.", told.m_Text.Value);
        }
    }

    [Fact]
    public void A_change_goes_with_the_sheet_if_it_is_not_saved()
    {
        Glow.Choose(0);
        sheet.SetActive(false);
        Assert.True(UIOption.IsOn(OP_KEY.IS_GRAPHIC_BLOOM));
        Assert.True(Quality.Glows);
    }
}
