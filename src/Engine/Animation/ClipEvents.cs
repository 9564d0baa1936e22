using System.Globalization;
using System.Linq.Expressions;
using System.Reflection;

namespace Vimra.Engine;

/// <summary>Hands the events of clips to the marked methods on the animator's node, by name.</summary>
internal static class ClipEvents
{
    public static void Call(Animator animator, ClipEvent e)
    {
        var parts = animator.Node.Components;
        for (int i = 0; i < parts.Count; i++)
        {
            var it = parts[i];
            try
            {
                if (CallOf(it.GetType(), e) is not { } call)
                    continue;
                call(it);
            }
            catch (Exception error)
            {
                Log.Error(error, $"{it}, {e}");
            }
            return;
        }
        Log.Once(LogKind.Info, $"Nobody on \"{animator.Node.Path}\" takes the clip event \"{e.Method}\".");
    }

    static readonly Dictionary<(Type, string, string?), Action<Component>?> known = [];

    /// <summary>The call of an event on components of a type; null if they don't have the method.</summary>
    static Action<Component>? CallOf(Type type, ClipEvent e)
    {
        if (!known.TryGetValue((type, e.Method, e.Argument), out var call))
            known[(type, e.Method, e.Argument)] = call = Find(type, e.Method) is { } method
                ? Bind(method, e.Argument)
                : null;
        return call;
    }

    /// <summary>The marked method of a type or of the nearest base that has it, private ones too.</summary>
    static MethodInfo? Find(Type type, string name)
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        MethodInfo? found = null;
        for (var at = type; at is not null && found is null; at = at.BaseType)
            found = at.GetMethods(any | BindingFlags.DeclaredOnly)
                .FirstOrDefault(it => it.Name == name && it.IsDefined(typeof(ClipEventAttribute), true));
        return found;
    }

    /// <summary>Makes a call with a fixed argument, which is read from its text only here.</summary>
    static Action<Component> Bind(MethodInfo method, string? argument)
    {
        var on = Expression.Parameter(typeof(Component));
        var given = method
            .GetParameters()
            .Select(it => Expression.Constant(Read(argument, it.ParameterType), it.ParameterType));
        return Expression
            .Lambda<Action<Component>>(
                Expression.Call(Expression.Convert(on, method.DeclaringType!), method, given),
                on
            )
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
