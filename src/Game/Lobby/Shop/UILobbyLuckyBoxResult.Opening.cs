using Vimra.Engine;

namespace Vimra.Game;

// The opening of the cases, in a scene of its own that takes the place of the lobby.
public sealed partial class UILobbyLuckyBoxResult
{
    /// <summary>Covers the shop while the scene is loading.</summary>
    public Node imgLoadingDataValutScene;

    /// <summary>The name of the scene in which cases open.</summary>
    public const string LuckBox = "DataValut";

    /// <summary>
    /// The rarity of the best reward, which chooses the clips of the opening. Ships count by their rarity, even if they became
    /// tapes; heroes' cards count as the highest. Ship is null unless it has the highest rarity.
    /// </summary>
    public static (ShipGradeAniName Grade, SHIP_DATA? Ship) BestOf(IEnumerable<P_RewardedData> rewards)
    {
        var data = PLAY_DATA.ins;
        bool hasHero = false;
        SHIP_DATA? best = null;
        foreach (var it in rewards)
        {
            var won = it.Orig ?? it;
            int id = Utility.ToId(won.RecordID);
            if (won.Type == RewardType.BoostCard)
                hasHero |= data.dataBoostCard.m_Dic.GetValueOrDefault(id)?.Card_Type == BoostCardType.Hero;
            else if (
                won.Type == RewardType.Ship
                && data.dataShip.dic.TryGetValue(id, out var ship)
                && ship.HiddenGrade > (best?.HiddenGrade ?? 0)
            )
                best = ship;
        }
        var ofShips = (ShipGradeAniName)
            Math.Clamp(best?.HiddenGrade ?? 0, (int)ShipGradeAniName.N, (int)ShipGradeAniName.E);
        return (hasHero ? ShipGradeAniName.E : ofShips, ofShips == ShipGradeAniName.E ? best : null);
    }

    /// <summary>If the scene takes more seconds to load, the rewards are shown without it.</summary>
    const float LongestLoad = 10;

    /// <summary>The seconds in which the lobby's music fades out and in.</summary>
    const float MusicFade = 2;

    /// <summary>Loads the scene and starts the opening.</summary>
    Routine? playing;

    /// <summary>Fades the lobby's music.</summary>
    Routine? music;

    /// <summary>Whether the lobby's music has been faded out.</summary>
    bool isSilent;

    IEnumerator<Wait> Play_DataValut()
    {
        // A player who has left the shop before the answer came returns to it: the menu and the hangar would cover the scene.
        if (LobbyManager.ins.Find<UILobbyShop>() is { IsOpen: false } shop)
            LobbyManager.ins.uiTop.GoOn(shop.Show);
        imgLoadingDataValutScene.SetActive(true);
        InputLock.Hold(this);
        DataValutControl? control = null;
        try
        {
            control = Scenes.FindAnywhere<DataValutControl>().OrNull();
            if (control == null)
            {
                yield return Wait.For(
                    LobbyManager.ins.StartRoutine(ResourceManager.Instance.BundleLoadAsyncScene(LuckBox))
                );
                var load = Scenes.OpenOnTop(LuckBox);
                for (double since = Time.RealNow; !load.IsDone && Time.RealNow - since < LongestLoad; )
                    yield return Wait.Frame;
                load.Cancel();
                control = load.Scene?.Find<DataValutControl>();
            }
        }
        finally
        {
            InputLock.Release(this);
            imgLoadingDataValutScene.SetActive(false);
        }
        HideLobby(isHidden: true);
        if (control == null)
        {
            Log.Error("The place where cases open can't be loaded.");
            End_DataValut();
            yield break;
        }
        base.Hide();
        control.DataValutEnd = End_DataValut;
        var (grade, ship) = BestOf(AllRewards);
        control.StartPlay(
            grade,
            shop_data!.Side,
            shop_data.GachaTypes.FirstOrDefault() == GachaTicketType.Boostcard,
            ship
        );
    }

    void End_DataValut()
    {
        playing = null;
        NetworkManager.ins.ShowShips([.. AllRewards], Show);
    }

    /// <summary>Hides the lobby while the scene is shown, with its music, or shows both again.</summary>
    void HideLobby(bool isHidden)
    {
        FadeMusic(isHidden);
        // Popups stay visible, because the player can open some from here.
        foreach (var it in LobbyManager.ins.rectFront.Node.Children)
            if (it.Get<UILobbyPopupBase>() is not null || it.Get<UILobbyTop>() is not null)
            {
                var group = it.Get<Group>() ?? it.Add<Group>();
                group.Alpha = isHidden ? 0 : 1;
                group.TakesPresses = !isHidden;
            }
    }

    void FadeMusic(bool isOut)
    {
        if (isSilent == isOut)
            return;
        isSilent = isOut;
        music?.Stop();
        var sounds = SoundManager.Instance;
        music = sounds.StartRoutine(sounds.BGMPlayerFade(delay: 0, MusicFade, isOut ? 0 : 1, source: null));
    }

    /// <summary>Returns to the lobby and unloads the scene.</summary>
    void Leave()
    {
        HideLobby(isHidden: false);
        if (Scenes.Find(LuckBox) is null)
            return;
        Scenes.Close(LuckBox);
        ResourceManager.Instance.UnloadScene(LuckBox);
    }
}
