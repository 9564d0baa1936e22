using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The ring of planets. Holograms show a fighter of the supported side at each planet that the player helps, and an enemy to
/// fight there.
/// </summary>
public sealed class LobbyPlanetSupport : Component
{
    public Camera cam;

    /// <summary>The node that turns all planets.</summary>
    public Node tranRot;

    /// <summary>The planets in the order of the ring, which is that of the table.</summary>
    public LobbyPlanetSupportPlanet[] Planets = [];

    /// <summary>The planet in front; null while the ring turns by itself.</summary>
    [NotCopied]
    public LobbyPlanetSupportPlanet? hitPlanet;

    /// <summary>The angle between two planets in degrees.</summary>
    public float rot_degree => 360f / Planets.Length;

    /// <summary>The index of the planet in front.</summary>
    public int GetCurrentPos()
    {
        int place = (int)MathF.Round(tranRot.LocalEuler.Y / rot_degree) % Planets.Length;
        return place < 0 ? place + Planets.Length : place;
    }

    /// <summary>The planet at a pixel of the screen; null if there is none.</summary>
    public LobbyPlanetSupportPlanet? At(Vector2 pixel)
    {
        var (from, way) = cam.Ray(pixel);
        LobbyPlanetSupportPlanet? found = null;
        float nearest = float.MaxValue;
        foreach (var it in Planets)
        {
            var to = it.Node.Position - from;
            float along = Vector3.Dot(to, way),
                aside = (to - way * along).Length();
            if (along > 0 && along < nearest && aside < it.Radius)
            {
                found = it;
                nearest = along;
            }
        }
        return found;
    }

    /// <summary>Shows ships and holograms only on the planet in front and its two neighbours.</summary>
    public void UpdatePlanet()
    {
        int front = GetCurrentPos();
        for (int i = 0; i < Planets.Length; i++)
        {
            int apart = Math.Abs(i - front);
            Planets[i].SetNear(Math.Min(apart, Planets.Length - apart) <= 1);
            // Ships stay upright while the ring turns.
            Planets[i].upright.Rotation = Node.Rotation;
        }
    }

    /// <summary>Updates all planets after a change of the account.</summary>
    public void SetPlanetDim()
    {
        foreach (var it in Planets)
            it.Refresh();
    }

    protected override void OnCreated()
    {
        // The tool that takes pictures of scenes runs without the game's data.
        if (PLAY_DATA.ins == null)
            return;
        var places = PLAY_DATA.ins.dataPlanetSupport;
        // In the scene each planet has the name of its model, which the table knows in capitals.
        foreach (var it in Planets)
        {
            it.idx = places.dicPlanetName.GetValueOrDefault(it.Name.ToUpperInvariant());
            it.data = places.dic[places.list[it.idx]];
        }
    }

    protected override void OnStarted()
    {
        if (NetworkManager.ins != null)
            SetPlanetDim();
    }
}
