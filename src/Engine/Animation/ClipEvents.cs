using System.Globalization;
using System.Linq.Expressions;
using System.Reflection;

namespace Vimra.Engine;

/// <summary>Hands the events of clips to the marked methods on the animator's node, by name, without reflection each time.</summary>
internal static class ClipEvents
{
    public static void Call(Animator animator, ClipEvent e)
    {
        foreach (var it in animator.Node.components)
        {
            try
            {
                if (Find((it.GetType(), e.Method, e.Argument)) is not { } method)
                    continue;
                method(it);
            }
            catch (Exception error)
            {
                Log.Error(error, $"{it}, {e}");
            }
            return;
        }
        Log.Once(LogKind.Info, $"Nobody on \"{animator.Node.Path}\" takes the clip event \"{e.Method}\".");
    }

    static readonly Dictionary<(Type On, string Method, string? Argument), Action<Component>?> known = [];

    static Action<Component>? Find((Type, string, string?) call)
    {
        if (!known.TryGetValue(call, out var method))
            known[call] = method = Make(call);
        return method;
    }

    static Action<Component>? Make((Type On, string Method, string? Argument) call)
    {
        const BindingFlags own =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        MethodInfo? method = null;
        for (var at = call.On; at is not null && method is null; at = at.BaseType)
            method = at.GetMethods(own)
                .FirstOrDefault(it => it.Name == call.Method && it.IsDefined(typeof(ClipEventAttribute), true));
        if (method is null)
            return null;
        var on = Expression.Parameter(typeof(Component));
        var given = method
            .GetParameters()
            .Select(it => Expression.Constant(Read(call.Argument, it.ParameterType), it.ParameterType));
        return Expression
            .Lambda<Action<Component>>(Expression.Call(Expression.Convert(on, call.On), method, given), on)
            .Compile();
    }

    static object? Read(string? text, Type wanted)
    {
        if (wanted == typeof(string))
            return text ?? "";
        if (wanted == typeof(bool))
            return text is "true" or "1";
        if (wanted.IsEnum)
            return Enum.Parse(wanted, text ?? "0");
        return Convert.ChangeType(string.IsNullOrEmpty(text) ? "0" : text, wanted, CultureInfo.InvariantCulture);
    }
}
