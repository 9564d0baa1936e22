using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>Nodes and scenes made from files.</summary>
public sealed class TemplateTests : TemplateTest
{
    [Fact]
    public void Nodes_fill_the_fields_of_their_names_in_the_nearest_component_above()
    {
        var shop = Make<Shop>(
            """
            <Shop name="uiShop" amount="3" title="Two\nlines" side="Dark" place="1,2,3">
              <Node name="frame">
                <Text name="txtTitle"/>
                <Row name="rows"><Image name="icon"/></Row>
                <Row name="rows"><Image name="icon" pos="5,6"/></Row>
              </Node>
              <Node name="objPrice rectPrice"/>
              <Image name="holder"/>
            </Shop>
            """
        );
        Assert.Equal(3, shop.amount);
        // In the file the break is a backslash and an n, two characters, which the loader turns
        // into one line break.
        Assert.Equal("Two\nlines", shop.title);
        Assert.Equal(Side.Dark, shop.side);
        Assert.Equal(new Vector3(1, 2, 3), shop.place);
        Assert.Equal("frame", shop.txtTitle.Node.Parent!.Name);
        Assert.Equal(2, shop.rows.Length);
        Assert.Equal(new Vector2(5, 6), shop.rows[1].icon.Rect.Anchored);
        Assert.Equal("objPrice", shop.objPrice.Name);
        Assert.Equal(shop.objPrice, shop.rectPrice.Node);
        // The file has just an Image here. The holder was added to the same node and took that
        // Image for its own field.
        Assert.Same(shop.holder.Node.Get<Image>(), shop.holder.img);
        Assert.Same(shop.Node, shop.obj);
        Assert.Null(shop.maybe);
    }

    [Fact]
    public void The_values_of_a_file_win_over_those_of_the_template_that_it_uses()
    {
        files["ui/kit/frame.xml"] = """
            <Image name="frame" color="#FF0000">
              <Text name="txtTitle" text="old" size="10,10"/>
              <Node name="body" slot="true"/>
              <Image name="maybe"/>
            </Image>
            """;
        // The shop's own node takes over the frame's Image, txtTitle is matched by name and
        // changed in place, and objPrice, which the frame lacks, goes into the slot.
        var shop = Make<Shop>(
            """
            <Shop name="uiShop" use="kit/frame" draft="true">
              <Text name="txtTitle" text="new"/>
              <Node name="objPrice"/>
            </Shop>
            """
        );
        Assert.Equal(new Color(1, 0, 0), shop.Get<Image>()!.Color);
        Assert.Equal("new", shop.txtTitle.Value);
        Assert.Equal(new Vector2(10, 10), shop.txtTitle.Rect.Size);
        Assert.Equal("body", shop.objPrice.Parent!.Name);
        Assert.Equal("uiShop", shop.Name);
        // The frame's picture of this name is not the button that the shop can have.
        Assert.Null(shop.maybe);

        // Three nodes bear the name txtTitle here. The two from the used frames give way to the
        // one that the file writes itself, so this does not count as a second node for the field.
        shop = Make<Shop>(
            """
            <Shop draft="true"><Node use="kit/frame"/><Node use="kit/frame"/><Text name="txtTitle" text="own"/></Shop>
            """
        );
        Assert.Equal("own", shop.txtTitle.Value);
    }

    [Fact]
    public void A_component_that_is_there_already_is_changed_by_its_name_too()
    {
        files["ui/kit/frame.xml"] = """<Image color="#FF0000"/>""";
        files["ui/kit/shop.xml"] = """<Shop draft="true"><Row name="row" use="kit/frame"/></Shop>""";
        var shop = Make<Shop>("""<Node use="kit/shop"><Image name="row" size="4,4"/></Node>""");
        // Single throws if a second Image was added. Red shows that the one from the frame was
        // kept, as the outer file sets just a size.
        Assert.Equal(new Color(1, 0, 0), shop.Node.Find("row")!.Components.OfType<Image>().Single().Color);
    }

