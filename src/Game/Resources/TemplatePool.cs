using System.Diagnostics.CodeAnalysis;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Copies of one template that are used again and again, such as sounds, enemies and effects. Hiding one gives it back. Taking
/// one makes no garbage once there are enough.
/// </summary>
/// <param name="place">The node below which copies are made. Their users may move them.</param>
/// <param name="init">Called for each copy that is made.</param>
public sealed class TemplatePool<T>(string template, Node place, Action<T>? init = null)
    where T : Component
{
    /// <summary>All copies, those in use and those that are free.</summary>
    public List<T> All => all;

    /// <summary>Makes as many as a battle may take.</summary>
    /// <param name="least">The number that is made even if no battle has taken any: 1 or 0.</param>
    public void Prewarm(int least = 1)
    {
        if (all.Count < least)
            NextFree();
        all.EnsureCapacity(all.Count + reserve.Prewarm());
    }

    /// <summary>Takes a copy that nobody uses and shows it.</summary>
    public T Take()
    {
        var it = NextFree();
        it.SetActive(true);
        return it;
    }

    /// <summary>
    /// Finds a copy that nobody uses, or makes one. It is still hidden: show it before you ask for the next one.
    /// </summary>
    public T NextFree()
    {
        if (TryFindFree(out var found))
            return found;
        var made = reserve.Take()!;
        all.Add(made);
        return made;
    }

    /// <summary>Finds a copy that nobody uses, but makes none.</summary>
    public bool TryFindFree([NotNullWhen(true)] out T? found)
    {
        // Copies that were taken first are free first.
        for (int unseen = all.Count; unseen > 0; unseen--)
        {
            if (++next >= all.Count)
                next = 0;
            found = all[next];
            if (found == null)
                // The copy was destroyed with the node that it had been moved to.
                all.RemoveAt(next--);
            else if (!found.Node.IsActive)
                return true;
        }
        found = null;
        return false;
    }

    /// <summary>Takes a copy out of the pool: its user keeps it for good.</summary>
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

    // The index of the copy that was found last.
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
