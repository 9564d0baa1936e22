using System.Globalization;
using System.Reflection;

namespace Vimra.Engine;

/// <summary>Hands the events of clips to the marked methods on the animator's node, by name.</summary>
internal static class ClipEvents
{
    public static void Call(Animator animator, ClipEvent e)
    {
        foreach (var it in animator.Node.Components)
        {
            if (Find(it.GetType(), e.Method) is not { } method)
                continue;
            try
            {
                object?[]? argument = method.GetParameters() is [var only]
                    ? [Read(e.Argument, only.ParameterType)]
                    : null;
                method.Invoke(it, BindingFlags.DoNotWrapExceptions, null, argument, null);
            }
            catch (Exception error)
            {
                Log.Error(error, $"{it}, {e}");
            }
            return;
        }
        Log.Once(LogKind.Info, $"Nobody on \"{animator.Node.Path}\" takes the clip event \"{e.Method}\".");
    }

    static readonly Dictionary<(Type, string), MethodInfo?> known = [];

    static MethodInfo? Find(Type type, string name)
    {
        if (known.TryGetValue((type, name), out var method))
            return method;
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        for (var at = type; at is not null && method is null; at = at.BaseType)
            method = at.GetMethods(any | BindingFlags.DeclaredOnly)
                .FirstOrDefault(it => it.Name == name && it.IsDefined(typeof(ClipEventAttribute), true));
        return known[(type, name)] = method;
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
