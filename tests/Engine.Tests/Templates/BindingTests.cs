using System.Collections;

namespace Vimra.Engine.Tests;

/// <summary>Fields of components, which the nodes of a file fill by their names.</summary>
public sealed class BindingTests : TemplateTest
{
    [Theory]
    // A node fills the field of its own name in the nearest component above that has one.
    [InlineData("txtTitle", "<Panel><Node name='frame'><Text name='txtTitle'/></Node></Panel>", "frame/txtTitle")]
    [InlineData(
        "txtTitle",
        "<Panel><Text name='txtTitle'/><Panel name='b'><Text name='txtTitle'/></Panel></Panel>",
        "txtTitle"
    )]
    [InlineData("icons", "<Panel><Line name='lines'><Image name='icons'/></Line></Panel>", "lines/icons")]
    // An array takes every node of its name, in file order.
    [InlineData(
        "lines",
        "<Panel><Line name='lines'/><Node name='x'><Line name='lines'/></Node></Panel>",
        "lines, x/lines"
    )]
    [InlineData("lines", "<Panel/>", "")]
    // One node can fill two fields.
    [InlineData("rectPrice", "<Panel><Node name='objPrice rectPrice'/></Panel>", "objPrice")]
    // A bare kind is the component's own node, unless a node below bears the name.
    [InlineData("obj", "<Panel><Node name='x'/></Panel>", "Panel")]
    [InlineData("m_rect", "<Panel><Node name='x'/></Panel>", "Panel")]
    [InlineData("obj", "<Panel><Node name='obj'/></Panel>", "obj")]
    // Holders are added by the loader.
    [InlineData("price", "<Panel><Image name='price'/></Panel>", "price")]
    // Optional fields stay empty; all others get a hidden stand-in.
    [InlineData("btnMaybe", "<Panel/>", null)]
    [InlineData("txtTitle", "<Panel draft='true'/>", "(txtTitle)")]
    // A file can name the node of a field itself. The nearest node of that name is taken.
    [InlineData("txtTitle", "<Panel txtTitle='b'><Text name='b'/><Text name='txtTitle'/></Panel>", "b")]
    [InlineData(
        "txtTitle",
        "<Panel txtTitle='x/b'><Text name='b'/><Node name='x'><Text name='b'/></Node></Panel>",
        "x/b"
    )]
    [InlineData("txtTitle", "<Panel txtTitle=''/>", null)]
    [InlineData("lines", "<Panel lines='b a'><Line name='a'/><Line name='b'/></Panel>", "b, a")]
    // A file's own nodes win over included ones. Included nodes that it changes keep their place and their other names.
    [InlineData("txtTitle", "<Panel use='kit/frame'><Text name='txtTitle'/></Panel>", "body/txtTitle")]
    [InlineData("objPrice", "<Panel use='kit/frame'><Node name='cost' rot='5'/></Panel>", "body/cost")]
    [InlineData("objPrice", "<Panel use='kit/frame'><Node name='objPrice'/></Panel>", "body/cost")]
    [InlineData(
        "lines",
        "<Panel use='lines'><Line name='lines'/><Line name='lines'/><Line name='lines'/></Panel>",
        "a/lines, b/lines, lines"
    )]
    // Nodes that a file adds to an included one stand in the slot.
    [InlineData("btnMaybe", "<Panel use='kit/frame'><Button name='btnMaybe'/></Panel>", "body/slot/btnMaybe")]
    [InlineData("btnMaybe", "<Panel use='frame2'><Button name='btnMaybe'/></Panel>", "body/slot/inner/btnMaybe")]
    public void Nodes_fill_fields(string field, string xml, string? filled)
    {
        files["ui/kit/frame.xml"] = """
            <Image name="frame"><Node name="body">
              <Text name="txtTitle"/><Node name="cost objPrice"/><Node name="slot" slot="true"/>
            </Node></Image>
            """;
        files["ui/frame2.xml"] = """<Image use="kit/frame"><Node name="inner" slot="true"/></Image>""";
        files["ui/lines.xml"] = """
            <Node><Node name="a"><Line name="lines"/></Node><Node name="b"><Line name="lines"/></Node></Node>
            """;
        files["ui/test.xml"] = xml;
        var panel = Template.Make<Panel>("test");
        Component owner = field == "icons" ? panel.lines[0] : panel;
        Assert.Equal(filled, Describe(owner.GetType().GetField(field)!.GetValue(owner), panel));
    }

    static string? Describe(object? value, Panel panel) =>
        value switch
        {
            null => null,
            IEnumerable all => string.Join(", ", all.Cast<object>().Select(it => Describe(it, panel))),
            Component it => Describe(it.Node, panel),
            Node it when it == panel.Node => it.Name,
            Node it => it.IsShown ? it.Path[(panel.Node.Path.Length + 1)..] : $"({it.Name})",
            _ => value.ToString(),
        };
}

public class Panel : Component
{
    public Text txtTitle;
    public Line[] lines;
    public Node objPrice;
    public Rect rectPrice;
    public PictureHolder price;
    public Node obj;
    public Rect m_rect;
    public Button? btnMaybe;
}

public sealed class Line : Component
{
    public List<Image> icons;
}
