using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class SelectBoxPopupTests : PopupTest
{
    public SelectBoxPopupTests()
    {
        Canvas.Node.Add<UIModelThumbs>();
        Data.LoadCSV();
    }

    [Theory]
    [InlineData(1, 5, "9:1")]
    [InlineData(99, 3, "9:2 7:1")]
    public void A_box_gives_what_is_chosen_and_no_more(int stack, int boxes, string sent)
    {
        Tables["ItemData"] = $"Id,MainType,SubType,Value,Stack\n50,5,8,58,{stack}";
        Tables["SelectBoxData"] = """
            Id,GroupId,RewardType,RecordId,Stack
            5,58,Item,1,1
            9,58,Item,2,1
            7,58,Item,3,1
            """;
        Data.dataItem = new();
        Data.dataSelectBox = new();
        Data.dataItem.Init();
        Data.dataSelectBox.Init();
        var popup = Make<UISelectBoxPopup>("popup/select-box");
        popup.Show(new P_ItemData { RecordID = "50", Stack = boxes });
        Assert.False(popup.btnOk.btn.IsInteractable);
        SELECT_BOX_DATA Row(int at) => (SELECT_BOX_DATA)popup.m_Grid.GetCellData(at);
        Assert.Equal([9, 7, 5], [Row(0).Id, Row(1).Id, Row(2).Id]);
        if (popup.IsStackBox)
        {
            popup.Choose(Row(0), 2);
            popup.Choose(Row(1), 2);
            popup.Choose(Row(2), 1);
        }
        else
        {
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
