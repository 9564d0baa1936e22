using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The screen of relief, in which the player sends ships to planets in need for a season. It begins with the ring of planets,
/// from which the pages of a planet and of its ships open. The previous season is closed first.
/// </summary>
public sealed partial class UILobbyPlanetSupport : UILobbyPopupBase
{
    /// <summary>Covers the screen while it waits for the server or a place.</summary>
    public Group groupLoading;
    public Image imgLoading;
    public Group uiTitle;

    /// <summary>The time left in the season.</summary>
    public Text txtTime;

    /// <summary>The part with the name of the planet in front.</summary>
    public Group canvasPlanet;
    public Text txtPlanetName;
    public Text txtPlanetNameE;
    public Node objAlramPlanet;

    // The popups of the screen.
    public UILobbyPlanetSupportPopup uiMission;
    public PlanetSupportPopupMissionCool missionCool;
    public PlanetSupportPopupInfo info;
    public PlanetSupportPopupList listAll;
    public PlanetSupportPopupRewardAll rewardAll;
    public PlanetSupportPopupRewardLeague rewardLeague;
    public PlanetSupportPopupPointDesc pointDesc;

    /// <summary>The details of a player with a high contribution.</summary>
    public UIRankingUserMorePopup pilot;

    public override MenuSign Sign
    {
        get
        {
            if (ReliefSeason.Calendar is not { } season)
                return new();
            var now = NetworkManager.ins.GetCurrentTime();
            if (now > season.SeasonEndDate)
                return new() { HasNews = true };
            // The player's last season may be over, and has rewards to show then.
            bool isOver = !ReliefSeason.IsCurrent;
            // Gifts also come while the screen is closed.
            if (!isOver)
                ReliefSeason.Mine();
            var left = season.SeasonEndDate - now;
            return new()
            {
                HasNews = isOver || ReliefSeason.IsPlanetListAlram,
                Text = Utility.TimeLeft(Utility.RemainDateTimeString(left)),
                Until = ReliefSeason.Changes.Where(it => it > now).Append(MenuSign.NextMinute(now, left)).Min(),
            };
        }
    }

    public override bool HasStepInside => currentStep != PlanetSupportStep.PlanetList;

    public override bool GoesBackByPages => true;

    public override void Init()
    {
        base.Init();
        entry = new(ShowPage, rewardLeague.Show, GiveUp);
        InitRing();
        psPlanetList.Init(this);
        psPlanetInfo.Init(this);
        psShipSelect.Init(this);
        HideSteps();
        Tween.Spin(imgLoading.Node, -Vector3.UnitZ, 360, SpinSeconds).Repeat();
        NetworkManager.Screens.Subscribe(ScreenEvent.PlanetSupport, this, Refresh);
        NetworkManager.Screens.Subscribe(ScreenEvent.Ships, this, Refresh);
        NetworkManager.Screens.Subscribe(ScreenEvent.LobbyEntered, this, AskCalendar, alsoHidden: true);
        NetworkManager.Screens.Subscribe(ScreenEvent.LevelUp, this, AskCalendar, alsoHidden: true);
        LobbyManager.ins.Places[RADER_DATA_LIST.RaderCode.PlanetSupportMove] = new() { Open = _ => Show() };
    }

    public override void Show() => Enter(planet: null);

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(
            currentStep == PlanetSupportStep.PlanetList
                ? new BeforWindow(CURRENT_POPUP)
                : new BeforWindow(CURRENT_POPUP, shownPlanet?.Id ?? 0)
        );

    /// <summary>The argument is a planet's id, or the id of its battle after the choice of ships.</summary>
    public override void Restore(BeforWindow from) => Enter(from.args is [int id, ..] ? PlanetOf(id) : null);

    public override bool ReturnFromBattle()
    {
        var data = PLAY_DATA.ins;
        var planet = data.dataPlanetSupport.dic.GetValueOrDefault(Utility.ToId(data.PLANET_ID));
        Enter(planet);
        // After a season that ended during the flight, its result is shown instead.
        if (planet is not null && data.PLANET_MISSION_CLEAR && ReliefSeason.IsCurrent)
            ShowWon(Utility.ToId(data.PLANET_MISSION_ID));
        return true;
    }

