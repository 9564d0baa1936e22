using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

public class SoundManagerTests : SoundGameTest
{
    readonly Node owner;

    public SoundManagerTests()
    {
        owner = new Node("owner");
        AddSound("SE_Blast_Big", 1, 0.5f);
        AddSound("SE_Blast_Big01", 1, 0.5f);
        AddSound("SE_Hum", 0.5f, 0.5f);
        SetSounds(
            """
            Id,SoundName,LoopCount,SoundMaxDistant,RandomCount,is_BGM_Mute
            1,SE_Blast_Big,0,100,,
            2,SE_Hum,-1,100,,
            3,SE_Blast_Big,0,100,1,
            4,SE_Missing,0,100,,
            5,SE_Hum,-1,100,,1
            90001,SE_Hum,0,,,
            90002,SE_Press,0,,,
            """
        );
    }

    AudioObject? Play(int id, float distance = 0, bool check = true, bool ambient = false, float volume = 1) =>
        Sounds.PlayShotSound(new Vector3(0, 0, distance), volume, id, owner, check, ambient).OrNull();

    [Theory]
    [InlineData(1, 100, true, false, true)]
    [InlineData(1, 101, true, false, false)]
    [InlineData(1, 101, true, true, true)] // a sound of the place
    [InlineData(1, 101, false, false, true)] // nobody asks how far away it is
    [InlineData(3, 0, true, false, true)]
    [InlineData(4, 0, true, false, false)] // its file is missing
    [InlineData(9, 0, true, false, false)] // its row is missing
    public void In_battle_only_what_is_near_the_lead_ship_is_played(
        int id,
        float distance,
        bool check,
        bool ambient,
        bool plays
    ) => Assert.Equal(plays, Play(id, distance, check, ambient) != null);

    [Fact]
    public void The_lobby_has_no_variants_and_no_distances_and_the_editor_no_sound()
    {
        Assert.Equal("SE_Blast_Big01", Play(3)!.m_AudioSource.Clip!.Name);
        IsBattle = false;
        Assert.Equal("SE_Blast_Big", Play(3, distance: 1000)!.m_AudioSource.Clip!.Name);
        Assert.True(Play(1, volume: 0) == null);
        IsSilent = true;
        Assert.True(Play(1) == null);
        SoundManager.Scene = null;
        Assert.Null(Sounds.UIPlayShotSound(default, 1, 1).OrNull());
    }

    [Theory]
    [InlineData(ButtonObject.SoundType.Normal, -1, 0.25f)]
    [InlineData(ButtonObject.SoundType.Back, -1, 0.5f)]
    [InlineData(ButtonObject.SoundType.None, -1, 0)]
    [InlineData(ButtonObject.SoundType.Normal, 0, 0.1f)]
    [InlineData(ButtonObject.SoundType.Normal, 3, 0.1f)]
    [InlineData(ButtonObject.SoundType.Normal, 30, 0.35f)]
    public void A_click_sounds_like_its_button_or_like_what_it_does_at_once(
        ButtonObject.SoundType type,
        int framesToAnswer,
        float height
    )
    {
        AddSound("SE_Press", 1, 0.25f);
        AddSound("SE_Ui_Locked", 1, 0.1f);
        var button = Template.Make<ButtonObject>("button", new Node("canvas").Add<Canvas>());
        button.m_SoundType = type;
        if (framesToAnswer == 0)
            button.fncOnClick = static _ => Sounds.RefusePress();
        button.OnClickAni();
        if (framesToAnswer > 0)
        {
            Step(framesToAnswer);
            Sounds.RefusePress();
        }
        Assert.Equal(height, Hear(0.25f), 2);
    }

