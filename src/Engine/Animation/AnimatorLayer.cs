namespace Vimra.Engine;

/// <summary>One layer of an animator: the clip that plays on it, and how far it has taken over from the pose before.</summary>
internal sealed class AnimatorLayer
{
    /// <summary>The clip that began last, also when it has ended; null if there is none or it was stopped.</summary>
    public Clip? Clip { get; private set; }

    /// <summary>Seconds from the clip's start to the present pose.</summary>
    public float Time { get; private set; }

    public bool IsMoving { get; private set; }

    /// <summary>Changes whenever a clip begins, also the same one anew, or is stopped.</summary>
    public int Turn { get; private set; }

    TrackTarget[] targets = [];

    // Seconds in which the clip takes over from the pose before.
    float fade;

    // Seconds of the fade that have passed.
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

    /// <summary>Moves on without writing the pose. True if the clip's end has been reached; one that loops begins anew.</summary>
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

    /// <summary>Brings the nodes into the present pose.</summary>
    public void Write()
    {
        float share = fade > 0 ? Math.Min(1, faded / fade) : 1;
        foreach (var it in targets)
            it.Write(Time, share);
    }
}
