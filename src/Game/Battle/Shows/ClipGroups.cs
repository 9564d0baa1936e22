using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The clips of an animator by what stands before the last '_' of their names: "GameEndShipFail_1" and "GameEndShipFail_2" are two
/// ways to show the same.
/// </summary>
public sealed class ClipGroups
{
    public ClipGroups(Animator animator)
    {
        foreach (var clip in animator.Clips.Clips)
        {
            string name = clip.Name;
            int end = name.LastIndexOf('_');
            string group = end < 0 ? name : name[..end];
            if (!groups.TryGetValue(group, out var names))
                groups[group] = names = [];
            names.Add(name);
        }
    }

    public bool Has(string group) => groups.ContainsKey(group);

    /// <summary>One of the group, as chance will have it.</summary>
    public string? Draw(string group) =>
        groups.TryGetValue(group, out var names) ? names[PlayManager.Dice.Whole(0, names.Count)] : null;

    readonly Dictionary<string, List<string>> groups = new(StringComparer.Ordinal);
}
