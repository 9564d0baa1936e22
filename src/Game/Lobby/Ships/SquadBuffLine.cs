using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The buff that a ship has from the lead of its squad. The line is pale if the buff doesn't work in the stage.</summary>
public sealed class SquadBuffLine : Component
{
    public Image imgLeaderBuffIcon;
    public Text txtLeaderBuffInfo;

    /// <param name="leader">The id of the lead; <see cref="Squads.Empty"/> if there is none, which hides the line.</param>
    /// <param name="ship">The id of the ship on show. For the lead itself, the line tells the buff. Without a ship it is hidden.
    /// </param>
    public void SetData(int leader, int ship, Sortie sortie)
    {
        var data = PLAY_DATA.ins;
        var lead = ship == Squads.Empty ? null : data.dataShip.dic.GetValueOrDefault(leader);
        Node.SetActive(lead is not null);
        if (lead is null)
            return;
        bool isActive = sortie.IsLeaderBuffActive(leader);
        if (data.dataLeaderBuffCondition.dic.TryGetValue(lead.leaderbuff_id, out var buff))
            imgLeaderBuffIcon.Sprite = UIModelThumbs.SkillIcon(buff.IconID);
        imgLeaderBuffIcon.Color = Color.Named(isActive ? "accent" : "dim");
        txtLeaderBuffInfo.Color = Color.Named(isActive ? "soft" : "dim");
        txtLeaderBuffInfo.Value =
            ship == leader ? UIShipLeaderBuff.TextOf(lead.leaderbuff_id)
            : UIShipLeaderBuff.IsBuff(leader, ship) ? Utility.Fill(Text.Strings("SM_WingLeaderSkill"), lead.PilotName)
            : Text.Strings("SM_WingLeaderSkill_None");
    }
}
