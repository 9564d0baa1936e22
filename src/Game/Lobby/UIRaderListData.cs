using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game;

/// <summary>A place that a shortcut leads to, as a list shows it.</summary>
/// <param name="m_CurStagevalue">For stages: the one that the player has come to on that side.</param>
public sealed record UIRaderListData(RaderCode m_RaderCode, string m_Radervalue, string m_CurStagevalue = "")
{
    public bool m_IsLock =>
        !Data.ContentsOpen(m_RaderCode, m_Radervalue)
        || m_RaderCode switch
        {
            RaderCode.StageMove or RaderCode.Campaign_List => !IsStageOpen(),
            RaderCode.EpicStageGroupMove => !IsStoryOpen(),
            RaderCode.BattleRecordMove_List => !IsRecordOpen(),
            RaderCode.DailyBattleMove_List => !IsDailyBattleOpen(),
            _ => false,
        };

    /// <summary>It names what the places below it belong to, or keeps room beside them, and leads nowhere itself.</summary>
    public bool IsHeading => m_RaderCode == Heading && !IsWay;

    /// <summary>It leads there, even where others of its kind are headings.</summary>
    public bool IsWay { get; init; }

    /// <summary>What heads the battles of its kind; none for a place of its own.</summary>
    public RaderCode Heading =>
        m_RaderCode switch
        {
            RaderCode.CampaignMove or RaderCode.Campaign_List => RaderCode.CampaignMove,
            RaderCode.BattleRecordMove or RaderCode.BattleRecordMove_List => RaderCode.BattleRecordMove,
            RaderCode.DailyBattleMove or RaderCode.DailyBattleMove_List => RaderCode.DailyBattleMove,
            _ => RaderCode.None,
        };

    public string Name =>
        Utility
            .Fill(Data.strRaderType.strdic.GetValueOrDefault($"{m_RaderCode}")?.Value, [.. Words()])
            // Where a place has no name of its own, the kind is enough.
            .Trim(' ', ':');

    /// <summary>All places of a shortcut; one that jumps has a single one.</summary>
    public static IEnumerable<UIRaderListData> Of(RADER_DATA? row) =>
        row?.RaderType switch
        {
            RADER_DATA.Jumps when row.RaderCode[0] == RaderCode.StageMove => Of(
                RaderCode.StageMove,
                FurthestOf(row.RaderValue[0])
            ),
            RADER_DATA.Jumps => Of(row.RaderCode[0], row.RaderValue[0]),
            RADER_DATA.ShowsPlaces => row
                .RaderCode.Zip(row.RaderValue, Of)
                .SelectMany(static it => it)
                .Select(static it => it with { IsWay = true }),
            _ => [],
        };

    /// <summary>Several stages in one value are a place each.</summary>
    public static IEnumerable<UIRaderListData> Of(RaderCode code, string value)
    {
        if (code == RaderCode.None)
            yield break;
        if (code != RaderCode.StageMove)
        {
            yield return new(code, value);
            yield break;
        }
        // 0 is where the player stands.
        foreach (string id in value is "0" ? [$"{Utility.GetCurStage()}"] : value.Split('_'))
            if (StageOf(id) is { } stage)
                yield return new(code, id, $"{Utility.GetCurStage(GroupOf(stage)?.SideType ?? SideType.Max)}");
    }

    static PLAY_DATA Data => PLAY_DATA.ins;

    int Id => Utility.ToId(m_Radervalue);

    STAGE_DATA? Stage => StageOf(m_Radervalue);

    EPIC_STAGE_GROUP_DATA? Story => Data.dataEpicGroup.dic.GetValueOrDefault(Id);

    DAILY_BATTLE_GROUP_DATA? DailyBattle => Data.dataDailyBattleGroup.dic.GetValueOrDefault(Id);

    (BATTLE_RECORD_STAGE_DATA Stage, BATTLE_RECORD_TAB_DATA Tab)? Record =>
        Data.dataBattleRecrodStage.dic.TryGetValue(Id, out var stage)
        && Data.dataBattleRecrodGroup.m_GroupDic.TryGetValue(stage.StageGroupID, out var group)
        && Data.dataBattleRecordTab.m_Dic.TryGetValue(group.TabId, out var tab)
            ? (stage, tab)
            : null;

    static string FurthestOf(string stages) =>
        PLAY_DATA.FurthestStage(stages, "") is { Length: > 0 } open ? open : stages.Split('_')[0];

    static STAGE_DATA? StageOf(string id) => Data.dataStage.dic.GetValueOrDefault(Utility.ToId(id));

    static STAGE_GROUP_DATA? GroupOf(STAGE_DATA stage) =>
        Data.dataStageGroup.m_GroupDic.GetValueOrDefault(stage.StageGroupID);

    /// <summary>What the name of its kind leaves open.</summary>
    string[] Words()
    {
        switch (m_RaderCode)
        {
            case RaderCode.StageMove or RaderCode.Campaign_List when Stage is { } stage && GroupOf(stage) is { } group:
                int place = Data.dataStage.dicGroup[group.StageGroupID].IndexOf(stage) + 1;
                string side = Utility.GetSideText(group.SideType, group.CampaignID - 1, true);
                return [side, "", group.LevelName, $"{place:D2}"];
            case RaderCode.EpicStageGroupMove when Story is { } story:
                return [Utility.GetString(story.StringID, Data.strEpicStageGroup, isName: true)];
            case RaderCode.BattleRecordMove_List when Record is var (stage, tab):
                return
                [
                    Utility.GetSideText(tab.sideType, 0, true),
                    Utility.GetString(tab.StringId, Data.strBattleRecordTab, isName: true),
                    Utility.GetLodName(stage.LevelType),
                    $"{stage.StageOder:D2}",
                ];
            case RaderCode.DailyBattleMove_List when DailyBattle is { } daily:
                return
                [
                    Utility.GetSideText(daily.Side, 0, true),
                    Utility.GetString(daily.StringId, Data.strDailyBattleGroup, isName: true),
                ];
            case RaderCode.LicenseMove when Data.dataLicenseData.dic.GetValueOrDefault(Id) is { } licence:
                return [Utility.GetString(licence.String, Data.strLicense, isName: true)];
            default:
                return ["", "", "", ""];
        }
    }

    bool IsStageOpen() =>
        Data.ContentsOpen(UNLOCK_CONTENTS.Campaign)
        && Stage is { } stage
        && GroupOf(stage) is { } group
        && Utility.IsUnLockContent(group.UnlockCode, group.UnlockValue, group.UnlockAccountLv)
        && (Utility.IsUnLockStage(stage.Id) || m_Radervalue == m_CurStagevalue);

    /// <summary>A story opens with a stage of the campaign.</summary>
    bool IsStoryOpen() =>
        Data.dataEpicStage.dic.Values.FirstOrDefault(it => it.StageGroupID == Id && it.LevelType == 1) is { } first
        && Data.m_ClearStage.Contains(first.UnlockStage);

    /// <summary>A battle on record opens with a stage of the campaign, once the player has come to its kind.</summary>
    bool IsRecordOpen() =>
        Record is var (stage, tab)
        && BATTLE_RECORD_TAB_DATA_LIST.IsOpen(tab)
        && Data.ContentsOpen(
            tab.sideType == SideType.LightSide ? UNLOCK_CONTENTS.BattleRecordLight : UNLOCK_CONTENTS.BattleRecordDark
        )
        && Utility.IsClearStage(stage.UnlockStage);

    bool IsDailyBattleOpen() => DailyBattle is { } daily && UILobbyDailyBattle.WhyClosed(daily).Length == 0;
}
