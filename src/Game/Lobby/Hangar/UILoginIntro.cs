using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows the flagship's arrival after a login, before the main menu opens. A press or the back key skips it.</summary>
[SceneSingleton]
public sealed class UILoginIntro : Component
{
    public Node obj;
    public Image imgBlack;
    public Text txtSkip;

    /// <summary>Presents the flagship as soon as it is in the hangar.</summary>
    /// <param name="end">Called at the end; opens the main menu.</param>
    public void ShowIntro(Action end)
    {
        follow = end;
        obj.SetActive(true);
        imgBlack.Color = Color.Black;
        LobbyManager.ins.uiTop.HideTop();
        // Notices wait until the menu opens.
        LobbyManager.ins.uiToastAlarm.OrNull()?.SetActive(false);
        BackKey.Add(BelowPopups, TakeBackKey);
        Loading.btnGachaLoaing.fncOnClick = _ => ClickSkip();
        Loading.gachaLoading.SetActive(true);
        StartRoutine(Present());
    }

    public void ClickSkip() => End();

    protected override void OnDestroyed() => BackKey.Remove(TakeBackKey);

    // The scene for ships without an arrival of their own.
    const string UsualScene = "LoadingIntro_cutScn_001";

    // The order of the intro's handler for the back key. Those of popups have a higher one, and are asked first.
    const int BelowPopups = 100;

    // Seconds.
    const float FadeTime = 0.6f;

    // Seconds. If the ship or the hall can't be loaded, the player must not be left in the dark.
    const float LongestWait = 8;

    /// <summary>Opens the main menu; null once it has been called, or before the intro begins.</summary>
    Action? follow;

    static UILoading Loading => LobbyManager.ins.loading;

    IEnumerator<Wait> Present()
    {
        var lobby = LobbyManager.ins;
        var ships = lobby.lobbyShips;
        double began = Time.RealNow;
        while (ships.model == null || !ships.hangar.IsReady)
        {
            if (ships.hangar.IsMissing || Time.RealNow - began > LongestWait)
            {
                End();
                yield break;
            }
            yield return Wait.Frame;
        }
        Loading.gachaLoading.SetActive(false);
        string own = PLAY_DATA.ins.resCutAnis.NameOf(ships.dataShow?.GetLobbyIntroScene() ?? 0);
        float seconds = lobby.shipIntro.PlayState(lobby.shipIntro.ani.Has(own) ? own : UsualScene);
        Tween.Alpha(imgBlack, 0, FadeTime);
        yield return Wait.Seconds(seconds);
        End();
    }

    /// <summary>Opens the main menu: after the scene, when the player skips it, or when the ship can't be shown.</summary>
    void End()
    {
        if (follow is not { } next)
            return;
        follow = null;
        StopRoutines();
        Loading.gachaLoading.SetActive(false);
        BackKey.Remove(TakeBackKey);
        var lobby = LobbyManager.ins;
        // The camera jumps to the menu's view, so the last picture of the intro fades out over it.
        if (lobby.shipIntro.is_start_Ani || imgBlack.Alpha > 0)
            Crossfade.Begin(FadeTime);
        lobby.shipIntro.Reset();
        // The menu presents the ship once more, in its own way.
        lobby.shipIntro.is_view_lobby_intro = false;
        lobby.uiTop.ShowTop();
        obj.SetActive(false);
        if (lobby.uiToastAlarm.OrNull() is { } notices)
        {
            notices.SetActive(true);
            notices.StartCheckRoutine();
            notices.CheckSystemMessage();
        }
        next();
    }

    bool TakeBackKey()
    {
        ClickSkip();
        return true;
    }
}
