using System.Diagnostics.CodeAnalysis;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The panels for the planet in front of the ring. They tell why it is locked, let the player choose a side, or show the rewards
/// and the leading side. From here the player goes to the planet.
/// </summary>
public sealed class PlanetSupportPlanetList : Component
{
    public Group groupPlanet;
    public Text txtExplain;
    public ButtonObject btnPrev;
    public ButtonObject btnNext;

    // One of these three is shown.
    public Group groupLock;
    public Text txtLock;
    public Group groupSelectSide;
    public ButtonObject btnSideLight;
    public ButtonObject btnSideDark;
    public Group groupSupport;
    public Image imgReward;
    public Text txtReward;
    public Text txtRewardMax;
    public Image imgSide;
    public Image uiDominationSide;
    public Text txtDominationDesc;
    public PlanetSupportRankItem ranker;
    public ButtonObject btnRewardAll;
    public ButtonObject btnSelectPlanet;
    public ButtonObject btnList;
    public Node objAlramList;

    public void Init(UILobbyPlanetSupport value)
    {
        screen = value;
        btnPrev.fncPress = btnNext.fncPress = isDown => screen.PressPlaneType(isDown, isbtn: true);
        txtDominationDesc.Value = Utility.GetString(DominationText, PLAY_DATA.ins.strUI);
    }

    public void Show()
    {
        SetActive(true);
        shownStack = Outdated;
    }

    public void Hide() => SetActive(false);

    /// <summary>Shows the panels for the planet that is in front now.</summary>
    /// <param name="isNew">Whether another planet has come to the front, so that the chosen side is reset.</param>
    public void SetCurPlanetExplan(bool isNew)
    {
        if (screen.spacePlanet.OrNull()?.hitPlanet.OrNull() is not { } it)
            return;
        txtExplain.Value = Utility.GetString(it.data.StringId, PLAY_DATA.ins.strPlanetSupport);
        bool isOpen = !it.is_lock && !it.is_mine;
        ShowPanel(groupLock, it.is_lock && !it.is_mine, fadesIn: isNew);
        ShowPanel(groupSelectSide, isOpen, fadesIn: isNew);
        ShowPanel(groupSupport, it.is_mine, fadesIn: isNew);
        btnSelectPlanet.txt!.Value = Text.Strings(it.is_mine ? "SM_Planet_Land" : "SM_Planet_Ships");
        if (isOpen && isNew)
            SetSide(SideType.All);
        txtLock.Value = Utility.GetString(it.data.StringId, PLAY_DATA.ins.strPlanetSupport, isCode: true);
        if (ReliefSeason.PlanetOf(it.data) is { } planet)
        {
            LobbyManager.ins.uiSideChange.SetSide(planet.Side);
            ShowHolder(planet);
        }
        shownStack = Outdated;
    }

    /// <summary>Updates the rewards and the dots. Called each second.</summary>
    public void UpdateList()
    {
        btnRewardAll.btn.IsInteractable = ReliefSeason.ToCollect().Count > 0;
        objAlramList.SetActive(ReliefSeason.IsPlanetListAlram);
        var front = screen.spacePlanet.OrNull()?.hitPlanet.OrNull();
        btnSelectPlanet.Get<ButtonLook>()!.IsClosed = !CanGo(front);
        if (front is null || ReliefSeason.PlanetOf(front.data) is not { } planet)
        {
            screen.SetAlram(false);
            return;
        }
        screen.SetAlram(PLAY_DATA.ins.m_LocalData.m_PlanetSupportAlramData?.IsPlanetAlram(planet, front.data) == true);
        if (shownStack == planet.MiningStack)
            return;
        shownStack = planet.MiningStack;
        txtReward.Value = $"{planet.MiningStack}";
        txtRewardMax.Value = $"/{front.data.MaxStack}";
    }

    public void ClickNext() => screen.Step(1);

    public void ClickPrev() => screen.Step(-1);

    public void ClickSideLight() => ChooseSide(SideType.LightSide, btnSideLight);

    public void ClickSideDark() => ChooseSide(SideType.DarkSide, btnSideDark);

