using Vimra.Engine;
using static Vimra.Game.GAME_RECORD_DATA_LIST;

namespace Vimra.Game;

// The part of the page that lists the player's records: some for each side, others for both together. The table names them.
public sealed partial class UILobbyMyInfo
{
    /// <summary>The line from which those with a record for each side are copied.</summary>
    public UIAccountInfoText AccountSideInfoValue;
    public Rect rectSideInfoValue;

    /// <summary>The line from which those with a single record are copied.</summary>
    public UIAccountInfoText AccountInfoValue;
    public Rect rectInfoValue;

    /// <summary>Shown for a record that the player hasn't set yet.</summary>
    const string STR_MINUS = "-";

    // The height of a line, in canvas units.
    const float LineHeight = 56;

    // The group in the table of the records that are for both sides together.
    const int ForBothSides = 0;

    // The lines with their records. A single record for both sides is in the place of Solace's.
    readonly List<(UIAccountInfoText Line, GAME_RECORD_DATA? Light, GAME_RECORD_DATA? Dark)> records = [];

    void BuildRecords()
    {
        // The records of any other group share a line.
        var groups = PLAY_DATA.ins.dataGameRecord.dic.Values.ToLookup(static it => it.RecordGroup);
        foreach (var group in groups.Where(static it => it.Key != ForBothSides))
        {
            var line = AddLine(AccountSideInfoValue, group.First());
            records.Add((line, Of(group, SideType.LightSide), Of(group, SideType.DarkSide)));
        }
        rectSideInfoValue.Height = LineHeight * records.Count;
        foreach (var record in groups[ForBothSides])
            records.Add((AddLine(AccountInfoValue, record), record, null));
        rectInfoValue.Height = LineHeight * groups[ForBothSides].Count();
        AccountSideInfoValue.SetActive(false);
        AccountInfoValue.SetActive(false);
    }

    static GAME_RECORD_DATA? Of(IEnumerable<GAME_RECORD_DATA> group, SideType side) =>
        group.FirstOrDefault(it => it.RecordSideType == side);

    static UIAccountInfoText AddLine(UIAccountInfoText template, GAME_RECORD_DATA record)
    {
        var line = Node.Copy(template, template.Node.Parent);
        line.SetActive(true);
        line.m_TxtDesc.Value = Utility.GetString(record.StringId, PLAY_DATA.ins.strGameRecord, isName: true);
        return line;
    }

    void UpdateData()
    {
        if (!IsOpen)
            return;
        foreach (var (line, light, dark) in records)
        {
            line.m_TxtLightValue.Value = SetLabel(light);
            line.m_TxtDarkValue.Value = SetLabel(dark);
        }
    }

    /// <summary>The text of a record's value. Nothing is changed, whatever the name says.</summary>
    string SetLabel(GAME_RECORD_DATA? record)
    {
        if (record is null)
            return STR_MINUS;
        if (!PLAY_DATA.ins.strGameRecord.dic.TryGetValue(record.StringId, out var words))
            return "";
        string text = ValuesOf(record.RecordCode) is { } values ? Utility.Fill(words.Value, values) : "";
        return text is "" or "0" ? STR_MINUS : text;
    }