    [Fact]
    public void Listeners_call_the_nearest_that_has_the_method()
    {
        // Row has no Pick, so the click of a goes up to Shop. The parameter decides what a method
        // gets: the number in the file, the new value of the slider, the button, or the Row that
        // stands on the button's node.
        var shop = Make<Shop>(
            """
            <Shop name="uiShop">
              <Row name="rows"><Button name="a" click="Pick(2)"/></Row>
              <Slider name="b" change="Slid"/>
              <Button name="c" click="Send"/>
              <Button name="d" with="Row" click="Open"/>
            </Shop>
            """
        );
        shop.Node.Find("rows/a")!.Get<Button>()!.Click.Emit();
        shop.Node.Find("b")!.Get<Slider>()!.Value = 0.5f;
        shop.Node.Find("c")!.Get<Button>()!.Click.Emit();
        shop.Node.Find("d")!.Get<Button>()!.Click.Emit();
        Assert.Equal(["picked 2", "slid 0.5", "sent by c", "opened d"], shop.Log);
        var copy = Node.Copy(shop);
        // The new name tells this entry from any that the copy's log may have brought along. The
        // copy's listeners call the copy, so the shop keeps its four entries.
        copy.Node.Find("d")!.Name = "e";
        copy.Node.Find("e")!.Get<Button>()!.Click.Emit();
        Assert.Equal("opened e", copy.Log[^1]);
        Assert.Equal(4, shop.Log.Count);
    }

    [Theory]
    [InlineData("""<Shop><Text name="txtTitle" colour="#FFF"/></Shop>""", "ui/test.xml:1: <Text> takes no \"colour\".")]
    [InlineData("""<Shop><Txt name="txtTitle"/></Shop>""", "There is no component \"Txt\".")]
    [InlineData("""<Shop><Image name="txtTitle"/></Shop>""", "Shop.txtTitle wants a Text")]
    [InlineData("""<Shop><Text name="txtTitle"/><Text name="txtTitle"/></Shop>""", "A second node for Shop.txtTitle")]
    [InlineData("""<Shop><Button click="Nothing"/></Shop>""", "a method \"Nothing\"")]
    [InlineData("""<Shop><Text name="txtTitle" size="1,2,3"/></Shop>""", "is not 2 numbers")]
    [InlineData("""<Shop><Text name="txtTitle" outlineColor="blu"/></Shop>""", "\"blu\" is not a colour.")]
    [InlineData(
        """<Shop><Text name="txtTitle" alignY="Centre"/></Shop>""",
        "\"Centre\" is not one of Top, Middle, Bottom."
    )]
    [InlineData("""<Shop><Text name="txtTitle" alignY="99"/></Shop>""", "\"99\" is not one of Top, Middle, Bottom.")]
    [InlineData("""<Shop><Text name="txtTitle" style="small"/></Shop>""", "There is no text style \"small\".")]
    [InlineData(
        """<Shop><Node name="a"><Node name="b"/></Node><Clip name="Open"><Move path="b" x="0:1"/></Clip></Shop>""",
        "A clip moves \"b\""
    )]
    [InlineData("""<Shop use="kit/none"/>""", "no template \"kit/none\"")]
    [InlineData("""<Shop/>""", "Shop.txtTitle (Text) is open.")]
    public void Faults_are_told_with_file_and_line_and_the_rest_stands(string xml, string told)
    {
        files["ui/test.xml"] = xml;
        // One match is enough, as a row can have further faults, such as other open fields.
        Assert.Contains(Template.Check("ui/test.xml"), it => it.ToString().Contains(told));
        var shop = Template.Make<Shop>("test");
        Assert.NotNull(shop.objPrice);
        Assert.False(shop.objPrice.IsShown);
        // The number of errors differs between the rows and is not the point here, so whatever was
        // logged is accepted.
        ExpectedErrors = Log.ErrorCount;
    }

