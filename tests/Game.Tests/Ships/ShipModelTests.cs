/*
 * Checks which paint path ShipsPrefabs gives for a ship, and how VantorCameraPlane sizes and
 * lights its backdrop. The paint test works on the loaded game tables, while the others build a
 * camera and a plane by hand in AddBackdrop and read the result from the quad and its renderer.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The paint of ships, and the flickering backdrop behind them.</summary>
public sealed class ShipModelTests : BattleRig
{
    [Fact]
    public void Ships_wear_the_paint_that_their_owner_has_chosen()
    {
        var data = PLAY_DATA.ins;
        int ship = data.PLAY_SHIP[0];
        var paints = data.dataShipDecal.dicGroup[data.dataShip.dic[ship].ShipGroupId];
        // Two different paints of one group, so the result shows whose list was read: the
        // account's own, or that of the host passed as the last argument.
        int own = paints[0],
            hosts = paints[1];
        NetworkManager.ins!.userData.ShipList[$"{ship}"].Decal = $"{own}";
        var host = new P_UserVisitData();
        host.ShipList[$"{ship}"] = new() { Decal = $"{hosts}" };
        Assert.Equal(data.dataShipDecal.dic[own].ShipDecal, ShipsPrefabs.GetPath(ship, false, -1));
        Assert.Equal(data.dataShipDecal.dic[hosts].ShipDecal, ShipsPrefabs.GetPath(ship, false, -1, host));
    }

    /// <param name="height">The share of the screen's height that the camera draws on.</param>
    [Theory]
    [InlineData(1, 11.547f)]
    [InlineData(0.25f, 25.981f)]
    public void A_backdrop_fills_the_view(float height, float size)
    {
        // 11.547 is 2 * 10 * tan 30°, the height that a field of view of 60 degrees spans at a
        // distance of 10. In the low view the quad stays square but is 2.25 times as large.
        var scale = AddBackdrop(height).quad.LocalScale;
        Assert.Equal(size, scale.X, 0.01f);
        Assert.Equal(size, scale.Y, 0.01f);
        Assert.Equal(1, scale.Z);
    }

    [Fact]
    public void A_backdrop_flickers_between_its_two_lights()
    {
        var plane = AddBackdrop(height: 1);
        HashSet<float> seen = [];
        for (int frame = 0; frame < 300; frame++)
        {
            Step();
            seen.Add(plane.quadRenderer.Values.GetFloat("_AddIntensity"));
        }
        Assert.True(seen.Count > 100, "The light hardly changes.");
        Assert.InRange(seen.Max(), plane.dimLight, plane.brightLight);
    }

    static VantorCameraPlane AddBackdrop(float height)
    {
        var camera = new Node("camera").Add<Camera>();
        camera.FieldOfView = 60;
        camera.View = new(0, 0, 1, height);
        var node = new Node("backdrop");
        // The node stays inactive until its fields are set, so the component does not start
        // without its camera, quad and renderer.
        node.SetActive(false);
        var plane = node.Add<VantorCameraPlane>();
        plane.cam = camera;
        plane.quad = new Node("quad", camera.Node);
        plane.quadRenderer = plane.quad.Add<MeshRenderer>();
        node.SetActive(true);
        return plane;
    }
}