    public override bool Back(bool isHome)
    {
        if (isHome || currentStep == PlanetSupportStep.PlanetList || entry.IsWaiting)
        {
            Hide();
            return !LobbyManager.ins.IsAnyOpen;
        }
        // The pages need the room of the top bar, which each step back shows again.
        LobbyManager.ins.uiTop.HideTop();
        if (currentStep == PlanetSupportStep.ShipChange)
            ShowByTypeDirect(PlanetSupportStep.PlanetInfo);
        else
            ShowByType(PlanetSupportStep.PlanetList, FadeSeconds);
        return false;
    }

    public override void Hide()
    {
        entry.Leave();
        HideSteps();
        CloseView();
        Space.Hide(CURRENT_POPUP);
        LobbyManager.ins.stage.InitListenerPos();
        base.Hide();
    }

    /// <summary>Sends the chosen squad to a planet, and shows its arrival.</summary>
    public void SendShips(PLANET_SUPPORT_DATA planet, List<int> groups, SideType side)
    {
        if (currentStep == PlanetSupportStep.ShipChange)
            NetworkManager.ins.SendPlanetSupportShipChange(planet.RecordID, groups, Land);
        else
            NetworkManager.ins.SendPlanetSupportStart(planet.RecordID, groups, side, Land);

        void Land()
        {
            // The player may have gone on to another planet.
            if (IsOpen && HasShipChoice && shownPlanet == planet)
                ShowByTypeDirect(PlanetSupportStep.PlanetInfo);
        }
    }

    /// <summary>Collects the rewards of planets. Those of a single planet are shown on its page, others in a list.</summary>
    public void Collect(List<string> planets)
    {
        if (planets.Count == 0)
            return;
        NetworkManager.ins.SendPlanetSupportReward(
            planets,
            reply =>
            {
                if (reply.RewardedList.Count > 1 || currentStep != PlanetSupportStep.PlanetInfo)
                {
                    rewardAll.Show(reply);
                    return;
                }
                NetworkManager.ins.ShowRewardData([.. reply.RewardedList.Values.Single()]);
                if (IsOpen && reply.PlanetList is [var planet])
                    View.ShowTransform(planet.Side, is_send: false);
            }
        );
    }

    /// <summary>Opens a mission, or the time until it is available.</summary>
    public void ShowMission(ReliefMission mission)
    {
        if (mission.Now == ReliefMission.Step.Waiting)
            missionCool.Show(mission);
        else
            uiMission.Show(mission);
    }

    /// <summary>Shows the reward of a won battle. The boss explodes when the player closes it.</summary>
    public void ShowWon(int mission)
    {
        if (!PLAY_DATA.ins.dataPlanetSupportMission.dic.TryGetValue(mission, out var row))
            return;
        NetworkManager.ins.ShowRewardData([
            new P_RewardedData
            {
                Type = row.rewardType,
                RecordID = $"{row.RecordId}",
                Stack = row.Stack,
            },
        ]);
        psPlanetInfo.ExplodeAfterReward(new ReliefMission(row, new()).Stage);
    }

    /// <summary>Opens the details of a player with a high contribution.</summary>
    public void ShowRanker(UIRankingItemData who) =>
        NetworkManager.ins.SendRankingUserInfoVisit(
            who.pData.UserID,
            "PlanetSupport",
            who.pData.Ranking,
            SideType.All,
            "",
            who.pData.Thumbnail,
            isLeague: false,
            reply =>
            {
                if (IsOpen && reply.UserData is { } host)
                    pilot.Show(host, Text.Strings("SM_Menu_Relief"), who);
            }
        );

    public void ClickInfo() => info.Show(PLAY_DATA.ins.dataPlanetSupport.dic.GetAt(cur).Value);

    public void SetAlram(bool isAlram) => objAlramPlanet.SetActive(isAlram);

    protected override void OnUpdate()
    {
        if (!IsOpen || entry is not { IsWaiting: false })
            return;
        if (!ReliefSeason.IsCurrent)
        {
            // The missions of the last season can't be done any more.
            UIPopupBase.HideAll();
            WaitForSeason();
            return;
        }
        int second = (int)Time.Now;
        bool isNext = second != lastSecond;
        lastSecond = second;
        if (isNext)
        {
            ReliefSeason.Mine();
            txtTime.Value = Utility.TimeLeft(
                Utility.RemainDateTimeString(ReliefSeason.Calendar!.SeasonEndDate - NetworkManager.ins.GetCurrentTime())
            );
        }
        if (currentStep == PlanetSupportStep.PlanetList)
            UpdateRing(isNext);
        else if (currentStep == PlanetSupportStep.PlanetInfo && psPlanetInfo.IsShown)
        {
            if (isNext)
                psPlanetInfo.UpdateSecond();
            psPlanetInfo.UpdateInfo(Eye);
        }
    }

