using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup with the ships that earn extra points in an event.</summary>
[SceneSingleton]
public sealed class UIEventStageBonusPopup : UIPopupBase
{
    public UIEventStageBonusItem[] items;

    /// <param name="shipBonusId">The id of the event's group of ships.</param>
    public void Show(int shipBonusId)
    {
        Show();
        var ships = PLAY_DATA.ins.dataEventStageShipBonus.dicShipGroup.GetValueOrDefault(shipBonusId) ?? [];
        items.ShowEach(ships, static (place, ship) => place.SetData(ship.Value, ship.Key));
    }
}

/// <summary>A ship with extra points, for each of its grades. It is dark if the player doesn't have it.</summary>
public sealed class UIEventStageBonusItem : Component
{
    public Group rectCard;
    public UILobbyShipCard card;
    public Text txtShip;
    public Text txtPilot;
    public Node objNone;
    public UIEventStageBonusInfo[] infos;

    /// <param name="data">The extra points at each grade.</param>
    /// <param name="shipGroupId">The group of the ship's grades.</param>
    public void SetData(List<EVENT_STAGE_SHIP_BONUS_DATA> data, int shipGroupId)
    {
        var ships = PLAY_DATA.ins.dataShip;
        // 0 if the player doesn't have the ship.
        int own = Utility.GetShipRecordId(shipGroupId);
        var row = ships.dic.GetValueOrDefault(own) ?? ships.GetShipDataToGroupID(shipGroupId)!;
        card.SetData(row.id, isOriginal: own == 0);
        if (own == 0)
            card.objLv.txt!.Value = Utility.Fill(Text.Strings("SM_Level"), 0);
        rectCard.Alpha = own > 0 ? 1 : MissingAlpha;
        objNone.SetActive(own == 0);
        txtShip.Value = row.ShipName;
        txtPilot.Value = row.PilotName;
        infos.ShowEach(data, static (place, bonus) => place.SetData(bonus));
    }

    const float MissingAlpha = 0.34f;
}

/// <summary>The extra points at one grade. The player's current grade is highlighted.</summary>
public sealed class UIEventStageBonusInfo : Component
{
    public Image imgBg;
    public Image imgStar;
    public Text txtLv;
    public Text txtInfo;

    public void SetData(EVENT_STAGE_SHIP_BONUS_DATA data)
    {
        bool isOwn = NetworkManager.ins.userData.ShipList.ContainsKey($"{data.ShipId}");
        txtLv.Value = $"{PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(data.ShipId)?.Grade}";
        txtInfo.Value = Utility.Fill(Text.Strings("SM_EventStage_ShipBonus"), data.Bonus);
        imgBg.SpriteName = isOwn ? "button" : "cell";
        imgBg.Color = isOwn ? Color.Accent : Color.White;
        imgStar.Color = isOwn ? Color.Named("night") : Color.Named("g5");
        txtLv.Color = txtInfo.Color = Color.Named(isOwn ? "night" : "soft");
    }
}

/// <summary>A ship with extra points, shown by its pilot's picture.</summary>
public sealed class UIEventStageBonusAW : Component
{
    public Image img;
    public Text txtPer;

    /// <summary>Shown if the player has no extra points from this ship.</summary>
    public Node objNoneGetShip;

    /// <summary>Shows the first ships of an event.</summary>
    public static void Fill(UIEventStageBonusAW[] places, int shipBonusId)
    {
        var table = PLAY_DATA.ins.dataEventStageShipBonus;
        places.ShowEach(
            table.GetShipBonusGroupIds(shipBonusId),
            (place, ship) => place.SetData(ship, table.GetShipBonusGroupId(shipBonusId, ship))
        );
    }

    void SetData(int shipGroup, int bonus)
    {
        var data = PLAY_DATA.ins;
        var row = data.dataShip.GetShipDataToGroupID(shipGroup);
        img.Sprite = UIModelThumbs.PilotIcon(row?.UserIcon ?? 0);
        txtPer.Value = bonus > 0 ? $"{bonus}%" : "--";
        txtPer.Color = Color.Named(bonus > 0 ? "good" : "dim");
        objNoneGetShip.SetActive(bonus == 0);
    }
}
