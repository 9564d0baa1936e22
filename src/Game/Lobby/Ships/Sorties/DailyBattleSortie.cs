using Vimra.Engine;
using static Vimra.Game.BeforWindow;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>A daily battle.</summary>
public sealed class DailyBattleSortie(DAILY_BATTLE_STAGE_DATA stage) : Sortie
{
    public override PLAYMODE playMode => PLAYMODE.DAILY_BATTLE;
    public override SideType sideType => group.Side;
    protected override COMMON_STAGE_DATA Stage => stage;
    public override string Place => Utility.Fill(Text.Strings("SM_Level"), stage.Level);
    public override string BattleTitle => Utility.GetSideText(sideType, Era, true);
    public override string BattleName => $"{Utility.Fill(Text.Strings(SM_DailyLevel), stage.Level)} {Name}";
    public override float recommendAP => stage.RecommentAP;
    public override WindowsName Home => WindowsName.Lobby_DailyBattleList;

    public override bool Takes(SHIP_DATA ship) => base.Takes(ship) && (!HasEras || ship.Era_Type == stage.Era);

    public override RequestInfo? Start(string partyUserID, EPartyType partyType) =>
        NetworkManager.ins.SendDailyBattleStart($"{stage.Id}");

    readonly DAILY_BATTLE_GROUP_DATA group = Data.dataDailyBattleGroup.dic[stage.StageGroupID];
}