    public void ClickListAll()
    {
        screen.ResetAutoTime();
        screen.listAll.Show();
    }

    public void ClickRewardAll()
    {
        screen.ResetAutoTime();
        screen.Collect(ReliefSeason.ToCollect());
    }

    /// <summary>Opens the planet's page, or the choice of ships for a planet that the player doesn't support yet.</summary>
    public void ClickSelectPlanet()
    {
        screen.ResetAutoTime();
        var front = screen.spacePlanet.OrNull()?.hitPlanet.OrNull();
        if (!CanGo(front))
            LobbyManager.ins.popup.Show(Text.Strings("SM_Planet_SideSelectNot"), null);
        else if (front.is_mine)
            screen.ShowPlanet(front.data, UILobbyPlanetSupport.FadeSeconds);
        else if (NetworkManager.ins.userData.ShipsOf(front.userSideType).Any())
            screen.ShowShips(front.data, front.userSideType);
        else
            LobbyManager.ins.popup.Show(Text.Strings(PLAY_DATA.SM_SideShipNotHave), null);
    }

    /// <summary>The value of <see cref="shownStack"/> if the texts have to be written anew in any case.</summary>
    const int Outdated = -1;

    // The id of the text.
    const int DominationText = 10206;
    const float FadeSeconds = 1;

    UILobbyPlanetSupport screen = null!;

    // The number of rewards that the texts tell.
    int shownStack;

    /// <summary>Whether the planet in front is the player's, or is open and has a side chosen.</summary>
    static bool CanGo([NotNullWhen(true)] LobbyPlanetSupportPlanet? front) =>
        front != null && (front.is_mine || !front.is_lock && front.userSideType != SideType.All);

    static void ShowPanel(Group group, bool isShown, bool fadesIn)
    {
        group.SetActive(isShown);
        if (!isShown || !fadesIn)
            return;
        Tween.Cancel(group.Node);
        group.Alpha = 0;
        Tween.Alpha(group, 1, FadeSeconds, Ease.OutQuart);
    }

    /// <summary>
    /// Shows the reward of a planet that the player supports, the leading player there, and the side with more points.
    /// </summary>
    void ShowHolder(P_PlanetSupportData.PlanetData planet)
    {
        imgReward.Sprite = ReliefLook.PictureOf(planet);
        ReliefLook.Show(imgSide, planet.Side);
        var rankers = ReliefRanking.Of(planet);
        // If the best players of both sides have the same score, none leads.
        bool hasLeader =
            rankers.Count > 0
            && !rankers.Exists(it => it.Side != rankers[0].Side && it.Data.pData.Score == rankers[0].Data.pData.Score);
        var all = NetworkManager.ins.dataGlobal.GetValueOrDefault(planet.RecordID);
        // The place of the leading player stays empty until the server has sent the points.
        ranker.SetActive(hasLeader || all is null);
        var (side, leader) = hasLeader ? rankers[0] : default;
        ranker.SetData(side, leader);
        var holder =
            !hasLeader || all is null || all.LightSidePoint == all.DarkSidePoint ? SideType.All
            : all.DarkSidePoint > all.LightSidePoint ? SideType.DarkSide
            : SideType.LightSide;
        ReliefLook.Show(uiDominationSide, holder);
        txtDominationDesc.SetActive(holder != SideType.All);
    }

    /// <summary>
    /// Chooses a side. A guide that has asked for one goes on with either button. If it waits for just this button, it notices
    /// the press by itself.
    /// </summary>
    void ChooseSide(SideType side, ButtonObject pressed)
    {
        SetSide(side);
        UpdateList();
        if (!pressed.m_IsTutorial)
            Service<ITutorialSteps>.Found?.NextTutorial();
    }

    void SetSide(SideType side)
    {
        if (screen.spacePlanet.OrNull()?.hitPlanet.OrNull() is not { } front)
            return;
        front.userSideType = side;
        if (side != SideType.All)
            LobbyManager.ins.uiSideChange.SetSide(side);
        btnSideLight.objAni!.SetActive(side == SideType.LightSide);
        btnSideDark.objAni!.SetActive(side == SideType.DarkSide);
        screen.ResetAutoTime();
    }
}
