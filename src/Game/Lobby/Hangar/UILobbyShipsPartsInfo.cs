using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The hangar's page for a ship's three parts. Each level of a part costs materials and credits, and needs a level and a grade of
/// the ship.
/// </summary>
public sealed class UILobbyShipsPartsInfo : UILobbyShipsPage
{
    /// <summary>A tab for each part. Its objAni marks the open one, its objAni2 one that can be upgraded.</summary>
    public ButtonObject2[] btnParts;

    /// <summary>The pictures of the parts, in the ship's paint.</summary>
    public SpriteImageLoader[] pictures;

    /// <summary>The effect on a part after its upgrade.</summary>
    public Animator[] aniTabs;

    /// <summary>The sums that all parts add to firepower, hull and shield.</summary>
    public UILobbyShipGradeStatus[] stats;

    /// <summary>Tells the level for which the materials below it are.</summary>
    public Text txtFor;

    /// <summary>Tells that the materials can be pressed, or which limit the ship has to reach first.</summary>
    public Text txtWhere;
    public UIPartMaterial[] m_ItemBtns;
    public Rect panel;

    /// <summary>The cost of the next level, and the button that pays it.</summary>
    public Node objCost;
    public ButtonObject btnUpgrade;
    public PriceTag price;
    public Node objMax;

    /// <summary>The index of the part on show, from 0.</summary>
    public int m_SelectTab { get; private set; }

    public override UILobbyShipsInfo.ShipsCenterViewMode Mode => UILobbyShipsInfo.ShipsCenterViewMode.Parts;

