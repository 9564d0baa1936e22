using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using Vimra.Engine;

namespace Vimra.Packer.Tests;

/// <summary>The places that battles fly through.</summary>
public sealed class PlacesTests : ContentTestBase
{
    // How far the squad gets to the side with its wings, and the heights between it and the camera.
    const float Side = 130;
    const float Lowest = 0;
    const float Highest = 60;

    // The name of the node that moves ship and camera on a road, and other things with them.
    const string Show = "aniLevel";

    static string[] Maps => Directory.GetFiles(Path.Combine(ProjectFolder.Content, "maps"), "*.xml");

    [Fact]
    public void Nothing_that_passes_by_flies_through_the_squad_or_over_it()
    {
        var inTheWay =
            from file in Maps
            from spot in XDocument.Load(file).Descendants("ModelSpot")
            // Things that such a clip leads past are there only for a moment, and move away. The next test looks at them.
            where spot.Parent!.Name == "Animator" && spot.Parent.Attribute("name")!.Value != Show
            // Models that are only shown and hidden don't pass by.
            where
                spot.Parent!.Descendants("Move")
                    .Attributes()
                    .Any(static it => it.Name.LocalName is not ("path" or "active"))
            from place in PlacesOf(spot)
            where MathF.Abs(place.X) < Side && place.Y is > Lowest and < Highest
            group place by $"{Path.GetFileNameWithoutExtension(file)}: {spot.Attribute("name")!.Value}" into found
            select $"{found.Key}, {found.Min(static it => MathF.Abs(it.X)):0} from the middle, {found.Min(static it => it.Y):0} to {found.Max(static it => it.Y):0} high";
        string all = string.Join('\n', inTheWay);
        Assert.True(all.Length == 0, all);
    }

    // The metres from a ship's middle to the ends of its wings.
    const float Wings = 30;

    [Fact]
    public void Shows_lead_past_what_moves_there_and_not_through_it()
    {
        var shows =
            from file in Maps
            from show in XDocument.Load(file).Descendants("Animator")
            where show.Attribute("name")?.Value == Show
            where show.Element("Clip") is not null && show.Element("ModelSpot") is not null
            select (file, show);
        Assert.NotEmpty(shows);
        foreach (var (file, show) in shows)
        {
            var place = Template.Make($"maps/{Path.GetFileName(file)}", new Node("world"));
            var animator = Below(place).First(static it => it.Name == Show).Get<Animator>()!;
            foreach (var clip in show.Elements("Clip"))
            foreach (var spot in show.Elements("ModelSpot"))
                CheckNothingIsHit(
                    Path.GetFileNameWithoutExtension(file),
                    animator,
                    clip.Attribute("name")!.Value,
                    spot
                );
        }
    }

    /// <summary>Plays a clip step by step, and fails if a model comes as near to the ship as its wings reach.</summary>
    static void CheckNothingIsHit(string map, Animator animator, string clip, XElement spot)
    {
        var ship = Below(animator.Node).First(static it => it.Name == "tranLevelShip");
        var thing = Below(animator.Node).First(it => it.Name == spot.Attribute("name")!.Value);
        var corners = PlacesOf(spot.Attribute("model")!.Value, Matrix4x4.Identity).ToArray();
        Vector3 least = corners.Aggregate(Vector3.Min),
            most = corners.Aggregate(Vector3.Max);
        for (float at = 0; at <= 1; at += 0.005f)
        {
            animator.Play(clip, at);
            var nearest = thing.ToWorld(Vector3.Clamp(thing.ToLocal(ship.Position), least, most));
            Assert.True(
                Vector3.Distance(nearest, ship.Position) > Wings,
                $"{map}: {thing.Name} hits the ship after {at:0.00} of {clip}"
            );
        }
    }

    static IEnumerable<Node> Below(Node node)
    {
        yield return node;
        foreach (var child in node.Children)
        foreach (var below in Below(child))
            yield return below;
    }

    static IEnumerable<Vector3> PlacesOf(XElement spot) =>
        PlacesOf(
            spot.Attribute("model")!.Value,
            Matrix4x4.CreateScale(Read(spot, "scale", Vector3.One))
                * Matrix4x4.CreateFromQuaternion(Rotations.FromEuler(Read(spot, "rot", Vector3.Zero)))
                * Matrix4x4.CreateTranslation(Read(spot, "pos", Vector3.Zero))
        );

    static IEnumerable<Vector3> PlacesOf(string file, Matrix4x4 whole)
    {
        var model = ModelFile.Read(File.ReadAllBytes(Path.Combine(ProjectFolder.Content, file)));
        var places = new Matrix4x4[model.Nodes.Length];
        for (int i = 0; i < places.Length; i++)
        {
            var node = model.Nodes[i];
            places[i] =
                Matrix4x4.CreateScale(node.Scale)
                * Matrix4x4.CreateFromQuaternion(node.Rotation)
                * Matrix4x4.CreateTranslation(node.Position)
                * (node.Parent < 0 ? whole : places[node.Parent]);
            if (node.Mesh >= 0 && node.Name != "far")
                foreach (var vertex in model.Meshes[node.Mesh].Vertices)
                    yield return Vector3.Transform(vertex.Position, places[i]);
        }
    }

    static Vector3 Read(XElement from, string name, Vector3 none) =>
        from.Attribute(name)?.Value.Split(',') is { } parts
            ? new(Number(parts[0]), Number(parts[1]), Number(parts[2]))
            : none;

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
