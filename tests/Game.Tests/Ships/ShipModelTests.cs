using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

public sealed class ShipModelTests : BattleRig
{
    [Fact]
    public void Ships_wear_the_paint_that_their_owner_has_chosen()
    {
        var data = PLAY_DATA.ins;
        int ship = data.PLAY_SHIP[0];
        var paints = data.dataShipDecal.dicGroup[data.dataShip.dic[ship].ShipGroupId];
        var host = new P_UserVisitData();
        host.ShipList[$"{ship}"] = new() { Decal = $"{paints[1]}" };
        NetworkManager.ins!.userData.ShipList[$"{ship}"].Decal = $"{paints[0]}";
        Assert.Equal(data.dataShipDecal.dic[paints[0]].ShipDecal, ShipsPrefabs.GetPath(ship, false, -1));
        Assert.Equal(data.dataShipDecal.dic[paints[1]].ShipDecal, ShipsPrefabs.GetPath(ship, false, -1, host));
    }

    [Theory]
    [InlineData(1, 11.547f)]
    [InlineData(0.25f, 25.981f)]
    public void A_backdrop_fills_the_view_and_flickers(float high, float size)
    {
        var camera = new Node("camera").Add<Camera>();
        camera.FieldOfView = 60;
        camera.View = new(0, 0, 1, high);
        var node = new Node("backdrop");
        node.SetActive(false);
        var plane = node.Add<VantorCameraPlane>();
        plane.cam = camera;
        plane.quad = new Node("quad", camera.Node);
        plane.quadRenderer = plane.quad.Add<MeshRenderer>();
        node.SetActive(true);
        Assert.Equal(new Vector3(size, size, 1), plane.quad.LocalScale, (a, b) => Vector3.Distance(a, b) < 0.01f);
        HashSet<float> seen = [];
        for (int i = 0; i < 300; i++)
        {
            World.Step(1 / 60f);
            seen.Add(plane.quadRenderer.Values.GetFloat("_AddIntensity"));
        }
        Assert.True(seen.Count > 100);
        Assert.InRange(seen.Max(), plane.dimLight, plane.brightLight);
    }
}
