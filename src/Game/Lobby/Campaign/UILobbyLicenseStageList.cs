using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The screen with the flights for a licence, and the reward of the last one.</summary>
public sealed class UILobbyLicenseStageList : UILobbyPopupBase
{
    public Text txtTitle;

    /// <summary>The sign of the licence's side and era.</summary>
    public Image m_ImgEar;
    public Text txtDesc;

    /// <summary>The icon of the licence.</summary>
    public Image m_LoaderMark;

    /// <summary>Shown if the licence has been earned.</summary>
    public Node objMark;
    public LicenseStageListItem[] m_Stages = [];
    public UILobbyItemIcon m_RewardItem;
    public Text m_TxtRewardName;

    /// <summary>The ship that the last flight brings. Shown instead of the licence's icon.</summary>
    public SpriteImageLoader imgShip;

    /// <summary>The effect when the licence has just been earned.</summary>
    public Node objAcquiredFX;
    public UILicenseAcquiredPopup uiLicenseAcquiredPopup;

    public override void Init()
    {
        base.Init();
        foreach (var cell in m_Stages)
            cell.m_OnClickStage = ClickBattleStart;
    }

    public override void Show()
    {
        var licences = PLAY_DATA.ins.dataLicenseData;
        Show(m_Data ?? licences.dic[licences.GetConditionCheckID()]);
    }

    public void Show(LICENSE_DATA licence)
    {
        m_Data = licence;
        LobbyManager.ins.uiSideChange.SetSide(licence.SideType);
        base.Show();
        // The flights need the room of the top bar.
        LobbyManager.ins.uiTop.HideTop();
        txtTitle.Value = licence.Name;
        txtDesc.Value = Utility.GetString(licence.String, PLAY_DATA.ins.strLicense);
        m_ImgEar.Sprite = LobbyManager.ins.uiSprites.GetSpriteSideMark(licence.EraType, licence.SideType);
        m_LoaderMark.SpriteName = licence.Icon;
        objAcquiredFX.SetActive(false);
        RefreshData();
        SetRewardItem();
        bool isNew = NetworkManager.ins.endLicenseStage.Contains(licence.Id);
        NetworkManager.ins.endLicenseStage.Clear();
        if (isNew)
            StartRoutine(ShowAcquiredPopup());
    }

    /// <summary>Whether the flights for the licence of a side and an era are shown, for which a guide waits.</summary>
    public bool IsTutorial(SideType side, int era) => m_Data is { } it && it.SideType == side && it.EraType == era;

    public override void Restore(BeforWindow from)
    {
        if (from.args is [int stage, ..] && LicenceOf(stage) is { } licence)
            Show(licence);
        else
            Show();
    }

    public override void BackAddBeforeWindow() => PLAY_DATA.ins.AddBeforeWindowMove(Here);

    protected override void HideNext() => LobbyManager.ins.Find<UILobbyLicenseSelect>()?.Show();

    const float AcquiredSeconds = 2;

    // The height that the ship and the flights share, in canvas units.
    const float ShipRoom = 774;

    // The height that each flight takes of it.
    const float StageRoom = 152;

    LICENSE_DATA? m_Data;

    /// <summary>The way back has the id of a stage, from which the licence is found again.</summary>
    BeforWindow Here => new(CURRENT_POPUP, Stages.FirstOrDefault()?.Id ?? 0);

    List<LICENSE_STAGE_DATA> Stages =>
        PLAY_DATA.ins.dataLicenseStageData.dicGroup.GetValueOrDefault(m_Data?.Id ?? 0, []);

    static LICENSE_DATA? LicenceOf(int stage) =>
        PLAY_DATA.ins.dataLicenseStageData.dic.TryGetValue(stage, out var row)
            ? PLAY_DATA.ins.dataLicenseData.dic.GetValueOrDefault(row.LicenseID)
            : null;

    void RefreshData()
    {
        bool isHeld = m_Data!.IsHeld;
        int lastClearStage = Utility.ToId(
            NetworkManager.ins.userData.LicenseStageList.GetValueOrDefault($"{m_Data.Id}")
        );
        objMark.SetActive(isHeld);
        var stages = Stages;
        // The flight that the player can fly now; -1 if all are done.
        int next = isHeld ? -1 : stages.FindIndex(it => it.Id > lastClearStage);
        for (int i = 0; i < m_Stages.Length; i++)
        {
            m_Stages[i].SetActive(i < stages.Count);
            if (i >= stages.Count)
                continue;
            var state =
                next < 0 || i < next ? LicenseStageListItem.Stage.Clear
                : i == next ? LicenseStageListItem.Stage.Next
                : LicenseStageListItem.Stage.Locked;
            m_Stages[i].SetData(stages[i], m_Data.StageIcon, i + 1, state);
            if (isHeld)
                m_Stages[i].AllClear();
        }
    }

    /// <summary>Shows the reward of the last flight.</summary>
    void SetRewardItem()
    {
        var reward = PLAY_DATA
            .ins.dataReward.Preview(Stages.LastOrDefault()?.First_RewardGroupId ?? "")
            .FirstOrDefault();
        m_RewardItem.SetActive(reward is not null);
        m_TxtRewardName.Value = reward is null ? "" : UILobbyItemIcon.NameOf(reward.Type, reward.RecordID);
        if (reward is not null)
            m_RewardItem.SetData(reward);
        var paint = reward?.Type == RewardType.Ship ? PaintOf(Utility.ToId(reward.RecordID)) : null;
        m_LoaderMark.SetActive(paint is null);
        imgShip.SetActive(paint is not null);
        if (paint is null)
            return;
        // The picture is square, so that the whole ship is visible.
        imgShip.Rect.Width = imgShip.Rect.Height = ShipRoom - Stages.Count * StageRoom;
        imgShip.LoadDecal(paint);
    }

