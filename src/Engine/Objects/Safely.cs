using System.Reflection;

namespace Vimra.Engine;

/// <summary>
/// For loops in which one object steps many others: what one of them throws ends its own step alone. It is logged the
/// first time only, as a broken one throws in every frame. Steps are static functions, so that nothing here leaves garbage.
/// </summary>
public static class Safely
{
    /// <summary>Whether it went well. If not, whoever keeps the loop may take the object out.</summary>
    public static bool Step<T>(T it, Action<T> step)
        where T : notnull => Step(it, step, static (it, step) => step(it));

    /// <summary>Hands on what the step needs besides its object.</summary>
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
