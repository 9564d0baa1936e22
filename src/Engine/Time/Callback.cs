namespace Vimra.Engine;

/// <summary>
/// A method to call later. A static method with its argument is created once, while a method of an object is new garbage each
/// time.
/// </summary>
internal readonly struct Callback
{
    public static Callback Of(Action? method) => new(method, null, null);

    public static Callback Of<T>(T with, Action<T> method)
        where T : class => new(method, with, Typed<T>.Invoke);

    /// <summary>The name of the method, for the log. A callback without a method has none.</summary>
    public string Name => method!.Method.Name;

    public bool Calls(Delegate other) => method == other;

    public void Invoke()
    {
        if (invoke is not null)
            invoke(method!, with!);
        else
            (method as Action)?.Invoke();
    }

    static class Typed<T>
        where T : class
    {
        public static readonly Action<Delegate, object> Invoke = static (method, with) => ((Action<T>)method)((T)with);
    }

    readonly Delegate? method;

    // The argument, and what casts both back to their types; null for a method without one.
    readonly object? with;
    readonly Action<Delegate, object>? invoke;

    Callback(Delegate? method, object? with, Action<Delegate, object>? invoke) =>
        (this.method, this.with, this.invoke) = (method, with, invoke);
}