    /// <summary>The first paint of a ship; null if the tables have none.</summary>
    static SHIP_DECAL_DATA? PaintOf(int ship)
    {
        var data = PLAY_DATA.ins;
        return
            data.dataShip.dic.TryGetValue(ship, out var row)
            && data.dataShipDecal.dicGroup.GetValueOrDefault(row.ShipGroupId) is [var first, ..]
            ? data.dataShipDecal.dic.GetValueOrDefault(first)
            : null;
    }

    void ClickBattleStart(LicenseStageListItem cell)
    {
        if (cell.State == LicenseStageListItem.Stage.Locked)
            LobbyManager.ins.uiTooltip.Refuse(Utility.Fill(Text.Strings("SM_License_Unlock"), cell.stageNum - 1));
        else if (
            cell.State == LicenseStageListItem.Stage.Next
            && UILobbyMaxValue.CheckInven(UILobbyCharge.MoveInventory, Here)
            && UILobbyMaxValue.CheckMaxPlay(Start)
        )
            Start();

        void Start()
        {
            if (m_Data is { SideType: SideType.LightSide, EraType: Eras.Classic })
                AttributionManger.Instance.SendData(AttributionManger.Enter_License);
            LobbyManager.ins.uiTop.GoOn(() =>
                LobbyManager.ins.Find<UILobbyShipSelect>()!.Show(new LicenceSortie(cell.Data!))
            );
        }
    }

    IEnumerator<Wait> ShowAcquiredPopup()
    {
        // If the lobby closes meanwhile, it can't be found any more at the end.
        var top = LobbyManager.ins.uiTop;
        try
        {
            InputLock.Hold(this);
            top.ChangeBottom(false);
            objAcquiredFX.SetActive(true);
            yield return Wait.Seconds(AcquiredSeconds);
        }
        finally
        {
            InputLock.Release(this);
            top.ChangeBottom(true);
            objAcquiredFX.SetActive(false);
        }
        uiLicenseAcquiredPopup.Show(
            m_Data!,
            () => LobbyManager.ins.uiTop.Arrive(() => LobbyManager.ins.Find<UILobbyLicenseSelect>()!.Show())
        );
    }
}

/// <summary>A flight for a licence.</summary>
public sealed class LicenseStageListItem : Component
{
    public enum Stage
    {
        /// <summary>The flight is done.</summary>
        Clear,

        /// <summary>The player can fly now.</summary>
        Next,

        /// <summary>An earlier flight comes first.</summary>
        Locked,
    }

    public Image m_ImgBg;
    public Node m_objEdge;

    /// <summary>The circle with the mark or the lock.</summary>
    public Node badge;

    /// <summary>The icon of the licence: faint until the flight is done, hidden while it is locked.</summary>
    public Image objMark;
    public Node m_ObjLock;
    public Text m_TxtTitle;
    public Text m_TxtDesc;

    /// <summary>Shown while the flight still has a reward.</summary>
    public Node m_ObjItem;
    public Node objUnlock;
    public Node objAcquiredFX;

    [NotCopied]
    public Action<LicenseStageListItem>? m_OnClickStage;

    public LICENSE_STAGE_DATA? Data { get; private set; }

    /// <summary>The number of the flight, from 1.</summary>
    public int stageNum { get; private set; }
    public Stage State { get; private set; }

    /// <param name="mark">The icon of the licence.</param>
    /// <param name="number">The number of the flight, from 1.</param>
    public void SetData(LICENSE_STAGE_DATA stage, string mark, int number, Stage state)
    {
        Data = stage;
        stageNum = number;
        State = state;
        bool isClear = state == Stage.Clear,
            isNext = state == Stage.Next,
            isLocked = state == Stage.Locked;
        Tween.Cancel(m_ImgBg.Node);
        m_ImgBg.Alpha = isClear ? ClearAlpha : 1;
        m_objEdge.SetActive(isNext);
        badge.SetActive(true);
        objMark.SetActive(!isLocked);
        objMark.SpriteName = mark;
        objMark.Alpha = isClear ? 1 : MarkAlpha;
        m_ObjLock.SetActive(isLocked);
        m_TxtTitle.Value = $"{number:D2}";
        m_TxtTitle.Color = Color.Named(isLocked ? "dim" : "paper");
        m_TxtDesc.Value = isLocked
            ? ""
            : Utility.GetString(stage.StringId, PLAY_DATA.ins.strLicenseStage, isName: true);
        m_ObjItem.SetActive(!isClear);
        objUnlock.SetActive(isNext);
        objAcquiredFX.SetActive(isClear);
    }

    /// <summary>Lets the ground of the flight fade out, then takes its mark away, because the licence has been earned.</summary>
    public void AllClear()
    {
        m_ImgBg.Alpha = 1;
        Tween.Alpha(m_ImgBg, 0, FadeSeconds, done: () => badge.SetActive(false));
    }

    public void OnClickStage() => m_OnClickStage?.Invoke(this);

    // The icon of the licence until the flight is done.
    const float MarkAlpha = 0.4f;

    // The ground of a flight that is done.
    const float ClearAlpha = 0.5f;
    const float FadeSeconds = 1;
}
