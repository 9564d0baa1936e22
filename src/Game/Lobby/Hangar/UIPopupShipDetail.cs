using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// All details of a ship: the player's own, another player's, one that a story battle lends, or one that the player doesn't have
/// yet.
/// </summary>
[SceneSingleton]
public sealed class UIPopupShipDetail : UIPopupBase, IShipDetail
{
    public Text txtShipName;
    public Text txtPilotName;
    public Image imgClass;
    public Text txtClass;
    public SpriteImageLoader imgLoaderPilot;
    public Stars imgStars;

    /// <summary>The ship's power. Hidden for a ship that is still to be won, and for one that a story battle lends.</summary>
    public Node objAP;
    public Text txtAP;
    public ScrollView scroll;
    public UIDiagram graph;
    public UIStat[] stats;
    public LeaderBuffLine leaderBuff;
    public ButtonObject[] imgShipSkillIcons;

    /// <summary>The blocks of details, one for each kind.</summary>
    public UIShipDetailSubStats[] subStats;

    /// <summary>The ship's level. Shown only for a ship that the player or the visited player owns.</summary>
    public UIShipLevel objLv;

    /// <summary>The ship's boost cards, shown for the same ships.</summary>
    public Node objBoostCard;
    public UIBoostCardSlot[] boostCardSlots;

    /// <summary>
    /// The tapes that the player has, and the number that the next grade takes. Shown only for the player's own ships.
    /// </summary>
    public Node objDataTape;
    public Text txtDataTape;

    /// <param name="isUserShip">Whether the ship is shown as the player or the visited player has it. Otherwise it is shown as in
    /// the table.</param>
    /// <param name="epicData">The story battle that lends the ship; null if there is none.</param>
    /// <param name="offAction">Called once, when the popup closes.</param>
    public void Show(SHIP_DATA data, bool isUserShip, EPIC_STAGE_DATA? epicData = null, Action? offAction = null)
    {
        Show();
        follow = offAction;
        shipData = data;
        var hangar = LobbyManager.ins.uiLobbyShipsInfo;
        bool isFriend = isUserShip && hangar.OrNull() is { IsOpen: true, is_friend: true };
        owner = isFriend ? hangar.userData : NetworkManager.ins.userData;
        pData = isUserShip ? owner.FindShip(data.id) : null;
        var powers = PLAY_DATA.ins.dataTotalAPValue;
        var value = isFriend
            ? powers.UpdateFriendValue(data, pData, owner)
            : powers.UpdateValue(data, pData, owner.Thumbnail, epicData);
        var power =
            isFriend ? value
            : epicData is null ? powers.GetUserShipValue(data.id)
            : null;
        ShowNames();
        objAP.SetActive(power is not null);
        txtAP.Value = $"{power?.total_ship_ap:#,0}";
        foreach (var stat in stats)
            stat.SetValue(data, value);
        ShowOwned(isFriend);
        leaderBuff.SetData(data);
        ShowSkills();
        lent = epicData?.LevelsOf(data.id);
        int level = lent?.Level ?? pData?.Level ?? 1;
        foreach (var block in subStats)
            block.SetData(data, pData, level, isFriend ? owner : null);
        scroll.Offset = Vector2.Zero;
    }

    void IShipDetail.Show(SHIP_DATA ship, bool isOwned) => Show(ship, isOwned);

    public override void Hide()
    {
        base.Hide();
        Once.Call(ref follow);
    }

    protected override void CreateList()
    {
        foreach (var block in subStats)
            block.Init();
        for (int i = 0; i < imgShipSkillIcons.Length; i++)
        {
            int skill = i;
            imgShipSkillIcons[i].btn.Click.Add(() => ClickSkill(skill));
        }
    }

    SHIP_DATA shipData;

    /// <summary>The ship as its owner has it; null if it is shown as in the table.</summary>
    P_ShipData? pData;

    /// <summary>The player, or the one who is visited.</summary>
    P_UserBase owner;

    /// <summary>Called once, when the popup closes; null for none.</summary>
    Action? follow;

    /// <summary>The levels of the ship and of its skills in a story battle; null if none lends it.</summary>
    LentLevels? lent;

    List<SHIP_SKILL_DATA> Skills => PLAY_DATA.ins.dataShipSkill.SkillsOf(shipData.ShipGroupId);

    void ShowNames()
    {
        txtShipName.Value = shipData.ShipName;
        txtPilotName.Value = shipData.PilotName;
        txtClass.Value = Utility.GetShipClassName(shipData.Class);
        imgClass.SpriteName = Utility.GetShipClassSmallIcon(shipData.Class);
        imgLoaderPilot.ShowPilot(shipData);
        imgStars.SetShip(shipData);
        graph.SetShipGraph(shipData, isClass: false, delay: 0.5f);
    }

    void ShowOwned(bool isFriend)
    {
        var data = PLAY_DATA.ins;
        objLv.SetActive(pData is not null);
        objBoostCard.SetActive(pData is not null && data.ContentsOpen(UNLOCK_CONTENTS.BoostCardSlot, owner));
        objDataTape.SetActive(pData is not null && !isFriend);
        if (pData is null)
            return;
        objLv.SetData(shipData, pData);
        for (int i = 0; i < boostCardSlots.Length; i++)
            boostCardSlots[i].SetSlotData(shipData, pData, i, owner);
        txtDataTape.Value = ShipUpgrade.TapesOf(shipData);
    }

    void ShowSkills() =>
        imgShipSkillIcons.ShowEach(
            Skills,
            static (place, skill) => place.bgImg!.Sprite = UIModelThumbs.SkillIcon(skill.Icon)
        );

    /// <summary>Opens the details of a skill at the ship's level, or at level 1 if the ship hasn't learnt it.</summary>
    /// <param name="value">The skill's place in the list, from 0.</param>
    void ClickSkill(int value)
    {
        if (Skills.ElementAtOrDefault(value) is not { } skill)
            return;
        int level = lent?.Skills ?? pData?.SkillList.GetValueOrDefault($"{skill.SkillId}", 1) ?? 1;
        LobbyManager.ins.uiPopupSkillDetail.Show(skill, level, shipData.id);
    }
}
