using System.Globalization;
using System.Reflection;

namespace Vimra.Engine;

/// <summary>
/// Something that is told to whoever listens, such as a click. Listeners that a file binds stay for good and are bound again
/// in copies; those added by code can be taken off.
/// </summary>
public sealed class Signal : SignalBase<Action>
{
    public void Tell()
    {
        foreach (var listener in Snapshot())
            Guard(listener);
    }

    /// <summary>Tells the listeners of an event.</summary>
    internal static void TellAll(Action? listeners)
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
    public void Tell(T value)
    {
        foreach (var listener in Snapshot())
            Guard(listener, value);
    }

    /// <summary>Tells the listeners of an event.</summary>
    internal static void TellAll(Action<T>? listeners, T value)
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

    /// <summary>Takes off all that code has added.</summary>
    public void Clear()
    {
        added.Clear();
        Renew();
    }

    /// <summary>Takes off all, also what the file has bound, and listens with this one alone.</summary>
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

    /// <summary>The listeners as they are now: one that changes the list does not disturb the telling.</summary>
    protected TAction[] Snapshot() => all ??= Gather();

    // Those of files are bound when they are told for the first time, as most never are.
    void Renew() => all = written.Count > 0 ? null : [.. added];

    TAction[] Gather()
    {
        var found = new TAction[written.Count + added.Count];
        for (int i = 0; i < written.Count; i++)
            found[i] = Bind(written[i]);
        added.CopyTo(found, written.Count);
        return found;
    }

    readonly List<Listener> written = [];
    readonly List<TAction> added = [];
    TAction[]? all = [];

    void ITakesCopy.TakeFrom(object source, Copy copy)
    {
        foreach (var it in ((SignalBase<TAction>)source).written)
            Write(it with { Target = copy.Of(it.Target), Argument = copy.Of(it.Argument) });
    }
}

/// <summary>Any signal, as the loader of files sees it.</summary>
public interface ISignal
{
    /// <summary>Adds a listener that stays for good and is bound again in copies.</summary>
    void Write(Listener listener);
}

/// <summary>A listener that a file binds: a method of a component, and what the file hands it.</summary>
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

/// <summary>A field that takes over from a copied one what belongs to it, instead of being replaced.</summary>
internal interface ITakesCopy
{
    void TakeFrom(object source, Copy copy);
}
