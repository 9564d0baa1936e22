using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Tells what a clear or a new level has opened, one after the other: parts of the campaign, stories, and a licence to fly for.
/// </summary>
[SceneSingleton]
public sealed class UIStageOpenPopup : UIPopupBase
{
    /// <summary>Shown for all things that have opened, but not for a licence.</summary>
    public Node objStageOpen;

    /// <summary>Shown for a part of the campaign, or a story.</summary>
    public Node StageGroupOpen;
    public Image imgSide;
    public Image imgIconSG;
    public Text txtMission;
    public Text txtExplainSG;

    /// <summary>Shown for anything else that has opened.</summary>
    public Node EtcOpen;
    public Image imgIconEtc;
    public Text txtExplainEtc;

    /// <summary>Shown for a licence that the player can fly for now.</summary>
    public Node objLicenseUnLock;
    public Image imgSideMark;
    public Image imgEraMark;
    public Text txtEx;
    public Text txtUnlocks;

    /// <summary>Called once, when the player has seen all.</summary>
    public Action? fncOK;

    /// <summary>Leads the player to a licence.</summary>
    public Action<LICENSE_DATA>? fncGo;

    /// <summary>Whether there is something to tell: <see cref="Show"/> does it.</summary>
    public bool show_reservation { get; private set; }

    /// <summary>Notes what has been waiting for a level that the account has just reached.</summary>
    public void CheckShow_afterLvUp(int preLv) =>
        Note(row => ChapterOf(row) is { Stage.UnlockStage: 0, Group: var chapter } && chapter.UnlockAccountLv > preLv);

    /// <summary>Notes what has been waiting for the stage that was just cleared for the first time.</summary>
    public void CheckShow_afterClearStage()
    {
        int cleared = PLAY_DATA.ins.STAGE_ID;
        Note(row => WaitsFor(row, cleared));
        CheckLicenseUnLock();
    }

    public override void Show()
    {
        if (!showList.TryPeek(out var row))
            return;
        show_reservation = false;
        Open(isLicence: false);
        SoundManager.Instance.UIPlaySound(SoundManager.NoticeSound);
        string text = Utility.GetString(row.StringId, PLAY_DATA.ins.strUnlockContents);
        var sprites = UIModelThumbs.Current;
        var icon = sprites?.GetUIPlayLobbySprite(row.Icon, IconOfOthers);
        var flights = FlightsOf(row);
        StageGroupOpen.SetActive(flights is not null);
        EtcOpen.SetActive(flights is null);
        if (flights is not var (name, era, side))
        {
            txtExplainEtc.Value = text;
            imgIconEtc.Sprite = icon;
            return;
        }
        txtExplainSG.Value = text;
        imgIconSG.Sprite = icon;
        txtMission.Value = name;
        imgSide.Sprite = sprites?.GetSpriteSideMark(era, side);
    }

    /// <summary>Offers the licence that asks for the stage that was just cleared, if there is one.</summary>
    public void LicenseShow()
    {
        if (dataLicense is not { } licence)
            return;
        Open(isLicence: true);
        var data = PLAY_DATA.ins;
        var mark = UIModelThumbs.Current?.GetSpriteSideMark(licence.EraType, licence.SideType);
        imgSideMark.Sprite = Sprite.Find(licence.Icon) ?? mark;
        imgEraMark.Sprite = mark;
        txtEx.Value = Utility.Fill(Text.Strings(PLAY_DATA.SM_Licence_MoveText), licence.Name);
        txtUnlocks.Value = string.Join(
            '\n',
            data.dataUnlockContents.Of(licence)
                .Select(it => Utility.GetString(it.StringId, data.strUnlockContents))
                .Where(static it => it.Length > 0)
        );
    }

    public override void Hide()
    {
        if (!IsOpen)
            return;
        base.Hide();
        if (objLicenseUnLock.IsActive)
        {
            // A licence is offered alone, so nothing follows it.
            dataLicense = null;
            return;
        }
        showList.Dequeue();
        if (showList.Count > 0)
        {
            Show();
            return;
        }
        Once.Call(ref fncOK);
    }

