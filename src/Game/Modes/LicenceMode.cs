/*
 * Handles the flights by which a licence is earned, for the side and era named in the licence's
 * row. Stages point to that row through LicenseID. Entering and clearing a stage are also passed
 * to the IMilestones service, if there is one. At the end the reply replaces the account's lists
 * of licences and licence stages, and a licence that the account now holds is noted once in the
 * hub's endLicenseStage.
 */
using static Vimra.Game.BeforWindow;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>Flights that earn a licence. One squad takes part, of ships that the licence is for.</summary>
public sealed class LicenceMode
    : ServedMode<
        LICENSE_STAGE_DATA,
        C2S_LicenseStageStart,
        S2C_LicenseStageStart,
        C2S_LicenseStageEnd,
        S2C_LicenseStageEnd
    >
{
    public override PLAYMODE Id => PLAYMODE.LICENSE_STAGE;
    public override bool HasMissions => false;
    public override bool HurriesEnemies => true;
    public override bool IsForOneSquad => true;
    public override bool HasLessons => true;
    public override bool HasStageNumbers => true;

    /// <summary>These flights earn the licence, so they can't require it.</summary>
    public override bool NeedsLicence => false;
    protected override bool IsStepOfGuides => true;
    public override string TitleOfDefeat => Data.PLAY_TITLE;
    public override string TitleOfOpening => "";
    public override string LoadList => "licenseStageData";
    public override STRING_DATA_LIST Texts => Data.strLicenseStage;
    public override WindowsName Home => WindowsName.Lobby_LicenseStage;
    protected override OrderedDictionary<int, LICENSE_STAGE_DATA> Table => Data.dataLicenseStageData.dic;

    /// <summary>
    /// An unknown stage gives a pair of nulls, which stands for no names to count under.
    /// </summary>
    public override (string? Enter, string? Clear) MilestonesOf(int stage) =>
        Table.TryGetValue(stage, out var row) ? (row.LogEventKey_enter, row.LogEventKey_clear) : default;

    /// <summary>The squad of the licence's side and era, even if other modes don't tell eras apart.</summary>
    public override string SquadKey(SideType side, int era) =>
        P_UserData.GetPlayingShipKey((int)PLAYMODE.CAMPAIGN, side, era);

    /// <summary>
    /// Side and era both come from the licence, not from the stage. Without a row for it the result
    /// is null.
    /// </summary>
    protected override (SideType Side, int Era)? FindHome(LICENSE_STAGE_DATA stage) =>
        Data.dataLicenseData.dic.GetValueOrDefault(stage.LicenseID) is { } licence
            ? (licence.SideType, licence.EraType)
            : null;

    protected override StageEntryFacts? FindEntry(LICENSE_STAGE_DATA stage) => null;

    protected override C2S_LicenseStageStart CreateStartRequest(Flight flight) =>
        new() { RecordID = $"{flight.Stage!.Id}", ShipList = NetworkManager.SetStageStartShipList(flight) };

    protected override void RecieveStageStart(S2C_LicenseStageStart reply, Flight flight)
    {
        // Leaving here keeps a stage that wasn't found from being entered, and from being counted
        // as entered.
        if (FindOpenedStage(reply.RecordID) is not { } stage)
            return;
        Enter(flight with { Stage = stage });
        Service<IMilestones>.Found?.SendStageEnter(stage.Id, Id);
    }

    protected override void FillReport(C2S_LicenseStageEnd report, bool isClear) => report.Clear = isClear;

    protected override void RecieveStageEnd(S2C_LicenseStageEnd reply)
    {
        var account = Hub.userData;
        // Both lists are replaced whole. This has to come before the check at the end of the
        // method, which must see a licence granted by this very reply.
        account.LicenseList = reply.LicenseList;
        account.LicenseStageList = reply.LicenseStageList;
        Hub.Finish(reply);
        int id = Utility.ToId(reply.RecordID);
        // Sent after the lists are stored, and for victories only.
        if (reply.Clear != 0)
            Service<IMilestones>.Found?.SendStageClear(id, Id);
        // Asks whether the account holds the licence, not whether this flight was won. Licence 3
        // is looked up as the text "3" in the account but as the number 3 in endLicenseStage. The
        // last test keeps a licence from being added again when its stages are flown later.
        if (
            Table.TryGetValue(id, out var stage)
            && account.LicenseList.Contains($"{stage.LicenseID}")
            && !Hub.endLicenseStage.Contains(stage.LicenseID)
        )
            Hub.endLicenseStage.Add(stage.LicenseID);
    }
}
