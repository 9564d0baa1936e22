namespace Vimra.Engine;

/// <summary>
/// A piece of behaviour on a node. Hooks are called in the order in which the components were created. An error in a hook ends
/// only that call.
/// </summary>
public abstract partial class Component : EngineObject
{
    /// <summary>The node of this component. It can be read even after both are destroyed.</summary>
    public Node Node { get; private set; } = null!;

    /// <summary>Switches this component alone. Routines and delayed calls go on.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;
            enabled = value;
            SyncHooks();
        }
    }

    /// <summary>Whether the component is enabled, shown and not destroyed.</summary>
    public bool IsLive => live;

    /// <summary>Whether the node and all nodes above it are active.</summary>
    public bool IsShown => !IsDestroyed && Node.IsShown;

    public string Name
    {
        get => Node.Name;
        set => Node.Name = value;
    }

    public Rect Rect => Node.Rect;

    public void SetActive(bool active) => Node.SetActive(active);

    public T? Get<T>()
        where T : class => Node.Get<T>();

    public T? GetBelow<T>()
        where T : class => Node.GetBelow<T>();

    public T? GetAbove<T>()
        where T : class => Node.GetAbove<T>();

    /// <summary>
    /// Ends the updates until the component is shown or enabled again, so that a finished effect costs nothing.
    /// </summary>
    protected void Sleep()
    {
        World.Updating.Remove(this);
        World.LateUpdating.Remove(this);
    }

    /// <summary>
    /// Called once, inside the call that adds, loads or copies the component, when the whole file is built and linked; also while
    /// hidden.
    /// </summary>
    protected internal virtual void OnCreated() { }

    /// <summary>Called once, when the component is first shown, before <see cref="OnEnabled"/>.</summary>
    protected internal virtual void OnFirstActive() { }

    protected internal virtual void OnEnabled() { }

    /// <summary>Called once, before the first update.</summary>
    protected internal virtual void OnStarted() { }

    protected internal virtual void OnUpdate() { }

    protected internal virtual void OnLateUpdate() { }

    /// <summary>
    /// Called when the component is hidden, disabled or destroyed. If it hides itself in <see cref="OnFirstActive"/>, this comes
    /// without <see cref="OnEnabled"/> before.
    /// </summary>
    protected internal virtual void OnDisabled() { }

    /// <summary>Called at the end of the frame in which the component was destroyed.</summary>
    protected internal virtual void OnDestroyed() { }

    internal readonly HookSet Hooks;

    // Whether the hooks that are called only once have been called, or would have been if the class had them.
    internal bool WasCreated;
    internal bool WasStarted;
    bool wasActive;

    // Where the lists of updates may find the component among those that were added last.
    internal int StartSlot;
    internal int UpdateSlot;
    internal int LateUpdateSlot;

    bool enabled = true;

    // Whether the component is being updated. OnEnabled follows, unless OnFirstActive hides the component again.
    bool live;

    protected Component() => Hooks = HookSet.Of(GetType());

    internal void Join(Node node) => Node = node;

    internal void CopyEnabled(Component from) => enabled = from.enabled;

    internal void CreateNow()
    {
        if (WasCreated || IsDestroyed)
            return;
        WasCreated = true;
        NotFoundCache.Forget(this);
        if (Hooks.Has(Hook.Created))
            Guard(Hook.Created);
    }

    /// <summary>Calls OnEnabled or OnDisabled if the component has come alive or gone still since the last call.</summary>
    internal void SyncHooks()
    {
        bool wanted = enabled && WasCreated && !IsDestroyed && Node.IsShown;
        if (wanted == live)
            return;
        live = wanted;
        if (live)
            BeginUpdating();
        else
            StopUpdating();
    }

    void BeginUpdating()
    {
        if (Hooks.Has(Hook.Started) && !WasStarted)
            World.Starting.Add(this);
        else
            WasStarted = true;
        if (Hooks.Has(Hook.Update))
            World.Updating.Add(this);
        if (Hooks.Has(Hook.LateUpdate))
            World.LateUpdating.Add(this);
        if (!wasActive)
        {
            wasActive = true;
            if (Hooks.Has(Hook.FirstActive))
                Guard(Hook.FirstActive);
            // The hook may have hidden the component again.
            if (!live)
                return;
        }
        if (Hooks.Has(Hook.Enabled))
            Guard(Hook.Enabled);
    }

    void StopUpdating()
    {
        if (!WasStarted)
            World.Starting.Remove(this);
        if (Hooks.Has(Hook.Update))
            World.Updating.Remove(this);
        if (Hooks.Has(Hook.LateUpdate))
            World.LateUpdating.Remove(this);
        if (Hooks.Has(Hook.Disabled))
            Guard(Hook.Disabled);
    }

    /// <summary>Destroys the component, but for its last hook.</summary>
    /// <param name="dying">Takes the components whose <see cref="OnDestroyed"/> is due at the end of the frame.</param>
    internal void MarkDestroyed(List<Component> dying)
    {
        enabled = false;
        SyncHooks();
        // OnDisabled may have destroyed the component already.
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        StopRoutines();
        CancelCalls();
        if (WasCreated && Hooks.Has(Hook.Destroyed))
            dying.Add(this);
    }

    /// <summary>
    /// The component whose hook, routine or delayed call is running now. New top nodes are put into its scene.
    /// </summary>
    internal static Component? Acting;

    /// <summary>Calls one hook. An exception is logged and ends only this call.</summary>
    internal void Guard(Hook hook)
    {
        var before = Acting;
        Acting = this;
        try
        {
            switch (hook)
            {
                case Hook.Created:
                    OnCreated();
                    break;
                case Hook.FirstActive:
                    OnFirstActive();
                    break;
                case Hook.Enabled:
                    OnEnabled();
                    break;
                case Hook.Started:
                    OnStarted();
                    break;
                case Hook.Update:
                    OnUpdate();
                    break;
                case Hook.LateUpdate:
                    OnLateUpdate();
                    break;
                case Hook.Disabled:
                    OnDisabled();
                    break;
                case Hook.Destroyed:
                    OnDestroyed();
                    break;
            }
        }
        catch (Exception error)
        {
            Log.Error(error, $"{GetType().Name} \"{Node.Name}\", {hook}");
        }
        Acting = before;
    }

    public override string ToString() => $"{GetType().Name} \"{Node?.Name}\"";

    /// <summary>Lets a component be passed where its node is needed.</summary>
    public static implicit operator Node(Component? it) => it?.Node!;
}
