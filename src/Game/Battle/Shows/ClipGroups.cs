using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The clips of an animator by what stands before the last '_' of their names: "GameEndShipFail_1" and "GameEndShipFail_2" are
/// two ways to show the same.
/// </summary>
public sealed class ClipGroups
{
    /// <param name="areNumbered">Whether only a number after the last '_' makes a clip one of several. "Start_Late" is a clip of
    /// its own then.</param>
    public ClipGroups(Animator animator, bool areNumbered = false)
    {
        foreach (var clip in animator.Clips.Clips)
        {
            string name = clip.Name;
            int end = name.LastIndexOf('_');
            bool isAlone = end < 0 || areNumbered && !int.TryParse(name.AsSpan(end + 1), out _);
            string group = isAlone ? name : name[..end];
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
