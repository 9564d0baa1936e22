using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The lessons that a player has had in battle on this device. They aren't repeated after a lost flight.</summary>
public static class LessonMarks
{
    public static bool Has(int group) => All.Contains(group);

    public static void Add(int group)
    {
        if (!Has(group))
            Preferences.Set(Key, string.Join(',', All.Append(group)));
    }

    static string Key => $"LESSONS_{NetworkManager.ins?.userData._id}";

    static IEnumerable<int> All =>
        Preferences.GetString(Key).Split(',', StringSplitOptions.RemoveEmptyEntries).Select(Utility.ToId);
}
