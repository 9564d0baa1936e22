using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using Vimra.Engine;

namespace Vimra.Packer.Tests;

/// <summary>The places that battles fly through.</summary>
public sealed class PlacesTests
{
    // How far to the side the squad gets with its wings, and what height lies between it and the eye.
    const float Side = 130;
    const float Lowest = 0;
    const float Highest = 60;

    [Fact]
    public void Nothing_that_passes_by_flies_through_the_squad_or_over_it()
    {
        var inTheWay =
            from file in Directory.GetFiles(Path.Combine(Home.Content, "maps"), "*.xml")
            from spot in XDocument.Load(file).Descendants("ModelSpot")
            where spot.Parent!.Name == "Animator"
            from place in PlacesOf(spot)
            where MathF.Abs(place.X) < Side && place.Y is > Lowest and < Highest
            group place by $"{Path.GetFileNameWithoutExtension(file)}: {spot.Attribute("name")!.Value}" into found
            select $"{found.Key}, {found.Min(static it => MathF.Abs(it.X)):0} from the middle, {found.Min(static it => it.Y):0} to {found.Max(static it => it.Y):0} high";
        string all = string.Join('\n', inTheWay);
        Assert.True(all.Length == 0, all);
    }

    static IEnumerable<Vector3> PlacesOf(XElement spot)
    {
        var model = ModelFile.Read(File.ReadAllBytes(Path.Combine(Home.Content, spot.Attribute("model")!.Value)));
        var whole =
            Matrix4x4.CreateScale(Read(spot, "scale", Vector3.One))
            * Matrix4x4.CreateFromQuaternion(Turn.FromEuler(Read(spot, "rot", Vector3.Zero)))
            * Matrix4x4.CreateTranslation(Read(spot, "pos", Vector3.Zero));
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
