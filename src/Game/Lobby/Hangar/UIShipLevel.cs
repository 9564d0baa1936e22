using Vimra.Engine;

namespace Vimra.Game;

/// <summary>How far a ship has come: its level, the last one of its grade, and the experience that it has for the next.</summary>
public sealed class UIShipLevel : Component
{
    public Text txtLv;
    public Text txtLvMax;
    public Text txtLvExp;
    public Slider sliderLvExp;

    public void SetData(SHIP_DATA ship, P_ShipData own)
    {
        var levels = PLAY_DATA.ins.lvShip;
        int need = levels.NeedOf(own.Level);
        txtLv.Value = $"{own.Level}";
        txtLvMax.Value = $"/{levels.GetGradeMaxLevel(ship.Grade)}";
        txtLvExp.Value = $"{own.Exp:#,0} / {need:#,0}";
        sliderLvExp.Value = (float)own.Exp / Math.Max(1, need);
    }
}
