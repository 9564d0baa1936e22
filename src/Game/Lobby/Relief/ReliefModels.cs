using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Loads models without the parts of a playable ship: transports, bosses and holograms.</summary>
static class ReliefModels
{
    /// <summary>Puts a model on a place once it is loaded. If it can't be loaded, the place stays empty.</summary>
    /// <param name="span">The length of the model's longest side on the place; 0 for its own size.</param>
    /// <param name="isHologram">Whether the model is shown as a hologram.</param>
    public static Node Stand(Node place, string model, float span = 0, bool isHologram = false)
    {
        var spot = new Node(model, place) { Layer = place.Layer };
        Assets.Load<Model>(
            $"models/{model}.model",
            it =>
            {
                if (it is null || spot == null)
                    return;
                it.Place(spot);
                if (isHologram)
                    PlanetSupportSetMaterial.PutOn(spot);
                else
                    spot.Add<EngineFlames>();
                if (span > 0)
                    spot.LocalScale = new Vector3(span / SpanOf(it));
            }
        );
        return spot;
    }

    /// <summary>The length of a model's longest side.</summary>
    public static float SpanOf(Model model)
    {
        var size = model.Max - model.Min;
        return Math.Max(size.X, Math.Max(size.Y, size.Z));
    }
}
