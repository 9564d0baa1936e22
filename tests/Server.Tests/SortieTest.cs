using Vimra.Engine;
using Vimra.Game;
using Vimra.Packer;

namespace Vimra.Server.Tests;

/// <summary>Offers a flight of each play mode.</summary>
public abstract class SortieTest : ServerTest
{
    protected Sortie Make(string mode)
    {
        switch (mode)
        {
            case "campaign":
                return new CampaignSortie(Tables.dataStage.dic[Ids.FirstStage]);
            case "late campaign":
                return new CampaignSortie(Tables.dataStage.dic[211001]);
            case "record":
                return new BattleRecordSortie(Tables.dataBattleRecrodStage.dic.Values.First());
            case "daily":
                return new DailyBattleSortie(
                    Tables.dataDailyBattleStage.dic.Values.First(it =>
                        DAILY_BATTLE_STAGE_DATA_LIST.IsDayLock(Tables.dataDailyBattleGroup.dic[it.StageGroupID], Now)
                    )
                );
            case "event":
                Hub.SendLobby();
                Settle();
                Hub.SendEventStageGroupData(Hub.dataEventStageRe!.EventID);
                Settle();
                return new EventSortie(
                    Tables.dataEventStage.dic.Values.First(it =>
                        $"{it.EventStageGroupID}" == Tables.GetEventStageGroupData()!.EventStageGroupID
                    )
                );
            case "licence":
                return new LicenceSortie(Tables.dataLicenseStageData.dic[50200]);
            case "league":
                return new LeagueSortie(SideType.LightSide);
            default:
                return new ReliefSortie(Tables.dataPlanetSupportMission.dic[ReliefBattle]);
        }
    }

    /// <summary>Flies a stage of a play mode with the strongest ships, and brings down three enemies.</summary>
    /// <param name="friend">Who flies along; null for nobody.</param>
    protected void FlyStage(string mode, bool isWon, string? friend = null)
    {
        var sortie = Make(mode);
        var squads = new Squads(sortie.MayFly, sortie.Mode.IsForOneSquad);
        squads.FillStrongest();
        sortie.KeepSquad([.. squads.Ships]);
        sortie.Mode.SendStageStart(
            sortie.FlightOf(squads) with
            {
                PartyUserID = friend ?? "",
                PartyType = friend is null ? EPartyType.None : EPartyType.Friend,
            }
        );
        Settle();
        Assert.Equal("", Box.Text);
        var battle = new Node("Battle").Add<LongBattle>();
        battle.DestroyList["101"] = 3;
        Fly(100);
        sortie.Mode.SendStageEnd(isWon);
        Settle();
        World.Destroy(battle.Node);
    }

    const int ReliefBattle = 103;

    /// <summary>A planet that the player helps asks for a battle.</summary>
    internal static void AskForRelief(RequestContext context)
    {
        var request = new C2S_PlanetSupportStart
        {
            RecordID = $"{PLAY_DATA.ins.dataPlanetSupportMission.dic[ReliefBattle].PlanetSupportID}",
            Side = SideType.LightSide,
            ShipGroupIDList = [1, 2],
        };
        ReliefAnswers.Answer(request, context).PlanetData!.MissionList =
        [
            new P_PlanetSupportData.MissionData { RecordID = $"{ReliefBattle}", StartTime = context.Now },
        ];
    }

    protected sealed class Entry : Component, IStageEntry
    {
        public PLAY_DATA.PLAYMODE? Mode;

        public void ReadyGame() => Mode = PLAY_DATA.ins.m_PlayMode;
    }
}