    public void ClickGo()
    {
        if (!IsOpen || dataLicense is not { } licence)
            return;
        Hide();
        fncGo?.Invoke(licence);
    }

    const string IconOfOthers = "icon_lobby_achievements";

    /// <summary>The things that are still to be told; the first one is on screen.</summary>
    readonly Queue<UNLOCK_CONTENTS_DATA> showList = [];

    /// <summary>The licence that the last clear offers; null if there is none.</summary>
    LICENSE_DATA? dataLicense;

    void Open(bool isLicence)
    {
        objStageOpen.SetActive(!isLicence);
        objLicenseUnLock.SetActive(isLicence);
        base.Show();
    }

    // A clear may also bring a new level, so a part that is noted already isn't added again.
    void Note(Func<UNLOCK_CONTENTS_DATA, bool> isNew)
    {
        var rows = PLAY_DATA.ins.dataUnlockContents;
        foreach (var row in rows.list_stgOpen.Concat(rows.list_epicStgOpen))
            if (row.Is_View && isNew(row) && IsMet(row) && !showList.Contains(row))
            {
                showList.Enqueue(row);
                show_reservation = true;
            }
    }

    /// <summary>Whether a part of the campaign or a story opens with the clear of a stage.</summary>
    static bool WaitsFor(UNLOCK_CONTENTS_DATA row, int stage)
    {
        if (StoryOf(row)?.Stage.UnlockStage == stage && PLAY_DATA.ins.ContentsOpen(UNLOCK_CONTENTS.Epic))
            return true;
        if (ChapterOf(row) is not { } chapter)
            return false;
        if (chapter.Stage.UnlockStage != 0)
            return chapter.Stage.UnlockStage == stage;
        return chapter.Group.UnlockCode == STAGE_GROUP_DATA_LIST.CAMPAIGN_UNLOCK_CODE.StageClear
            && chapter.Group.UnlockValue == $"{stage}";
    }

    void CheckLicenseUnLock()
    {
        var data = PLAY_DATA.ins;
        bool hasAll = NetworkManager.ins.userData.LicenseList.Count >= data.dataLicenseData.list.Count;
        dataLicense = hasAll
            ? null
            : data.dataLicenseData.GetData(data.PLAY_SIDE, $"{data.STAGE_ID}", UNLOCK_CONTENS_CODE.StageClear);
    }

    /// <summary>The part of the campaign or the story that a row opens; null for anything else.</summary>
    static (string Name, int Era, SideType Side)? FlightsOf(UNLOCK_CONTENTS_DATA row)
    {
        if (row.Contents != UNLOCK_CONTENTS.StageGroupOpen)
            return null;
        if (ChapterOf(row)?.Group is { } chapter)
            return (chapter.LevelName, chapter.EraType, chapter.SideType);
        if (StoryOf(row)?.Group is { } story)
            return (story.Name, story.EraType, story.Side_Type);
        return null;
    }

    static (STAGE_DATA Stage, STAGE_GROUP_DATA Group)? ChapterOf(UNLOCK_CONTENTS_DATA row) =>
        PLAY_DATA.ins.dataStage.dic.TryGetValue(row.GetValue(UNLOCK_CONTENS_CODE.StageOpen), out var stage)
        && PLAY_DATA.ins.dataStageGroup.m_GroupDic.TryGetValue(stage.StageGroupID, out var group)
            ? (stage, group)
            : null;

    static (EPIC_STAGE_DATA Stage, EPIC_STAGE_GROUP_DATA Group)? StoryOf(UNLOCK_CONTENTS_DATA row) =>
        PLAY_DATA.ins.dataEpicStage.dic.TryGetValue(row.GetValue(UNLOCK_CONTENS_CODE.EpicStageOpen), out var stage)
        && PLAY_DATA.ins.dataEpicGroup.dic.TryGetValue(stage.StageGroupID, out var group)
            ? (stage, group)
            : null;

    // A stage in the middle of a chapter has no conditions but the stage before it.
    static bool IsMet(UNLOCK_CONTENTS_DATA row) =>
        ChapterOf(row) is not { Stage.UnlockStage: 0, Group: var group }
        || Utility.IsUnLockContent(group.UnlockCode, group.UnlockValue, group.UnlockAccountLv);
}
