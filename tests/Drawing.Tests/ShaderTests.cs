using Vimra.Engine;

namespace Vimra.Drawing.Tests;

/// <summary>Every shader file can be used: a fault in one would show only when a player first meets its effect.</summary>
public sealed class ShaderTests : DrawingTest
{
    [Fact]
    public void All_shaders_compile_with_the_first_half_that_suits_them()
    {
        string[] vertices =
        [
            "mesh.vert",
            "full.vert",
            "sky.vert",
            "star.vert",
            "floor.vert",
            "sprite.vert",
            "outline.vert",
        ];
        var faults = new List<string>();
        foreach (string path in Assets.NamesBelow("shaders/").Where(it => it.EndsWith(".frag")))
        {
            string file = path["shaders/".Length..],
                fault = "";
            // A fragment shader belongs to the vertex shader that writes the values it reads.
            if (!vertices.Any(vertex => Compiles(vertex, file, ref fault)) && !CompilesForCanvas(file, ref fault))
                faults.Add(fault);
        }
        Assert.Empty(faults);
    }

    /// <summary>
    /// Many chips make nothing of the power of a negative number, and a picture with nothing in it goes black around it. None of
    /// those that tests run on does.
    /// </summary>
    [Fact]
    public void No_shader_takes_the_square_of_a_number_as_its_power() =>
        Assert.All(
            Assets.NamesBelow("shaders/"),
            static path => Assert.DoesNotMatch(@"pow\(.*, 2\.0\)", Assets.ReadText(path)!)
        );

    /// <summary>The packer takes a picture anew when one of its shaders has changed.</summary>
    [Fact]
    public void The_shaders_that_have_drawn_a_picture_are_listed()
    {
        Look(Color.White);
        Square(Color.White);
        Draw();
        Assert.Contains("mesh.vert", Gpu.TakeShaders());
        Assert.Empty(Gpu.TakeShaders());
        Draw();
        Assert.Contains("mesh.vert", Gpu.TakeShaders());
    }

    static bool Compiles(string vertex, string fragment, ref string fault) =>
        Compiles(() => new ShaderProgram(vertex, fragment), ref fault);

    static bool CompilesForCanvas(string fragment, ref string fault) =>
        Compiles(
            () => new ShaderProgram(CanvasPainter.VertexSource, ShaderProgram.Read(fragment), fragment),
            ref fault
        );

    static bool Compiles(Func<ShaderProgram> make, ref string fault)
    {
        try
        {
            _ = make();
            return true;
        }
        catch (InvalidOperationException error)
        {
            fault = error.Message;
            return false;
        }
    }
}
