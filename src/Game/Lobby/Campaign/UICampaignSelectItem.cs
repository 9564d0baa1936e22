using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The card of a campaign, with five of its stages around the player's next one.</summary>
public sealed class UICampaignSelectItem : Component, IUnlockedCard
{
    public Rect rectLayout;
    public Rect rectTitle;
    public Rect rectLock;
    public Image imgChapter;
    public Node objWay;
    public WayLine[] ways = [];
    public CampaignPlace[] places = [];

    /// <summary>The sign of the campaign's era and side.</summary>
    public Image imgTitle;
    public Text txtTitle;
    public Text txtDesc;
    public Node objSubMissionCount;
    public Text txtSubMissionCount;
    public Text txtSubMissionMax;

    /// <summary>The level at which the player flies the campaign. Hidden for the first one.</summary>
    public Node objLevel;
    public Text txtLevel;
    public Node btnLockPlane;

    /// <summary>In the middle of the chosen card, small and at the visible edge of the next one.</summary>
    public Image imgLock;
    public Animator m_UnLockAni;
    public Node unLockObject;

    /// <summary>The id of the chapter whose stages are shown; 0 for none.</summary>
    public int Group => sataGroupData?.StageGroupID ?? 0;

    public bool IsOpen { get; private set; }

    /// <summary>Whether the campaign has been unlocked and the player hasn't seen that yet.</summary>
    public bool IsNew { get; private set; }

    public void Show(CAMPAIGN_DATA data, SideType sideType)
    {
        campainData = data;
        side = sideType;
        unLockObject.SetActive(false);
        imgChapter.SpriteName = side == SideType.DarkSide ? data.Image_Dark : data.Image_Light;
        imgTitle.Sprite = UIModelThumbs.Current?.GetPlayLobbySpriteClassMark(data.CampaignID, side);
        txtTitle.Value = Utility.GetString(data.StringId, PLAY_DATA.ins.strCampaign, isName: true);
        var groups = PLAY_DATA
            .ins.dataStageGroup.m_Dic.GetValueOrDefault(data.CampaignID, [])
            .FindAll(it => it.SideType == side);
        sataGroupData = groups.Find(static it => it.LevelType == Difficulty.Normal);
        ShowStars(groups);
        int level = UILobbyStage.GetNowLod(data.CampaignID, side);
        objLevel.SetActive(level > Difficulty.Normal);
        txtLevel.Value = Utility.GetLodAbbreviationName(level);
        txtLevel.Color = Utility.GetLodColor(level);
        IsOpen = StagesOf(Group) is [var first, ..] && Utility.IsUnLockStage(first.Id);
        IsNew = IsOpen && sataGroupData!.UnlockCode != STAGE_GROUP_DATA_LIST.CAMPAIGN_UNLOCK_CODE.None && !WasSeen;
        SetOpen(IsOpen && !IsNew);
        ShowWay();
    }

    void ICarouselCard.SetAway(float away)
    {
        float scale = 1 - away * SmallerAside;
        foreach (var it in (ReadOnlySpan<Rect>)[rectLayout, rectTitle, rectLock])
            it.Node.LocalScale = new(scale, scale, 1);
        imgLock.Rect.Anchored = new(-LockAside * away, 0);
        imgLock.Node.LocalScale = new(1 - away * LockSmallerAside);
    }

    /// <summary>Plays the unlocking of the campaign.</summary>
    /// <returns>The length of the animation in seconds.</returns>
    public float StartUnLockAnimation()
    {
        IsNew = false;
        Preferences.Set(SeenKey, campainData.CampaignID);
        unLockObject.SetActive(true);
        float seconds = m_UnLockAni.LengthOf("UnLock");
        After(seconds * IUnlockedCard.OpensAt, () => SetOpen(true));
        After(seconds, () => unLockObject.SetActive(false));
        return seconds;
    }

    /// <summary>Opens the campaign at the player's last stage.</summary>
    public void ClickCampaign()
    {
        if (LobbyManager.ins.Find<UILobbyStage>() is not { } screen)
            return;
        int stage = PLAY_DATA.ins.CUR_END_STAGE_ID.GetValueOrDefault((campainData.CampaignID, side), -1);
        LobbyManager.ins.uiTop.Arrive(() =>
        {
            if (stage > 0)
                screen.ShowStageSelect(stage);
            else
                screen.ShowStage(campainData.CampaignID, side);
        });
    }

