using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>A flight on the way to a licence: one squad of the ships that the licence is for.</summary>
public sealed class LicenceSortie(LICENSE_STAGE_DATA stage) : Sortie<LICENSE_STAGE_DATA>(PLAYMODE.LICENSE_STAGE, stage)
{
    public override string Place => Utility.GetString(licence.String, Data.strLicense, isName: true);
    public override int Era => licence.EraType;
    public override bool HasPresets => false;

    public override bool Takes(SHIP_DATA ship) => base.Takes(ship) && ship.Era_Type == licence.EraType;

    readonly LICENSE_DATA licence = Data.dataLicenseData.dic[stage.LicenseID];
}
