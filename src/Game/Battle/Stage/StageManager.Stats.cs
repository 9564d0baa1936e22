using Vimra.Engine;

namespace Vimra.Game;

// The figures of a ship in battle. They come from the ship itself, its level, its parts, and the growth of all ships of its side.
public sealed partial class StageManager
{
    /// <summary>The power that all ships of the side have grown by.</summary>
    public int total_power;

    /// <summary>The hull that all ships of the side have grown by.</summary>
    public int total_hp;

    /// <summary>The shield that all ships of the side have grown by.</summary>
    public int total_shield;

    /// <summary>The power that this growth adds to a ship whose row takes all of it.</summary>
    public float rate_power;

    /// <summary>The hull that this growth adds to a ship whose row takes all of it.</summary>
    public float rate_hp;

    /// <summary>The shield that this growth adds to a ship whose row takes all of it.</summary>
    public float rate_shield;

    /// <summary>
    /// Computes the figures with which a ship begins the battle. Without a record, they are those of its first level.
    /// </summary>
    public void SetPlayerShipData(Player setP, SHIP_DATA dataP, P_ShipData? nData)
    {
        SetShipStats(setP, dataP, LevelOf(nData?.Level ?? 1));
        SetPartStats(setP, dataP, nData?.Parts ?? []);
        var (power, hp, shield) = ShareOfOthers(setP);
        setP.power_total_ap = power * rate_power * dataP.Rate_ap_power_apply;
        setP.hp_total_ap = hp * rate_hp * dataP.Rate_ap_HP_apply;
        setP.shield_total_ap = shield * rate_shield * dataP.Rate_ap_shield_apply;
        SetPortraitBonus(setP);
        SetPaintBonus(setP, Utility.ToId(nData?.Decal));
        var it = setP.data;
        it.power = setP.OwnPower + setP.power_total_ap + setP.power_thumbnail_bonus + setP.power_decal_bonus;
        it.hp = it.hpmax = setP.OwnHp + setP.hp_total_ap + setP.hp_thumbnail_bonus + setP.hp_decal_bonus;
        it.shield = it.shieldmax = setP.OwnShield + setP.shield_total_ap + setP.shield_decal_bonus;
        it.vimramax = setP.OwnVimra + setP.vimra_decal_bonus + setP.vimra_thumbnail_bonus;
        SetPlayerShip(setP);
        setP.CheckStackSkill(dataP);
    }

    /// <summary>Makes the model of a ship ready.</summary>
    public void SetPlayerShip(Player valuePlayer)
    {
        if (valuePlayer.shipModel.OrNull() is not { } model)
            return;
        if (Option(PLAY_DATA.OP_KEY.IS_FIRE_EFF) == 0)
        {
            foreach (var it in model.throttles)
                World.Destroy(it.Node);
            model.throttles = [];
        }
        model.EffectBody.floatSpeed = DESIGN_VALUES.ins.EFF_SHIELD_UP_SPEED;
        model.EffectBody.endTime = DESIGN_VALUES.ins.EFF_SHIELD_UP_ENDTIME;
        model.EffectBody.Enabled = false;
        valuePlayer.SetActive(true);
        model.SetLODOne();
    }

    static readonly LV_SHIP_DATA noLevel = new();

    static PLAY_DATA Data => PLAY_DATA.ins;

    static PlayManager Battle => PlayManager.ins;

    static float Option(PLAY_DATA.OP_KEY key) => Data.GetOption(key);

    /// <summary>Whether all ships of the account count, not only those that fly.</summary>
    static bool HasTotalAP => Option(PLAY_DATA.OP_KEY.IS_TOTAL_AP) != 0;

    /// <summary>
    /// The shares of the side's growth that a ship gets: all of it for a lead, for a wingman as much as its place has been
    /// trained to.
    /// </summary>
    static (float Power, float HP, float Shield) ShareOfOthers(Player ship)
    {
        int slot = ship.WingIndex;
        if (slot < 0 || !HasTotalAP)
            return (1, 1, 1);
        return
            Battle.list_player.ElementAtOrDefault(slot / 2).OrNull() is { } lead
            && Data.dataWingmanSlot.dic.TryGetValue(RecordOf(lead.data_ship).WingLevel(slot % 2), out var place)
            ? (place.Rate_ap_power_apply, place.Rate_ap_HP_apply, place.Rate_ap_shield_apply)
            : default;
    }

