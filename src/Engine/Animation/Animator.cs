using System.Globalization;

namespace Vimra.Engine;

/// <summary>
/// Plays clips on the nodes below it. Several layers play at once, later ones write last. Hiding and showing it starts it
/// anew; on the canvas, hiding brings a clip to its end. What a clip has no track for stays free for code and tweens.
/// </summary>
[Holder]
public sealed class Animator : Component, IPrepared
{
    /// <summary>The clips. New ones may be set while others play, which ends those where they are.</summary>
    public ClipSet Clips
    {
        get => clips;
        set
        {
            clips = value;
            layers.Clear();
            bound.Clear();
        }
    }

    /// <summary>The state that begins whenever the animator is shown; null for none.</summary>
    public string? Default;

    /// <summary>A factor on the time of all clips; 0 holds the pose.</summary>
    public float Speed = 1;

    /// <summary>Told when a state begins.</summary>
    public event Action<string>? Began;

    /// <summary>Told when a state has ended, before the next one begins. One that loops or is stopped never ends.</summary>
    public event Action<string>? Ended;

    /// <summary>Plays a state; the pose is right at once. An unknown state changes nothing and is logged.</summary>
    /// <param name="from">The share of its length at which it begins, 0 to 1.</param>
    /// <param name="fade">Seconds in which it takes over from the present pose.</param>
    public void Play(string state, float from = 0, int layer = 0, float fade = 0)
    {
        if (clips.Find(state) is not { } clip)
        {
            Log.Once(LogKind.Info, $"{this} has no state \"{state}\".");
            return;
        }
        isMoving = true;
        var playing = LayerAt(layer);
        playing.Begin(clip, Bind(clip), Math.Clamp(from, 0, 1) * clip.Length, fade);
        playing.Write();
        Signal<string>.InvokeAll(Began, state);
    }

    /// <summary>Finds the nodes that the clips move. Otherwise each clip does so when it plays for the first time.</summary>
    /// <param name="layers">The number of layers on which the clips will play.</param>
    public void Prepare(int layers = 1)
    {
        foreach (var clip in clips.Clips)
            Bind(clip);
        LayerAt(layers - 1);
        parameters.EnsureCapacity(UsualParameters);
    }

    void IPrepared.Prepare() => Prepare();

    /// <summary>Ends all movement where it is.</summary>
    public void Stop()
    {
        foreach (var it in layers)
            it.End();
    }

    /// <summary>Whether there is a clip for a state.</summary>
    public bool Has(string state) => clips.Find(state) is not null;

    /// <summary>Seconds of a state at full speed; 0 when there is none.</summary>
    public float LengthOf(string state)
    {
        if (clips.Find(state) is { } clip)
            return clip.Length;
        Log.Once(LogKind.Info, $"{this} has no state \"{state}\".");
        return 0;
    }

    /// <summary>The state that was played last on a layer, also when it has ended; null if there is none.</summary>
    public string? StateOf(int layer = 0) => layer < layers.Count ? layers[layer].Clip?.Name : null;

    /// <summary>The share of the present state that has been played; 1 if there is none.</summary>
    public float ShareNow(int layer = 0) =>
        layer < layers.Count && layers[layer] is { Clip: { Length: > 0 } clip } it ? it.Time / clip.Length : 1;

    public bool IsPlaying(int layer = 0) => layer < layers.Count && layers[layer].IsMoving;

    /// <summary>Sets a parameter; a clip that waits for this value begins.</summary>
    public void Set(string parameter, bool value) => Set(parameter, value ? 1 : 0);

    /// <summary>Sets a parameter; a clip that waits for this value begins.</summary>
    /// <param name="isAnew">Whether the clip begins even if the parameter has this value already.</param>
    public void Set(string parameter, float value, bool isAnew = false)
    {
        if (!isAnew && parameters.TryGetValue(parameter, out float old) && old == value)
            return;
        parameters[parameter] = value;
        PlayWhen(parameter, value);
    }

    /// <summary>Begins the clip that waits for a parameter, without keeping a value: the next call begins it again.</summary>
    public void Trigger(string parameter) => PlayWhen(parameter, 1);

    /// <summary>The value of a parameter; 0 if it hasn't been set since the animator was shown.</summary>
    public float Get(string parameter) => parameters.GetValueOrDefault(parameter);

    /// <summary>Moves on by hand, also while hidden or switched off.</summary>
    public void Advance(float seconds)
    {
        for (int i = 0; i < layers.Count; i++)
            Advance(layer: i, seconds);
    }

    protected internal override void OnEnabled()
    {
        All.Add(this);
        if (Default is not null)
            Play(Default);
    }

    protected internal override void OnDisabled()
    {
        All.Remove(this);
        // A widget must not stay half moved. In space, code places things for their next show before it hides them.
        if (Node is { IsShown: false, IsDestroyed: false, HasRect: true })
            foreach (var it in layers)
                it.Finish();
        Stop();
        parameters.Clear();
    }

