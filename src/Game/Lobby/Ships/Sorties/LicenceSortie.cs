using static Vimra.Game.BeforWindow;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>A flight on the way to a licence: one squad of the ships that the licence is for.</summary>
public sealed class LicenceSortie(LICENSE_STAGE_DATA stage) : Sortie
{
    public override PLAYMODE playMode => PLAYMODE.LICENSE_STAGE;
    public override SideType sideType => licence.SideType;
    protected override COMMON_STAGE_DATA Stage => stage;
    public override string Place => Utility.GetString(licence.String, Data.strLicense, isName: true);
    public override float recommendAP => stage.RecommentAP;
    public override int Era => licence.EraType;
    public override bool HasPresets => false;
    public override WindowsName Home => WindowsName.Lobby_LicenseStage;

    public override bool Takes(SHIP_DATA ship) => base.Takes(ship) && ship.Era_Type == licence.EraType;

    public override RequestInfo? Start(string partyUserID, EPartyType partyType) =>
        NetworkManager.ins.SendLicenseStageStart($"{stage.Id}");

    readonly LICENSE_DATA licence = Data.dataLicenseData.dic[stage.LicenseID];
}
