using System.Numerics;
using System.Text;
using Vimra.Engine;
using static Vimra.Game.ClassicLobbyHangarObject;

namespace Vimra.Game.Tests;

/// <summary>Gives tests a canvas of one pixel a unit, widgets from their own texts, and presses on them.</summary>
public abstract class ScreenTest : GameTest, IAssetStore
{
    protected readonly Canvas Canvas;
    protected readonly Dictionary<string, string> Files = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>A message box with only the parts that it can't do without.</summary>
    protected const string MessageBox = """
        <UIPopup anchor="fill">
          <Node name="obj" anchor="fill" active="false">
            <Node name="sheet"/>
            <Stack name="words"><Text name="txt"/><Text name="txtMore"/></Stack>
            <Node name="objMoney"><Image name="imgMoney"/><Text name="txtMoneyCount"/></Node>
            <ButtonObject name="btnCancel" click="ClickCancel"><Text name="txt"/></ButtonObject>
            <ButtonObject name="btnOK" with="Image" size="100,100" click="ClickOK"><Text name="txt"/></ButtonObject>
            <ButtonObject name="btnYes" with="Image" size="100,100" click="ClickOK"><Text name="txt"/></ButtonObject>
            <ButtonObject name="btnKeep" click="ClickCancel"><Text name="txt"/></ButtonObject>
            <ButtonObject name="btnDelete" click="ClickOK"><Text name="txt"/></ButtonObject>
            <ButtonObject name="btnSkip" click="ClickOK"><Text name="txt"/></ButtonObject>
          </Node>
        </UIPopup>
        """;

    protected ScreenTest()
    {
        Template.AddComponents(typeof(PLAY_DATA).Assembly);
        Assets.Mount(this);
        Screen.Resize(720, 1280);
        Canvas = new Node("canvas").Add<Canvas>();
    }

    public override void Dispose()
    {
        Assets.Unmount(this);
        base.Dispose();
    }

    /// <summary>Builds a widget; nothing in it may be wrong or open.</summary>
    protected T Make<T>(string xml)
        where T : Component
    {
        Template.Clear();
        Files["ui/test.xml"] = xml;
        Assert.Empty(Template.Check("ui/test.xml"));
        return Template.Make<T>("test", Canvas);
    }

    /// <summary>Expects the errors that a lobby logs if the scene of one of its halls is missing.</summary>
    protected void ExpectMissingHall(QuelType hall = QuelType.ClassicLight) =>
        ExpectErrors(
            $"There is no scene \"{ClassicLobbyHangar.GetQuelSceneName(hall)}\"",
            $"The hangar {hall} can't be loaded"
        );

    /// <summary>Presses and lets go in the middle of a node.</summary>
    internal static void Tap(Node on)
    {
        var pixel = PixelOf(on);
        Input.Push(new(InputKind.Down, pixel));
        Input.Push(new(InputKind.Up, pixel));
        Step();
    }

    /// <summary>Puts a finger on the middle of a node, moves it this far in four steps, and lets go after a rest.</summary>
    /// <param name="way">In canvas units, to the right and up.</param>
    protected static void Drag(Node on, Vector2 way)
    {
        var from = PixelOf(on);
        Input.Push(new(InputKind.Down, from));
        Step();
        for (int i = 1; i <= 4; i++)
        {
            Input.Push(new(InputKind.Move, from + way * i / 4));
            Step();
        }
        Step(10);
        Input.Push(new(InputKind.Up, from + way));
        Step();
    }

    /// <summary>The pixel in the middle of a node, or so many units above it.</summary>
    internal static Vector2 PixelOf(Node on, float up = 0)
    {
        var middle = on.ToWorld(new Vector3(on.Rect.Area.Middle + new Vector2(0, up), 0));
        return Canvas.ToScreen(new Vector2(middle.X, middle.Y));
    }

    IEnumerable<string> IAssetStore.Names => Files.Keys;

    bool IAssetStore.Has(string path) => Files.ContainsKey(path);

    byte[]? IAssetStore.Read(string path) => Encoding.UTF8.GetBytes(Files[path]);
}