    // Room for these is made ahead, so that the first parameter that is set in a battle leaves no garbage.
    const int UsualParameters = 2;

    [Copied]
    ClipSet clips = ClipSet.Empty;

    readonly List<AnimatorLayer> layers = [];
    readonly Dictionary<string, float> parameters = [];

    // What each clip moves. Found once, because the nodes are looked up by their paths.
    readonly Dictionary<Clip, TrackTarget[]> bound = [];

    static readonly AnimatorList All = new();

    // Whether any layer still moves. Hundreds of ships have an animator that has long come to its end.
    bool isMoving;

    internal void Step()
    {
        if (!isMoving)
            return;
        float seconds = Node.Clock.Delta * Speed;
        if (seconds != 0)
            Advance(seconds);
        isMoving = layers.Exists(static it => it.IsMoving);
    }

    AnimatorLayer LayerAt(int index)
    {
        while (layers.Count <= index)
            layers.Add(new AnimatorLayer());
        return layers[index];
    }

    TrackTarget[] Bind(Clip clip)
    {
        if (!bound.TryGetValue(clip, out var targets))
            bound[clip] = targets = [.. clip.Tracks.Select(it => new TrackTarget(Node, it))];
        return targets;
    }

    /// <summary>Moves one layer on. When its clip has ended, the next one begins.</summary>
    void Advance(int layer, float seconds)
    {
        var it = layers[layer];
        if (!it.IsMoving || it.Clip is not { } clip)
            return;
        float before = it.Time;
        int turn = it.Turn;
        bool isAtEnd = it.Advance(seconds);
        it.Write();
        CallEvents(it, clip, before, isAtEnd);
        // An event, and then a listener, may have begun another clip.
        if (!isAtEnd || clip.Loops || it.Turn != turn)
            return;
        Signal<string>.InvokeAll(Ended, clip.Name);
        if (clip.Next is not null && it.Turn == turn)
            Play(clip.Next, 0, layer);
    }

    /// <summary>Calls the events that a layer has passed in this step, until one of them begins another clip.</summary>
    /// <param name="before">The time of the layer before the step.</param>
    /// <param name="isAtEnd">Whether the step has reached the clip's end. A clip that loops has begun anew by then.</param>
    void CallEvents(AnimatorLayer it, Clip clip, float before, bool isAtEnd)
    {
        int turn = it.Turn;
        foreach (var e in clip.Events)
        {
            bool isPassed =
                isAtEnd && clip.Loops ? e.Time >= before || e.Time < it.Time
                : isAtEnd ? e.Time >= before
                : e.Time >= before && e.Time < it.Time;
            if (!isPassed)
                continue;
            ClipEvents.Call(this, e);
            if (it.Turn != turn)
                return;
        }
    }

    /// <summary>Plays the first clip that waits for this value of a parameter.</summary>
    void PlayWhen(string parameter, float value)
    {
        foreach (var clip in clips.Clips)
            if (clip.When is { } when && Matches(when, parameter, value))
            {
                Play(clip.Name);
                return;
            }
    }

    /// <param name="when">The condition of a clip, in the form of <see cref="Clip.When"/>.</param>
    static bool Matches(string when, string parameter, float value)
    {
        int equals = when.IndexOf('=');
        var name = equals < 0 ? when : when.AsSpan(0, equals);
        if (!name.SequenceEqual(parameter))
            return false;
        var wanted = equals < 0 ? "true" : when.AsSpan(equals + 1);
        return wanted is "true" ? value != 0
            : wanted is "false" ? value == 0
            : float.TryParse(wanted, CultureInfo.InvariantCulture, out float number) && number == value;
    }

    /// <summary>
    /// The animators that are shown, stepped in the order in which they were created. They can come and go during a step: a new
    /// one waits for the next.
    /// </summary>
    sealed class AnimatorList
    {
        readonly List<Animator> live = [];
        bool isSorted = true;

        // The index of the animator that is being stepped; -1 outside of steps.
        int current = -1;

        public AnimatorList() => World.On(Phase.Animators, Step);

        public void Add(Animator it)
        {
            live.Add(it);
            isSorted = false;
        }

        public void Remove(Animator it)
        {
            int at = live.IndexOf(it);
            if (at < 0)
                return;
            live.RemoveAt(at);
            // Later animators have moved up, so the step goes back with them.
            if (at <= current)
                current--;
        }

        void Step()
        {
            if (!isSorted)
                live.Sort(static (a, b) => a.Serial.CompareTo(b.Serial));
            isSorted = true;
            int end = live.Count;
            for (current = 0; current < Math.Min(end, live.Count); current++)
                Safely.Step(live[current], static it => it.Step());
            current = -1;
        }
    }
}
