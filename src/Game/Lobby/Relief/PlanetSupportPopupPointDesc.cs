using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup that lists the points of a ship for each grade.</summary>
public sealed class PlanetSupportPopupPointDesc : UIPopupBase
{
    /// <summary>The points for each grade, from grade 1.</summary>
    public Text[] txtNum = [];

    public override void Show()
    {
        base.Show();
        for (int i = 0; i < txtNum.Length; i++)
            txtNum[i].Value = $"{PLAY_DATA.ins.dataPlanetSupportShippoint.PointsOf(i + 1)}";
    }
}
