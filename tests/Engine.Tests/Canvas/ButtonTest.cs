/*
 * Gives button tests a shared log. MakeButton has a button note its presses there under its name,
 * and Read returns the notes joined by commas and empties the log, so that a test sees only what
 * came since its last Read.
 */
namespace Vimra.Engine.Tests;

/// <summary>Buttons that note their presses, and a long list.</summary>
public abstract class ButtonTest : CanvasTest
{
    protected readonly List<string> log = [];

    protected Button MakeButton(Node above, float x, float y, string name)
    {
        var image = Widget<Image>(above, x, y, 100, 100, name);
        var button = image.Node.Add<Button>();
        button.Click.Add(() => log.Add(name));
        button.Press.Add(down => log.Add($"{name} {(down ? "down" : "up")}"));
        return button;
    }

    protected string Read()
    {
        string all = string.Join(", ", log);
        log.Clear();
        return all;
    }

    /// <summary>Makes a list 1,000 units long, of which 400 are seen.</summary>
    protected ScrollView MakeList()
    {
        var view = Widget<Image>(canvas, 0, 0, 200, 400).Node.Add<ScrollView>();
        var content = new Node("content", view);
        // The content hangs from the middle of the view's top edge, so 600 of its units reach
        // below the view.
        content.Rect.Pivot = content.Rect.AnchorMin = content.Rect.AnchorMax = new(0.5f, 1);
        content.Rect.SizeDelta = new(200, 1000);
        view.Content = content;
        return view;
    }
}
