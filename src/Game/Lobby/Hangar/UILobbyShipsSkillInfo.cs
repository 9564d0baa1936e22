namespace Vimra.Game;

/// <summary>The hangar's page for a ship's skills: two that the player fires, and passive ones. A press opens a skill.</summary>
public sealed class UILobbyShipsSkillInfo : UILobbyShipsPage
{
    public UIShipSkillItem[] items;
    public UIShipPassiveSkillItem[] passiveItems;
    public UIShipsSkillInfoPopup popup;

    public override UILobbyShipsInfo.ShipsCenterViewMode Mode => UILobbyShipsInfo.ShipsCenterViewMode.Skill;

    // More credits can allow more upgrades.
    public override void Init() =>
        NetworkManager.Screens.Subscribe(ScreenEvent.Goods, this, () => SetInfo(Hangar.m_ShipSelect));

    public override bool IsFor(SHIP_DATA ship) => SkillsOf(ship).Count > 0;

    public override bool HasNews(int ship) => PLAY_DATA.ins.alram.CanUpgrade(ship, ShipUpgradeType.Skill);

    public override void Look(LobbyShips ships) => ships.MoveHangarSkill();

    public override void SetInfo(int ship, int part = -1)
    {
        if (Find(ship) is not { } found)
            return;
        UIShipSkillItemBase[] cells = [.. items, .. passiveItems];
        cells.ShowEach(SkillsOf(found.Row), (cell, skill) => cell.SetData(new(found.Own, found.Row, skill)));
    }

    /// <summary>Opens a skill, to raise it or on a visit only to read about it.</summary>
    public void Open(UIShipSkillItemData skill)
    {
        if (IsVisit)
            LobbyManager.ins.uiPopupSkillDetail.Show(skill.m_ShipSkillData, skill.m_SkillLevel, skill.Ship.id);
        else
            popup.Show(skill);
    }

    static List<SHIP_SKILL_DATA> SkillsOf(SHIP_DATA ship) => PLAY_DATA.ins.dataShipSkill.SkillsOf(ship.ShipGroupId);
}
