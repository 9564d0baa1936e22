using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Shows things side by side with widgets that all screens share: it borrows them while it is in sight and gives them back when it is
/// hidden, so that dozens of closed screens hold none. It remembers the things and draws them anew when it is shown again.
/// </summary>
[Needs(typeof(Stack))]
public abstract class SharedWidgets<TWidget, TRow> : Component
    where TWidget : Component
{
    /// <summary>The file of the widget.</summary>
    public string widget;

    /// <summary>Of each widget; the file's own when it is left out.</summary>
    public Vector2 m_Size;

    /// <summary>The widgets on loan, in the order of the things; none while it is hidden.</summary>
    public IReadOnlyList<TWidget> Widgets => widgets;

    public void SetItems(IEnumerable<TRow> list)
    {
        rows = list as TRow[] ?? [.. list];
        if (IsShown)
            DrawAll();
    }

    /// <summary>Draws everything anew: the widget may have shown something else on another screen.</summary>
    protected abstract void Draw(TWidget widget, TRow row);

    protected override void OnEnabled() => DrawAll();

    protected override void OnDisabled()
    {
        foreach (var it in widgets)
            SharedWidgets<TWidget>.GiveBack(it);
        widgets.Clear();
    }

    readonly List<TWidget> widgets = [];
    TRow[] rows = [];

    void DrawAll()
    {
        while (widgets.Count > rows.Length)
        {
            SharedWidgets<TWidget>.GiveBack(widgets[^1]);
            widgets.RemoveAt(widgets.Count - 1);
        }
        while (widgets.Count < rows.Length)
        {
            var taken = SharedWidgets<TWidget>.Take(widget, Node);
            if (m_Size != Vector2.Zero)
                taken.Rect.Size = m_Size;
            widgets.Add(taken);
        }
        for (int i = 0; i < rows.Length; i++)
            Draw(widgets[i], rows[i]);
        Get<Stack>()!.LayOut();
    }
}

/// <summary>The widgets of one class, by their files. Those that no screen shows lie hidden; all go with their scene.</summary>
static class SharedWidgets<T>
    where T : Component
{
    public static T Take(string widget, Node place)
    {
        if (!home.IsAlive())
        {
            home = new Node("shared widgets");
            home.SetActive(false);
            pools.Clear();
        }
        if (!pools.TryGetValue(widget, out var pool))
            pools[widget] = pool = new TemplatePool<T>(widget, home);
        var taken = pool.Take();
        taken.Node.SetParent(place, keepPlace: false);
        // A row places them only along itself: across it they would stay where a column has left them.
        taken.Rect.Anchored = Vector2.Zero;
        return taken;
    }

    public static void GiveBack(T it)
    {
        // The scene closes, and may have taken the place before.
        if (!it.IsAlive() || !home.IsAlive())
            return;
        it.SetActive(false);
        it.Node.SetParent(home, keepPlace: false);
    }

    static readonly Dictionary<string, TemplatePool<T>> pools = [];
    static Node? home;

    // A single one still knows who has lent it, and with that all of its scene.
    static SharedWidgets() => Scenes.Emptied += Forget;

    static void Forget()
    {
        pools.Clear();
        home = null;
    }
}