    /// <summary>The values for the record's text; null if there is nothing to show.</summary>
    object[]? ValuesOf(RECORD_CODE code) =>
        code switch
        {
            RECORD_CODE.LightStageClearCount => StagesOf(SideType.LightSide),
            RECORD_CODE.DarkStageClearCount => StagesOf(SideType.DarkSide),
            RECORD_CODE.LightStageMissionCount => StarsOf(SideType.LightSide),
            RECORD_CODE.DarkStageMissionCount => StarsOf(SideType.DarkSide),
            RECORD_CODE.LightShipCount => [ShipsOf(SideType.LightSide)],
            RECORD_CODE.DarkShipCount => [ShipsOf(SideType.DarkSide)],
            RECORD_CODE.LightDecalCount => [DecalsOf(SideType.LightSide)],
            RECORD_CODE.DarkDecalCount => [DecalsOf(SideType.DarkSide)],
            RECORD_CODE.LightChallenge_Ranking => Positive(Counted(GameRecord.LightRank)),
            RECORD_CODE.DarkChallenge_Ranking => Positive(Counted(GameRecord.DarkRank)),
            RECORD_CODE.LightChallenge_Point => Positive(userData.ChallengeData.GetBestScore(SideType.LightSide)),
            RECORD_CODE.DarkChallenge_Point => Positive(userData.ChallengeData.GetBestScore(SideType.DarkSide)),
            RECORD_CODE.LightChallenge_League => LeagueOf(SideType.LightSide),
            RECORD_CODE.DarkChallenge_League => LeagueOf(SideType.DarkSide),
            RECORD_CODE.AchievementLv => [AchievementLevel],
            RECORD_CODE.ScoutCount => [Counted(GameRecord.Scouts)],
            RECORD_CODE.DestroyShipCount => [Counted(GameRecord.Destroyed)],
            RECORD_CODE.IngamePlayTime => [Utility.RemainTimeString(TimeSpan.FromSeconds(Counted(GameRecord.Seconds)))],
            RECORD_CODE.ConsumePT => [Counted(GameRecord.Fuel)],
            RECORD_CODE.ConsumeCash => [Counted(GameRecord.Crystals)],
            RECORD_CODE.ConsumeMoney => [Counted(GameRecord.Credits)],
            RECORD_CODE.BoostCardCount => [BoostCards],
            _ => null,
        };

    /// <summary>The value if it is above 0; null otherwise.</summary>
    static object[]? Positive(int value) => value > 0 ? [value] : null;

    /// <summary>A record that the server counts.</summary>
    int Counted(GameRecord record) => userData.GameRecordList.ElementAtOrDefault((int)record);

    int AchievementLevel =>
        userData switch
        {
            P_UserVisitData host => host.AcheivementLevel,
            P_UserData own => own.QuestGroupData.AcheivementLevel,
            _ => 0,
        };

    /// <summary>The number of stages that the player has cleared on a side, and the number of all.</summary>
    object[] StagesOf(SideType side)
    {
        var groups = PLAY_DATA.ins.dataStageGroup.m_GroupDic;
        int cleared = userData
            .StageGroupStateList.Where(it => groups.GetValueOrDefault(Utility.ToId(it.Key))?.SideType == side)
            .Sum(static it => it.Value.TotalClear);
        return [cleared, PLAY_DATA.ins.dataStage.dicSideStageCnt.GetValueOrDefault(side)];
    }

    /// <summary>The number of stars that the player has earned on a side, and the number of all.</summary>
    object[] StarsOf(SideType side) =>
        [
            userData.BoardData.GetScore(BoardType.CampaignMission, side),
            PLAY_DATA.ins.dataStage.dicSideMissionCnt.GetValueOrDefault(side),
        ];

    int ShipsOf(SideType side) => userData.ShipsOf(side).Count();

    int DecalsOf(SideType side) =>
        userData.DecalList.Count(it =>
            PLAY_DATA.ins.dataShipDecal.dic.TryGetValue(Utility.ToId(it), out var decal)
            && PLAY_DATA.ins.dataShip.GetShipDataToGroupID(decal.shipGroupId)?.type_side == side
        );

    object[]? LeagueOf(SideType side)
    {
        if (
            userData.ChallengeData.GetBestScore(side) < 1
            || PLAY_DATA.ins.dataChallengeLeaue.GetData(side, userData.ChallengeData.GetBestData(side).LeagueType)
                is not { } league
        )
            return null;
        // "Solace_Third league": the last part is the name.
        return [Utility.GetString(league.StringId, PLAY_DATA.ins.strChallengeLeague, isName: true).Split('_')[^1]];
    }

    int BoostCards =>
        userData.BoostCardHistory.Count(static it =>
            PLAY_DATA.ins.dataBoostCard.m_Dic.TryGetValue(Utility.ToId(it), out var card)
            && PLAY_DATA.ins.dataBoostCard.dicGroup.ContainsKey(card.GroupId)
        );
}
