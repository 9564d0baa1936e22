using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

// How large a ship is drawn. That depends on its row, the view and the options.
public partial class Player
{
    /// <summary>Half of the ship's width.</summary>
    public float m_ShipWidth;

    /// <summary>Measures the width of the model.</summary>
    public void SetSize() => SetSizeBounds(shipModel!);

    /// <summary>Measures the width of a model as it is drawn now.</summary>
    public void SetSizeBounds(ShipModel value) =>
        m_ShipWidth = (value.Look.Model.Max.X - value.Look.Model.Min.X) * 0.5f * value.tranModel.Scale.X;

    /// <summary>Scales the ship to the size that the view and the options ask for.</summary>
    /// <param name="time">The seconds of the change; 0 for at once.</param>
    public void SetBodySize(float time)
    {
        var view = Battle.mgrCam.m_ShipAdditional;
        float size = data_ship.Size_Type switch
        {
            _ when view is null => 1,
            SHIP_DATA.SHIP_SIZE.ShipSize_VerySmall => view.ShipSize_VerySmall,
            SHIP_DATA.SHIP_SIZE.ShipSize_Small => view.ShipSize_Small,
            SHIP_DATA.SHIP_SIZE.ShipSize_Medium => view.ShipSize_Medium,
            SHIP_DATA.SHIP_SIZE.ShipSize_large => view.ShipSize_large,
            SHIP_DATA.SHIP_SIZE.ShipSize_Extreme => view.ShipSize_Extreme,
            _ => 1,
        };
        Resize(size * DrawnSize, time);
    }

    /// <summary>Scales the ship to the size of its model, for shows with a near camera.</summary>
    public void SetShowSize(float time) => Resize(1, time);

    /// <summary>Scales the ship to the size of its row.</summary>
    public void SetOriSize() => tranAct.LocalScale = new Vector3(data_ship.size);

    Tween sizing;

    /// <summary>The factor on the ship's size, from the options.</summary>
    static float DrawnSize => Option(OP_KEY.SIZE_PLAYER);

    void Resize(float size, float time)
    {
        sizing.Cancel();
        if (time > 0 && obj.IsActive)
        {
            sizing = Tween
                .Value(
                    obj,
                    tranBody.LocalScale.X,
                    size,
                    time,
                    this,
                    static (it, size) => it.ScaleBody(size),
                    Ease.InOutSine
                )
                .Then(this, static it => it.SetSize());
            return;
        }
        ScaleBody(size);
        SetSize();
    }

    void ScaleBody(float size) => tranBody.LocalScale = new Vector3(size);
}