    /// <summary>Tells how to unlock the campaign.</summary>
    public void ClickLockPlane()
    {
        if (sataGroupData is not null)
            LobbyManager.ins.uiTooltip.Refuse(PLAY_DATA.WhyClosed(HowItOpens));
    }

    const float OpenAlpha = 0.9f;
    const float ClosedAlpha = 0.3f;

    // What a card beside the chosen one, and its lock, lose of their size.
    const float SmallerAside = 0.1f;
    const float LockSmallerAside = 0.67f;

    // How far the lock moves to the visible edge of such a card, in canvas units.
    const float LockAside = 265;
    const int StarsOfStage = 3;

    // The number of cleared stages before the player's next one.
    const int StagesBefore = 3;

    CAMPAIGN_DATA campainData;
    SideType side;
    STAGE_GROUP_DATA? sataGroupData;

    string HowItOpens => Utility.GetString(Group, PLAY_DATA.ins.strStageGroup);

    string SeenKey => $"{NetworkManager.ins.userData._id}_{side}_CampaignEffectView_{campainData.CampaignID}";

    /// <summary>
    /// Whether the player has seen that the campaign is unlocked. A flight there counts as well, even from another device.
    /// </summary>
    bool WasSeen => Preferences.Has(SeenKey) || StateOf(Group)?.TotalClear > 0;

    static List<STAGE_DATA> StagesOf(int group) => PLAY_DATA.ins.dataStage.dicGroup.GetValueOrDefault(group, []);

    /// <summary>The player's state in a chapter; null before the first flight.</summary>
    static P_StageGroupStateData? StateOf(int group) =>
        NetworkManager.ins.userData.StageGroupStateList.GetValueOrDefault($"{group}");

    /// <summary>Shows the stars of all levels of the campaign, and how many there are.</summary>
    void ShowStars(List<STAGE_GROUP_DATA> groups)
    {
        // Levels for which the player's account level is too low don't count yet.
        var near = groups.FindAll(static it => it.UnlockAccountLv <= NetworkManager.ins.userData.Level);
        txtSubMissionCount.Value = $"{near.Sum(static it => StateOf(it.StageGroupID)?.TotalStar ?? 0)}";
        txtSubMissionMax.Value = $"/{near.Sum(static it => StarsOfStage * StagesOf(it.StageGroupID).Count)}";
    }

    void SetOpen(bool isOpen)
    {
        imgChapter.Color = Color.White.WithAlpha(isOpen ? OpenAlpha : ClosedAlpha);
        objWay.SetActive(isOpen);
        txtDesc.Value = isOpen ? Utility.GetString(campainData.StringId, PLAY_DATA.ins.strCampaign) : HowItOpens;
        objSubMissionCount.SetActive(isOpen);
        btnLockPlane.SetActive(!isOpen);
    }

    /// <summary>Shows a stage in each place: some before the player's next one, and those after it.</summary>
    internal void ShowWay()
    {
        var stages = StagesOf(Group);
        int next = Math.Max(0, stages.FindLastIndex(static it => Utility.IsUnLockStage(it.Id))),
            begin = Math.Clamp(next - StagesBefore, 0, Math.Max(0, stages.Count - places.Length));
        for (int i = 0; i < places.Length; i++)
        {
            var stage = stages.ElementAtOrDefault(begin + i);
            places[i].SetData(stage, isNext: begin + i == next);
            if (i > 0)
            {
                ways[i - 1].SetActive(stage is not null);
                ways[i - 1].IsLit = begin + i <= next;
            }
        }
    }
}

/// <summary>A stage on the card of its campaign.</summary>
public sealed class CampaignPlace : Component
{
    public StageWorld world;
    public Node ring;
    public Text txtName;
    public Stars uiStars;

    public void SetData(STAGE_DATA? stage, bool isNext)
    {
        Node.SetActive(stage is not null);
        if (stage is null)
            return;
        bool isOpen = Utility.IsUnLockStage(stage.Id);
        world.SetData(stage.BGIcon, isOpen);
        ring.SetActive(isNext);
        txtName.Value = Utility.GetString(stage.StringId, PLAY_DATA.ins.strStage, isName: true);
        txtName.Color = Color.Named(isOpen ? "paper" : "dim");
        uiStars.SetActive(isOpen);
        uiStars.Count =
            PLAY_DATA
                .ins.m_StageGroupData.GetValueOrDefault(stage.StageGroupID)
                ?.StageList.GetValueOrDefault($"{stage.Id}")
                ?.MissionList.Count(static it => it)
            ?? 0;
    }
}
