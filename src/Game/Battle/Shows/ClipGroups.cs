using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The clips of an animator that show the same in several ways, such as "GameEndShipFail_1" and "GameEndShipFail_2". What stands
/// before the last '_' is the name of their group; a clip without one is a group of its own.
/// </summary>
public sealed class ClipGroups
{
    /// <param name="areNumbered">
    /// Whether only numbers after the last '_' count. "Start_Late" is a group of its own then, not one of "Start".
    /// </param>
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
