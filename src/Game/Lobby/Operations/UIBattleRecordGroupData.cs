using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A battle of the records at one difficulty.</summary>
public sealed class BattlRecordStage(BATTLE_RECORD_STAGE_DATA row, int tab)
{
    public readonly BATTLE_RECORD_STAGE_DATA m_tData = row;

    /// <summary>The player's results; null before the first flight.</summary>
    public P_BattleRecordStageData? m_pData =>
        PLAY_DATA.ins.m_BattleRecordData.GetValueOrDefault(tab)?.StageList.GetValueOrDefault($"{m_tData.Id}");

    public int m_MaxMissionCount => m_tData.MissionIds.Length;

    public int m_ClearMissionCount => m_pData?.MissionList.Count(static it => it) ?? 0;

    /// <summary>Whether the difficulty is locked. The player must first clear its stage in the campaign.</summary>
    public bool m_IsLock => !Utility.IsClearStage(m_tData.UnlockStage);

    /// <summary>Whether the difficulty has been unlocked and the player hasn't looked at it yet.</summary>
    public bool m_IsNew =>
        !m_IsLock
        && PLAY_DATA
            .ins.m_LocalData.m_BattleRecordData?.IsNewStageLevel(tab, m_tData.StageGroupID)
            ?.Contains(m_tData.Id) == true;

    /// <summary>Tells what unlocks the difficulty.</summary>
    public string WhyClosed =>
        m_strUnLockStage is { } stage
            ? Utility.Fill(Text.Strings("SM_BattleRecord_Unlock"), stage)
            : Text.Strings(PLAY_DATA.SM_RaderMoveNot);

    /// <summary>The name of the campaign's stage that unlocks the battle; null if the tables don't have it.</summary>
    string? m_strUnLockStage =>
        PLAY_DATA.ins.dataStage.dic.TryGetValue(m_tData.UnlockStage, out var stage)
        && PLAY_DATA.ins.dataStageGroup.m_GroupDic.TryGetValue(stage.StageGroupID, out var chapter)
            ? string.Join(
                ' ',
                Utility.GetSideText(chapter.SideType, chapter.EraType, is_check_setting: true),
                Utility.GetLodName(chapter.LevelType),
                stage.PreviousStage
            )
            : null;
}

/// <summary>A battle of the records with all its difficulties.</summary>
public sealed class UIBattleRecordGroupData
{
    public UIBattleRecordGroupData(BATTLE_RECORD_TAB_DATA tab, BATTLE_RECORD_GROUP_DATA row, int index)
    {
        m_Tab = tab;
        m_TableData = row;
        m_Index = index;
        all =
        [
            .. Data
                .dataBattleRecrodStage.dicGroup.GetValueOrDefault(row.GroupId, [])
                .Select(it => new BattlRecordStage(it, tab.TabId)),
        ];
        // Difficulties that no stage of the campaign unlocks can't be flown.
        m_StageData = all.FindAll(static it => Data.dataStage.dic.ContainsKey(it.m_tData.UnlockStage));
        m_ShipData = all.Select(static it => ShipOf(it.m_tData.DecalID)).LastOrDefault(static it => it is not null);
    }

    public readonly BATTLE_RECORD_TAB_DATA m_Tab;
    public readonly BATTLE_RECORD_GROUP_DATA m_TableData;

    /// <summary>The place of the battle in its tab, from 0. Those that aren't shown count, too.</summary>
    public readonly int m_Index;

    /// <summary>The difficulties that can be flown.</summary>
    public readonly List<BattlRecordStage> m_StageData;

    /// <summary>Whether this battle is shown.</summary>
    public bool IsSelect;

    /// <summary>The ship whose paint its stages show; null if they show none.</summary>
    public readonly SHIP_DATA? m_ShipData;

    public int m_MaxMissionCount => all.Sum(static it => it.m_MaxMissionCount);

    public int m_ClearMissionCount => all.Sum(static it => it.m_ClearMissionCount);

    /// <summary>Whether the battle is locked. It is unlocked with its first difficulty.</summary>
    public bool m_IsLock => First?.m_IsLock ?? true;

    public bool m_IsNew => m_StageData.Exists(static it => it.m_IsNew);

    /// <summary>The highest unlocked difficulty; null if there is none.</summary>
    public BattlRecordStage? m_LastStage =>
        m_StageData.FindAll(static it => !it.m_IsLock).MaxBy(static it => it.m_tData.LevelType);

    public string WhyClosed => First?.WhyClosed ?? Text.Strings(PLAY_DATA.SM_RaderMoveNot);

    public string Name => Utility.GetString(m_TableData.StringId, Data.strBattleRecordGroup, isName: true);

    /// <summary>The battles of a tab, ordered by their ids.</summary>
    public static List<UIBattleRecordGroupData> Of(BATTLE_RECORD_TAB_DATA tab) =>
        [
            .. Data
                .dataBattleRecrodGroup.m_Dic.GetValueOrDefault(tab.TabId, [])
                .OrderBy(static row => row.GroupId)
                .Select((row, index) => new UIBattleRecordGroupData(tab, row, index)),
        ];

    /// <summary>The battle at a difficulty; null if it doesn't have that.</summary>
    /// <param name="levelType">A value of <see cref="Difficulty"/>.</param>
    public BattlRecordStage? GetStage(int levelType) => m_StageData.Find(it => it.m_tData.LevelType == levelType);

    /// <summary>The difficulty to begin with: the highest unlocked one, unless the player hasn't looked at it yet.</summary>
    public BattlRecordStage? GetLastStage() =>
        m_LastStage is { m_IsNew: false } last
            ? last
            : m_StageData.Find(static it => it is { m_IsLock: false, m_IsNew: false })
                ?? m_StageData.Find(static it => !it.m_IsLock)
                ?? m_StageData.FirstOrDefault();

    // All difficulties. The stars of those that can't be flown count, too.
    readonly List<BattlRecordStage> all;

    static PLAY_DATA Data => PLAY_DATA.ins;

    BattlRecordStage? First => m_StageData.FindLast(static it => it.m_tData.LevelType == Difficulty.Normal);

    static SHIP_DATA? ShipOf(int decal) =>
        Data.dataShipDecal.dic.TryGetValue(decal, out var row)
            ? Data.dataShip.dicGroup.GetValueOrDefault(row.shipGroupId)
            : null;
}
