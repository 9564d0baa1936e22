namespace Vimra.Packer;

/// <summary>
/// The mixing desk. What rings beyond the end of a looping song is heard at its start, so the loop has no seam.
/// </summary>
public static class MixingDesk
{
    /// <summary>Renders all notes and mixes them with a room and an echo of three eighths.</summary>
    public static Stereo Mix(Song song)
    {
        Stereo Around(Stereo sound, Func<Stereo, Stereo> effect) => song.Loops ? sound.Looped(effect) : effect(sound);

        var waves = Render(song, song.Events);
        Stereo dry = null!,
            toRoom = null!,
            toEcho = null!;
        Parallel.Invoke(
            () => dry = Lay(song, waves, _ => 1),
            () => toRoom = Lay(song, waves, strip => strip.Room),
            () => toEcho = Lay(song, waves, strip => strip.Echo)
        );
        var echo = Around(toEcho, sound => Echo.Of(sound, song.BeatSeconds * 1.5, 0.45));
        var room = Around(toRoom.With(echo, 0.4), sound => Reverb.Around(sound, song.Room, song.RoomDark));
        return Around(
            dry.With(echo, 1).With(room, song.RoomGain),
            sound => sound.Each(side => side.Dip(1300, song.MiddleCut))
        );
    }

    /// <summary>One player alone, without room and echo.</summary>
    public static Stereo Solo(Song song, string player) =>
        Lay(song, Render(song, song.Events.Where(e => e.Player == player)), _ => 1, player);

    /// <summary>Renders every different note once.</summary>
    static Dictionary<(Instrument, int, double, int), Wave> Render(Song song, IEnumerable<ScoredNote> events) =>
        events
            .Select(Sound)
            .Distinct()
            .AsParallel()
            .Select(s => (s, s.Instrument(Note.Pitch(s.Key), s.Beats * song.BeatSeconds, s.Take)))
            .ToDictionary();

    static (Instrument Instrument, int Key, double Beats, int Take) Sound(ScoredNote e) =>
        (e.Instrument, e.Key, e.Beats, e.Take);

    static Stereo Lay(
        Song song,
        Dictionary<(Instrument, int, double, int), Wave> waves,
        Func<ChannelStrip, double> share,
        string? player = null
    )
    {
        // small differences in time and strength, the same at every run
        var hand = new Random(1);
        var sum = Stereo.Silence(Wave.Count(song.Seconds));
        foreach (var e in song.Events)
        {
            // The random numbers are drawn for skipped notes too, so that all others sound the same in each layer and in a solo.
            int start = Wave.Count(e.Beat * song.BeatSeconds + hand.NextDouble() * 0.006);
            double gain = e.Strength * e.Strip.Gain * share(e.Strip) * (0.92 + 0.16 * hand.NextDouble());
            if (gain > 0 && (player ?? e.Player) == e.Player)
                sum.Add(waves[Sound(e)], start, gain, e.Pan, song.Loops);
        }
        return sum;
    }
}
