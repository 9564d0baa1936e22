using System.Globalization;
using System.Reflection;

namespace Vimra.Engine;

/// <summary>
/// An event with listeners, such as a click. Listeners bound by a file are bound again in copies of the component; those added by
/// code can be removed one by one.
/// </summary>
public sealed class Signal : SignalBase<Action>
{
    public void Emit()
    {
        foreach (var listener in Snapshot())
            Guard(listener);
    }

    /// <summary>Calls the listeners of a C# event. An error in one doesn't stop the others.</summary>
    internal static void InvokeAll(Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            Guard(listener);
    }

    protected override Action Bind(Listener it) => it.Bind();

    static void Guard(Action listener)
    {
        try
        {
            listener();
        }
        catch (Exception error)
        {
            Log.Error(error, $"{listener.Target}, {listener.Method.Name}");
        }
    }
}

/// <summary>A <see cref="Signal"/> with a value, such as a slider's.</summary>
public sealed class Signal<T> : SignalBase<Action<T>>
{
    public void Emit(T value)
    {
        foreach (var listener in Snapshot())
            Guard(listener, value);
    }

    /// <summary>Calls the listeners of a C# event. An error in one doesn't stop the others.</summary>
    internal static void InvokeAll(Action<T>? listeners, T value)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            Guard(listener, value);
    }

    protected override Action<T> Bind(Listener it) => it.Bind<T>();

    static void Guard(Action<T> listener, T value)
    {
        try
        {
            listener(value);
        }
        catch (Exception error)
        {
            Log.Error(error, $"{listener.Target}, {listener.Method.Name}");
        }
    }
}

public abstract class SignalBase<TAction> : ITakesCopy, ISignal
    where TAction : Delegate
{
    public void Add(TAction listener)
    {
        added.Add(listener);
        Renew();
    }

    public void Remove(TAction listener)
    {
        added.Remove(listener);
        Renew();
    }

    /// <summary>Replaces all listeners by this one, also those bound by a file.</summary>
    public void Set(TAction? listener)
    {
        written.Clear();
        added.Clear();
        if (listener is not null)
            added.Add(listener);
        Renew();
    }

    public void Write(Listener listener)
    {
        written.Add(listener);
        all = null;
    }

    protected abstract TAction Bind(Listener it);

    /// <summary>The present listeners. One of them may change the list while they are being called.</summary>
    protected TAction[] Snapshot() => all ??= Gather();

    // Listeners from files are only bound at the first call, as most are never called.
    void Renew() => all = written.Count > 0 ? null : [.. added];

    TAction[] Gather()
    {
        var found = new TAction[written.Count + added.Count];
        for (int i = 0; i < written.Count; i++)
            found[i] = Bind(written[i]);
        added.CopyTo(found, written.Count);
        return found;
    }

    // Listeners from files, and those added by code.
    readonly List<Listener> written = [];
    readonly List<TAction> added = [];

    // Both together, in the order in which they are called; null until the next call gathers them. The array is never changed,
    // so that a listener can add and remove others while it is called.
    TAction[]? all = [];

    void ITakesCopy.TakeFrom(object source, Copy copy)
    {
        foreach (var it in ((SignalBase<TAction>)source).written)
            Write(it with { Target = copy.Of(it.Target), Argument = copy.Of(it.Argument) });
    }
}

/// <summary>A signal of any type, for the loader of files.</summary>
public interface ISignal
{
    /// <summary>Adds a listener that a file binds. It is bound again in copies.</summary>
    void Write(Listener listener);
}

/// <summary>A listener bound by a file: a method of a component, and the argument from the file.</summary>
public sealed record Listener(Component Target, MethodInfo Method, object? Argument)
{
    internal Action Bind()
    {
        if (Method.GetParameters().Length == 0)
            return Method.ReturnType == typeof(void) ? Method.CreateDelegate<Action>(Target) : () => Invoke([]);
        object?[] values = [Fit(Argument)];
        return () => Invoke(values);
    }

    internal Action<T> Bind<T>()
    {
        var parameters = Method.GetParameters();
        if (parameters.Length == 0)
        {
            var plain = Bind();
            return _ => plain();
        }
        if (Argument is null && parameters[0].ParameterType == typeof(T) && Method.ReturnType == typeof(void))
            return Method.CreateDelegate<Action<T>>(Target);
        object?[] values = [Fit(Argument)];
        return value => Invoke(Argument is null ? [Fit(value)] : values);
    }

    void Invoke(object?[] values) => Method.Invoke(Target, BindingFlags.DoNotWrapExceptions, null, values, null);

    object? Fit(object? value)
    {
        var wanted = Method.GetParameters()[0].ParameterType;
        if (value is null || wanted.IsInstanceOfType(value))
            return value;
        if (wanted.IsEnum)
            return value is string name ? Enum.Parse(wanted, name) : Enum.ToObject(wanted, value);
        return Convert.ChangeType(value, wanted, CultureInfo.InvariantCulture);
    }
}

/// <summary>The type of a field that isn't replaced in a copy, but takes over the contents of the copied one.</summary>
internal interface ITakesCopy
{
    void TakeFrom(object source, Copy copy);
}
