using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game;

/// <summary>A place to which a shortcut leads, in a list.</summary>
/// <param name="m_CurStagevalue">For stages, the stage that the player has reached on that side.</param>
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
            RaderCode.MileageShopMove => !UILobbyLuckyShop.HasFor(Id),
            _ => false,
        };

    /// <summary>Whether the row is only a heading for the places below it.</summary>
    public bool IsHeading => m_RaderCode == Heading;

    /// <summary>The type of the heading for battles like this one; none for other places.</summary>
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
            // If the place has no name of its own, only the name of its type is left.
            .Trim(' ', ':');

    /// <summary>All places of a shortcut. One that opens a screen at once has a single place.</summary>
    public static IEnumerable<UIRaderListData> Of(RADER_DATA? row) =>
        row?.RaderType switch
        {
            RADER_DATA.Jumps when row.RaderCode[0] == RaderCode.StageMove => Of(
                RaderCode.StageMove,
                FurthestOf(row.RaderValue[0])
            ),
            RADER_DATA.Jumps => Of(row.RaderCode[0], row.RaderValue[0]),
            RADER_DATA.ShowsPlaces => row.RaderCode.Zip(row.RaderValue, Of).SelectMany(static it => it),
            _ => [],
        };

    /// <summary>The places of a value; each of several stages is its own place.</summary>
    public static IEnumerable<UIRaderListData> Of(RaderCode code, string value)
    {
        if (code == RaderCode.None)
            yield break;
        if (code != RaderCode.StageMove)
        {
            yield return new(code, value);
            yield break;
        }
        // 0 stands for the stage that the player has reached.
        foreach (string id in value is "0" ? [$"{Utility.GetCurStage()}"] : value.Split('_'))
            if (StageOf(id) is { } stage)
                yield return new(code, id, $"{Utility.GetCurStage(GroupOf(stage)?.SideType ?? SideType.Max)}");
    }

    static PLAY_DATA Data => PLAY_DATA.ins;

    int Id => Utility.ToId(m_Radervalue);

    STAGE_DATA? Stage => StageOf(m_Radervalue);

    EPIC_STAGE_GROUP_DATA? Story => Data.dataEpicGroup.dic.GetValueOrDefault(Id);

    DAILY_BATTLE_GROUP_DATA? DailyBattle => Data.dataDailyBattleGroup.dic.GetValueOrDefault(Id);

    (BATTLE_RECORD_STAGE_DATA Stage, BATTLE_RECORD_TAB_DATA Tab)? Record => UILobbyBattleRecordStage.Find(Id);

    /// <summary>The last unlocked one of several stages; the first one if all are locked.</summary>
    static string FurthestOf(string stages) =>
        PLAY_DATA.FurthestStage(stages, "") is { Length: > 0 } open ? open : stages.Split('_')[0];

    static STAGE_DATA? StageOf(string id) => Data.dataStage.dic.GetValueOrDefault(Utility.ToId(id));

    static STAGE_GROUP_DATA? GroupOf(STAGE_DATA stage) =>
        Data.dataStageGroup.m_GroupDic.GetValueOrDefault(stage.StageGroupID);

    /// <summary>
    /// The texts that fill the gaps in the name of the type. For stages these are side, name, difficulty and number; those of the
    /// campaign have no name.
    /// </summary>
    string[] Words()
    {
        switch (m_RaderCode)
        {
            case RaderCode.StageMove or RaderCode.Campaign_List when Stage is { } stage && GroupOf(stage) is { } group:
                int place = Data.dataStage.dicGroup[group.StageGroupID].IndexOf(stage) + 1;
                string side = Utility.GetSideText(group.SideType, group.EraType, is_check_setting: true);
                return [side, "", group.LevelName, $"{place:D2}"];
            case RaderCode.EpicStageGroupMove when Story is { } story:
                return [story.Name];
            case RaderCode.BattleRecordMove_List when Record is var (stage, tab):
                return
                [
                    Utility.GetSideText(tab.sideType, era: 0, is_check_setting: true),
                    tab.Name,
                    Utility.GetLodName(stage.LevelType),
                    $"{stage.StageOder:D2}",
                ];
            case RaderCode.DailyBattleMove_List when DailyBattle is { } daily:
                return [Utility.GetSideText(daily.Side, era: 0, is_check_setting: true), daily.Name];
            case RaderCode.LicenseMove when Data.dataLicenseData.dic.GetValueOrDefault(Id) is { } licence:
                return [licence.Name];
            // Empty texts take the gaps out of the name.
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

    /// <summary>Whether the story is unlocked, which a stage of the campaign does.</summary>
    bool IsStoryOpen() =>
        Data.dataEpicStage.dic.Values.FirstOrDefault(it => it.StageGroupID == Id && it.LevelType == Difficulty.Normal)
            is { } first
        && Data.m_ClearStage.Contains(first.UnlockStage);

    /// <summary>
    /// Whether the operation is unlocked: by a stage of the campaign, once operations of its kind are unlocked.
    /// </summary>
    bool IsRecordOpen() =>
        Record is var (stage, tab)
        && BATTLE_RECORD_TAB_DATA_LIST.IsOpen(tab)
        && Data.ContentsOpen(
            tab.sideType == SideType.LightSide ? UNLOCK_CONTENTS.BattleRecordLight : UNLOCK_CONTENTS.BattleRecordDark
        )
        && Utility.IsClearStage(stage.UnlockStage);

    bool IsDailyBattleOpen() => DailyBattle is { } daily && UILobbyDailyBattle.WhyClosed(daily).Length == 0;
}