    /// <summary>
    /// Cell is Pooled, so draft does not excuse an open icon, nor one in a Row below it. A Row
    /// alone is not pooled and may stay open. The third row passes with byCode and user empty: one
    /// may be null, the other is NotCopied.
    /// </summary>
    [Theory]
    [InlineData("""<Cell draft="true"/>""", "Cell.icon (Image) is open")]
    [InlineData("""<Cell draft="true"><Image name="icon"/><Row name="row"/></Cell>""", "Row.icon (Image) is open")]
    [InlineData("""<Cell draft="true"><Image name="icon"/></Cell>""", null)]
    [InlineData("""<Row draft="true"/>""", null)]
    public void Templates_that_are_made_many_times_have_no_open_fields_even_as_drafts(string xml, string? told)
    {
        files["ui/test.xml"] = xml;
        var faults = Template.Check("ui/test.xml").Select(static it => it.Text).ToArray();
        Assert.Equal(told is null ? 0 : 1, faults.Length);
        Assert.All(faults, it => Assert.StartsWith(told!, it));
    }

    [Fact]
    public void A_broken_file_leaves_a_visible_stand_in()
    {
        files["ui/test.xml"] = "<Shop>\n<Text></Shop>";
        var told = new List<string>();
        void Tell(LogKind kind, string text) => told.Add(text);
        // The log is shared, so the listener is taken off right after Make and collects nothing
        // from later steps.
        Log.Written += Tell;
        var node = Template.Make("test");
        Log.Written -= Tell;
        Assert.Contains(told, it => it.StartsWith("ui/test.xml:2"));
        Assert.True(node.IsShown && node.Get<Image>() is not null);
        ExpectedErrors = 1;
    }

    [Theory]
    [InlineData("effects/Nobody", false, 0)]
    [InlineData("models/Nobody.model", false, 0)]
    [InlineData("", false, 0)]
    [InlineData("effects/Broken", false, 1)]
    [InlineData("effects/Glow", true, 0)]
    public void Templates_that_tables_name_may_be_missing_but_not_broken(string name, bool isThere, int errors)
    {
        files["effects/Broken.xml"] = "<Node>";
        files["effects/Glow.xml"] = "<Particles/>";
        ExpectedErrors = errors;
        Assert.Equal(isThere, Template.TryMake(name) is not null);
        // The broken file is asked for twice, yet one error is expected: its fault is told once. A
        // missing file gives null without an error.
        Assert.Equal(isThere, Template.TryMake<Particles>(name) is not null);
        Assert.Null(Assets.LoadNow<Model>("models/Nobody.model"));
    }

    [Fact]
    public void A_scene_collects_its_screens_and_gives_each_field_the_one_of_its_type()
    {
        files["scenes/02_LOBBY.xml"] = """
            <Scene><Lobby name="lobby"/><Canvas name="FRONT"><Node name="panels"/></Canvas></Scene>
            """;
        files["ui/b.xml"] = """<Second in="02_LOBBY/FRONT/panels" order="1"/>""";
        // Order 2 puts First behind Second, though a.xml comes before b.xml by name. The scene is
        // found despite the small letters, and the screen for 01_LOGIN is left out.
        files["ui/a.xml"] = """<First in="02_lobby/FRONT/panels" order="2" active="false"/>""";
        files["ui/other.xml"] = """<First in="01_LOGIN/FRONT"/>""";
        Scenes.Source = new SceneFiles();
        var load = Scenes.Open("02_LOBBY");
        while (!load.IsDone)
            Step();
        var lobby = load.Scene!.Find<Lobby>()!;
        Assert.Equal(["Second", "First"], load.Scene.Nodes[1].Find("panels")!.Children.ToNames());
        Assert.Same(lobby.second, lobby.first.second);
        Assert.False(lobby.first.IsShown);
        // A component that has no file yet gets one hidden stand-in with all its fields.
        Assert.True(lobby.late.txtTitle.IsAlive() && !lobby.late.IsShown);
        Assert.Same(lobby.late, lobby.late.self);
    }

    [Theory]
    [InlineData("canvas='1600,900'", 1600, 900, 800, 450)]
    [InlineData("", 720, 1280, 450, 800)]
    public void A_scene_may_have_a_picture_of_another_shape(
        string canvas,
        int canvasWidth,
        int canvasHeight,
        int width,
        int height
    )
    {
        files["scenes/Test.xml"] = $"<Scene {canvas}><Canvas/></Scene>";
        Scenes.Source = new SceneFiles();
        // In a square window the shape shows: 1600 by 900 fits as 800 by 450, and the default of
        // 720 by 1280 as 450 by 800.
        Screen.Resize(800, 800);
        var load = Scenes.Open("Test");
        while (!load.IsDone)
            Step();
        Assert.Equal(width, Screen.Width);
        Assert.Equal(height, Screen.Height);
        var size = new Vector2(canvasWidth, canvasHeight);
        Assert.Equal(size, load.Scene!.Find<Canvas>()!.Rect.Size);
        // Places on the canvas count from its middle. The corner at 800, 450 lies 400, 225 from
        // the middle of the screen, and at 2 canvas units per pixel that is 800, 450.
        Assert.Equal(size / 2, Canvas.FromScreen(new(width, height)));
    }

