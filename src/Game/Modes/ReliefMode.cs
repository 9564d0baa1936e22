/*
 * Runs the relief battles, in which another player's ship can fly along. Requests, replies and
 * reports name a planet and one of its missions, not a stage; StageOf follows the mission's row to
 * the stage. The start reply brings the companion's data into the flight. The end reply puts the
 * companion to rest, records the outcome, updates the planet and pays out before the hub finishes.
 */
using Vimra.Engine;
using static Vimra.Game.BeforWindow;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>Battles that bring relief to planets.</summary>
public sealed class ReliefMode
    : ServedMode<
        PLANET_SUPPORT_STAGE_DATA,
        C2S_PlanetSupportMissionStageStart,
        S2C_PlanetSupportMissionStageStart,
        C2S_PlanetSupportMissionStageEnd,
        S2C_PlanetSupportMissionStageEnd
    >
{
    /// <summary>The word for these battles: a text by its number.</summary>
    public const string ReliefWord = "10200";

    public override PLAYMODE Id => PLAYMODE.PLANET_SUPPORT;
    public override bool HasMissions => false;
    public override bool HasCompanion => true;
    public override bool HurriesEnemies => true;
    public override string TitleOfVictory => Text.Strings(ReliefWord);
    /// <summary>
    /// Overridden as well, since a defeat would otherwise show the side instead of the word for
    /// relief.
    /// </summary>
    public override string TitleOfDefeat => TitleOfVictory;
    public override string TitleOfOpening => "";
    public override string LoadList => "planetsupportstageload";
    public override STRING_DATA_LIST Texts => Data.strPlanetSupportStage;
    public override WindowsName Home => WindowsName.Lobby_PlanetSupport;
    protected override OrderedDictionary<int, PLANET_SUPPORT_STAGE_DATA> Table => Data.dataPlanetSupportStage.dic;

    /// <summary>
    /// The stage row names its side itself, so no group is looked up and the result is never null.
    /// </summary>
    protected override (SideType Side, int Era)? FindHome(PLANET_SUPPORT_STAGE_DATA stage) =>
        (stage.Side, Eras.Classic);

    protected override StageEntryFacts? FindEntry(PLANET_SUPPORT_STAGE_DATA stage) => null;

    /// <summary>Requests and reports carry the number of the planet's mission. The row of that mission names the stage.</summary>
    public override COMMON_STAGE_DATA? StageOf(int record) =>
        Stage(Data.dataPlanetSupportMission.dic.GetValueOrDefault(record)?.MissionCodeValue ?? 0);

    /// <summary>
    /// RecordID is the planet here, whereas in the other modes' requests it is the stage. The
    /// mission goes in MissionRecordID: if mission 12 has the MissionCodeValue 305, the stage flown
    /// is 305.
    /// </summary>
    protected override C2S_PlanetSupportMissionStageStart CreateStartRequest(Flight flight) =>
        new()
        {
            RecordID = flight.PlanetId,
            MissionRecordID = flight.PlanetMissionId,
            ShipList = NetworkManager.SetStageStartShipList(flight),
            PartyUserID = flight.PartyUserID,
            PartyType = flight.PartyType,
        };

    protected override void RecieveStageStart(S2C_PlanetSupportMissionStageStart reply, Flight flight)
    {
        // The companion is taken from the reply, as the request named just the player and the
        // party type.
        if (FindOpenedStage(reply.MissionRecordID) is { } stage)
            Enter(flight with { Stage = stage, Companion = reply.PartyUserData });
    }

    protected override void FillReport(C2S_PlanetSupportMissionStageEnd report, bool isClear)
    {
        // The report has to name the same planet and mission as the start request. Both are read
        // back from the play data.
        report.RecordID = Data.PLANET_ID;
        report.MissionRecordID = Data.PLANET_MISSION_ID;
        report.Clear = isClear;
    }

    protected override void RecieveStageEnd(S2C_PlanetSupportMissionStageEnd reply)
    {
        // Done whatever the outcome, so a companion rests after a defeat, too.
        Hub.LetRest(reply.PartyUserData, reply.FriendCoolEndTime);
        // Set on each reply, so a defeat also clears the mark left by an earlier victory.
        Data.PLANET_MISSION_CLEAR = reply.Clear != 0;
        // A reply without planet data leaves the stored planet as it was; otherwise the entry is
        // replaced whole.
        if (reply.PlanetData is { } planet)
            Hub.userData.PlanetSupportData.PlanetList[planet.RecordID] = planet;
        Hub.SetRewardData(reply.SocialPoint, valueRefresh: false);
        Hub.Finish(reply);
    }
}