    static LV_SHIP_DATA LevelOf(int level) => Data.lvShip.dic.GetValueOrDefault(level, noLevel);

    static SHIP_PARTS_DATA? PartOf(SHIP_DATA ship, int slot, int level) =>
        Data
            .dataShipParts.m_Dic.GetValueOrDefault(ship.ShipGroupId)
            ?.ElementAtOrDefault(slot)
            ?.ElementAtOrDefault(level - 1);

    static void SetShipStats(Player to, SHIP_DATA row, LV_SHIP_DATA level)
    {
        to.power_ship = row.power;
        to.hp_ship = row.hpmax;
        to.shield_ship = row.shieldmax;
        to.vimra_ship = row.vimramax;
        to.power_level = level.rate_power * row.StandardPower;
        to.hp_level = level.rate_hp * row.StandardHPmax;
        to.shield_level = level.rate_shield * row.StandardShieldmax;
        to.vimra_level = level.rate_vimra * row.StandardVimramax;
    }

    static void SetPartStats(Player to, SHIP_DATA row, int[] levels)
    {
        to.power_parts = to.hp_parts = to.shield_parts = to.vimra_parts = 0;
        for (int slot = 0; slot < levels.Length; slot++)
        {
            if (PartOf(row, slot, levels[slot]) is not { } part)
                continue;
            to.power_parts += part.ValueOf(StatCode.Add_Power);
            to.hp_parts += part.ValueOf(StatCode.Add_Hp);
            to.shield_parts += part.ValueOf(StatCode.Add_Shield);
            to.vimra_parts += part.ValueOf(StatCode.Add_Vimra);
        }
    }

    /// <summary>Adds the bonus of the account's portrait.</summary>
    static void SetPortraitBonus(Player to)
    {
        var row = Data.dataThumbnail.dic.GetValueOrDefault(Utility.ToId(NetworkManager.ins?.userData.Thumbnail));
        float Share(StatCode code) => row?.ShareOf(code) ?? 0;
        to.power_thumbnail_bonus = Share(StatCode.Thumb_Powercore) * to.OwnPower;
        to.hp_thumbnail_bonus = Share(StatCode.Thumb_HP) * to.OwnHp;
        to.vimra_thumbnail_bonus = Share(StatCode.Thumb_SPcapacity) * to.OwnVimra;
        to.movespeed_thumbnail_bonus = Share(StatCode.Thumb_MoveSpeed) * to.data.move_speed;
        to.data.add_move_speed += to.movespeed_thumbnail_bonus;
    }

    /// <summary>Adds the bonus of the ship's paint.</summary>
    static void SetPaintBonus(Player to, int id)
    {
        var row = Data.dataShipDecal.dic.GetValueOrDefault(id);
        float Share(StatCode code) => row?.ShareOf(code) ?? 0;
        to.power_decal_bonus = Share(StatCode.Decal_Powercore) * to.OwnPower;
        to.hp_decal_bonus = Share(StatCode.Decal_HP) * to.OwnHp;
        to.shield_decal_bonus = Share(StatCode.Decal_Shield) * to.OwnShield;
        to.vimra_decal_bonus = Share(StatCode.Decal_Vimramax) * to.OwnVimra;
        to.movespeed_decal_bonus = Share(StatCode.Decal_MoveSpeed) * to.data.move_speed;
        to.data.add_move_speed += to.movespeed_decal_bonus;
    }

    /// <summary>Sums up how the ships of the side have grown.</summary>
    void SumUpAccount()
    {
        var ships = NetworkManager.ins?.userData.ShipList.Values.AsEnumerable() ?? [];
        (total_power, total_hp, total_shield) = SideGrowth.SumOf(ships, Data.PLAY_SIDE);
        (rate_power, rate_hp, rate_shield) = SideGrowth.ShareOf(ships, Data.PLAY_SIDE);
    }
}
