namespace Vimra.Game;

public sealed class C2S_ShipExpUp
{
    public string RecordID = ""; // ship record id
    public int CurShipLevel; // ship's level as the client sees it
    public int CurShipExp; // ship's experience as the client sees it
    public string ItemRecordID = ""; // record id of the experience item used
    public int CurItemStack; // how many of that item the client sees on hand
    public int Stack; // how many to use
}

public sealed class S2C_ShipExpUp
{
    public P_RewardedData? Pay; // items spent, as the new stacks
    public P_ShipData? ShipData;
}

public sealed class C2S_ShipGradeUp
{
    public int GroupID; // ship group id of the ship to raise
    public int TapeDriveItemCount; // how many tape-drive items the client sees on hand
}

public sealed class S2C_ShipGradeUp
{
    public List<P_RewardedData> Pay = [];
    public P_ShipData? ShipData; // ship of the new grade (its record id differs from the old one)
    public P_ItemData? DecalItemData; // decal item granted with the grade, kept among the hidden items
    public string PrevShipRecordID = ""; // record id of the ship before the grade, removed from the account
    public string FlagShip = ""; // account's flagship record id after the change
    public float FlagShipRanking; // not read by the client
}

public sealed class C2S_ShipPartsUp
{
    public string RecordID = ""; // ship record id
    public int TabID; // part slot raised
    public int CurPartsLevel; // slot's level as the client sees it
}

public sealed class S2C_ShipPartsUp
{
    public List<P_RewardedData> Pay = [];
    public P_ShipData? ShipData;
}

public sealed class C2S_ShipSkillUp
{
    public string RecordID = ""; // ship record id
    public string SkillRecordID = ""; // ship-skill record id raised
}

public sealed class S2C_ShipSkillUp
{
    public P_RewardedData? Pay;
    public P_ShipData? ShipData;
}

public sealed class C2S_ShipWingUp
{
    public string RecordID = ""; // record id of the ship that leads
    public int WingIndex; // place trained, from 0
    public int CurWingLevel; // place's level as the client sees it
}

public sealed class S2C_ShipWingUp
{
    public P_RewardedData? Pay;
    public P_ShipData? ShipData;
}

public sealed class C2S_ShipDecal
{
    public string RecordID = ""; // ship record id
    public string DecalRecordID = ""; // decal record id to apply
}

public sealed class S2C_ShipDecal
{
    public P_ShipData? ShipData;
}

public sealed class C2S_ShipInitCheck
{
    public string RecordID = ""; // ship record id to be reset
}

public sealed class S2C_ShipInitCheck
{
    public List<P_RewardData> RewardList = []; // what a reset would give back
}

public sealed class C2S_ShipInit
{
    public string RecordID = ""; // ship record id to reset to its starting state
}

public sealed class S2C_ShipInit
{
    public P_RewardedData? Pay;
    public List<P_RewardedData> RewardedList = []; // what was given back
    public P_ShipData? ShipData;
    public List<P_BoostCardData> BoostCardList = []; // cards that were on the ship, now free
    public int DailyShipInitCharge;
}

public sealed class C2S_ShipMissionReward
{
    public string RecordID = ""; // ship record id
    public List<string> MissionRecordIDList = []; // ship-mission record ids to reward (one or all that are ready)
}

public sealed class S2C_ShipMissionReward
{
    public List<P_RewardedData> RewardedList = [];
    public P_ShipData? ShipData; // ship with the missions marked rewarded
}

public sealed class C2S_FlagShip
{
    public string FlagShip = ""; // ship record id to show as flagship
}

public sealed class S2C_FlagShip
{
    public string FlagShip = "";
    public float FlagShipRanking; // not read by the client
}

public sealed class C2S_ShipPreset
{
    public int Contents; // contents number of the preset key
    public SideType Side; // side of the preset key
    public int Era; // era of the preset key
    public int Index; // preset index, 0 to 2
    public int[] Preset = []; // preset: ship group ids by squad slot
}

public sealed class S2C_ShipPreset
{
    public string PresetKey = ""; // preset key, contents, side and era joined by "_"
    public int Index;
    public int[] Preset = [];
}

public sealed class C2S_EquipBoostCard
{
    public string RecordID = ""; // ship record id
    public string ItemID = ""; // boost-card instance id
    public bool Equip; // true to put the card on, false to take it off
    public int SlotIndex; // ship's card slot, 0 or 1
}

public sealed class S2C_EquipBoostCard
{
    public P_ShipData? ShipData; // ship with its new card slots
    public List<P_BoostCardData> BoostCardList = []; // cards concerned, with their new ShipRecordID
}

public sealed class C2S_UpgradeBoostCard
{
    public string ItemID = ""; // instance id of the card to enhance
    public string RemoveItemID = ""; // instance id of the card used up
}

public sealed class S2C_UpgradeBoostCard
{
    public P_RewardedData? Pay;
    public P_BoostCardData? BoostCardData;
    public string RemoveItemID = "";
}

public sealed class C2S_SellBoostCard
{
    public List<string> SellList = []; // instance ids of the cards to sell
}

public sealed class S2C_SellBoostCard
{
    public List<string> SellList = []; // cards sold and removed
    public List<P_RewardedData> RewardedList = [];
}
