/*
 * Checks which requests for a sound are granted, and how long the object that plays it stays in
 * use. A refused request gives null. Objects are reused: they are shown while in use and hidden
 * once free, so tests ask IsShown to learn whether one was given back. A handle, read through
 * OrNull, stands for one playing and not for the object behind it. Hear lets time pass at 64 steps
 * a second and returns the last sample, while Step only lets steps pass.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The sounds that are played, how long they last, and the objects that play them in turn.</summary>
public sealed class SoundManagerTests : EffectSoundTest
{
    /// <summary>
    /// The limit belongs to the range: 100 is still heard, 101 is not.
    /// </summary>
    [Theory]
    [InlineData(100, true)]
    [InlineData(101, false)]
    public void In_battle_only_what_is_near_the_lead_ship_is_played(float distance, bool plays) =>
        Assert.Equal(plays, Play(Blast, distance) != null);

    [Fact]
    public void Sounds_of_the_place_are_played_at_any_distance() =>
        Assert.True(Play(Blast, distance: 101, ambient: true) != null);

    [Fact]
    public void A_sound_can_be_played_whatever_its_distance() =>
        Assert.True(Play(Blast, distance: 101, check: false) != null);

    [Theory]
    [InlineData(WithoutFile)]
    [InlineData(Unknown)]
    public void A_missing_sound_is_not_played(int sound) => Assert.True(Play(sound) == null);

    [Fact]
    public void Only_battles_have_variants_of_a_sound()
    {
        Assert.Equal("SE_Blast_Big01", Play(BlastWithVariant)!.m_AudioSource.Clip!.Name);
        IsBattle = false;
        Assert.Equal("SE_Blast_Big", Play(BlastWithVariant)!.m_AudioSource.Clip!.Name);
    }

    [Fact]
    public void In_the_lobby_distances_do_not_count()
    {
        IsBattle = false;
        Assert.True(Play(Blast, distance: 1000) != null);
    }

    [Fact]
    public void A_sound_without_loudness_is_not_played() => Assert.True(Play(Blast, volume: 0) == null);

    [Fact]
    public void The_editor_is_silent()
    {
        IsSilent = true;
        Assert.True(Play(Blast) == null);
    }

    [Fact]
    public void Without_a_scene_there_is_no_sound()
    {
        SoundManager.Scene = null;
        Assert.Null(Sounds.UIPlayShotSound(default, 1, Blast).OrNull());
    }

    [Fact]
    public void Playing_again_makes_no_garbage()
    {
        // Holds the count at the start of a round and then the bytes allocated in it. Only the
        // last round is checked, because the earlier ones may still create objects and load clips.
        // Hear stays outside the measurement, since it records samples, and gives the objects time
        // to become free.
        long before = 0;
        for (int round = 0; round < 3; round++)
        {
            before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < 10; i++)
                Play(BlastWithVariant);
            Sounds.UIPlaySound(1);
            before = GC.GetAllocatedBytesForCurrentThread() - before;
            Hear(1.5f);
        }
        Assert.Equal(0, before);
    }

    [Fact]
    public void An_object_is_free_again_when_its_clip_has_ended_however_fast_the_game_runs()
    {
        // At this scale 0.75 seconds of hearing would count as 3 seconds of game time. The object
        // must still be shown then, so its end has to follow the clip and not the scaled time.
        Time.Scale = 4;
        var first = Play(Blast)!;
        var second = Play(Blast)!;
        Assert.NotSame(first, second);
        Hear(0.75f);
        Assert.True(first.IsShown);
        Hear(0.5f);
        Assert.False(first.IsShown);
        // Free sound objects are used in turn.
        Assert.Contains(first, Enumerable.Range(0, 4).Select(_ => Play(Blast)));
    }

    [Fact]
    public void A_sound_for_ever_lives_as_long_as_its_owner_is_shown()
    {
        var hum = Play(Hum)!;
        Hear(2);
        Assert.True(hum.IsShown);
        owner.SetActive(false);
        Step(2);
        Assert.False(hum.IsShown);
    }

    [Fact]
    public void A_sound_can_follow_a_ship_and_stays_where_the_ship_was_destroyed()
    {
        var hum = Play(Hum)!;
        var ship = new Node("ship");
        hum.StartTargetMove(ship);
        ship.Position = new(4, 5, 6);
        Step();
        Assert.Equal(new Vector3(4, 5, 6), hum.Node.Position);
        // The sound only copies the ship's position and isn't its child, or it would be destroyed
        // along with it.
        World.Destroy(ship);
        Step(2);
        Assert.True(hum.IsShown);
        Assert.Equal(new Vector3(4, 5, 6), hum.Node.Position);
    }

    [Fact]
    public void The_sound_of_a_hidden_owner_ends_at_once()
    {
        owner.SetActive(false);
        Assert.Null(Play(HumAboveMusic));
    }

    [Fact]
    public void The_handle_of_a_sound_that_has_ended_does_not_reach_the_next_one()
    {
        var blast = Sounds.UIPlayShotSound(default, 1, 1);
        var before = blast.OrNull();
        Assert.NotNull(before);
        Hear(1.25f);
        Assert.Null(blast.OrNull());
        var next = Sounds.UIPlayShotSound(default, 1, 2);
        // The same object plays again, yet the old handle must stay empty. Otherwise its holder
        // could stop or move a sound that belongs to somebody else.
        Assert.Same(before, next.OrNull());
        Assert.Null(blast.OrNull());
        Sounds.ClearAudioObject();
        Assert.Null(next.OrNull());
    }

    [Fact]
    public void A_kept_sound_stays_after_its_end_and_goes_to_nobody_else()
    {
        var tick = Sounds.UIPlayShotSound(default, 1, 1, isAutoHide: false).OrNull()!;
        // Takes the object out of the ones that are handed out in turn. Together with isAutoHide:
        // false this leaves it to the caller, even when it is hidden.
        Sounds.AudioObjectListRemove(tick);
        Hear(1.25f);
        Assert.True(tick.IsShown);
        tick.Hide();
        Assert.NotSame(tick, Play(Blast));
        tick.SetActive(true);
        tick.m_AudioSource.Clip = Sounds.RuntimeLoad("SE_Hum");
        tick.SetLoop(true);
        tick.Play();
        // Stops the looping clip after a second: it is heard at 0.75 seconds and silent at 1.25.
        // Unlike the normal end of a sound, this doesn't hide the object.
        tick.AutoStop(1);
        Assert.NotEqual(0, Hear(0.75f));
        Hear(0.5f);
        Assert.False(tick.m_AudioSource.IsPlaying);
        Assert.True(tick.IsShown);
        Sounds.ClearAudioObject();
        // The variable still holds a reference, but the object's own == counts a destroyed one as
        // null. Assert.Null would look at the bare reference and fail.
        Assert.True(tick == null);
    }

    [Fact]
    public void A_fade_takes_all_its_time_and_gives_the_object_back()
    {
        var hum = Play(Hum)!;
        hum.m_AudioSource.InSpace = 0;
        Assert.Equal(0.5f, Hear(0.25f), 2);
        hum.FadeOut(1);
        // Half of the one-second fade has passed, so half of 0.5 is left. The next wait brings the
        // total to 1.125 seconds, just past the end.
        Assert.Equal(0.25f, Hear(0.5f), 1);
        Hear(0.625f);
        Assert.False(hum.IsShown);
        // The fade left the value at its bottom, and the next sound on a reused object must start
        // from 1 again.
        Assert.Equal(1, Play(Hum)!.m_Val);
    }

    [Fact]
    public void A_sound_comes_up_by_its_own_loudness()
    {
        var hum = Play(Hum, volume: 0.5f)!;
        hum.m_AudioSource.InSpace = 0;
        Assert.Equal(0.25f, Hear(0.25f), 2);
        hum.FadeIn(1);
        Hear(0.5f);
        // Halfway the value is 0.5 + 0.5 × 0.5 = 0.75. A fade that started from nothing would only
        // be at 0.5 here.
        Assert.Equal(0.75f, hum.m_Val, 1);
        Hear(0.625f);
        Assert.Equal(1f, hum.m_Val);
        Assert.True(hum.IsShown);
    }

    [Fact]
    public void A_sound_that_reaches_further_leaves_the_next_one_its_usual_reach()
    {
        var hum = Play(Hum)!;
        var usual = hum.m_AudioSource.RollOff;
        hum.m_AudioSource.RollOff = RollOff.Parse("0:1 0.5:1 1:0");
        // Set along with the other curve before Hide, which must put the usual one back, because
        // the next sound gets the same object.
        hum.m_IsCurveInit = true;
        hum.Hide();
        Assert.Same(usual, hum.m_AudioSource.RollOff);
    }

    [Fact]
    public void A_sound_that_was_moved_to_a_ship_plays_on_when_the_ship_is_hidden()
    {
        var ship = new Node("ship");
        var hum = Play(Hum)!;
        // The object now hangs under the ship. If it stayed there after Hide, the next sound to
        // use it would be hidden along with the ship.
        hum.Node.SetParent(ship);
        hum.Hide();
        ship.SetActive(false);
        // Plays until the same object comes round again, at most twice. First throws if it
        // doesn't.
        var next = Enumerable.Range(0, 2).Select(_ => Play(Hum)!).First(it => it == hum);
        Assert.True(next.IsShown);
        Assert.True(next.m_AudioSource.IsPlaying);
    }

    [Fact]
    public void A_pause_holds_every_effect()
    {
        var hum = Play(Hum)!;
        Hear(0.25f);
        Sounds.SoundPause();
        // Four steps pass before silence is demanded, so samples from around the moment of the
        // pause don't count.
        Hear(0.0625f);
        Assert.Equal(0, Hear(1));
        Sounds.SoundUnPause();
        Assert.NotEqual(0, Hear(0.25f));
    }

    [Fact]
    public void One_owner_starts_a_sound_once_a_frame()
    {
        // The question also leaves a mark: the first call for an owner and a sound gives true, and
        // the next one false.
        Assert.True(Sounds.IsSoundPlay(HumAboveMusic, owner));
        Assert.False(Sounds.IsSoundPlay(HumAboveMusic, owner));
        // Another owner, another sound, and nobody
        Assert.True(Sounds.IsSoundPlay(HumAboveMusic, new Node("other")));
        Assert.True(Sounds.IsSoundPlay(Hum, owner));
        Assert.True(Sounds.IsSoundPlay(HumAboveMusic, null));
        // Clears those marks, so the same pair passes again without a step in between.
        Sounds.SuperpositionsRemove();
        Assert.True(Sounds.IsSoundPlay(HumAboveMusic, owner));
    }

    [Fact]
    public void No_sound_has_the_number_0() => Assert.False(Sounds.IsSoundPlay(0, owner));

    [Fact]
    public void A_wingmans_shot_hides_no_louder_one_that_follows_at_once()
    {
        const float Wingman = 0.1f;
        const float Lead = 0.5f;
        // No time passes between these four calls. The first 0.1 plays, an equal one is refused,
        // the louder 0.5 gets through, and 0.1 is refused again. Four steps later, a sixteenth of
        // a second, the quiet one may play once more.
        Assert.True(Plays(Wingman));
        Assert.False(Plays(Wingman));
        Assert.True(Plays(Lead));
        Assert.False(Plays(Wingman));
        Step(4);
        Assert.True(Plays(Wingman));

        bool Plays(float loudness) => SoundManager.PlayAt(Blast, default, owner, loudness).OrNull() is not null;
    }

    [Fact]
    public void The_sound_of_a_place_holds_up_no_frame()
    {
        var hum = Sounds.PlayPlace(Hum, owner, fade: 0.1f);
        // The handle is there at once, but the clip is loaded in the background and starts only
        // after that job is done.
        Assert.False(hum.OrNull()!.m_AudioSource.IsPlaying);
        Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(30)));
        Assert.Equal(0.5f, Hear(1), 2);
    }

    [Fact]
    public void The_sound_of_a_place_is_left_out_if_the_player_has_gone_on()
    {
        var hum = Sounds.PlayPlace(Hum, owner, fade: 0.1f);
        hum.OrNull()!.FadeOut(2);
        Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(30)));
        // The fade was asked for before the clip had loaded and takes 2 seconds, of which only one
        // has passed. Silence here means that the clip never started, not that it has faded.
        Assert.Equal(0, Hear(1));
        Assert.Null(hum.OrNull());
    }
}
