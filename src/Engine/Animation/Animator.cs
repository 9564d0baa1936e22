using System.Globalization;

namespace Vimra.Engine;

/// <summary>
/// Plays clips on the nodes below it. Several layers play at once, later ones write last. Hiding and showing it starts it
/// anew; on the canvas, hiding brings a clip to its end. What a clip has no track for stays free for code and tweens.
/// </summary>
[Holder]
public sealed class Animator : Component, IPrepared
{
    /// <summary>The clips; may be changed while running.</summary>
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

    /// <summary>0 holds the pose.</summary>
    public float Speed = 1;

    /// <summary>Told when a state begins and when it has ended.</summary>
    public event Action<string>? Began;

    public event Action<string>? Ended;

    /// <summary>Plays a state from a share of its length; the pose is right at once.</summary>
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
        parameters.EnsureCapacity(2);
    }

    void IPrepared.Prepare() => Prepare();

    /// <summary>Ends all movement where it is.</summary>
    public void Stop()
    {
        foreach (var it in layers)
            it.End();
    }

    public bool Has(string state) => clips.Find(state) is not null;

    /// <summary>Seconds of a state at full speed; 0 when there is none.</summary>
    public float LengthOf(string state)
    {
        if (clips.Find(state) is { } clip)
            return clip.Length;
        Log.Once(LogKind.Info, $"{this} has no state \"{state}\".");
        return 0;
    }

    public string? StateOf(int layer = 0) => layer < layers.Count ? layers[layer].Clip?.Name : null;

    /// <summary>The share of the present state that has been played.</summary>
    public float ShareNow(int layer = 0) =>
        layer < layers.Count && layers[layer] is { Clip: { Length: > 0 } clip } it ? it.Time / clip.Length : 1;

    public bool IsPlaying(int layer = 0) => layer < layers.Count && layers[layer].IsMoving;

    /// <summary>Sets a parameter; a clip that waits for this value begins.</summary>
    public void Set(string parameter, bool value) => Set(parameter, value ? 1 : 0);

    /// <param name="isAnew">The clip begins even when the parameter has had this value before.</param>
    public void Set(string parameter, float value, bool isAnew = false)
    {
        if (!isAnew && parameters.TryGetValue(parameter, out float old) && old == value)
            return;
        parameters[parameter] = value;
        Follow(parameter, value);
    }

    /// <summary>Begins the clip that waits for this word, once.</summary>
    public void Trigger(string parameter) => Follow(parameter, 1);

    public float Get(string parameter) => parameters.GetValueOrDefault(parameter);

    /// <summary>Moves on by hand, also while hidden or switched off.</summary>
    public void Advance(float seconds)
    {
        for (int i = 0; i < layers.Count; i++)
            Advance(layers[i], i, seconds);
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

    [Copied]
    ClipSet clips = ClipSet.Empty;

    readonly List<Playing> layers = [];
    readonly Dictionary<string, float> parameters = [];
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

    Playing LayerAt(int index)
    {
        while (layers.Count <= index)
            layers.Add(new Playing());
        return layers[index];
    }

    TrackTarget[] Bind(Clip clip)
    {
        if (!bound.TryGetValue(clip, out var targets))
            bound[clip] = targets = [.. clip.Tracks.Select(it => new TrackTarget(Node, it))];
        return targets;
    }

    void Advance(Playing it, int layer, float seconds)
    {
        if (!it.IsMoving || it.Clip is not { } clip)
            return;
        float before = it.Time;
        int turn = it.Turn;
        bool ended = it.Advance(seconds);
        it.Write();
        TellEvents(it, clip, before, ended);
        if (!ended || clip.Loops || it.Turn != turn)
            return;
        Signal<string>.InvokeAll(Ended, clip.Name);
        if (clip.Next is not null && it.Turn == turn)
            Play(clip.Next, 0, layer);
    }

    void TellEvents(Playing it, Clip clip, float before, bool wrapped)
    {
        int turn = it.Turn;
        foreach (var e in clip.Events)
        {
            bool due =
                wrapped && clip.Loops
                    ? e.Time >= before || e.Time < it.Time
                    : e.Time >= before && (e.Time < it.Time || wrapped);
            if (!due)
                continue;
            ClipEvents.Call(this, e);
            if (it.Turn != turn)
                return;
        }
    }

    void Follow(string parameter, float value)
    {
        foreach (var clip in clips.Clips)
            if (clip.When is { } when && Matches(when, parameter, value))
            {
                Play(clip.Name);
                return;
            }
    }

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

    /// <summary>The animators that are shown, stepped in the order in which they were created.</summary>
    sealed class AnimatorList
    {
        readonly List<Animator> live = [];
        bool sorted = true;

        public AnimatorList() => World.On(Phase.Animators, Step);

        public void Add(Animator it)
        {
            live.Add(it);
            sorted = false;
        }

        public void Remove(Animator it)
        {
            int at = live.IndexOf(it);
            if (at < 0)
                return;
            live.RemoveAt(at);
            // Later animators have moved up, so the walk goes back with them.
            if (at <= walk)
                walk--;
        }

        int walk = -1;

        void Step()
        {
            if (!sorted)
                live.Sort(static (a, b) => a.Serial.CompareTo(b.Serial));
            sorted = true;
            int end = live.Count;
            for (walk = 0; walk < Math.Min(end, live.Count); walk++)
                Safely.Step(live[walk], static it => it.Step());
            walk = -1;
        }
    }

    /// <summary>One layer: a clip, where it stands, and the pose from which it fades in.</summary>
    sealed class Playing
    {
        public Clip? Clip;
        public float Time;
        public bool IsMoving;

        /// <summary>Changes whenever a state begins, also the same one anew, or is stopped.</summary>
        public int Turn;

        TrackTarget[] targets = [];
        float fade;
        float faded;

        public void Begin(Clip clip, TrackTarget[] on, float time, float fadeIn)
        {
            Turn++;
            Clip = clip;
            targets = on;
            Time = time;
            IsMoving = true;
            fade = fadeIn;
            faded = 0;
            if (fade > 0)
                foreach (var it in targets)
                    it.Remember();
        }

        /// <summary>Writes the last pose of a clip that still moves. One that loops has none.</summary>
        public void Finish()
        {
            if (!IsMoving || Clip!.Loops)
                return;
            (Time, fade) = (Clip.Length, 0);
            Write();
        }

        public void End()
        {
            Turn++;
            Clip = null;
            IsMoving = false;
        }

        /// <summary>True when its end has been reached.</summary>
        public bool Advance(float seconds)
        {
            Time += seconds;
            faded += seconds;
            if (Time < Clip!.Length)
                return false;
            if (Clip.Loops && Clip.Length > 0)
            {
                Time %= Clip.Length;
                return true;
            }
            Time = Clip.Length;
            IsMoving = false;
            return true;
        }

        public void Write()
        {
            float share = fade > 0 ? Math.Min(1, faded / fade) : 1;
            foreach (var it in targets)
                it.Write(Time, share);
        }
    }
}
