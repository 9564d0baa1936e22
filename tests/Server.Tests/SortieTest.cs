using Vimra.Engine;
using Vimra.Game;
using Vimra.Packer;

namespace Vimra.Server.Tests;

/// <summary>Offers a flight of each play mode.</summary>
public abstract class SortieTest : ServerTest
{
    // A planet's mission, and the first flight of a licence.
    const int ReliefBattle = 103;
    const int LicenceFlight = 50200;

    /// <summary>Prepares a flight of a play mode as the choice of ships does it.</summary>
    /// <param name="campaignStage">The stage of the campaign; without a meaning for other modes.</param>
    protected Sortie Make(PLAY_DATA.PLAYMODE mode, int campaignStage = Ids.FirstStage)
    {
        switch (mode)
        {
            case PLAY_DATA.PLAYMODE.CAMPAIGN:
                return new CampaignSortie(Tables.dataStage.dic[campaignStage]);
            case PLAY_DATA.PLAYMODE.BATTLE_RECORD:
                return new BattleRecordSortie(Tables.dataBattleRecrodStage.dic.Values.First());
            case PLAY_DATA.PLAYMODE.DAILY_BATTLE:
                return new DailyBattleSortie(
                    Tables.dataDailyBattleStage.dic.Values.First(it =>
                        DAILY_BATTLE_STAGE_DATA_LIST.IsDayLock(Tables.dataDailyBattleGroup.dic[it.StageGroupID], Now)
                    )
                );
            case PLAY_DATA.PLAYMODE.EVENT_STAGE:
                FetchLobby();
                Hub.SendEventStageGroupData(Hub.dataEventStageRe!.EventID);
                Settle();
                return new EventSortie(
                    Tables.dataEventStage.dic.Values.First(it =>
                        $"{it.EventStageGroupID}" == Tables.GetEventStageGroupData()!.EventStageGroupID
                    )
                );
            case PLAY_DATA.PLAYMODE.LICENSE_STAGE:
                return new LicenceSortie(Tables.dataLicenseStageData.dic[LicenceFlight]);
            case PLAY_DATA.PLAYMODE.CHALLENGE:
                return new LeagueSortie(SideType.LightSide);
            case PLAY_DATA.PLAYMODE.PLANET_SUPPORT:
                return new ReliefSortie(Tables.dataPlanetSupportMission.dic[ReliefBattle]);
            default:
                throw new ArgumentOutOfRangeException(nameof(mode), mode, null);
        }
    }

    /// <summary>Flies a stage of a play mode with the strongest ships, and brings down three enemies.</summary>
    /// <param name="friend">Who flies along; null for nobody.</param>
    protected void FlyStage(PLAY_DATA.PLAYMODE mode, bool isWon, string? friend = null)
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
        battle.DestroyList[EnemyOf(Tables.COMMON_STAGE_DATA!)] = 3;
        Fly(LongBattle.Seconds);
        sortie.Mode.SendStageEnd(isWon);
        Settle();
        World.Destroy(battle.Node);
    }

    /// <summary>Lets a planet that the player helps ask for a battle.</summary>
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

    /// <summary>Stands in for the battle scene, and notes the play mode with which it was begun.</summary>
    protected sealed class Entry : Component, IStageEntry
    {
        public PLAY_DATA.PLAYMODE? Mode;

        public void ReadyGame() => Mode = PLAY_DATA.ins.m_PlayMode;
    }
}
