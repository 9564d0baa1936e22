/*
 * Plays through UISelectBoxPopup, from the list of choices to the request that goes to the server.
 * Open writes the tables for one kind of box and shows the popup, Choose picks a row, and Confirm
 * taps OK and returns the SelectList that was sent. Whether boxes stack decides the rule: single
 * ones take one choice, stacks share their boxes among several.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Boxes whose content the player chooses.</summary>
public sealed class SelectBoxPopupTests : PopupTest
{
    // The choices, newest first
    const int Coil = 9;
    const int Fuse = 7;
    const int Plating = 5;

    public SelectBoxPopupTests()
    {
        Canvas.Node.Add<UIModelThumbs>();
        Data.LoadCSV();
    }

    /// <summary>Opens boxes of a kind that comes singly or in stacks.</summary>
    UISelectBoxPopup Open(int largestStack, int boxes)
    {
        // Value 58 of the item is the GroupId of its choices. These are written as 5, 9, 7, so the
        // order 9, 7, 5 in the popup can only come from sorting.
        Tables["ItemData"] = $"Id,MainType,SubType,Value,Stack\n50,5,8,58,{largestStack}";
        Tables["SelectBoxData"] = $"""
            Id,GroupId,RewardType,RecordId,Stack
            {Plating},58,Item,1,1
            {Coil},58,Item,2,1
            {Fuse},58,Item,3,1
            """;
        // The constructor has loaded the tables already, so the new rows are seen only after a
        // reload, which must come before Show.
        Data.dataItem.Reload();
        Data.dataSelectBox.Reload();
        var popup = Make<UISelectBoxPopup>("popup/select-box");
        popup.Show(new P_ItemData { RecordID = "50", Stack = boxes });
        return popup;
    }

    static void Choose(UISelectBoxPopup popup, int choice, int count) =>
        popup.Choose(Rows<SELECT_BOX_DATA>(popup.m_Grid).Single(it => it.Id == choice), count);

    /// <summary>Confirms with a double click, and answers with what was sent.</summary>
    IReadOnlyDictionary<string, int> Confirm(UISelectBoxPopup popup)
    {
        Pass(0.3f);
        ScreenTest.Tap(popup.btnOk.Node);
        // The second tap must not send the choice again: Server.Got may hold a single request.
        ScreenTest.Tap(popup.btnOk.Node);
        Pass(0.1f);
        Assert.Single(Server.Got);
        return Server.Asked<C2S_SelectBox>()!.SelectList;
    }

    [Fact]
    public void The_newest_choice_stands_first_and_none_is_made_yet()
    {
        var popup = Open(largestStack: 1, boxes: 1);
        Assert.Equal([Coil, Fuse, Plating], Rows<SELECT_BOX_DATA>(popup.m_Grid).Select(static it => it.Id));
        Assert.False(popup.btnOk.btn.IsInteractable);
    }

    [Fact]
    public void For_a_single_box_the_last_choice_counts()
    {
        var popup = Open(largestStack: 1, boxes: 5);
        Choose(popup, Fuse, 1);
        Choose(popup, Coil, 1);
        // Coil replaces Fuse instead of joining it, and its count stays 1 though there are five
        // boxes.
        Assert.Equal(new Dictionary<string, int> { [$"{Coil}"] = 1 }, Confirm(popup));
    }

    [Fact]
    public void A_stack_gives_no_more_things_than_it_has_boxes()
    {
        var popup = Open(largestStack: 99, boxes: 3);
        Choose(popup, Coil, 2);
        Choose(popup, Fuse, 2);
        Choose(popup, Plating, 1);
        // Three boxes in all: Coil takes 2, Fuse asks for 2 but gets the 1 that is left, and
        // Plating gets none and is not sent at all.
        Assert.Equal(new Dictionary<string, int> { [$"{Coil}"] = 2, [$"{Fuse}"] = 1 }, Confirm(popup));
    }

    [Fact]
    public void The_popup_closes_when_the_server_has_agreed()
    {
        var popup = Open(largestStack: 1, boxes: 1);
        Choose(popup, Fuse, 1);
        Confirm(popup);
        // Sending alone must not close the popup; it waits for the answer of the server.
        Assert.True(popup.IsOpen);
        Server.Agree(new S2C_SelectBox());
        Pass(0.1f);
        Assert.False(popup.IsOpen);
    }
}
