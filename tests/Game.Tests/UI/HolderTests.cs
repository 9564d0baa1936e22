using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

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
        field.Leave();
        Assert.Equal([$"in {field.Name}", $"out {field.Name}"], told);
    }

    [Fact]
    public void The_button_back_to_the_top_moves_into_the_list_that_is_open()
    {
        var button = Make<UIMoveUpListButton>(
            """
            <UIMoveUpListButton size="100,60" with="Image">
              <ButtonObject name="btn" with="Image" anchor="fill"/>
            </UIMoveUpListButton>
            """
        );
        int clicks = 0;
        button.Init();
        var list = new Node("list", Canvas).Rect;
        button.SetParent(list);
        button.SetPosition(5, 6);
        button.SetParent(list);
        button.SetActive(true);
        Assert.Equal(new Vector2(5, 6), button.rect.Anchored);
        Tap(button.btn);
        button.fncClick = () => clicks++;
        Tap(button.btn);
        Assert.Equal(1, clicks);
    }
}
