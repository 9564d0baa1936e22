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
        Tables["GameOption"] = "Code,Value,StringId\nIS_GRAPHIC_BLOOM,1,1\nIS_DAMAGE_FONTS,1,2\n";
        ins.dataOption.Init();
        ins.InitOption();
        Hub.ExtraData.UserOption = new();
        Connector.popup = box = Make<UIPopup>("popup/message");
        sheet = Make<OptionSheet>("result/pause-options");
    }

    public override void Dispose()
    {
        // The next test begins without saved options.
        Preferences.DeleteAll();
        base.Dispose();
    }

    UILobbyOptionItem Glow => sheet.items.Single(static it => it.key == OP_KEY.IS_GRAPHIC_BLOOM);

    [Fact]
    public void A_change_counts_when_the_server_has_agreed()
    {
        Assert.False(sheet.btnSave.obj.IsShown);
        Glow.Choose(0);
        Assert.True(sheet.btnSave.obj.IsShown);
        sheet.ClickSave();
        Server.Agree(new S2C_Option { UserOption = new() });
        Step(2);
        Assert.Equal((false, true, false), (sheet.isChange, box.IsOpen, UIOption.IsOn(OP_KEY.IS_GRAPHIC_BLOOM)));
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
    public void Whoever_goes_on_is_asked_whether_to_save(bool saves)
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
            // A battle must not go on behind the message.
            Assert.Equal(0, left);
            box.ClickOK();
        }
        else
            box.ClickCancel();
        Assert.Equal((1, saves), (left, !UIOption.IsOn(OP_KEY.IS_GRAPHIC_BLOOM)));
    }

    [Fact]
    public void A_change_is_seen_at_once_and_goes_with_the_sheet_if_it_is_not_saved()
    {
        Glow.Choose(0);
        Assert.False(Quality.Glows);
        sheet.SetActive(false);
        Assert.Equal((true, true), (UIOption.IsOn(OP_KEY.IS_GRAPHIC_BLOOM), Quality.Glows));
    }
}
