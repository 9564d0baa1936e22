using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A ship's level, the highest level of its grade, and the experience towards the next level.</summary>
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
