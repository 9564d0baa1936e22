using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The page of a planet that the player supports: its rewards, the ships there, its missions, and the points of both sides. All
/// panels can be hidden, to see the planet behind them.
/// </summary>
public sealed partial class PlanetSupportPlanetInfo : Component
{
    public Group uiTopBg;

    /// <summary>The planet's name and the side of the player's ships.</summary>
    public Node caption;
    public Text uiTopTxt;
    public Image imgSide;

    // The points of both sides: a line that each side fills from its own end.
    public Slider sliderLight;
    public Slider sliderDark;

    /// <summary>The mark where the sides meet.</summary>
    public Node objDot;

    // The mark of the side with more points is shown.
    public Node objMarkLight;
    public Node objMarkDark;

    /// <summary>The players with the highest contributions, of both sides.</summary>
    public PlanetSupportRankItem[] Rankers = [];

    // The rewards that wait on the planet, and the time until the next one.
    public Node uiBottom;
    public Image imgReward;
    public Text txtCount;
    public Text txtCountMax;
    public Text txtItem;
    public Text txtTime;
    public Slider slider;
    public ButtonObject btnTake;

    // The player's squad and its points.
    public Text txtPoint;
    public Text txtRecommandPoint;
    public Text txtPer;
    public Group canvasShip;
    public UILobbyShipCardMini[] cards = [];

    /// <summary>Hides the panels or shows them again.</summary>
    public ButtonObject btnChange;

    public PLANET_SUPPORT_DATA data { get; private set; } = null!;

    public void Init(UILobbyPlanetSupport value)
    {
        screen = value;
        mission.SetActive(false);
    }

    /// <summary>Opens the page for a planet that the player supports.</summary>
    public void Show(PLANET_SUPPORT_DATA value)
    {
        data = value;
        SetActive(true);
        if (ReliefSeason.PlanetOf(data) is { } planet)
        {
            LobbyManager.ins.uiSideChange.SetSide(planet.Side);
            PLAY_DATA.ins.m_LocalData.m_PlanetSupportAlramData?.DeleteNewMission(planet, data.Id);
        }
        act_loop_time = Time.Now + Interval;
        slider.Value = 0;
        RefreshData();
        NetworkManager.ins.SendRefreshPlanetSupportInfo(data.RecordID);
        NetworkManager.ins.SendPlanetSupportPlanetRanker(data.RecordID);
    }

    public void Hide()
    {
        CancelCall(RefreshData);
        SetActive(false);
    }

    /// <summary>Updates the page from the account.</summary>
    public void RefreshData()
    {
        if (ReliefSeason.PlanetOf(data) is not { } planet)
            return;
        uiTopTxt.Value = ReliefSeason.NameOf(data);
        ReliefLook.Show(imgSide, planet.Side);
        View.ShowShips(planet.ShipGroupIDList);
        ShowMissions(planet);
        ShowSides(planet);
        ShowSquad(planet);
        imgReward.Sprite = ReliefLook.PictureOf(data);
        txtItem.Value = UILobbyItemIcon.NameOf(data.RewardType1, $"{data.RecordId1}");
        UpdateSecond();
    }

    /// <summary>Updates the rewards and the missions. Called each second.</summary>
    public void UpdateSecond()
    {
        if (ReliefSeason.PlanetOf(data) is not { } planet)
            return;
        txtCount.Value = $"{planet.MiningStack}";
        txtCountMax.Value = $"/{data.MaxStack}";
        btnTake.btn.IsInteractable = planet.MiningStack > 0;
        txtTime.Value = IsFull(planet)
            ? ""
            : Utility.Fill(
                Text.Strings("SM_Planet_Next"),
                Utility.RemainTimeString(planet.MiningEndDate - NetworkManager.ins.GetCurrentTime())
            );
        UpdateMissions(planet);
    }

    /// <summary>Keeps the icons of the missions in place, and lets transports pass by. Called each frame.</summary>
    /// <param name="eye">The camera that shows the planet; null while the place is loading.</param>
    public void UpdateInfo(Camera? eye)
    {
        if (ReliefSeason.PlanetOf(data) is not { } planet)
            return;
        ShowProgress(planet);
        if (eye != null)
            Place(eye);
        if (Time.Now < act_loop_time)
            return;
        act_loop_time = Time.Now + Interval;
        if (NetworkManager.ins.dataGlobal.GetValueOrDefault(data.RecordID) is { } all)
            View.ShowTransAct(all.DarkSidePoint, all.LightSidePoint);
    }

