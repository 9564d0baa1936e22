using System.Reflection;

namespace Vimra.Game;

/// <summary>
/// Marks a method of the wave manager that carries out rows of this kind. A method that takes the row itself acts while the wave
/// begins; one that takes a <see cref="WaveEvent"/> acts when the row's time has come.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class ActAttribute(ACT_TYPE act) : Attribute
{
    public ACT_TYPE Act { get; } = act;
}

/// <summary>The methods that carry out the rows of wave files, by kind. Rows of other kinds have no effect.</summary>
static class WaveActs
{
    public static readonly Action<WaveManager, SHOW_ENEMY_DATA>?[] AtOnce = Of<SHOW_ENEMY_DATA>();
    public static readonly Action<WaveManager, WaveEvent>?[] WhenDue = Of<WaveEvent>();

    /// <summary>All kinds of rows that have an effect, also those that bring enemies or jump within the script.</summary>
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
