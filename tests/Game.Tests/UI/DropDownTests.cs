/*
 * Builds a drop-down from markup, drives it by taps and direct calls, and checks whether its list
 * is open, which entry is chosen and what listeners hear. MakeChoice hooks the widget's Change
 * event to the list told, which the tests read afterwards; MakeChoiceOfThree and MakeChoiceInBar
 * add entries or a clipping parent. A test then taps the button, lets frames pass while the list
 * moves, and taps a node that Entry finds. Entries have to be added before the button is tapped,
 * since an empty list stays shut.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>A button that opens a list to choose from.</summary>
public sealed class DropDownTests : ScreenTest
{
    // The list opens and closes within this number of frames.
    const int Opening = 20;

    /// <summary>
    /// Indexes in the order in which Change reports them. Tests compare the whole list, so a choice
    /// that is told twice fails as well as one that isn't told.
    /// </summary>
    readonly List<int> told = [];

    /// <summary>Makes a closed choice among a, b and c, of which b is chosen.</summary>
    UIDropDown MakeChoiceOfThree()
    {
        var choice = MakeChoice();
        // The 1 is the index of the entry chosen from the start, here b. Choosing it this way
        // tells nobody: told is still empty afterwards.
        choice.AddBtn(["a", "b", "c"], 1);
        Step();
        return choice;
    }

    // The list's first node is the template of its entries.
    static Node Entry(UIDropDown choice, int index) => choice.rectContent.Child(index + 1);

    /// <summary>
    /// Child 1 of an entry is its objAni, after the text, and it is active on the chosen entry. The
    /// range is fixed at indexes 0 to 2, so this fits a choice of three.
    /// </summary>
    static IEnumerable<int> Marked(UIDropDown choice) =>
        Enumerable.Range(0, 3).Where(it => Entry(choice, it).Child(1).IsActive);

    [Fact]
    public void A_choice_closes_its_list_and_is_told_once()
    {
        var choice = MakeChoiceOfThree();
        Assert.False(choice.IsOpen);
        Assert.Equal("b", choice.btn.txt!.Value);
        Tap(choice.btn);
        Step(Opening);
        Assert.True(choice.IsOpen);
        Tap(Entry(choice, 2));
        Step(Opening);
        Assert.False(choice.IsOpen);
        Assert.Equal("c", choice.btn.txt.Value);
        Assert.Equal(2, choice.curSel);
        Assert.Equal([2], told);
    }

    [Fact]
    public void The_entry_that_is_chosen_already_leaves_the_list_open()
    {
        var choice = MakeChoiceOfThree();
        Tap(choice.btn);
        Step(Opening);
        // Index 1 is b, which is chosen from the start, so this tap changes nothing and must
        // neither close the list nor reach told.
        Tap(Entry(choice, 1));
        Step(Opening);
        Assert.True(choice.IsOpen);
        Assert.Empty(told);
    }

    [Fact]
    public void Code_can_choose_the_same_entry_again_with_or_without_telling()
    {
        var choice = MakeChoiceOfThree();
        // RefreshBtns chooses silently, while RefreshVimraBtns below tells listeners even though
        // index 1 was chosen before.
        choice.RefreshBtns(1);
        Assert.Empty(told);
        choice.RefreshVimraBtns(1);
        Assert.Equal([1], told);
    }

    [Fact]
    public void The_mark_can_be_taken_away_though_the_choice_stays()
    {
        var choice = MakeChoiceOfThree();
        // Takes away the mark alone. As curSel keeps its 1, RefreshBtns without an index can put
        // the mark back on b.
        choice.RefsetBtn();
        Assert.Empty(Marked(choice));
        Assert.Equal(1, choice.curSel);
        choice.RefreshBtns();
        Assert.Equal([1], Marked(choice));
    }

    [Fact]
    public void A_hidden_entry_makes_the_list_shorter_and_an_unknown_one_does_not()
    {
        var choice = MakeChoiceOfThree();
        Tap(choice.btn);
        // Measured with all three entries in place. An entry is 50 high, so a difference of
        // exactly 50 shows that hiding index 0 took one row away and that index 7, beyond the last
        // entry, took none and threw nothing.
        float full = choice.rectList.Height;
        choice.SetActive(0, false);
        choice.SetActive(7, false);
        Assert.Equal(50, full - choice.rectList.Height);
    }

    [Fact]
    public void A_list_that_was_hidden_is_closed_when_it_comes_back()
    {
        var choice = MakeChoiceOfThree();
        Tap(choice.btn);
        Step(Opening);
        // Without an index this hides the whole widget, not one entry. The list must not come back
        // open with it.
        choice.SetActive(false);
        choice.SetActive(true);
        Assert.False(choice.IsOpen);
    }

    [Fact]
    public void A_list_without_entries_does_not_open()
    {
        var choice = MakeChoiceOfThree();
        // Adding a list of entries replaces the earlier three, so nothing is left to show.
        choice.AddBtn([]);
        Tap(choice.btn);
        Assert.False(choice.IsOpen);
    }

    [Fact]
    public void An_entry_without_words_is_left_out()
    {
        var choice = MakeChoice();
        // This gets no entry and uses up no index, which is why Tern is found at index 0 below.
        choice.AddBtn("");
        choice.AddBtn("Tern");
        choice.RefreshBtns(0);
        Tap(choice.btn);
        Assert.True(choice.IsOpen);
        Assert.Equal("Tern", choice.btn.txt!.Value);
    }

    /// <summary>
    /// Signs of the button's height minus the list's. Y grows upwards, so a list below its button
    /// gives 1 and one above it gives -1.
    /// </summary>
    const int Below = 1;
    const int Above = -1;

    /// <summary>Puts a choice into a bar that clips what it holds and lies behind a later widget.</summary>
    UIDropDown MakeChoiceInBar(float y)
    {
        var choice = MakeChoice();
        var screen = new Node("screen", Canvas.Node);
        var bar = new Node("bar", screen);
        bar.Add<Mask>();
        bar.Rect.Size = new Vector2(200, 50);
        bar.Rect.Anchored = new Vector2(100, y);
        choice.Node.SetParent(bar, false);
        later = new Node("later", screen).Add<Image>();
        later.Rect.Fill();
        // It covers the whole screen and would catch the tap meant for the button, so it lets
        // presses through until a test switches them on.
        later.TakesPresses = false;
        choice.AddBtn(["a", "b", "c"]);
        return choice;
    }

    /// <summary>
    /// Set by MakeChoiceInBar and null until then. It lies over the bar, so an entry can be tapped
    /// through it only if the open list has been brought in front.
    /// </summary>
    Image later;

    [Theory]
    [InlineData(0, Below)]
    [InlineData(-600, Above)] // near the screen's foot there is room only above
    public void A_list_lies_over_all_of_the_screen(float y, int side)
    {
        var choice = MakeChoiceInBar(y);
        Tap(choice.btn);
        Step(Opening);
        // From here on the covering image takes presses, so the tap on an entry below proves that
        // the list lies in front of it and isn't clipped by the bar.
        later.TakesPresses = true;
        Vector2 button = PixelOf(choice.btn),
            list = PixelOf(choice.rectList);
        Assert.Equal(button.X, list.X);
        Assert.Equal(side, MathF.Sign(button.Y - list.Y));
        Tap(Entry(choice, 1));
        Assert.Equal(1, choice.curSel);
        Assert.False(choice.IsOpen);
    }

    [Fact]
    public void A_list_has_its_full_size_also_if_its_bar_was_still_growing()
    {
        var choice = MakeChoiceInBar(0);
        var bar = choice.Node.Parent!;
        // The list opens while its bar is at 0.9 and the bar reaches 1 right after. The list must
        // end at a scale of exactly 1, whatever it was at the tap.
        bar.LocalScale = new Vector3(0.9f);
        Tap(choice.btn);
        bar.LocalScale = Vector3.One;
        Step(Opening);
        Assert.Equal(Vector3.One, choice.rectList.Node.LocalScale);
    }

    [Fact]
    public void An_open_list_goes_with_its_bar()
    {
        var choice = MakeChoiceInBar(0);
        choice.Click();
        // Only the bar is destroyed here. The open list has to follow by itself, within one frame.
        World.Destroy(choice.Node.Parent!);
        Step();
        Assert.True(choice.rectList == null);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(500)]
    [InlineData(-600)]
    public void A_long_list_stays_on_the_screen_beside_its_button_and_scrolls(float y)
    {
        var choice = MakeChoice();
        choice.Rect.Anchored = new Vector2(0, y);
        // Forty entries of 50 make 2000, more than the screen's height of 1280, so the list has to
        // be cut and scrolled. Entry 20 is chosen from the start.
        choice.AddBtn([.. Enumerable.Range(0, 40).Select(static it => $"{it}")], 20);
        Tap(choice.btn);
        Area list = Canvas.AreaOf(choice.rectList),
            button = Canvas.AreaOf(choice.Rect);
        // Y is an area's lower edge and the screen reaches from -640 to 640, so this range keeps
        // both edges of the list on it.
        Assert.InRange(list.Y, -640, 640 - list.Height);
        Assert.True(list.Y >= button.Top || list.Top <= button.Y);
        // The list opens scrolled to the chosen entry: the middle of entry 20 is in view before
        // anything has turned the wheel.
        Assert.InRange(Canvas.AreaOf(Entry(choice, 20).Rect).Middle.Y, list.Y, list.Top);
        // Scrolls down to the end and gives the movement 60 frames to settle, so that the last
        // entry, 39, can be tapped.
        Input.Push(new(InputKind.Wheel, PixelOf(choice.rectList), Amount: -40));
        Step(60);
        Tap(Entry(choice, 39));
        Assert.Equal(39, choice.curSel);
        Assert.False(choice.IsOpen);
    }

    /// <summary>
    /// The names in the markup are those of the widget's fields, such as btn and rectList. The
    /// entry inside rectContent is the template from which AddBtn makes the others, so it must stay
    /// the first child.
    /// </summary>
    UIDropDown MakeChoice()
    {
        var choice = Make<UIDropDown>(
            """
            <UIDropDown size="200,50">
              <ButtonObject name="btn" with="Image" anchor="fill"><Text name="txt" anchor="fill"/></ButtonObject>
              <Node name="rectList" pivot="0.5,1" size="10,10">
                <ButtonObject name="btnBack" with="Image" size="700,1200"/>
                <ScrollView name="scroll" anchor="fill" offset="8,8,8,8">
                  <Stack name="rectContent" anchor="topFill"><ButtonObject name="entry" with="Image" size="200,50"><Text name="txt" anchor="fill"/><Image name="objAni"/></ButtonObject></Stack>
                </ScrollView>
              </Node>
            </UIDropDown>
            """
        );
        choice.Change.Add(told.Add);
        return choice;
    }
}