    public void ClickTake() => screen.Collect([data.RecordID]);

    public void ClickInfo() => screen.info.Show(data);

    public void ClickShipChange() => screen.ChangeShips();

    public void ClickItem() => LobbyManager.ins.uiItemDescPopup.ShowItemIndex(data.RewardType1, data.RecordId1);

    /// <summary>Hides the panels or shows them again.</summary>
    public void ClickChange()
    {
        isClear = !isClear;
        btnChange.objAni!.SetActive(isClear);
        foreach (var it in (Node[])[uiBottom, canvasShip.Node, uiTopBg.Node])
            Tween.Cancel(it);
        Tween.Y(uiBottom, isClear ? -ClearBy : 0, ClearSeconds, Ease.OutQuart);
        Tween.Alpha(canvasShip, isClear ? 0 : 1, ClearSeconds);
        canvasShip.TakesPresses = !isClear;
        Tween.Alpha(uiTopBg, isClear ? 0 : 1, ClearSeconds);
        caption.SetActive(!isClear);
        if (ReliefSeason.PlanetOf(data) is { } planet)
            ShowSides(planet);
    }

    // How far the lower panels move down to be hidden, in canvas units.
    const float ClearBy = 620;

    // The seconds in which the panels are hidden or shown.
    const float ClearSeconds = 0.5f;

    // The rate at which the gauge approaches its new value, per second.
    const float FollowSpeed = 3;

    UILobbyPlanetSupport screen = null!;

    // The time at which the next transport passes by.
    double act_loop_time;

    // The number of rewards when the gauge was last shown, to notice a new one.
    int shownStack;

    // Whether the panels are hidden.
    bool isClear;

    /// <summary>The seconds from one passing transport to the next. The table has milliseconds.</summary>
    static float Interval => PLAY_DATA.ins.dataSystem.GetValue("PlanetSupport_Ani_Shuttle_CoolTime", 8000) / 1000f;

    LobbyPlanetSupportInfo View => screen.View;

    bool IsFull(P_PlanetSupportData.PlanetData planet) => planet.MiningStack >= data.MaxStack;

    /// <summary>Lets the gauge follow the time until the next reward. It begins anew with each one.</summary>
    void ShowProgress(P_PlanetSupportData.PlanetData planet)
    {
        if (planet.MiningStack > shownStack)
            slider.Value = 0;
        shownStack = planet.MiningStack;
        float share = (float)(
            (NetworkManager.ins.GetCurrentTime() - planet.MiningBeginDate)
            / (planet.MiningEndDate - planet.MiningBeginDate)
        );
        slider.Value = IsFull(planet)
            ? 1
            : slider.Value + (Math.Clamp(share, 0, 1) - slider.Value) * Math.Min(1, FollowSpeed * Time.SmoothDelta);
    }

    void ShowSides(P_PlanetSupportData.PlanetData planet)
    {
        var all = NetworkManager.ins.dataGlobal.GetValueOrDefault(planet.RecordID);
        long light = all?.LightSidePoint ?? 0;
        long dark = all?.DarkSidePoint ?? 0;
        float sum = light + dark;
        sliderLight.Value = sum > 0 ? light / sum : 0;
        sliderDark.Value = sum > 0 ? dark / sum : 0;
        objDot.SetActive(sum > 0);
        objDot.Rect.Anchored = new((sliderLight.Value - sliderDark.Value) * (sliderLight.Rect.Width / 2), 0);
        objMarkLight.SetActive(light > dark);
        objMarkDark.SetActive(dark > light);
        // While the panels are hidden, only the leading player stays.
        var rankers = ReliefRanking.Of(planet);
        for (int i = 0; i < Rankers.Length; i++)
        {
            Rankers[i].SetActive(i == 0 || !isClear);
            var (side, who) = rankers.ElementAtOrDefault(i);
            Rankers[i].SetData(side, who);
        }
    }

    void ShowSquad(P_PlanetSupportData.PlanetData planet)
    {
        int percent = Math.Max(1, data.Percent(planet.Point));
        txtPoint.Value = $"{planet.Point:#,0}";
        txtRecommandPoint.Value = Utility.Fill(Text.Strings("SM_Planet_PointsOf"), data.RecommendPoint);
        txtPer.Value = $"{percent}%";
        txtPer.Color = ReliefLook.ColourOf(percent);
        ReliefLook.ShowSquad(cards, planet);
    }
}
