using System.Diagnostics.CodeAnalysis;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Copies of one template that are used again and again, such as sounds, enemies and effects. Hiding one gives it back. Taking one
/// makes no garbage once there are enough.
/// </summary>
/// <param name="place">Where they are made. Their users may move them.</param>
/// <param name="init">Told of each one that is made.</param>
public sealed class TemplatePool<T>(string template, Node place, Action<T>? init = null)
    where T : Component
{
    /// <summary>Those in use and those that are free.</summary>
    public List<T> All => all;

    /// <summary>Makes as many as a battle may take.</summary>
    /// <param name="least">So many also when no battle has taken any: 1 or 0.</param>
    public void MakeReady(int least = 1)
    {
        if (all.Count < least)
            Free();
        all.EnsureCapacity(all.Count + reserve.MakeReady());
    }

    /// <summary>One that nobody uses, shown.</summary>
    public T Take()
    {
        var it = Free();
        it.SetActive(true);
        return it;
    }

    /// <summary>One that nobody uses, still hidden.</summary>
    public T Free()
    {
        if (TryFree(out var found))
            return found;
        var made = reserve.Take()!;
        all.Add(made);
        return made;
    }

    /// <summary>The same, but none is made.</summary>
    public bool TryFree([NotNullWhen(true)] out T? found)
    {
        // Those that were taken first are free first.
        for (int left = all.Count; left > 0; left--)
        {
            if (++next >= all.Count)
                next = 0;
            found = all[next];
            if (found == null)
                // It was destroyed with the node that it had been moved to.
                all.RemoveAt(next--);
            else if (!found.Node.IsActive)
                return true;
        }
        found = null;
        return false;
    }

    /// <summary>Its user keeps it for good.</summary>
    public void GiveAway(T it) => all.Remove(it);

    /// <summary>Destroys them all.</summary>
    public void Clear()
    {
        foreach (var it in all)
            World.Destroy(it == null ? null : it.Node);
        all.Clear();
        reserve.Clear();
    }

    readonly List<T> all = [];
    readonly Reserve<T> reserve = new(template, it => Make(it, place, init));

    // Where the last one stands.
    int next = -1;

    static T Make(string template, Node place, Action<T>? init)
    {
        var made = Template.Make<T>(template, place);
        made.Name = Path.GetFileNameWithoutExtension(template);
        made.SetActive(false);
        init?.Invoke(made);
        return made;
    }
}
