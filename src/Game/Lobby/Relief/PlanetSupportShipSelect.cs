using Vimra.Engine;
using static Vimra.Game.UILobbyShipList;

namespace Vimra.Game;

/// <summary>
/// The choice of ships for a planet. Their points fill a ring around the planet. Once it is full, more points bring a bonus, up
/// to a limit.
/// </summary>
public sealed class PlanetSupportShipSelect : Component
{
    public Text txtTitle;
    public Image imgPlanet;

    /// <summary>The gauge of the recommended points.</summary>
    public Slider slider;

    /// <summary>The gauge of the bonus.</summary>
    public Slider bonus;

    /// <summary>The effect for each ship that is added while the first gauge is full.</summary>
    public Animator aniSliderFx;

    /// <summary>The points of the chosen ships.</summary>
    public Text txtPoint;
    public Text txtRecommandPoint;

    /// <summary>The percentage of the recommended points.</summary>
    public Text txtPer;

    /// <summary>Tells whether more points bring larger rewards or faster ones.</summary>
    public Text txtPlanetType;

    /// <summary>The places of the squad.</summary>
    public MiniShipCard[] miniShipCards = [];
    public UILobbyShipCardListAlign Align;
    public UIReuseGrid grid;
    public ButtonObject btnInfo;
    public ButtonObject btnComplete;

    /// <summary>The ids of the chosen ships, in the order in which the player has chosen them.</summary>
    public IReadOnlyList<int> SelectedPlayerShips => selected;

    public void Init(UILobbyPlanetSupport value)
    {
        screen = value;
        LobbyManager.ins.ShipLists[LIST_MODE.PLANET_SUPPORT_EQUIP] = new()
        {
            Cell = "ships/cell-relief",
            IsMany = static () => true,
            Mark = Mark,
            Click = it =>
            {
                ClickSlot(it.tData.id);
                return false;
            },
        };
        grid.Made = it => ((UIShipListItem)it).fncBtnClick = cell => rows.Press((UIShipListItemData)cell.m_Data);
        Align.Init(
            // The side has been chosen before, so the list has no buttons for it.
            static _ => { },
            order =>
            {
                rows.Sort(order);
                grid.ChangeItem(rows.List);
            }
        );
        btnInfo.fncOnClick = _ => screen.pointDesc.Show();
        btnComplete.fncOnClick = _ => OnClickComplete();
        foreach (var it in miniShipCards)
            it.Removed = Remove;
    }

    /// <param name="side">The side for which the ships fly.</param>
    public void Show(PLANET_SUPPORT_DATA value, SideType side)
    {
        data = value;
        this.side = side;
        before_point = 0;
        Node.SetActive(true);
        ReadSquads();
        txtTitle.Value = ReliefSeason.NameOf(data);
        imgPlanet.SpriteName = data.Icon;
        txtRecommandPoint.Value = Utility.Fill(Text.Strings("SM_Planet_PointsOf"), data.RecommendPoint);
        txtPlanetType.Value = Text.Strings(data.HastensGifts ? "SM_Planet_ShipTime" : "SM_Planet_ShipReward");
        slider.Value = bonus.Value = 0;
        txtPoint.Value = "0";
        txtPer.Value = "0%";
        Align.Show(LIST_MODE.PLANET_SUPPORT_EQUIP, side);
        rows.Sort(Align.fncSort);
        rows.Fill(LIST_MODE.PLANET_SUPPORT_EQUIP, side);
        grid.ChangeItem(rows.List);
        grid.PlayIntro();
        Refresh();
    }

    public void Hide()
    {
        Align.HideDropDown();
        Node.SetActive(false);
    }

    /// <summary>Adds a ship to the squad, or removes it.</summary>
    public void ClickSlot(int shipID)
    {
        if (selected.Contains(shipID))
            Remove(shipID);
        else if (selected.Count >= miniShipCards.Length)
            return;
        else if (Points < data.RecommendPoint * data.BonusMaxPer)
            Add();
        // Another ship wouldn't bring more, so the player is asked.
        else
            LobbyManager.ins.popup.ShowSelect(Text.Strings("SM_Planet_BonusMax"), Add);

        void Add()
        {
            selected.Add(shipID);
            SoundManager.Instance.UIPlaySound(UILobbyShipSelect.TakeSound);
            Refresh();
        }
    }

    const float CountSeconds = 0.8f;

    readonly List<int> selected = [];

    /// <summary>The ships that support other planets, by id.</summary>
    readonly Dictionary<int, PLANET_SUPPORT_DATA> SettingShip = [];
    readonly ShipRows rows = new();
    UILobbyPlanetSupport screen = null!;
    PLANET_SUPPORT_DATA data = null!;
    SideType side;

