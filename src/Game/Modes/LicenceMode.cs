using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>Flights on the way to a licence: one squad of the ships that the licence is for.</summary>
public sealed class LicenceMode : PlayMode<LICENSE_STAGE_DATA>
{
    public override PLAYMODE Id => PLAYMODE.LICENSE_STAGE;
    public override bool HasMissions => false;
    public override bool HurriesEnemies => true;
    public override bool IsForOneSquad => true;
    public override bool HasLessons => true;

    /// <summary>It is what they are for.</summary>
    public override bool NeedsLicence => false;
    public override string LoadList => "licenseStageData";
    public override STRING_DATA_LIST Texts => Data.strLicenseStage;
    protected override OrderedDictionary<int, LICENSE_STAGE_DATA> Table => Data.dataLicenseStageData.dic;

    public override (string? Enter, string? Clear) MilestonesOf(int stage) =>
        Table.TryGetValue(stage, out var row) ? (row.LogEventKey_enter, row.LogEventKey_clear) : default;

    /// <summary>Each licence has its own squad.</summary>
    public override string SquadKey(SideType side, int era) =>
        P_UserData.GetPlayingShipKey((int)PLAYMODE.CAMPAIGN, side, era);

    protected override (SideType Side, int Era)? HomeOf(LICENSE_STAGE_DATA stage) =>
        Data.dataLicenseData.dic.GetValueOrDefault(stage.LicenseID) is { } licence
            ? (licence.SideType, licence.EraType)
            : null;

    protected override StageEntryFacts? EntryTo(LICENSE_STAGE_DATA stage) => null;
}
