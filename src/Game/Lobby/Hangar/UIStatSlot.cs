using Vimra.Engine;

namespace Vimra.Game;

/// <summary>One of a ship's details, with its name and icon.</summary>
public sealed class UIStatSlot : Component
{
    public Text txtStatName;
    public Text txtValue;
    public Image? imgIcon;
    public StatCode statCode;

    public void SetStatCode(STAT_OPTION_DATA optionData)
    {
        var data = PLAY_DATA.ins;
        statCode = optionData.Code;
        txtStatName.Value = data.strStatOption.strdic.GetValueOrDefault($"{statCode}")?.Value ?? "";
        imgIcon.OrNull()?.SetActive(optionData.Icon > 0);
        if (optionData.Icon > 0)
            imgIcon.OrNull()?.Sprite = UIModelThumbs.Current?.GetUILobbyIcon(data.resUIIcons.NameOf(optionData.Icon));
    }

    /// <param name="pData">The ship as its owner has it; null if it has no owner.</param>
    /// <param name="shipLv">The ship's level, also if it has no owner.</param>
    /// <param name="host">The other player who owns the ship; null for the player's own ships.</param>
    public void SetStat(SHIP_DATA data, P_ShipData? pData, int shipLv, P_UserBase? host)
    {
        string value = Utility.GetStatValue(data, pData, statCode, shipLv, host);
        int unit = PLAY_DATA.ins.dataStatOption.dic.GetValueOrDefault(statCode)?.Value_Type ?? 0;
        txtValue.Value = value is "" or "-" ? value : STAT_OPTION_DATA_LIST.GetString(value, unit);
    }
}

/// <summary>A block with all details of one kind.</summary>
public sealed class UIShipDetailSubStats : Component
{
    public STAT_OPTION_DATA_LIST.SubType type;
    public UIStatSlot statSlot;

    public void Init()
    {
        foreach (var option in PLAY_DATA.ins.dataStatOption.dicSubType.GetValueOrDefault(type) ?? [])
        {
            var row = Node.Copy(statSlot, statSlot.Node.Parent);
            row.SetStatCode(option);
            rows.Add(row);
        }
        statSlot.SetActive(false);
        Node.SetActive(rows.Count > 0);
    }

    public void SetData(SHIP_DATA data, P_ShipData? pData, int shipLv, P_UserBase? host)
    {
        foreach (var row in rows)
            row.SetStat(data, pData, shipLv, host);
    }

    readonly List<UIStatSlot> rows = [];
}
