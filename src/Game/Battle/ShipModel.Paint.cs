using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The paints of a ship. They lie in its model: the usual one, and one for each decal.</summary>
public partial class ShipModel
{
    /// <summary>
    /// Puts on a decal by the name that the tables give it: the model's name and a number, 01 for the usual paint. Ships of epic
    /// stages keep their own.
    /// </summary>
    public void SetMaterial(string path)
    {
        if (path.Length == 0 || PLAY_DATA.ins is { m_PlayMode: PLAY_DATA.PLAYMODE.EPIC })
            return;
        if (GetBelow<ModelLook>()?.Model is not { } model || FindPaint(model, path) is not { } paint)
            return;
        foreach (var it in renderers)
            it.Material = paint;
        RefreshEmission();
    }

    static Material? FindPaint(Model model, string path)
    {
        if (model.GetMaterial(path) is { } named)
            return named;
        int number = int.TryParse(path[(path.LastIndexOf('_') + 1)..], out int given) ? given : 0;
        return number == 1 ? model.GetMaterial(model.Name)
            : number > 1 ? model.Decals.ElementAtOrDefault(number - 2) is { } decal ? model.GetMaterial(decal) : null
            : null;
    }
}
