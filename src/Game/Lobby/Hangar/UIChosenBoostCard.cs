using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The chosen boost card on the hangar's page: its skills, where it is, and what can be done with it.</summary>
public sealed class UIChosenBoostCard : Component
{
    public UILobbyBoostCard card;
    public Text txtCardName;
    public Stars stars;
    public Text[] txtCardSkills;

    /// <summary>The pilot and the ship, or only the slot that holds the card. Shown if it isn't the open slot.</summary>
    public Node objEquipingName;
    public Text txtEquipingPilotName;
    public Text txtEquipingShipName;
    public Text txtSameCardCount;
    public ButtonObject btnUpgrade;
    public ButtonObject btnEquip;
    public ButtonObject btnRelease;

    /// <param name="row">The card's row.</param>
    /// <param name="ship">The ship whose slot is open.</param>
    /// <param name="fit">Whether the card can go into that slot.</param>
    public void Show(P_BoostCardData chosen, BOOSTCARD_DATA row, SHIP_DATA ship, BoostCardFit fit)
    {
        card.SetDataServerID(chosen.ItemID);
        txtCardName.Value = UILobbyItemIcon.NameOf(RewardType.BoostCard, chosen.RecordID);
        stars.Count = row.Grade;
        txtCardSkills.ShowEach(
            Utility.GetBoostSkillTexts(row, isDetailed: false),
            (place, it) =>
            {
                place.Value = it.Text;
                place.Color = Color.Named(CanUse(ship, it.Skill) ? "paper" : "danger");
            }
        );
        ShowPlace(fit);
        txtSameCardCount.Value = Utility.Fill(
            Text.Strings("SM_BoostCard_Same"),
            BOOSTCARD_DATA_LIST.GetSameBoostcardAllCount(chosen.RecordID, NetworkManager.ins.userData)
        );
        bool canUpgrade = PLAY_DATA.ins.shipBoostCardCheck.IsUpgrade(chosen.ItemID);
        btnUpgrade.objAni!.SetActive(canUpgrade);
        btnUpgrade.Get<ButtonLook>()!.IsClosed = !canUpgrade;
        btnEquip.Get<ButtonLook>()!.IsClosed = !fit.Fits;
        btnEquip.SetActive(!fit.IsHere);
        btnRelease.SetActive(fit.IsHere);
    }

    void ShowPlace(BoostCardFit fit)
    {
        var (pilot, ship) = fit.Place;
        objEquipingName.SetActive(!fit.IsHere && ship.Length > 0);
        txtEquipingPilotName.SetActive(pilot.Length > 0);
        txtEquipingPilotName.Value = pilot;
        txtEquipingShipName.Value = ship;
    }

    /// <summary>
    /// Whether a card's skill has an effect on a ship. Skills for shields, missiles or torpedoes need a ship that has them.
    /// </summary>
    static bool CanUse(SHIP_DATA ship, BOOSTCARD_SKILL_DATA skill) =>
        (!skill.IsShield || ship.StandardShieldmax >= 1)
        && (!skill.IsMissile || Fires(ship, Utility.SKILL_TAIL))
        && (!skill.IsTorpedo || Fires(ship, Utility.SKILL_MISSILE));

    static bool Fires(SHIP_DATA ship, string kind) =>
        new[] { ship.normal_skill, ship.skill1, ship.skill2 }.Any(it =>
            Utility.Fires(PLAY_DATA.ins.dataSkill.dic.GetValueOrDefault(it), kind)
        );
}
