using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Copies of one template that are used again and again, such as sounds, enemies and effects. Hiding one gives it back. Taking one
/// makes no garbage once there are enough.
/// </summary>
/// <param name="place">Where they are made. Their users may move them.</param>
public sealed class TemplatePool<T>(string template, Node place)
    where T : Component
{
    /// <summary>Those in use and those that are free.</summary>
    public IReadOnlyList<T> All => all;

    /// <summary>One that nobody uses, shown.</summary>
    public T Take()
    {
        for (int i = 0; i < all.Count; i++)
            if (all[i] == null)
                // It was destroyed with the node that it had been moved to.
                all.RemoveAt(i--);
            else if (!all[i].Node.IsActive)
            {
                all[i].SetActive(true);
                return all[i];
            }
        var made = Template.Make<T>(template, place);
        all.Add(made);
        return made;
    }

    /// <summary>Its user keeps it for good.</summary>
    public void GiveAway(T it) => all.Remove(it);

    /// <summary>Destroys them all.</summary>
    public void Clear()
    {
        foreach (var it in all)
            World.Destroy(it == null ? null : it.Node);
        all.Clear();
    }

    readonly List<T> all = [];
}
