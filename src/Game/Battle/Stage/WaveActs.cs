using System.Reflection;

namespace Vimra.Game;

/// <summary>
/// A method of the wave manager that does what rows of this kind say. One that takes the row itself acts while its wave begins; one that
/// takes a <see cref="WaveEvent"/> acts when the row's time has come.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class ActAttribute(ACT_TYPE act) : Attribute
{
    public ACT_TYPE Act { get; } = act;
}

/// <summary>What rows of wave files do, by their kind. Rows of other kinds pass without effect.</summary>
static class WaveActs
{
    public static readonly Action<WaveManager, SHOW_ENEMY_DATA>?[] AtOnce = Of<SHOW_ENEMY_DATA>();
    public static readonly Action<WaveManager, WaveEvent>?[] WhenDue = Of<WaveEvent>();

    /// <summary>All that do something: also those who come, and jumps within the script.</summary>
    public static IEnumerable<ACT_TYPE> Known =>
        Enum.GetValues<ACT_TYPE>()[..^1]
            .Where(static it =>
                AtOnce[(int)it] is not null
                || WhenDue[(int)it] is not null
                || WaveManager.IsSpawn(it)
                || it is ACT_TYPE.Vorlance or ACT_TYPE.GoToWave or ACT_TYPE.GoToId
            );

    static Action<WaveManager, T>?[] Of<T>()
    {
        var all = new Action<WaveManager, T>?[(int)ACT_TYPE.Max];
        foreach (var method in typeof(WaveManager).GetMethods(BindingFlags.Instance | BindingFlags.NonPublic))
            if (
                method.GetCustomAttribute<ActAttribute>() is { } mark
                && method.GetParameters()[0].ParameterType == typeof(T)
            )
                all[(int)mark.Act] = method.CreateDelegate<Action<WaveManager, T>>();
        return all;
    }
}
