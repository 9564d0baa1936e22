using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Fills places that are fixed in the layout. Lists of any length are a <see cref="UIReuseGrid"/>.</summary>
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
}
