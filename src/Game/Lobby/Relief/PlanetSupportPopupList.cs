using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup with all planets, their rewards and missions. All rewards can be collected at once.</summary>
public sealed class PlanetSupportPopupList : UIPopupBase
{
    public UIReuseGrid grid;
    public ButtonObject btnGetAll;

    public override void Show()
    {
        base.Show();
        SetData(keepsPlace: false);
        grid.PlayIntro();
        // The first planet that has been unlocked since the last visit is scrolled into view.
        grid.SetPosition(Math.Max(0, datas.FindIndex(static it => it.IsOpen)));
    }

    public void ClickGetAll() => Screen.Collect(ReliefSeason.ToCollect());

    protected override void CreateList()
    {
        grid.Made = it =>
        {
            var cell = (PlanetSupportPopupListItem)it;
            cell.fncInfo = static planet => Screen.info.Show(planet);
            cell.fncMission = GoTo;
        };
        NetworkManager.Screens.Subscribe(ScreenEvent.PlanetSupport, this, () => SetData(keepsPlace: true));
    }

    protected override void OnUpdate()
    {
        int second = (int)Time.Now;
        if (!IsOpen || second == lastSecond)
            return;
        lastSecond = second;
        ReliefSeason.Mine();
        btnGetAll.btn.IsInteractable = ReliefSeason.ToCollect().Count > 0;
        foreach (var it in grid.CellListData)
            if (it.Index >= 0)
                ((PlanetSupportPopupListItem)it).UpdateData();
    }

    List<UIPlanetSupportPopupListItemData> datas = [];
    int lastSecond;

    static UILobbyPlanetSupport Screen => LobbyManager.ins.Find<UILobbyPlanetSupport>()!;

    void SetData(bool keepsPlace)
    {
        if (!IsOpen)
            return;
        var marks = PLAY_DATA.ins.m_LocalData.m_PlanetSupportAlramData;
        datas =
        [
            .. PLAY_DATA.ins.dataPlanetSupport.dic.Values.Select(it => new UIPlanetSupportPopupListItemData(
                it,
                keepsPlace && datas.Exists(old => old.IsOpen && old.tData == it)
            )),
        ];
        foreach (var it in datas)
            if (it.IsOpen)
                marks?.AddOpenPlanet(it.tData.Id);
        grid.ChangeItem(datas, keepsPlace);
        // Updates the rows in the next frame.
        lastSecond = -1;
    }

    void GoTo(PLANET_SUPPORT_DATA planet)
    {
        Hide();
        Screen.GoTo(planet);
    }
}

/// <summary>The data of a planet in the list. Planets that the player doesn't support have lower rows.</summary>
public sealed class UIPlanetSupportPopupListItemData : ISizedRow
{
    public readonly PLANET_SUPPORT_DATA tData;
    public readonly P_PlanetSupportData.PlanetData? pPlanetData;
    public readonly List<ReliefMission> missions = [];
    public readonly bool IsLock;

    /// <summary>Whether the planet is newly open: unlocked since the player last saw the list.</summary>
    public readonly bool IsOpen;

    /// <param name="isNew">Whether the list, which is still open, has already shown the planet as new.</param>
    public UIPlanetSupportPopupListItemData(PLANET_SUPPORT_DATA planet, bool isNew)
    {
        tData = planet;
        pPlanetData = ReliefSeason.PlanetOf(planet);
        IsLock = !planet.IsUnlocked();
        var marks = PLAY_DATA.ins.m_LocalData.m_PlanetSupportAlramData;
        IsOpen = !IsLock && (isNew || marks?.IsShowOpenPlanetEffet(planet.Id) == false);
        if (pPlanetData is { } own)
            missions = ReliefMission.Of(own);
    }

    public float CellSize => pPlanetData is null ? UnsupportedHeight : SupportedHeight;

    const float UnsupportedHeight = 176;
    const float SupportedHeight = 272;
}

/// <summary>A planet in the list. For a planet that the player doesn't support, it tells why there are no rewards.</summary>
public sealed class PlanetSupportPopupListItem : UIReuseScrollViewCell<UIPlanetSupportPopupListItemData>
{
    /// <summary>Leads to the planet, if that is open.</summary>
    public ButtonObject btnMission;

