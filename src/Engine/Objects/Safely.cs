using System.Reflection;

namespace Vimra.Engine;

/// <summary>
/// Protects loops in which one object steps many others: an exception ends only the step of one of them. It is logged the first
/// time only, as a broken object throws in every frame. Steps are static functions, so that they cause no garbage.
/// </summary>
public static class Safely
{
    /// <summary>Runs a step. Returns false after an exception, so that the caller may remove the object.</summary>
    public static bool Step<T>(T it, Action<T> step)
        where T : notnull => Step(it, step, static (it, step) => step(it));

    /// <summary>Runs a step that needs another argument besides its object.</summary>
    public static bool Step<T, TWith>(T it, TWith with, Action<T, TWith> step)
        where T : notnull
    {
        try
        {
            step(it, with);
            return true;
        }
        catch (Exception error)
        {
            var method = (with as Delegate ?? step).Method;
            if (said.Add((it.GetType(), method, error.GetType())))
                Log.Error(error, $"A step of {it}");
            return false;
        }
    }

    internal static void Reset() => said.Clear();

    static readonly HashSet<(Type, MethodInfo, Type)> said = [];
}
