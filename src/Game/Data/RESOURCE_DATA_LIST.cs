namespace Vimra.Game;

/// <summary>The name behind a number.</summary>
public sealed class RESOURCE_DATA
{
    [Column("id|Id")]
    public int id;

    /// <summary>The name of the picture, effect or movement.</summary>
    [Column("Icon|Prefab|Name")]
    public string ResStr = "";
}

/// <summary>Turns the numbers in other tables into names of pictures, effects and movements.</summary>
public sealed class RESOURCE_DATA_LIST(string path) : DataClassParent
{
    public Dictionary<int, RESOURCE_DATA> m_Dic = [];

    /// <summary>An empty text when there is no such number.</summary>
    public string NameOf(int id) => m_Dic.TryGetValue(id, out var row) ? row.ResStr : "";

    protected override void Load() => m_Dic = new(TableReader.Read(path, (RESOURCE_DATA row) => row.id));
}

public partial class PLAY_DATA
{
    [Table(201, InFirstRun = true)]
    public RESOURCE_DATA_LIST resSkillBuff = new("Res_SkillBuff");

    [Table(202, InFirstRun = true)]
    public RESOURCE_DATA_LIST resEffects = new("Res_Effect");

    [Table(203, InFirstRun = true)]
    public RESOURCE_DATA_LIST resCutAnis = new("Res_CutAni");

    [Table(204, InFirstRun = true)]
    public RESOURCE_DATA_LIST resPilotIcons = new("Res_PilotIcon");

    [Table(205)]
    public RESOURCE_DATA_LIST resShipBattleIcons = new("Res_ShipBattleIcon");

    [Table(206, InFirstRun = true)]
    public RESOURCE_DATA_LIST resShipCrossHairData = new("ShipCrossHairData");

    [Table(207)]
    public RESOURCE_DATA_LIST resItemIcons = new("Res_ItemIcon");

    [Table(208, InFirstRun = true)]
    public RESOURCE_DATA_LIST resShipSkillIcons = new("Res_ShipSkill_Icon");

    [Table(209)]
    public RESOURCE_DATA_LIST resShipPartslcons = new("Res_ShipPartsIcon");

    [Table(210)]
    public RESOURCE_DATA_LIST resUIIcons = new("Res_UIIcon");
}
