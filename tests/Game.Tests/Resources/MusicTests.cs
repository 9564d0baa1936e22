using Vimra.Engine;

namespace Vimra.Game.Tests;

public class MusicTests : SoundGameTest
{
    public MusicTests()
    {
        AddSound("one", 1, 0.1f);
        AddSound("two", 1, 0.2f);
        AddSound("three", 1, 0.4f);
        SetSounds(
            """
            Id,SoundName,LoopCount,FadeInTime,FadeOutTime
            1,one,-1,,
            2,two,-1,,
            11,one,,100,100
            12,two,0,100,100
            13,three,2,100,100
            """
        );
        Tables["MapData"] = """
            Id,Light_BGM,Dark_BGM
            2,11_12,11_12
            4,11_12,11_12
            6,1,2
            """;
        PLAY_DATA.ins.dataMap.Init();
    }

    [Fact]
    public void A_group_plays_each_piece_as_often_as_its_row_says_and_begins_again()
    {
        Sounds.BGMPlayerPlay("11_99_12_13");
        // Piece 11 fades over before its end, piece 12 after it, and piece 13 in its third round.
        (float At, float Height)[] heard = [(0.5f, 0.1f), (1.5f, 0.2f), (2.5f, 0.4f), (4.5f, 0.4f), (5.2f, 0.1f)];
        float now = 0;
        foreach (var (at, height) in heard)
        {
            Assert.Equal(height, Hear(at - now), 2);
            now = at;
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0)]
    public void A_change_of_music_crosses_over_in_real_time(float gameSpeed)
    {
        Time.Scale = gameSpeed;
        Sounds.BGMPlayerPlay("1");
        Assert.Equal(0.1f, Hear(0.5f), 2);
        Sounds.BGMPlayerChangeFadeInOut("2", 0, 1, false);
        Assert.Equal(0.15f, Hear(0.5f), 2);
        Hear(0.5f);
        Assert.Equal(0.2f, Hear(0.25f), 2);
        Assert.False(Sounds.m_BGMPlayerSub.isPlay());
        Sounds.FadeOutStop();
        Hear(0.0625f);
        Assert.Equal(0, Hear(0.25f));
    }

    [Fact]
    public void The_title_is_silent_when_other_music_has_begun_before_it_was_read()
    {
        AddSound("music-vigil-rest", 1, 0.5f, ".ogg");
        Sounds.PlayIntroSound();
        Sounds.BGMPlayerPlay("1");
        Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(20)));
        Assert.Equal(0.1f, Hear(0.5f), 2);
    }

    [Fact]
    public void The_title_goes_on_when_the_next_screen_asks_for_it_too()
    {
        AddSound("music-vigil-rest", 4, 0.5f, ".ogg");
        Sounds.PlayIntroSound();
        Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(20)));
        Hear(1.5f);
        Sounds.PlayIntroSound();
        Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(20)));
        Assert.Equal(0.5f, Hear(0.125f), 2);
    }

    [Fact]
    public void Music_that_was_to_start_later_does_not_start_once_all_was_ended()
    {
        Sounds.BGMPlayerPlay("1");
        Sounds.BGMPlayerChangeFadeOut("2", 0.5f, 0.25f);
        Sounds.BGMPlayerChangeFadeOut("", 0, 0);
        Assert.Equal(0, Hear(0.4375f));
        Assert.Equal(0.2f, Hear(0.25f), 2);
        Sounds.BGMPlayerChangeFadeOut("1", 0.5f, 0.25f);
        Sounds.FadeOutStop();
        Assert.Equal(0, Hear(1));
    }

    [Fact]
    public void Music_steps_back_under_loud_sounds_until_the_last_has_ended()
    {
        Sounds.SetBGMVolume(0.5f);
        Sounds.BGMPlayerPlay("2");
        Sounds.StartRoutine(Sounds.BGMHideFadeIn(1, 0.25f));
        Assert.Equal(0.03f, Hear(0.5f), 3);
        Sounds.StartRoutine(Sounds.BGMHideFadeIn(1, 0.25f));
        Sounds.StartRoutine(Sounds.BGMHideFadeIn(0.1f, 0.25f));
        Assert.Equal(0.03f, Hear(0.75f), 3);
        Assert.Equal(0.1f, Hear(0.75f), 3);
    }

    [Fact]
    public void An_intro_lowers_the_music_and_can_be_skipped()
    {
        Sounds.BGMPlayerPlay("2");
        Sounds.SetBGMPlayerFadeOutIn(1, 0.25f);
        Assert.Equal(0.06f, Hear(0.5f), 2);
        Assert.Equal(0.2f, Hear(1), 2);
        Sounds.SetBGMPlayerFadeOutIn(1, 0.25f);
        Hear(0.5f);
        Sounds.StopFadeInOut();
        Assert.Equal(0.2f, Hear(0.125f), 2);
        Assert.Equal(0.2f, Hear(1), 2);
    }

    [Theory]
    [InlineData(SideType.LightSide, 0.1f)]
    [InlineData(SideType.DarkSide, 0.2f)]
    [InlineData(SideType.All, 0)]
    public void The_music_of_the_stages_end_follows_a_victory(SideType side, float height)
    {
        MusicSide = side;
        Sounds.BGMPlayerChangeFadeInOutStageEnd("12", 0, 0);
        Hear(0.5f);
        Assert.Equal(height, Hear(3), 2);
    }

    [Fact]
    public void The_lobby_draws_new_music_when_its_group_has_ended()
    {
        Sounds.SetLobbyBgm();
        Assert.Equal(0.1f, Hear(0.5f), 2);
        Assert.Equal(0.2f, Hear(1), 2);
        Hear(1);
        Assert.True(Sounds.m_BGMPlayer.isPlay());
        Assert.True(Hear(0.5f) > 0.05f);
        var player = Sounds.m_BGMPlayer;
        Sounds.SetLobbyBgm(SideType.LightSide, 1);
        Assert.NotSame(player, Sounds.m_BGMPlayer);
        player = Sounds.m_BGMPlayer;
        Sounds.SetLobbyBgm(SideType.LightSide, -1);
        Assert.Same(player, Sounds.m_BGMPlayer);
    }

    [Fact]
    public void Music_that_fades_out_does_not_draw_the_next_piece()
    {
        Sounds.SetLobbyBgm();
        Hear(1.5f);
        Sounds.SetLobbyBgm(SideType.LightSide, 1);
        var player = Sounds.m_BGMPlayer;
        Hear(1);
        Assert.Same(player, Sounds.m_BGMPlayer);
    }

    [Fact]
    public void An_advert_holds_the_music()
    {
        Sounds.BGMPlayerPlay("11_12");
        Hear(0.5f);
        Sounds.Pause();
        Sounds.Pause();
        Hear(0.0625f);
        Assert.Equal(0, Hear(3));
        Sounds.UnPause();
        Assert.Equal(0.1f, Hear(0.25f), 2);
    }
}
