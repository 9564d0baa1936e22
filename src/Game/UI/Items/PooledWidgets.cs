using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Shows things side by side with widgets that all screens share. It borrows them while it is shown and gives them back when it
/// is hidden, so that dozens of closed screens hold none.
/// </summary>
[Needs(typeof(Stack))]
public abstract class PooledWidgets<TWidget, TRow> : Component
    where TWidget : Component
{
    /// <summary>The file of the widget.</summary>
    public string widget;

    /// <summary>The size of each widget; zero for the size in its file.</summary>
    public Vector2 m_Size;

    /// <summary>The borrowed widgets, in the order of the things; none while it is hidden.</summary>
    public IReadOnlyList<TWidget> Widgets => widgets;

    public void SetItems(IEnumerable<TRow> list)
    {
        rows = list as TRow[] ?? [.. list];
        if (IsShown)
            DrawAll();
    }

    /// <summary>Must draw everything anew, since the widget may have shown something else on another screen.</summary>
    protected abstract void Draw(TWidget widget, TRow row);

    protected override void OnEnabled() => DrawAll();

    protected override void OnDisabled()
    {
        foreach (var it in widgets)
            WidgetPool<TWidget>.GiveBack(it);
        widgets.Clear();
    }

    readonly List<TWidget> widgets = [];
    TRow[] rows = [];

    void DrawAll()
    {
        while (widgets.Count > rows.Length)
        {
            WidgetPool<TWidget>.GiveBack(widgets[^1]);
            widgets.RemoveAt(widgets.Count - 1);
        }
        while (widgets.Count < rows.Length)
        {
            var taken = WidgetPool<TWidget>.Take(widget, Node);
            if (m_Size != Vector2.Zero)
                taken.Rect.Size = m_Size;
            widgets.Add(taken);
        }
        for (int i = 0; i < rows.Length; i++)
            Draw(widgets[i], rows[i]);
        Get<Stack>()!.LayOut();
    }
}

/// <summary>The widgets of one class, by their files. Unused ones are hidden, and all are dropped with their scene.</summary>
static class WidgetPool<T>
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
        // A stack places its children only along itself. Across it, they would stay where the last stack left them.
        taken.Rect.Anchored = Vector2.Zero;
        return taken;
    }

    public static void GiveBack(T it)
    {
        // A closing scene may have destroyed the home of the widgets before.
        if (!it.IsAlive() || !home.IsAlive())
            return;
        it.SetActive(false);
        it.Node.SetParent(home, keepPlace: false);
    }

    static readonly Dictionary<string, TemplatePool<T>> pools = [];
    static Node? home;

    // A single widget refers to the last screen that had it, and would keep the whole closed scene in memory.
    static WidgetPool() => Scenes.Emptied += Forget;

    static void Forget()
    {
        pools.Clear();
        home = null;
    }
}