    // The player may be logged out while the screen still waits for an answer.
    protected override void OnDestroyed() => entry?.Leave();

    // The seconds in which the cover for waiting fades in or out.
    const float LoadingSeconds = 0.5f;

    // The seconds for each turn of the sign on it.
    const float SpinSeconds = 2;

    // The second of the last update, because most texts change only with the next one.
    int lastSecond;

    // The planet to open once the season is known; null for the ring.
    PLANET_SUPPORT_DATA? wanted;

    SeasonEntry entry = null!;

    static LobbySpaceControl Space => LobbyManager.ins.space;

    /// <param name="id">The id of a planet, or of a battle over one.</param>
    static PLANET_SUPPORT_DATA? PlanetOf(int id)
    {
        var data = PLAY_DATA.ins;
        var battle = data.dataPlanetSupportMission.dic.Values.FirstOrDefault(it =>
            it.MissionCode == PLANET_SUPPORT_MISSION_DATA_LIST.CODE.PlanetSupport_StageClear
            && it.MissionCodeValue == id
        );
        return data.dataPlanetSupport.dic.GetValueOrDefault(battle?.PlanetSupportID ?? id);
    }

    /// <summary>Requests the dates of the season, for the mark on the main menu.</summary>
    void AskCalendar()
    {
        if (!IsOpen && PLAY_DATA.ins.ContentsOpen(UNLOCK_CONTENTS.PlanetSupport))
            NetworkManager.ins.SendPlanetSupportSystem(
                static () => NetworkManager.Screens.Publish(ScreenEvent.Alarms),
                valueLoading: false
            );
    }

    /// <summary>Opens the screen. The planet's page follows if the player supports the planet.</summary>
    /// <param name="planet">The planet to begin with; null for the ring.</param>
    void Enter(PLANET_SUPPORT_DATA? planet)
    {
        wanted = planet;
        currentStep = PlanetSupportStep.PlanetList;
        cur = 0;
        base.Show();
        LobbyManager.ins.uiTop.HideTop();
        HideSteps();
        IntroCircle.BlackOutClose(time: 0, action: null, UIGameIntroCircle.BLACKOUT_MODE.FADE_MODE);
        WaitForSeason();
    }

    /// <summary>Covers the screen until the account takes part in the running season.</summary>
    void WaitForSeason()
    {
        groupLoading.SetActive(true);
        Tween.Cancel(groupLoading.Node);
        Tween.Alpha(groupLoading, 1, LoadingSeconds);
        entry.Begin();
    }

    /// <summary>Leaves the screen, because the account can't take part in the running season.</summary>
    /// <param name="why">The reason for the player; empty if they have already been told.</param>
    void GiveUp(string why)
    {
        var home = LobbyManager.ins.uiTop.OnClickHome;
        if (why.Length > 0)
            LobbyManager.ins.popup.Show(why, home);
        else
            home();
    }

    /// <summary>Shows the first page, once the account takes part in the running season.</summary>
    void ShowPage()
    {
        var planet = wanted;
        wanted = null;
        if (planet is not null && ReliefSeason.PlanetOf(planet) is not null)
        {
            ShowPlanet(planet, 0);
            return;
        }
        NetworkManager.ins.SendPlanetSupportGlobal();
        if (planet is not null)
            cur = PLAY_DATA.ins.dataPlanetSupport.list.IndexOf(planet.Id);
        ShowByType(PlanetSupportStep.PlanetList, 0);
    }

    void Refresh()
    {
        if (entry.IsWaiting || !ReliefSeason.IsCurrent)
            return;
        if (currentStep == PlanetSupportStep.PlanetInfo && psPlanetInfo.IsShown)
            psPlanetInfo.RefreshData();
        if (currentStep != PlanetSupportStep.PlanetList || spacePlanet.OrNull() is not { } ring)
            return;
        ring.SetPlanetDim();
        psPlanetList.SetCurPlanetExplan(isNew: false);
        psPlanetList.UpdateList();
    }
}
