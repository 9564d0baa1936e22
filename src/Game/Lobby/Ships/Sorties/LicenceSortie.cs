using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>A flight for a licence, with one squad. Only ships of the licence's era can fly.</summary>
public sealed class LicenceSortie(LICENSE_STAGE_DATA stage) : Sortie<LICENSE_STAGE_DATA>(PLAYMODE.LICENSE_STAGE, stage)
{
    public override string Subtitle => licence.Name;
    public override int Era => licence.EraType;
    public override int OnlyEra => licence.EraType;
    public override bool HasPresets => false;

    public override bool Allows(SHIP_DATA ship) => base.Allows(ship) && ship.Era_Type == licence.EraType;

    readonly LICENSE_DATA licence = Data.dataLicenseData.dic[stage.LicenseID];
}