    /// <summary>The points at the last change, from which the texts count on to <see cref="Points"/>.</summary>
    int before_point;

    /// <summary>The points of the chosen ships together.</summary>
    int Points => selected.Sum(PointsOf);

    static int PointsOf(int ship) =>
        PLAY_DATA.ins.dataShip.dic.TryGetValue(ship, out var row)
        && NetworkManager.ins.userData.ShipList.TryGetValue($"{ship}", out var own)
            ? PLAY_DATA.ins.dataPlanetSupportShippoint.PointsOf(row, own)
            : 0;

    /// <summary>Shows in the list whether a ship is chosen, can be chosen, or supports another planet.</summary>
    void Mark(UIShipListItemData it)
    {
        it.IsSelect = it.IsCheck = selected.Contains(it.tData.id);
        it.IsLeftOut = !it.IsCheck && selected.Count >= miniShipCards.Length;
        it.IsBusy = SettingShip.TryGetValue(it.tData.id, out var planet);
        it.strSupport = planet?.Icon ?? "";
    }

    /// <summary>Begins with the ships that are on the planet, and finds those on other planets.</summary>
    void ReadSquads()
    {
        selected.Clear();
        SettingShip.Clear();
        foreach (var planet in PLAY_DATA.ins.dataPlanetSupport.dic.Values)
        foreach (int group in ReliefSeason.PlanetOf(planet)?.ShipGroupIDList ?? [])
            if (planet == data)
                selected.Add(Utility.GetShipRecordId(group));
            else
                SettingShip.TryAdd(Utility.GetShipRecordId(group), planet);
    }

    void Remove(int ship)
    {
        if (selected.Remove(ship))
            SoundManager.Instance.UIPlaySound(UILobbyShipSelect.LeaveSound);
        Refresh();
    }

    void Refresh()
    {
        for (int i = 0; i < miniShipCards.Length; i++)
            miniShipCards[i].SetCardMiniData(selected.ElementAtOrDefault(i));
        int points = Points;
        float share = data.Percent(points) / 100f,
            shown = slider.Value + bonus.Value;
        Tween.Cancel(txtPoint.Node);
        Tween.Value(txtPoint.Node, before_point, points, CountSeconds, it => txtPoint.Value = $"{it:0}");
        Tween.Value(txtPoint.Node, shown, share, CountSeconds, ShowShare);
        if (share >= 1 && points > before_point)
        {
            aniSliderFx.SetActive(true);
            aniSliderFx.Play("UIFX_PowerRecommended_Gauge_Start");
        }
        before_point = points;
        btnComplete.Get<ButtonLook>()!.IsClosed = selected.Count == 0;
        rows.Mark();
        grid.VisibleCellAllUpdate();
    }

    void ShowShare(float value)
    {
        slider.Value = Math.Min(1, value);
        bonus.Value = Math.Max(0, value - 1);
        int percent = value > 0 ? Math.Max(1, (int)Math.Round(value * 100)) : 0;
        txtPer.Value = $"{percent}%";
        txtPer.Color = selected.Count == 0 ? Color.Named("soft") : ReliefLook.ColourOf(percent);
    }

    void OnClickComplete()
    {
        if (selected.Count == 0)
        {
            LobbyManager.ins.popup.Show(Text.Strings("SM_Planet_1ShipSelectSupport"), null);
            return;
        }
        List<int> groups = [.. selected.Select(static it => PLAY_DATA.ins.dataShip.dic[it].ShipGroupId)];
        screen.SendShips(data, groups, side);
    }
}

/// <summary>A place in the squad.</summary>
public sealed class MiniShipCard : Component
{
    public UILobbyShipCardMini card;
    public Group transShipCardLayout;
    public ButtonObject btnSelectCancels;

    /// <summary>Called with the id of the ship that the player removes.</summary>
    [NotCopied]
    public Action<int>? Removed;

    /// <param name="ship">The ship's id; 0 for none.</param>
    public void SetCardMiniData(int ship)
    {
        bool isThere = ship > 0;
        btnSelectCancels.SetActive(isThere);
        // The ship may have a new level.
        if (isThere)
            card.SetData(ship);
        if (ship == shownShip)
            return;
        shownShip = ship;
        var layout = transShipCardLayout;
        Tween.Cancel(layout.Node);
        Tween.Y(layout.Node, isThere ? 0 : -HiddenBelow, SlideSeconds, Ease.OutQuart);
        Tween.Alpha(layout, isThere ? 1 : 0, FadeSeconds);
    }

    public void ClickCancel() => Removed?.Invoke(shownShip);

    const float SlideSeconds = 0.3f;
    const float FadeSeconds = 0.15f;
    const float HiddenBelow = 20;

    // The id of the ship on the card; 0 for none, -1 before the first call.
    int shownShip = -1;
}
