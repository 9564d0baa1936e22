/*
 * Plays pieces of constant height and measures the output as time passes, so that a number tells
 * which piece is heard and how far a fade has come. The constructor adds three sounds, gives them
 * rows with different loops and fades, and fills the map table from which the lobby and the end of
 * a stage take their music. Pieces joined by underscores form a group. CheckAfter counts its
 * seconds from the previous check, so the times within a test add up.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The music of the game. Each piece has a height of its own, by which tests hear what plays.</summary>
public sealed class MusicTests : SoundGameTest
{
    // Pieces that go on for ever
    const string Low = "1";
    const string Middle = "2";

    // Pieces of groups, which fade over into the next one
    const string LowOnce = "11";
    const string MiddleOnce = "12";
    const string HighThrice = "13";

    const float LowHeight = 0.1f;
    const float MiddleHeight = 0.2f;
    const float HighHeight = 0.4f;

    public MusicTests()
    {
        AddSound("low", seconds: 1, LowHeight);
        AddSound("middle", seconds: 1, MiddleHeight);
        AddSound("high", seconds: 1, HighHeight);
        // LoopCount counts the repeats after the first round: 2 gives three rounds, 0 or nothing
        // gives one, and -1 never ends.
        SetSounds(
            $"""
            Id,SoundName,LoopCount,FadeInTime,FadeOutTime
            {Low},low,-1,,
            {Middle},middle,-1,,
            {LowOnce},low,,100,100
            {MiddleOnce},middle,0,100,100
            {HighThrice},high,2,100,100
            """
        );
        // The music of the lobby's places, and that of the end of a stage
        Tables["MapData"] = $"""
            Id,Light_BGM,Dark_BGM
            2,{LowOnce}_{MiddleOnce},{LowOnce}_{MiddleOnce}
            4,{LowOnce}_{MiddleOnce},{LowOnce}_{MiddleOnce}
            6,{Low},{Middle}
            """;
        // The map table has to be filled before this call, which takes the music of the places
        // from it.
        PLAY_DATA.ins.dataMap.Init();
    }

    /// <summary>Lets seconds pass, and expects to hear a height then.</summary>
    void CheckAfter(float seconds, float height) => Assert.Equal(height, Hear(seconds), 0.005f);

    [Fact]
    public void A_group_plays_each_piece_as_often_as_its_row_says_and_begins_again()
    {
        // There is no piece 99. The last one is over in its third round.
        Sounds.BGMPlayerPlay($"{LowOnce}_99_{MiddleOnce}_{HighThrice}");
        // The checks fall at 0.5, 1.5, 2.5, 4.5 and 5.2 seconds. With rounds of one second the low
        // piece comes first, then the middle one, then three rounds of the high one, and after
        // about 5 seconds the low one again.
        CheckAfter(0.5f, LowHeight);
        CheckAfter(1, MiddleHeight);
        CheckAfter(1, HighHeight);
        CheckAfter(2, HighHeight);
        CheckAfter(0.7f, LowHeight);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0)]
    public void A_change_of_music_crosses_over_in_real_time(float gameSpeed)
    {
        // At scale 0 the game's time stands still, yet the crossover has to finish.
        Time.Scale = gameSpeed;
        Sounds.BGMPlayerPlay(Low);
        CheckAfter(0.5f, LowHeight);
        Sounds.BGMPlayerChangeFadeInOut(Middle, 0, 1, false);
        // Halfway through the second of crossing, both pieces are heard at half their height: (0.1
        // + 0.2) / 2 = 0.15.
        CheckAfter(0.5f, (LowHeight + MiddleHeight) / 2);
        CheckAfter(0.75f, MiddleHeight);
        Assert.False(Sounds.m_BGMPlayerSub.isPlay());
    }

    [Fact]
    public void All_music_can_be_ended()
    {
        Sounds.BGMPlayerPlay(Low);
        CheckAfter(0.5f, LowHeight);
        Sounds.FadeOutStop();
        Hear(0.0625f);
        CheckAfter(0.25f, 0);
    }

    const string Title = "music-vigil-rest";

    static void WaitUntilRead() => Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(20)));

    [Fact]
    public void The_title_is_silent_when_other_music_has_begun_before_it_was_read()
    {
        AddSound(Title, seconds: 1, HighHeight, ".ogg");
        Sounds.PlayIntroSound();
        Sounds.BGMPlayerPlay(Low);
        // Only now is the title sure to be read, after the other music has begun. If it started
        // all the same, its 0.4 would be heard.
        WaitUntilRead();
        CheckAfter(0.5f, LowHeight);
    }

    [Fact]
    public void The_title_goes_on_when_the_next_screen_asks_for_it_too()
    {
        AddSound(Title, seconds: 4, HighHeight, ".ogg");
        Sounds.PlayIntroSound();
        WaitUntilRead();
        // The second request comes 1.5 seconds into a title of 4, so it meets one that is still
        // playing.
        Hear(1.5f);
        Sounds.PlayIntroSound();
        WaitUntilRead();
        CheckAfter(0.125f, HighHeight);
    }

    [Fact]
    public void Silence_for_now_does_not_cancel_music_that_was_to_start_later()
    {
        Sounds.BGMPlayerPlay(Low);
        Sounds.BGMPlayerChangeFadeOut(Middle, 0.5f, 0.25f);
        Sounds.BGMPlayerChangeFadeOut("", 0, 0);
        // At 0.4375 seconds the low piece is silenced and the middle one not yet due; at 0.6875 it
        // has reached its full height.
        CheckAfter(0.4375f, 0);
        CheckAfter(0.25f, MiddleHeight);
    }

    [Fact]
    public void Music_that_was_to_start_later_does_not_start_once_all_was_ended()
    {
        Sounds.BGMPlayerPlay(Middle);
        Sounds.BGMPlayerChangeFadeOut(Low, 0.5f, 0.25f);
        Sounds.FadeOutStop();
        CheckAfter(1, 0);
    }

    /// <summary>Lets the music step back for some seconds, as a loud sound does.</summary>
    void StepBack(float seconds) => Sounds.StartRoutine(Sounds.BGMHideFadeIn(seconds, 0.25f));

    [Fact]
    public void Music_steps_back_under_loud_sounds_until_the_last_has_ended()
    {
        const float Volume = 0.5f;
        // Under a loud sound the music has this share of its loudness.
        const float Behind = 0.3f;
        Sounds.SetBGMVolume(Volume);
        Sounds.BGMPlayerPlay(Middle);
        StepBack(1);
        CheckAfter(0.5f, MiddleHeight * Volume * Behind);
        StepBack(1);
        // The second sound lasts until 1.5 seconds, the third only until 0.6. At 1.25 the music
        // must still be at 0.2 * 0.5 * 0.3 = 0.03, so the end of a short sound may not bring it
        // back; at 2 it is at 0.1 again.
        StepBack(0.1f);
        CheckAfter(0.75f, MiddleHeight * Volume * Behind);
        CheckAfter(0.75f, MiddleHeight * Volume);
    }

    [Fact]
    public void An_intro_lowers_the_music_and_can_be_skipped()
    {
        Sounds.BGMPlayerPlay(Middle);
        Sounds.SetBGMPlayerFadeOutIn(1, 0.25f);
        // The music keeps the share 0.3 here too: 0.2 * 0.3 = 0.06.
        CheckAfter(0.5f, 0.06f);
        CheckAfter(1, MiddleHeight);
        Sounds.SetBGMPlayerFadeOutIn(1, 0.25f);
        Hear(0.5f);
        Sounds.StopFadeInOut();
        CheckAfter(0.125f, MiddleHeight);
        // A second look, past the time at which the intro would have ended, shows that nothing of
        // it still changes the volume.
        CheckAfter(1, MiddleHeight);
    }

    [Theory]
    [InlineData(SideType.LightSide, LowHeight)]
    [InlineData(SideType.DarkSide, MiddleHeight)]
    [InlineData(SideType.All, 0)]
    public void The_music_of_the_stages_end_follows_a_victory(SideType side, float height)
    {
        MusicSide = side;
        Sounds.BGMPlayerChangeFadeInOutStageEnd(MiddleOnce, 0, 0);
        // The victory piece plays for one second only. By 3.5 seconds the looping piece of the
        // chosen side has taken over, or silence where there is none.
        Hear(0.5f);
        CheckAfter(3, height);
    }

    [Fact]
    public void The_lobby_draws_new_music_when_its_group_has_ended()
    {
        // Rows 2 and 4 of the map table name the same group, so the heights are the same for both.
        Sounds.SetLobbyBgm();
        CheckAfter(0.5f, LowHeight);
        CheckAfter(1, MiddleHeight);
        Hear(1);
        Assert.True(Sounds.m_BGMPlayer.isPlay());
        // Where the new piece stands in its fade is not fixed, so only a lower bound is checked.
        Assert.True(Hear(0.5f) > 0.05f);
    }

    [Fact]
    public void Another_place_of_the_lobby_has_other_music_and_none_leaves_it()
    {
        Sounds.SetLobbyBgm();
        var first = Sounds.m_BGMPlayer;
        Sounds.SetLobbyBgm(SideType.LightSide, 1);
        var second = Sounds.m_BGMPlayer;
        Assert.NotSame(first, second);
        Sounds.SetLobbyBgm(SideType.LightSide, -1);
        Assert.Same(second, Sounds.m_BGMPlayer);
    }

    [Fact]
    public void Music_that_fades_out_does_not_draw_the_next_piece()
    {
        Sounds.SetLobbyBgm();
        // The group is in its last piece now. That piece ends while it fades out, and its end must
        // not replace the player that has just begun.
        Hear(1.5f);
        Sounds.SetLobbyBgm(SideType.LightSide, 1);
        var player = Sounds.m_BGMPlayer;
        Hear(1);
        Assert.Same(player, Sounds.m_BGMPlayer);
    }

    [Fact]
    public void An_advert_holds_the_music()
    {
        Sounds.BGMPlayerPlay($"{LowOnce}_{MiddleOnce}");
        Hear(0.5f);
        // Adverts may tell twice that they begin.
        Sounds.Pause();
        // One UnPause has to undo both calls, so pauses must not be counted.
        Sounds.Pause();
        Hear(0.0625f);
        // This is longer than the whole group lasts. Hearing the low piece afterwards proves that
        // its position was held.
        CheckAfter(3, 0);
        Sounds.UnPause();
        CheckAfter(0.25f, LowHeight);
    }
}
