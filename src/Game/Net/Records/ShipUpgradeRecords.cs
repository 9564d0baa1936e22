namespace Vimra.Game;

public sealed class C2S_ShipExpUp
{
    /// <summary>The ship record id.</summary>
    public string RecordID = "";

    /// <summary>The ship's level as the client sees it.</summary>
    public int CurShipLevel;

    /// <summary>The ship's experience as the client sees it.</summary>
    public int CurShipExp;

    /// <summary>The record id of the experience item used.</summary>
    public string ItemRecordID = "";

    /// <summary>The number of experience items that the client sees on hand.</summary>
    public int CurItemStack;

    /// <summary>The number of items to use.</summary>
    public int Stack;
}

public sealed class S2C_ShipExpUp
{
    /// <summary>The items spent, as the new stacks.</summary>
    public P_RewardedData? Pay;
    public P_ShipData? ShipData;
}

public sealed class C2S_ShipGradeUp
{
    /// <summary>The ship group id of the ship to raise.</summary>
    public int GroupID;

    /// <summary>The number of tape-drive items that the client sees on hand.</summary>
    public int TapeDriveItemCount;
}

public sealed class S2C_ShipGradeUp
{
    public List<P_RewardedData> Pay = [];

    /// <summary>The ship of the new grade (its record id differs from the old one).</summary>
    public P_ShipData? ShipData;

    /// <summary>The decal item granted with the grade, kept among the hidden items.</summary>
    public P_ItemData? DecalItemData;

    /// <summary>The record id of the ship before the grade, removed from the account.</summary>
    public string PrevShipRecordID = "";

    /// <summary>The account's flagship record id after the change.</summary>
    public string FlagShip = "";

    /// <summary>Not read by the client.</summary>
    public float FlagShipRanking;
}

public sealed class C2S_ShipPartsUp
{
    /// <summary>The ship record id.</summary>
    public string RecordID = "";

    /// <summary>The part slot to raise.</summary>
    public int TabID;

    /// <summary>The slot's level as the client sees it.</summary>
    public int CurPartsLevel;
}

public sealed class S2C_ShipPartsUp
{
    public List<P_RewardedData> Pay = [];
    public P_ShipData? ShipData;
}

public sealed class C2S_ShipSkillUp
{
    /// <summary>The ship record id.</summary>
    public string RecordID = "";

    /// <summary>The record id of the ship skill to raise.</summary>
    public string SkillRecordID = "";
}

public sealed class S2C_ShipSkillUp
{
    public P_RewardedData? Pay;
    public P_ShipData? ShipData;
}

public sealed class C2S_ShipWingUp
{
    /// <summary>The record id of the ship that leads.</summary>
    public string RecordID = "";

    /// <summary>The place to train, from 0.</summary>
    public int WingIndex;

    /// <summary>The place's level as the client sees it.</summary>
    public int CurWingLevel;
}

public sealed class S2C_ShipWingUp
{
    public P_RewardedData? Pay;
    public P_ShipData? ShipData;
}

public sealed class C2S_ShipDecal
{
    /// <summary>The ship record id.</summary>
    public string RecordID = "";

    /// <summary>The record id of the decal to apply.</summary>
    public string DecalRecordID = "";
}

public sealed class S2C_ShipDecal
{
    public P_ShipData? ShipData;
}

public sealed class C2S_ShipInitCheck
{
    /// <summary>The record id of the ship to be reset.</summary>
    public string RecordID = "";
}

public sealed class S2C_ShipInitCheck
{
    /// <summary>All that a reset would give back.</summary>
    public List<P_RewardData> RewardList = [];
}

public sealed class C2S_ShipInit
{
    /// <summary>The record id of the ship to reset to its starting state.</summary>
    public string RecordID = "";
}

public sealed class S2C_ShipInit
{
    public P_RewardedData? Pay;

    /// <summary>All that was given back.</summary>
    public List<P_RewardedData> RewardedList = [];
    public P_ShipData? ShipData;

    /// <summary>The cards that were on the ship, now free.</summary>
    public List<P_BoostCardData> BoostCardList = [];
    public int DailyShipInitCharge;
}

public sealed class C2S_ShipMissionReward
{
    /// <summary>The ship record id.</summary>
    public string RecordID = "";

    /// <summary>The record ids of the ship missions to reward: one, or all that are ready.</summary>
    public List<string> MissionRecordIDList = [];
}

public sealed class S2C_ShipMissionReward
{
    public List<P_RewardedData> RewardedList = [];

    /// <summary>The ship with the missions marked rewarded.</summary>
    public P_ShipData? ShipData;
}

public sealed class C2S_FlagShip
{
    /// <summary>The record id of the ship to show as flagship.</summary>
    public string FlagShip = "";
}

public sealed class S2C_FlagShip
{
    public string FlagShip = "";

    /// <summary>Not read by the client.</summary>
    public float FlagShipRanking;
}

public sealed class C2S_ShipPreset
{
    /// <summary>The contents number of the preset key.</summary>
    public int Contents;

    /// <summary>The side of the preset key.</summary>
    public SideType Side;

    /// <summary>The era of the preset key.</summary>
    public int Era;

    /// <summary>The preset index, 0 to 2.</summary>
    public int Index;

    /// <summary>The ship group ids of the preset, by squad slot.</summary>
    public int[] Preset = [];
}

public sealed class S2C_ShipPreset
{
    /// <summary>The preset key: contents, side and era, joined by "_".</summary>
    public string PresetKey = "";
    public int Index;
    public int[] Preset = [];
}

public sealed class C2S_EquipBoostCard
{
    /// <summary>The ship record id.</summary>
    public string RecordID = "";

    /// <summary>The boost-card instance id.</summary>
    public string ItemID = "";

    /// <summary>Whether to put the card on; false takes it off.</summary>
    public bool Equip;

    /// <summary>The ship's card slot, 0 or 1.</summary>
    public int SlotIndex;
}

public sealed class S2C_EquipBoostCard
{
    /// <summary>The ship with its new card slots.</summary>
    public P_ShipData? ShipData;

    /// <summary>The cards concerned, with their new <see cref="P_BoostCardData.ShipRecordID"/>.</summary>
    public List<P_BoostCardData> BoostCardList = [];
}

public sealed class C2S_UpgradeBoostCard
{
    /// <summary>The instance id of the card to enhance.</summary>
    public string ItemID = "";

    /// <summary>The instance id of the card used up.</summary>
    public string RemoveItemID = "";
}

public sealed class S2C_UpgradeBoostCard
{
    public P_RewardedData? Pay;
    public P_BoostCardData? BoostCardData;
    public string RemoveItemID = "";
}

public sealed class C2S_SellBoostCard
{
    /// <summary>The instance ids of the cards to sell.</summary>
    public List<string> SellList = [];
}

public sealed class S2C_SellBoostCard
{
    /// <summary>The cards sold and removed.</summary>
    public List<string> SellList = [];
    public List<P_RewardedData> RewardedList = [];
}
