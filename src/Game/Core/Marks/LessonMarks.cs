using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Which lessons a player has been given in battle, on this device. A lost flight doesn't bring them again.</summary>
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
