/*
 * Checks components that find their parts by themselves: a panel made from markup gets its holder
 * fields filled from the child nodes of the same names, and each holder picks up the text, image
 * or group on its node. A second test counts what a text field tells when typing begins and ends.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Components that hold the parts of a widget, and tell what happens to it.</summary>
public sealed class HolderTests : ScreenTest
{
    public sealed class Panel : Component
    {
        public UILabel title;
        public UIObject icon;
        public UIObjectCanvas body;
    }

    [Fact]
    public void Holders_take_the_parts_that_are_there()
    {
        // Makes Panel known to the markup, so it has to come before Make.
        Template.AddComponents(typeof(Panel).Assembly);
        var panel = Make<Panel>(
            """
            <HolderTests.Panel size="200,200">
              <Text name="title"/>
              <Image name="icon"/>
              <Node name="body"/>
            </HolderTests.Panel>
            """
        );
        Assert.Same(panel.title.Get<Text>(), panel.title.txt);
        // The title has no image, so that part of the holder stays null.
        Assert.Null(panel.title.img);
        Assert.Same(panel.icon.Node, panel.icon.obj);
        Assert.Same(panel.icon.Get<Image>(), panel.icon.img);
        Assert.Same(panel.body.Get<Group>(), panel.body.group);
    }

    [Fact]
    public void A_field_tells_once_that_typing_has_ended()
    {
        var field = Make<InputFocus>("""<InputFocus size="200,40"><Text name="Label" anchor="fill"/></InputFocus>""");
        var told = new List<string>();
        field.fncFocus = it => told.Add($"in {it.Name}");
        field.fncOut = it => told.Add($"out {it.Name}");
        field.Focus();
        field.Leave();
        // The field has been left already, so this second call must tell nothing.
        field.Leave();
        Assert.Equal([$"in {field.Name}", $"out {field.Name}"], told);
    }
}
