using Vimra.Engine;

namespace Vimra.Game;

// The music. Two players take turns: a change of music swaps them, and the new one comes up while the old one fades out. A list
// of music is a text of sound ids, "80001_80002".
public partial class SoundManager
{
    /// <summary>The player of the current music.</summary>
    public BGMPlayer m_BGMPlayer;

    /// <summary>The other one: free, or fading out.</summary>
    public BGMPlayer m_BGMPlayerSub;

    /// <summary>Plays music at once.</summary>
    public void BGMPlayerPlay(string list)
    {
        StopRamps();
        EndIntro();
        m_BGMPlayerSub.Hide();
        m_BGMPlayer.Hide();
        m_BGMPlayer.SetPlayGroup(list);
        m_BGMPlayer.Play();
    }

    /// <summary>The old music fades out, and the new one starts with its full loudness after some seconds.</summary>
    public void BGMPlayerChangeFadeOut(string list, float fadeinstart, float fadetime)
    {
        if (string.IsNullOrEmpty(list))
            return;
        SwapPlayers(list);
        m_BGMPlayer.DelayPlay(fadeinstart);
        SetBGMPlayerFadeOut(m_BGMPlayerSub, 0, fadetime);
    }

    /// <summary>Crosses over to other music.</summary>
    /// <param name="first">Whether to end the lowering of the music for an intro, too.</param>
    public void BGMPlayerChangeFadeInOut(string list, float fadeinstart, float fadetime, bool first)
    {
        if (first)
            EndIntro();
        SwapPlayers(list);
        m_BGMPlayer.Play();
        CrossOver(fadeinstart, fadetime);
    }

    /// <summary>Crosses over to the music of a victory or a defeat; that of the stage's end follows.</summary>
    public void BGMPlayerChangeFadeInOutStageEnd(string list, float fadeinstart, float fadetime)
    {
        BGMPlayerChangeFadeInOut(list, fadeinstart, fadetime, first: true);
        m_BGMPlayer.SetCallback(static () => Instance.StageEndSoundCollback());
    }

    public void StageEndSoundCollback()
    {
        if (StageEndMusic is { Length: > 0 } list)
            BGMPlayerPlay(list);
    }

    /// <summary>Crosses over to the music of the results, after a battle that is neither won nor lost.</summary>
    public void CrossToStageEnd(float fadetime)
    {
        if (StageEndMusic is { Length: > 0 } list)
            BGMPlayerChangeFadeInOut(list, 0, fadetime, first: true);
    }

    /// <summary>Crosses over to music of the lobby; where nothing plays, it starts at once.</summary>
    public void LobbyBGMPlayerChangeFadeInOut(string list, float fadeinstart, float fadetime, bool first)
    {
        if (first)
            EndIntro();
        if (m_BGMPlayer.isPlay())
        {
            SwapPlayers(list);
            m_BGMPlayer.LobbyPlay(0);
            CrossOver(fadeinstart, fadetime);
            return;
        }
        // Music that is still fading out goes on fading.
        m_FadeIn = default;
        m_BGMPlayer.Hide();
        m_BGMPlayer.SetPlayGroup(list);
        m_BGMPlayer.LobbyPlay(0);
    }

    /// <summary>Draws music for the lobby, of either side and either era.</summary>
    public void SetLobbyBgm()
    {
        string[] all =
        [
            MusicOf(FirstEraMap, SideType.LightSide),
            MusicOf(FirstEraMap, SideType.DarkSide),
            MusicOf(LaterEraMap, SideType.LightSide),
            MusicOf(LaterEraMap, SideType.DarkSide),
        ];
        LobbyBGMPlayerChangeFadeInOut(all[Dice.Cosmetic.Next(all.Length)], LobbyFadeStart, LobbyFade, first: false);
    }

    /// <summary>Plays the lobby's music of a side and an era. If it plays already, it goes on.</summary>
    /// <param name="eratype">One of <see cref="Eras"/>; -1 for that of the last call.</param>
    public void SetLobbyBgm(SideType value, int eratype)
    {
        if (eratype == -1)
            eratype = m_EraType;
        if ((value, eratype) == (m_SideType, m_EraType))
            return;
        m_SideType = value;
        m_EraType = eratype;
        int map = eratype == Eras.Classic ? FirstEraMap : LaterEraMap;
        string list = MusicOf(map, value);
        if (list.Length > 0)
            LobbyBGMPlayerChangeFadeInOut(list, LobbyFadeStart, LobbyFade, first: false);
        // The lobby of the other side may follow at any moment.
        BGMPlayer.Preload(MusicOf(map, value == SideType.LightSide ? SideType.DarkSide : SideType.LightSide));
    }

    /// <summary>Forgets the lobby's last side and era.</summary>
    public void InitLobbyBgm()
    {
        m_SideType = SideType.Max;
        m_EraType = -1;
    }

    /// <summary>Crosses over to the music of the title; when it plays already, it goes on.</summary>
    public void PlayIntroSound()
    {
        if (m_BGMPlayer.IsIntro)
            return;
        if (m_BGMPlayer.isPlay())
        {
            StopRamps();
            (m_BGMPlayer, m_BGMPlayerSub) = (m_BGMPlayerSub, m_BGMPlayer);
            SetBGMPlayerFadeOut(m_BGMPlayerSub, 0, LobbyFade);
        }
        m_BGMPlayer.PlayIntroSound();
    }

    public void BGMStop() => m_BGMPlayer.Hide();

    /// <summary>Ends all music at once.</summary>
    public void FadeOutStop()
    {
        m_BGMPlayer.Hide();
        m_BGMPlayerSub.Hide();
    }

    /// <summary>Holds the music, for an advert.</summary>
    public void Pause()
    {
        m_BGMPlayer.Pause();
        m_BGMPlayerSub.Pause();
    }

    public void UnPause()
    {
        m_BGMPlayer.UnPause();
        m_BGMPlayerSub.UnPause();
    }

    // The rows of the map table that hold the music between the battles.
    const int FirstEraMap = 2;
    const int LaterEraMap = 4;
    const int StageEndMap = 6;

    const float LobbyFadeStart = 0.5f;
    const float LobbyFade = 1.5f;

    SideType m_SideType = SideType.Max;
    int m_EraType = -1;

    BGMPlayer NewPlayer()
    {
        var player = Node.Add<BGMPlayer>();
        player.Init();
        return player;
    }

    /// <summary>The music of the results for the side that flies; empty outside of battles.</summary>
    public static string StageEndMusic =>
        Scene is { IsBattle: true } scene ? MusicOf(StageEndMap, scene.MusicSide) : "";

    static string MusicOf(int map, SideType side) =>
        PLAY_DATA.ins?.dataMap.dic.GetValueOrDefault(map) is not { } row ? ""
        : side == SideType.LightSide ? row.Light_BGM
        : side == SideType.DarkSide ? row.Dark_BGM
        : "";

    /// <summary>The other player takes over, with new music that has not begun yet.</summary>
    void SwapPlayers(string list)
    {
        StopRamps();
        (m_BGMPlayer, m_BGMPlayerSub) = (m_BGMPlayerSub, m_BGMPlayer);
        m_BGMPlayer.Hide();
        m_BGMPlayer.SetPlayGroup(list);
    }

    void CrossOver(float fadeinstart, float fadetime)
    {
        SetBGMPlayerFadeOut(m_BGMPlayerSub, 0, fadetime);
        SetBGMPlayerFadeIn(m_BGMPlayer, fadeinstart, fadetime);
    }
}
