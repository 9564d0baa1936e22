using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class DragTests : ScreenTest
{
    readonly ScrollEpic pages;

    public DragTests()
    {
        pages = Make<ScrollEpic>(
            """<ScrollEpic size="400,200"><Node name="Content" anchor="leftFill" width="100"/></ScrollEpic>"""
        );
        pages.Init(400, 3);
    }

    static void Drag(Node on, Vector2 way)
    {
        var from = PixelOf(on);
        Input.Push(new(InputKind.Down, from));
        Step();
        for (int i = 1; i <= 4; i++)
        {
            Input.Push(new(InputKind.Move, from + way * new Vector2(1, -1) * i / 4));
            Step();
        }
        // The finger rests before it lets go.
        Step(10);
        Input.Push(new(InputKind.Up, from + way * new Vector2(1, -1)));
        Step();
    }

    [Theory]
    // The cases give the first page, the share of a page by which it is pulled, and the page where it comes to rest.
    [InlineData(0, -0.11f, 1)]
    [InlineData(0, -0.09f, 0)]
    [InlineData(0, 0.4f, 0)]
    [InlineData(1, 0.11f, 0)]
    [InlineData(1, -0.7f, 2)]
    [InlineData(2, -0.4f, 2)]
    public void A_tenth_of_a_page_turns_it(int from, float pulled, int to)
    {
        var told = new List<int>();
        pages.SetPosition(from, 0);
        Step();
        pages.Turned.Add(told.Add);
        Drag(pages.Node, new Vector2(pulled * 400, 0));
        Step(30);
        Assert.Equal(to, pages.nowPageNum);
        Assert.Equal(to * 400f, MathF.Round(pages.Offset.X));
        Assert.Equal(from == to ? [] : [to], told);
    }

    [Fact]
    public void Cards_go_aside_page_by_page_and_are_used_again()
    {
        World.Destroy(pages.Node);
        var scroll = Make<ScrollEpic>(
            """<ScrollEpic size="400,200"><Node name="Content" anchor="leftFill" width="100"><Node name="card" size="380,200"/></Node></ScrollEpic>"""
        );
        var first = scroll.Node.GetAllBelow<Rect>().Single(static it => it.Name == "card").Node.Add<TestCard>();
        var cards = new Carousel<TestCard>(scroll, first, gap: 20);
        cards.SetCount(3);
        Assert.Equal([0, 1, 1], cards.Items.Select(static it => it.Away));
        Assert.Equal(800, cards.Items[2].Rect.Anchored.X - first.Rect.Anchored.X);
        scroll.SetPosition(1, 0);
        Step();
        Assert.Equal([1, 0, 1], cards.Items.Select(static it => it.Away));
        Assert.Same(cards.Items[1], cards.Current);
        var before = cards.Items[1];
        var last = cards.Items[2];
        cards.SetCount(2);
        Assert.Equal(2, cards.Items.Count);
        Assert.False(last.IsShown);
        Assert.Same(before, cards.Items[1]);
    }

    sealed class TestCard : Component, ICarouselCard
    {
        public float Away;

        public void SetAway(float away) => Away = away;
    }

    [Theory]
    [InlineData(-20, "0")] // it goes back
    [InlineData(-80, "pulled")]
    [InlineData(80, "")]
    public void A_handle_opens_while_it_is_held_once_it_is_pulled_up_far_enough(float way, string told)
    {
        World.Destroy(pages.Node);
        var handle = Make<PullHandle>("""<PullHandle with="PressArea" size="200,32" GAP="40"/>""");
        var heard = new List<string>();
        handle.Pulling = share => heard.Add(FormattableString.Invariant($"{share}"));
        handle.Pulled = () => heard.Add("pulled");
        Drag(handle.Node, new Vector2(0, way));
        Assert.Equal(told, heard.LastOrDefault(""));
        heard.Clear();
        Tap(handle.Node);
        Assert.Equal(["pulled"], heard);
    }

    [Theory]
    [InlineData(200, "ship on left")]
    [InlineData(-200, "")] // it takes no ships
    [InlineData(60, "")] // beside both
    public void A_dragged_item_lands_only_on_a_target_that_takes_it(float way, string told)
    {
        World.Destroy(pages.Node);
        Make<Image>(
            """
            <Image size="700,700">
              <DropTarget name="left" at="450,250,200,200"><Node name="objOver"/></DropTarget>
              <DropTarget name="right" at="50,250,200,200"/>
              <DragItem name="ship" with="Image" at="300,300,100,100"/>
            </Image>
            """
        );
        var places = Canvas.Node.GetAllBelow<DropTarget>();
        var ship = Canvas.Node.GetBelow<DragItem>()!;
        places.Single(static it => it.Name == "right").Takes = static _ => false;
        string heard = "";
        foreach (var it in places)
            it.Dropped.Add(thing => heard += $"{thing.Name} on {it.Name}");
        Drag(ship.Node, new Vector2(way, 0));
        Assert.Equal(told, heard);
        Assert.False(ship.IsCarried);
        // Nothing stays of the carried ship, wherever it was let go.
        Step(30);
        Assert.Single(Canvas.Node.GetAllBelow<DragItem>());
    }
}
