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
    static Dictionary<Sound, Wave> Render(Song song, IEnumerable<ScoredNote> events) =>
        events
            .Select(Sound.Of)
            .Distinct()
            .AsParallel()
            .ToDictionary(it => it, it => it.Instrument(Note.Pitch(it.Key), it.Beats * song.BeatSeconds, it.Take));

    /// <summary>The part of a note that decides how it sounds. Notes that are equal in it share one wave.</summary>
    readonly record struct Sound(Instrument Instrument, int Key, double Beats, int Take)
    {
        public static Sound Of(ScoredNote note) => new(note.Instrument, note.Key, note.Beats, note.Take);
    }

    /// <summary>Lays all notes, or those of one player, over each other.</summary>
    /// <param name="share">The part of each strip that goes into this layer.</param>
    static Stereo Lay(Song song, Dictionary<Sound, Wave> waves, Func<ChannelStrip, double> share, string? player = null)
    {
        // Small differences in time and strength, the same at every run
        var hand = new Random(1);
        var sum = Stereo.Silence(Wave.Count(song.Seconds));
        foreach (var e in song.Events)
        {
            // The random numbers are drawn for skipped notes too, so that all others sound the same in each layer and in a solo.
            int start = Wave.Count(e.Beat * song.BeatSeconds + hand.NextDouble() * 0.006);
            double gain = e.Strength * e.Strip.Gain * share(e.Strip) * (0.92 + 0.16 * hand.NextDouble());
            if (gain > 0 && (player ?? e.Player) == e.Player)
                sum.Add(waves[Sound.Of(e)], start, gain, e.Pan, song.Loops);
        }
        return sum;
    }
}