    /// <summary>The parent of the planet's picture.</summary>
    public Node rectBg;
    public Image bg;

    /// <summary>The gauge of the rewards, up to the most that the planet can hold.</summary>
    public Image ring;
    public Node objEff;
    public Node objLock;
    public Node objUnlock;
    public Text txtTitle;
    public Node objAlram;
    public Image imgSide;

    /// <summary>Tells why there are no rewards.</summary>
    public Text txtWhy;
    public Text txtCount;
    public MissionInfo[] missionInfos = [];

    [NotCopied]
    public Action<PLANET_SUPPORT_DATA>? fncInfo;

    [NotCopied]
    public Action<PLANET_SUPPORT_DATA>? fncMission;

    public void ClickInfo() => fncInfo?.Invoke(m_Data.tData);

    public void ClickMission() => fncMission?.Invoke(m_Data.tData);

    public override void ResetData()
    {
        var row = m_Data.tData;
        var own = m_Data.pPlanetData;
        Rect.Size = Rect.Size with { Y = m_Data.CellSize };
        // A planet that the player already supports counts as open.
        bool isClosed = m_Data.IsLock && own is null;
        btnMission.SetActive(!m_Data.IsLock);
        rectBg.LocalScale = new Vector3(own is null ? UnsupportedScale : 1);
        bg.SpriteName = row.Icon;
        bg.Alpha =
            isClosed ? ClosedAlpha
            : own is null ? UnsupportedAlpha
            : 1;
        objEff.SetActive(m_Data.IsOpen);
        objLock.SetActive(isClosed);
        objUnlock.SetActive(own is not null);
        txtTitle.Value = ReliefSeason.NameOf(row);
        txtTitle.Color = Color.Named(isClosed ? "soft" : "paper");
        objAlram.SetActive(false);
        ReliefLook.Show(imgSide, own?.Side ?? SideType.All);
        ring.SetActive(own is not null);
        txtWhy.SetActive(own is null);
        txtWhy.Value = m_Data.IsLock
            ? Utility.GetString(row.StringId, PLAY_DATA.ins.strPlanetSupport, isCode: true)
            : Text.Strings("SM_Planet_Nobody");
        missionInfos.ShowEach(m_Data.missions, static (place, mission) => place.SetData(mission));
        UpdateData();
    }

    /// <summary>Updates the rewards, the missions and their marks. Called each second.</summary>
    public void UpdateData()
    {
        if (m_Data.pPlanetData is not { } own)
            return;
        var marks = PLAY_DATA.ins.m_LocalData.m_PlanetSupportAlramData;
        objAlram.SetActive(marks?.IsPlanetAlram(own, m_Data.tData) == true);
        bool isFull = own.MiningStack >= m_Data.tData.MaxStack;
        txtCount.Value = $"{own.MiningStack}/{m_Data.tData.MaxStack}";
        ring.Fill = Math.Min(1, own.MiningStack / (float)Math.Max(1, m_Data.tData.MaxStack));
        ring.Color = isFull ? Color.Named("good") : Color.Accent;
        txtCount.Color = Color.Named(isFull ? "good" : "paper");
        foreach (var it in missionInfos)
            if (it.Node.IsActive)
                it.UpdateData(isNew: marks?.IsNewMisison(m_Data.tData.Id, it.icon.Mission.Own) == true);
    }

    const float ClosedAlpha = 0.3f;
    const float UnsupportedAlpha = 0.7f;
    const float UnsupportedScale = 0.7f;
}

/// <summary>A line with one mission of a planet.</summary>
public sealed class MissionInfo : Component
{
    public PlanetSupportMissionIcon icon;
    public Text txt;

    public void SetData(ReliefMission mission) => icon.SetData(mission);

    /// <param name="isNew">Whether the mission has become available since the player last looked at the planet.</param>
    public void UpdateData(bool isNew)
    {
        icon.UpdateData();
        icon.objNewEff.OrNull()?.SetActive(isNew);
        var mission = icon.Mission;
        txt.Value =
            mission.Now == ReliefMission.Step.Waiting ? Text.Strings("SM_Planet_MissionCoolTime") : mission.Name;
        txt.Color = icon.Tint;
    }
}
