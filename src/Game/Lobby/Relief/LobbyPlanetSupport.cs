using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The ring on which the planets stand. Ships of the player circle those that he supports, and what has to be fought hangs over them.</summary>
public sealed class LobbyPlanetSupport : Component
{
    public Camera cam;

    /// <summary>Turns with all planets.</summary>
    public Node tranRot;

    /// <summary>In the order of the ring, which is that of the table.</summary>
    public LobbyPlanetSupportPlanet[] Planets = [];

    /// <summary>The one in front; none while the ring turns by itself.</summary>
    [Fresh]
    public LobbyPlanetSupportPlanet? hitPlanet;

    /// <summary>From planet to planet.</summary>
    public float rot_degree => 360f / Planets.Length;

    /// <summary>The place of the planet in front.</summary>
    public int GetCurrentPos()
    {
        int place = (int)MathF.Round(tranRot.LocalEuler.Y / rot_degree) % Planets.Length;
        return place < 0 ? place + Planets.Length : place;
    }

    /// <summary>The planet under a pixel; none beside them.</summary>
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
                (found, nearest) = (it, along);
        }
        return found;
    }

    /// <summary>Those in front and beside it show who is there.</summary>
    public void UpdatePlanet()
    {
        int front = GetCurrentPos();
        for (int i = 0; i < Planets.Length; i++)
        {
            int apart = Math.Abs(i - front);
            Planets[i].SetNear(Math.Min(apart, Planets.Length - apart) < 2);
            // However the ring turns, ships fly upright.
            Planets[i].upright.Rotation = Node.Rotation;
        }
    }

    /// <summary>The account has changed.</summary>
    public void SetPlanetDim()
    {
        foreach (var it in Planets)
            it.Refresh();
    }

    protected override void OnCreated()
    {
        // Pictures are taken of it where there is no game.
        if (PLAY_DATA.ins == null)
            return;
        var places = PLAY_DATA.ins.dataPlanetSupport;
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
