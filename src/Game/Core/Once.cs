namespace Vimra.Game;

/// <summary>Calls actions that wait in fields until a popup closes, a clip ends or a reply comes.</summary>
public static class Once
{
    /// <summary>Empties the field and calls the action that was in it, if any. That action may put the next one there.</summary>
    public static void Call(ref Action? action)
    {
        var taken = action;
        action = null;
        taken?.Invoke();
    }

    /// <inheritdoc cref="Call(ref Action?)"/>
    public static void Call<T>(ref Action<T>? action, T value)
    {
        var taken = action;
        action = null;
        taken?.Invoke(value);
    }
}
