using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Fills places that are fixed in the layout, and short lists. Long ones are a <see cref="UIReuseGrid"/>.</summary>
public static class Widgets
{
    /// <summary>Shows a thing in each place, and hides the places that are left over.</summary>
    public static void ShowEach<TWidget, TThing>(
        this TWidget[] places,
        IReadOnlyList<TThing> things,
        Action<TWidget, TThing> show
    )
        where TWidget : Component
    {
        for (int i = 0; i < places.Length; i++)
        {
            places[i].SetActive(i < things.Count);
            if (i < things.Count)
                show(places[i], things[i]);
        }
    }

    /// <summary>Shows this many copies of a template. Those that aren't needed now are hidden until another time.</summary>
    /// <param name="made">Prepares a new copy, which has this place among them.</param>
    public static void ShowCopies<TWidget>(
        this List<TWidget> copies,
        TWidget template,
        int count,
        Action<TWidget, int>? made = null
    )
        where TWidget : Component
    {
        while (copies.Count < count)
        {
            copies.Add(Node.Copy(template, template.Node.Parent));
            made?.Invoke(copies[^1], copies.Count - 1);
        }
        for (int i = 0; i < copies.Count; i++)
            copies[i].SetActive(i < count);
    }
}
