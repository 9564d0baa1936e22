using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The clips of an animator that show the same in several ways, such as "GameEndShipFail_1" and "GameEndShipFail_2". What stands
/// before the last '_' is the name of their group. Clips that aren't of any group are one of their own.
/// </summary>
public sealed class ClipGroups
{
    /// <summary>Groups all clips with a '_': "Start_2" and "Start_Late" both belong to "Start".</summary>
    public static ClipGroups ByName(Animator animator) => new(animator, static _ => true);

    /// <summary>Groups only clips with a number: "Start_2" belongs to "Start", "Start_Late" is a group of its own.</summary>
    public static ClipGroups ByNumber(Animator animator) => new(animator, static ending => int.TryParse(ending, out _));

    /// <param name="isVariant">Whether a clip with this ending, which follows its last '_', belongs to a group.</param>
    ClipGroups(Animator animator, Func<string, bool> isVariant)
    {
        foreach (var clip in animator.Clips.Clips)
        {
            string name = clip.Name;
            int end = name.LastIndexOf('_');
            string group = end >= 0 && isVariant(name[(end + 1)..]) ? name[..end] : name;
            if (!groups.TryGetValue(group, out var names))
                groups[group] = names = [];
            names.Add(name);
        }
    }

    public bool Has(string group) => groups.ContainsKey(group);

    /// <summary>Draws one clip of a group; null if there is no such group.</summary>
    public string? Draw(string group) =>
        groups.TryGetValue(group, out var names) ? names[PlayManager.Dice.Whole(0, names.Count)] : null;

    readonly Dictionary<string, List<string>> groups = new(StringComparer.Ordinal);
}
