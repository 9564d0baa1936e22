/*
 * Checks which shader values a drawn thing gets, and that things drawn together or after one
 * another don't mix theirs up. Values can sit on a renderer, on its material or in
 * MaterialValues.Global, and the nearest to the thing wins in that order. Tests place squares
 * before the camera from Look, draw, and compare pixels or the number of draw calls. The global
 * values outlive a test's world, so the base class clears them before each test.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Drawing.Tests;

/// <summary>Shader values that belong to one renderer, to a material or to all.</summary>
public sealed class MaterialTests : DrawingTest
{
    [Fact]
    public void The_nearest_value_wins_and_the_next_thing_does_not_wear_it()
    {
        Look(Color.Black);
        Square(new Color(1, 0, 0), z: 2);
        // Square puts red into the material and this sets green on the renderer itself, so green
        // in the middle shows which one wins.
        Square(new Color(1, 0, 0), width: 1).Values.Set("_Color", new Color(0, 1, 0));
        Draw();
        Assert.Equal("00FF00FF", At());
        Assert.Equal("FF0000FF", At(0.95f));
    }

    [Fact]
    public void Values_for_all_hold_where_nobody_has_set_others()
    {
        Look(Color.Black);
        // Square has set a colour in its material, which would hide the global one, so an empty
        // material takes its place.
        Square(Color.White).Material = new Material();
        MaterialValues.Global.Set("_Color", new Color(0, 0, 1));
        Draw();
        string all = At();
        MaterialValues.Global.Clear();
        Draw();
        Assert.Equal("0000FFFF", all);
        Assert.Equal("FFFFFFFF", At());
    }

    [Fact]
    public void Clear_things_are_laid_over_solid_ones_from_back_to_front()
    {
        Look(Color.Black);
        // The nearer glass is added first, so the result is right only if clear things are sorted
        // by depth and not by age.
        Glass(new Color(0, 0, 1, 0.5f), z: 1);
        Glass(new Color(0, 1, 0, 0.5f), z: 2);
        Square(new Color(1, 0, 0), z: 3);
        Draw();
        // Half of the blue, half of the rest for the green, and what is left for the red: a quarter
        Assert.Equal("3F4080FF", At());
    }

    [Fact]
    public void Things_of_one_form_and_material_are_drawn_at_once()
    {
        Look(Color.Black);
        var one = Square(Color.White, width: 0.1f);
        for (int i = 0; i < 50; i++)
        {
            var other = Square(Color.White, width: 0.1f);
            // Square makes a new material for each square. Sharing one lets all 51 go into a
            // single call.
            other.Material = one.Material;
            other.Node.LocalPosition = new Vector3(i * 0.01f, 0, 0);
        }
        Draw();
        Assert.Equal(1, Gpu.DrawCalls);
    }

    [Fact]
    public void Clear_things_keep_their_own_values_when_a_shader_reads_those_of_several_at_once()
    {
        Look(Color.Black);
        var ripples = new Material { Fragment = "shield-hit.frag", Adds = true };
        Color[] colours = [new(1, 0, 0), new(0, 1, 0), new(0, 0, 1)];
        for (int i = 0; i < colours.Length; i++)
        {
            var it = Square(Color.White, width: 0.5f);
            it.Material = ripples;
            // The centres at -0.6, 0 and 0.6 metres are at 0.2, 0.5 and 0.8 of the picture. The
            // squares don't touch, so added light can't mix their colours.
            it.Node.LocalPosition = new Vector3(i * 0.6f - 0.6f, 0, 0);
            it.Values.Set("_FxColor", colours[i]);
            it.Values.Set("_ShieldParam", new Vector4(0.1f, 0, 1, 0));
        }
        Draw();
        Assert.Equal("FF0000FF", At(0.2f));
        Assert.Equal("00FF00FF", At());
        Assert.Equal("0000FFFF", At(0.8f));
        Assert.Equal(1, Gpu.DrawCalls);
    }

    [Fact]
    public void A_missing_shader_is_told_and_seen_and_spoils_nothing_else()
    {
        // Two frames are drawn with the missing shader, but it may be logged only once; Dispose
        // compares the count.
        ExpectedErrors = 1;
        Look(Color.Black);
        Square(Color.White, z: 2);
        Square(Color.White, width: 1).Material = new Material { Fragment = "missing.frag" };
        Draw();
        Draw();
        Assert.Equal("FF00FFFF", At());
        Assert.Equal("FFFFFFFF", At(0.95f));
    }

    [Fact]
    public void New_pictures_of_a_material_stay_apart_from_the_first_frame_on()
    {
        Look(Color.Black);
        var air = new Node("air").Add<MeshRenderer>();
        air.Mesh = Mesh.Ball;
        air.Material = new Material { Fragment = "planet-air.frag", Adds = true };
        // Both textures are new in the one frame that is drawn, so a mistake in their first
        // binding can't be hidden by a later frame.
        air.Values.Set("_RampTex", Gradient.Parse("0:#00ff00").ToTexture());
        air.Values.Set("_RampShadeTex", Gradient.Parse("0:#ff0000").ToTexture());
        Draw();
        // Some green, but no red: each of the two pictures is in its own place.
        Assert.Matches("^00(?!00)..00FF$", At(0.97f));
    }

    /// <summary>Adds a square that one can see through.</summary>
    static void Glass(Color color, float z)
    {
        var it = Square(color, z);
        // The new material replaces the one that Square has coloured, so the colour with its alpha
        // must be set again.
        it.Material = new Material { IsClear = true };
        it.Material.Values.Set("_Color", color);
    }
}
