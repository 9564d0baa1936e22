using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>A battle of the records.</summary>
public sealed class BattleRecordSortie(BATTLE_RECORD_STAGE_DATA stage)
    : Sortie<BATTLE_RECORD_STAGE_DATA>(PLAYMODE.BATTLE_RECORD, stage)
{
    public override string Subtitle => $"{tab.Name} · {Utility.GetLodName(Row.LevelType)}";

    public override string BattleTitle => Utility.GetSideText(sideType, Era, is_check_setting: true);
    public override string BattleName => Utility.GetString(group.StringId, Data.strBattleRecordGroup, isName: true);
    public override int Era => group.EraType;
    public override int StageEra => group.EraType;
    public override CompanionAccess Companion => Row.Is_Friend == 1 ? CompanionAccess.Open : CompanionAccess.Shut;

    /// <summary>The last squad of the campaign, unless the last one here had ships that can't fly in the campaign.</summary>
    public override int[]? LastSquad => Account.PlayingShipList.GetValueOrDefault(OwnKey) ?? base.LastSquad;

    /// <summary>
    /// Saves the squad for the campaign, too. If it has ships of other eras, which can't fly there, it is saved for these battles
    /// only.
    /// </summary>
    public override void KeepSquad(int[] ships)
    {
        int[] groups = Utility.GroupsOf(ships);
        if (
            HasEras
            && groups.Any(it => Data.dataShip.dicGroup.GetValueOrDefault(it) is { } ship && ship.Era_Type != Era)
        )
        {
            Account.PlayingShipList[OwnKey] = groups;
            return;
        }
        Account.PlayingShipList.Remove(OwnKey);
        base.KeepSquad(ships);
    }

    /// <summary>The key of squads that are saved for these battles only.</summary>
    string OwnKey => P_UserData.GetPlayingShipKey((int)playMode, sideType, Era);

    readonly BATTLE_RECORD_GROUP_DATA group = Data.dataBattleRecrodGroup.m_GroupDic[stage.StageGroupID];

    BATTLE_RECORD_TAB_DATA tab => Data.dataBattleRecordTab.m_Dic[group.TabId];
}