    public override void Init()
    {
        for (int i = 0; i < btnParts.Length; i++)
        {
            int part = i;
            btnParts[i].btn.Click.Add(() => SelectTab(part));
        }
        // The player may have bought what was missing.
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, () => SetInfo(row.id));
        NetworkManager.Screens.Subscribe(ScreenEvent.Items, this, () => SetInfo(row.id));
    }

    public override bool IsFor(SHIP_DATA ship) => PLAY_DATA.ins.dataShipParts.m_Dic.ContainsKey(ship.ShipGroupId);

    public override bool HasNews(int ship) => PLAY_DATA.ins.alram.CanUpgrade(ship, ShipUpgradeType.Parts);

    public override void Look(LobbyShips ships) => ships.MoveHangarParts(m_SelectTab);

    public override void SetInfo(int ship, int part = -1)
    {
        if (part >= 0)
            m_SelectTab = part;
        if (Find(ship) is not { } found)
            return;
        (own, row) = found;
        parts = PLAY_DATA.ins.dataShipParts.m_Dic[row.ShipGroupId];
        m_SelectTab = Math.Clamp(m_SelectTab, 0, parts.Count - 1);
        CutForVisit(CostHeight, panel);
        objCost.SetActive(!IsVisit);
        ShowParts();
        bool isOpen = !WhyNot().Any();
        ShowStats(isOpen);
        ShowStep(isOpen);
    }

    public override void Hide()
    {
        m_SelectTab = 0;
        base.Hide();
    }

    public void OnClickUpgrade()
    {
        if (!ShipUpgrade.Check(string.Join('\n', WhyNot()), price))
            return;
        LobbyManager.ins.uiTooltip.WatchAP(row.type_side);
        int part = m_SelectTab;
        NetworkManager.ins.SendUserShipPartsUpgradeReward(own.RecordID, part + 1, Level, it => ShowUpgrade(it, part));
    }

    // The height of the panel's lower part with the cost.
    const float CostHeight = 276;

    // The stats that the parts raise, in the order of the rows on the page.
    static readonly StatCode[] codes = [StatCode.Add_Power, StatCode.Add_Hp, StatCode.Add_Shield];

    P_ShipData own;
    SHIP_DATA row;

    /// <summary>The rows of all levels, for each part.</summary>
    List<List<SHIP_PARTS_DATA>> parts;

    int Level => LevelOf(m_SelectTab);

    /// <summary>
    /// The row of the part's current level. The cost of the next level stands in this row, its conditions stand in the next one.
    /// </summary>
    SHIP_PARTS_DATA Now => RowOf(m_SelectTab);

    /// <summary>The row of the part's next level; null at the highest one.</summary>
    SHIP_PARTS_DATA? Next => parts[m_SelectTab].ElementAtOrDefault(Level);

    SHIP_PARTS_DATA RowOf(int part) => parts[part][LevelOf(part) - 1];

    int LevelOf(int part) => Math.Clamp(own.Parts.ElementAtOrDefault(part), 1, parts[part].Count);

    void SelectTab(int part)
    {
        if (part == m_SelectTab)
            return;
        SetInfo(row.id, part);
        Look(LobbyManager.ins.lobbyShips);
    }

    void ShowParts()
    {
        var data = PLAY_DATA.ins;
        var upgrades = data.alram.GetShipUpgradeInfo(own.RecordID);
        var decal = ShipPaints.On(own);
        for (int i = 0; i < btnParts.Length; i++)
        {
            var tab = btnParts[i];
            tab.obj.SetActive(i < parts.Count);
            if (i >= parts.Count)
                continue;
            var part = RowOf(i);
            tab.txt!.Value = $"{LevelOf(i)}";
            tab.txt2!.Value = Utility.GetString(Utility.ToId(part.StingId), data.strShipParts, isName: true);
            tab.bgImg!.Sprite = UIModelThumbs.Current?.GetPartsIcon(data.resShipPartslcons.NameOf(part.TapIcon));
            if (decal is not null)
                pictures[i].LoadDecal(decal);
            tab.objAni!.SetActive(i == m_SelectTab);
            tab.objAni2!.SetActive(!IsVisit && upgrades?.IsShipPartsUpgrade(i) == true);
        }
    }

    /// <param name="isOpen">Whether only credits can be missing for the next level.</param>
    void ShowStats(bool isOpen)
    {
        for (int i = 0; i < stats.Length; i++)
        {
            var code = codes[i];
            int now = Enumerable.Range(0, parts.Count).Sum(part => RowOf(part).ValueOf(code));
            int gain = Next is null || IsVisit ? 0 : Next.ValueOf(code) - Now.ValueOf(code);
            stats[i].SetStat(now, now + gain, isOpen, isMax: Next is null);
        }
    }

    /// <inheritdoc cref="ShowStats"/>
    void ShowStep(bool isOpen)
    {
        bool isTop = Next is null;
        txtFor.Value = isTop ? "" : Utility.Fill(Text.Strings("SM_Hanger_PartsFor"), Level + 1);
        m_ItemBtns.ShowEach(
            [.. Now.NeedItems.Zip(Now.Needcounts)],
            (place, need) => place.SetData(need.First, isTop ? 0 : need.Second)
        );
        string? limit = Limits().FirstOrDefault();
        txtWhere.Value = limit ?? (!isTop && Now.NeedItems.Length > 0 ? Text.Strings("SM_Hanger_PartsWhere") : "");
        txtWhere.Color = Color.Named(limit is null ? "dim" : "danger");
        btnUpgrade.obj.SetActive(!isTop);
        objMax.SetActive(isTop);
        price.SetData(RewardType.Money, Now.Cost);
        btnUpgrade.Get<ButtonLook>()!.IsClosed = !isOpen;
    }

    /// <summary>Why the part can't have its next level, apart from credits.</summary>
    internal IEnumerable<string> WhyNot()
    {
        foreach (string limit in Limits())
            yield return limit;
        if (
            Next is not null
            && Now.NeedItems.Zip(Now.Needcounts).Any(static it => Utility.GetItemCount(it.First) < it.Second)
        )
            yield return Text.Strings("SM_PartsItemLack");
    }

    /// <summary>The level and grade that the ship must reach first.</summary>
    IEnumerable<string> Limits()
    {
        if (Next is null)
            return [];
        string?[] limits =
        [
            ShipUpgrade.LevelLimit(own, Next.LimitShipLevel),
            ShipUpgrade.GradeLimit(row, Next.LimitGradeLevel),
        ];
        return limits.OfType<string>();
    }

    void ShowUpgrade(P_ShipData ship, int part)
    {
        var lobby = LobbyManager.ins;
        // The rows begin with level 1, so the index of the new level is one less.
        int reached = ship.Parts[part] - 1;
        var levels = PLAY_DATA.ins.dataShipParts.m_Dic[ship.GroupID][part];
        lobby.m_UIStatsUpAlarm.SetPartUpGrade(levels[reached - 1], levels[reached], row.type_side);
        lobby.uiTooltip.ShowAP(PowerHeight);
        if (!IsOpen || own != ship)
            return;
        aniTabs[part].Play("UIFX_Card_Upgrade");
        foreach (var material in m_ItemBtns)
            material.PlayUsed();
        LightUp();
    }
}