    [Fact]
    public void Values_are_set_in_the_order_that_they_need()
    {
        // The value is written before max and the colour before the style. Set in that order, 5
        // could be cut to an older max, and the style could paint over the red.
        var slider = Make<Slider>(
            """<Slider value="5" max="9"><Text name="a" color="#FF0000" style="text"/></Slider>"""
        );
        Assert.Equal(5, slider.Value);
        Assert.Equal(new Color(1, 0, 0), slider.GetBelow<Text>()!.Color);
    }

    [Fact]
    public void In_space_sizes_are_those_of_trails_and_bodies()
    {
        files["effects/beam.xml"] = """
            <Node>
              <Lines width="2,1" points="0,0,0 0,3,0"/>
              <Particles width="0.5,0.7"/>
              <BoxCollider size="1,2,3"/>
            </Node>
            """;
        var beam = Template.Make("effects/beam");
        var lines = beam.GetBelow<Lines>()!;
        // The same names mean other things by component: width is a pair for trails and particles,
        // and size has three numbers for a body but two for a Text.
        Assert.Equal(new Vector2(2, 1), lines.Width);
        Assert.Equal(new Vector3(0, 3, 0), lines.Points[1]);
        Assert.Equal(new Vector2(0.5f, 0.7f), beam.GetBelow<Particles>()!.Width);
        Assert.Equal(new Vector3(1, 2, 3), beam.GetBelow<BoxCollider>()!.Size);
    }

    [Theory]
    [InlineData("""<Node><Text name="it" at="8,16,64,32"/></Node>""", true)]
    [InlineData("""<Node><Node name="it" with="Image" at="8,16,64,32"/></Node>""", true)]
    [InlineData("""<Node><Canvas><Text/></Canvas><Particles name="it"/></Node>""", false)]
    public void Widgets_have_rectangles_wherever_their_file_lies(string xml, bool isFlat)
    {
        // Text and Image bring a rectangle even outside the ui folder. Particles get none, even
        // beside a Canvas.
        files["marks/test.xml"] = xml;
        Assert.Equal(isFlat, Template.Make("marks/test").Find("it")!.HasRect);
    }

    [Fact]
    public void Clips_stand_in_the_file_of_what_they_move()
    {
        // The file writes no Animator: the Clip brings one to the node it stands in.
        var node = Make<Animator>(
            """
            <Node name="a">
              <Clip name="Open"><Move path="b" pos="0:0,-10 0.5:0,0/outQuad" active="0:true" color="0:#FFFFFF/0 0.5:#FFFFFF/1/outQuad"/></Clip>
              <Image name="b" active="false"/>
            </Node>
            """
        );
        node.Play("Open");
        Step(1, 0.05f);
        Assert.True(node.Node.Find("b")!.IsShown);
        // 0.05 of 0.5 s is a tenth of the way. outQuad makes that 1 - 0.9 * 0.9 = 0.19, so y is
        // -10 + 10 * 0.19 = -8.1, and the alpha is 0.19.
        Assert.Equal(-8.1f, node.Node.Find("b")!.Rect.Anchored.Y, 2);
        Assert.Equal(0.19f, node.Node.Find("b")!.Get<Image>()!.Color.A, 2);
        Assert.Equal(0.5f, node.LengthOf("Open"));
    }
}

static class NodeNames
{
    /// <summary>
    /// Keeps the order of the children, which the scene test compares.
    /// </summary>
    public static List<string> ToNames(this ChildWalk children)
    {
        var names = new List<string>();
        foreach (var it in children)
            names.Add(it.Name);
        return names;
    }
}