    [Fact]
    public void Playing_again_makes_no_garbage()
    {
        long before = 0;
        for (int round = 0; round < 3; round++)
        {
            before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < 10; i++)
                Play(3);
            Sounds.UIPlaySound(1);
            before = GC.GetAllocatedBytesForCurrentThread() - before;
            Hear(1.5f);
        }
        Assert.Equal(0, before);
    }

    [Fact]
    public void An_object_is_free_again_when_its_clip_has_ended_however_fast_the_game_runs()
    {
        Time.Scale = 4;
        var first = Play(1)!;
        var second = Play(1)!;
        Assert.NotSame(first, second);
        Hear(0.75f);
        Assert.True(first.IsShown);
        Hear(0.5f);
        Assert.False(first.IsShown);
        // Free sound objects are used in turn.
        Assert.Contains(first, Enumerable.Range(0, 4).Select(_ => Play(1)));
    }

    [Fact]
    public void A_sound_for_ever_lives_as_long_as_its_owner_is_shown_and_follows_a_ship()
    {
        var hum = Play(2)!;
        var ship = new Node("ship") { Position = new(1, 2, 3) };
        hum.StartTargetMove(ship);
        Hear(2);
        Assert.True(hum.IsShown);
        ship.Position = new(4, 5, 6);
        Step();
        Assert.Equal(new Vector3(4, 5, 6), hum.Node.Position);
        World.Destroy(ship);
        Step(2);
        Assert.True(hum.IsShown);
        owner.SetActive(false);
        Step(2);
        Assert.False(hum.IsShown);
    }

    [Fact]
    public void The_sound_of_a_hidden_owner_ends_at_once()
    {
        owner.SetActive(false);
        Assert.Null(Play(5));
    }

    [Theory]
    [InlineData(false, 0.5f)]
    [InlineData(true, 0)]
    public void The_sound_of_a_place_holds_up_no_frame_and_is_left_out_if_the_player_has_gone_on(
        bool hasGone,
        float height
    )
    {
        var hum = Sounds.PlayPlace(2, owner, fade: 0.1f);
        Assert.False(hum.OrNull()!.m_AudioSource.IsPlaying);
        if (hasGone)
            hum.OrNull()!.FadeOut(2);
        Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(30)));
        Assert.Equal(height, Hear(1), 2);
        Assert.Equal(hasGone, hum.OrNull() is null);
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
        Assert.Same(before, next.OrNull());
        Assert.Null(blast.OrNull());
        Sounds.ClearAudioObject();
        Assert.Null(next.OrNull());
    }

    [Fact]
    public void A_kept_sound_stays_after_its_end_and_goes_to_nobody_else()
    {
        var tick = Sounds.UIPlayShotSound(default, 1, 1, isAutoHide: false).OrNull()!;
        Sounds.AudioObjectListRemove(tick);
        Hear(1.25f);
        Assert.True(tick.IsShown);
        tick.Hide();
        Assert.NotSame(tick, Play(1));
        tick.SetActive(true);
        tick.m_AudioSource.Clip = Sounds.RuntimeLoad("SE_Hum");
        tick.SetLoop(true);
        tick.Play();
        tick.AutoStop(1);
        Assert.NotEqual(0, Hear(0.75f));
        Hear(0.5f);
        Assert.False(tick.m_AudioSource.IsPlaying);
        Assert.True(tick.IsShown);
        Sounds.ClearAudioObject();
        Assert.True(tick == null);
    }

    [Fact]
    public void No_file_plays_louder_than_it_is()
    {
        Play(1, volume: 5);
        Assert.Equal(0.5f, Hear(0.25f), 2);
    }

    [Fact]
    public void A_fade_takes_all_its_time_and_gives_the_object_back()
    {
        var hum = Play(2)!;
        hum.m_AudioSource.InSpace = 0;
        Assert.Equal(0.5f, Hear(0.25f), 2);
        hum.FadeOut(1);
        Assert.Equal(0.25f, Hear(0.5f), 1);
        Hear(0.625f);
        Assert.False(hum.IsShown);
        Assert.Equal(1, Play(2)!.m_Val);
    }

    [Fact]
    public void A_sound_comes_up_by_its_own_loudness()
    {
        var hum = Play(2, volume: 0.5f)!;
        hum.m_AudioSource.InSpace = 0;
        Assert.Equal(0.25f, Hear(0.25f), 2);
        hum.FadeIn(1);
        Hear(0.5f);
        Assert.Equal(0.75f, hum.m_Val, 1);
        Hear(0.625f);
        Assert.Equal(1f, hum.m_Val);
        Assert.True(hum.IsShown);
    }

    [Fact]
    public void A_sound_that_reaches_further_leaves_the_next_one_its_usual_reach()
    {
        var hum = Play(2)!;
        var usual = hum.m_AudioSource.RollOff;
        hum.m_AudioSource.RollOff = RollOff.Parse("0:1 0.5:1 1:0");
        hum.m_IsCurveInit = true;
        hum.Hide();
        Assert.Same(usual, hum.m_AudioSource.RollOff);
    }

    [Fact]
    public void A_sound_that_was_moved_to_a_ship_plays_on_when_the_ship_is_hidden()
    {
        var ship = new Node("ship");
        var hum = Play(2)!;
        hum.Node.SetParent(ship);
        hum.Hide();
        ship.SetActive(false);
        var next = Enumerable.Range(0, 2).Select(_ => Play(2)!).First(it => it == hum);
        Assert.True(next.IsShown);
        Assert.True(next.m_AudioSource.IsPlaying);
    }

    [Fact]
    public void The_level_of_the_places_sounds_reaches_those_that_already_play()
    {
        Play(2, ambient: true)!.m_AudioSource.InSpace = 0;
        Sounds.SetSoundVolume(0);
        Assert.Equal(0.5f, Hear(0.25f), 2);
        Sounds.SetAmbientSoundVolume(0.5f);
        Assert.Equal(0.125f, Hear(0.25f), 2);
    }

    [Fact]
    public void All_sounds_fade_out_and_return_to_the_levels_of_the_options()
    {
        Play(2, ambient: true)!.m_AudioSource.InSpace = 0;
        Sounds.AllSoundFadeOut(0.5f);
        Hear(0.5f);
        Assert.Equal(0, Hear(0.0625f));
        PLAY_DATA.ins.dicOption = new()
        {
            [PLAY_DATA.OP_KEY.IS_SOUND_AMBIENT_VOLUME] = 1,
            [PLAY_DATA.OP_KEY.SOUND_AMBIENT_VOLUME] = 0.5f,
        };
        Sounds.AllSoundFadeIn(0.5f);
        Hear(0.5f);
        Assert.Equal(0.125f, Hear(0.0625f), 2);
        Assert.Equal(0f, SoundManager.m_SoundVal);
        Assert.Equal(0f, SoundManager.m_BGMVal);
    }

    [Fact]
    public void A_sound_that_began_in_silence_is_heard_once_the_player_wants_it()
    {
        Sounds.SetSoundVolume(0);
        Play(2)!.m_AudioSource.InSpace = 0;
        Assert.Equal(0, Hear(0.25f));
        Sounds.SetSoundVolume(1);
        Assert.Equal(0.5f, Hear(0.25f), 2);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void The_music_sinks_only_under_a_sound_that_is_heard(float level, bool sinks)
    {
        Sounds.SetSoundVolume(level);
        Play(5);
        Hear(0.25f);
        Assert.Equal(sinks, Sounds.m_BGMPlayer.m_Val < 1);
    }

    [Fact]
    public void Sounds_that_a_battle_has_faded_out_return_in_the_next_scene()
    {
        PLAY_DATA.ins.dicOption = new()
        {
            [PLAY_DATA.OP_KEY.IS_SOUND_EFFECT_VOLUME] = 1,
            [PLAY_DATA.OP_KEY.SOUND_EFFECT_VOLUME] = 0.5f,
        };
        Sounds.AllSoundFadeOut(1);
        Hear(0.25f);
        // The scene changes while the sounds still fade.
        Sounds.ClearAudioObject();
        Hear(1);
        Assert.Equal(0.5f, SoundManager.m_SoundVal);
    }

    [Fact]
    public void At_half_the_players_level_a_sound_is_a_quarter_as_strong()
    {
        Sounds.SetSoundVolume(0.5f);
        Sounds.UIPlaySound(1);
        Assert.Equal(0.125f, Hear(0.25f), 2);
        Sounds.StopUISound();
        Hear(0.0625f);
        Assert.Equal(0, Hear(0.0625f));
    }

    [Fact]
    public void A_pause_holds_every_effect()
    {
        var hum = Play(2)!;
        Hear(0.25f);
        Sounds.SoundPause();
        Hear(0.0625f);
        Assert.Equal(0, Hear(1));
        Sounds.SoundUnPause();
        Assert.NotEqual(0, Hear(0.25f));
    }

    [Fact]
    public void One_owner_starts_a_sound_once_a_frame()
    {
        var other = new Node("other");
        (int Sound, Node? Owner, bool May)[] asked =
        [
            (5, owner, true),
            (5, owner, false),
            (5, other, true),
            (6, owner, true),
            (0, owner, false),
            (5, null, true),
        ];
        foreach (var (sound, ship, may) in asked)
            Assert.Equal(may, Sounds.IsSoundPlay(sound, ship));
        Sounds.SuperpositionsRemove();
        Assert.True(Sounds.IsSoundPlay(5, owner));
    }

    [Fact]
    public void A_wingmans_shot_hides_no_louder_one_that_follows_at_once()
    {
        (float Loudness, bool Plays)[] shots = [(0.1f, true), (0.1f, false), (0.5f, true), (0.1f, false)];
        foreach (var (loudness, plays) in shots)
            Assert.Equal(plays, SoundManager.PlayAt(1, default, owner, loudness).OrNull() is not null);
        Step(4);
        Assert.NotNull(SoundManager.PlayAt(1, default, owner, 0.1f).OrNull());
    }

    [Fact]
    public void A_crowd_is_no_louder_than_a_few_and_drowns_no_warning()
    {
        foreach (string name in (string[])["SE_Shot_Enemy", "SE_Wall", "SE_Hit_Hull"])
            AddSound(name, 0.1f, 0.5f);
        float Loudness(string name) =>
            Sounds.PlayShotSound(name, default, 5, 0, 100, owner, false).OrNull()!.m_AudioSource.Volume;

        Assert.Equal(1, Loudness("SE_Shot_Enemy"));
        float power = 0;
        for (int second = 0; second < 4; second++, Step(4))
        {
            power = 0;
            for (int i = 0; i < 20; i++, Step(3))
                power += MathF.Pow(Loudness("SE_Shot_Enemy"), 2);
        }
        Assert.InRange(power, 1, 4);
        Assert.Equal(1, Loudness("SE_Wall"));
        Assert.Equal(1, Loudness("SE_Hit_Hull"));
        Step(64 * 4);
        Assert.InRange(Loudness("SE_Shot_Enemy"), 0.99f, 1);
    }

    [Fact]
    public void The_chosen_volumes_hold_from_the_start()
    {
        Preferences.Set("IS_BGM_SOUND", 0);
        Preferences.Set("IS_EFFECT_SOUND", 1);
        Preferences.Set("EFFECT_SOUND_VAL", 0.25f);
        _ = Sounds;
        Assert.Equal(0.25f, SoundManager.m_SoundVal);
        Assert.Equal(0f, SoundManager.m_BGMVal);
        Assert.Equal(1f, SoundManager.m_AmbientSoundVal);
    }
}
