/*
 * Loads ship models from their files, draws them and checks the result by pixels, by counts of
 * renderers or by the state of the ship's nodes. Make builds and activates a ship, Step draws a
 * number of frames so that effects can run, and At returns a pixel as hex digits in the order red,
 * green, blue, alpha. Effects are switched on through Enabled, and the tests watch them change
 * what is shown and then end or give the ship back.
 */
using System.Numerics;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Drawing.Tests;

/// <summary>Ships as their files make them, and the lights that run over them.</summary>
public sealed class ShipTests : DrawingTest
{
    /// <summary>
    /// Runs before the first test makes a ship, so that the component types of the game's assembly
    /// are known when Make builds a model.
    /// </summary>
    static ShipTests() => Template.AddComponents(typeof(ShipModel).Assembly);

    [Theory]
    [InlineData("Tern")]
    [InlineData("Mandrel")]
    [InlineData("Husk")]
    public void A_model_brings_all_points_that_its_ship_works_with(string name)
    {
        var ship = Make(name);
        Assert.NotEmpty(ship.renderers);
        Assert.DoesNotContain(ship.renderers, it => it.IsFar);
        Assert.NotEmpty(ship.throttles);
        Assert.Equal("tranColSphere", ship.GetColTran().Name);
        Assert.Equal(1, ship.col_sphere!.Radius);
    }

    [Fact]
    public void The_ball_that_is_hit_changes_with_the_view_and_grows_from_its_first_size()
    {
        var ship = Make("Tern");
        // Both sizes are read before the first SetColSize, because the expected values are
        // multiples of the untouched scale.
        float size = ship.tranColSphere!.LocalScale.X,
            sizeFromAbove = ship.tranTopViewColSphere!.LocalScale.X;
        // The same size is set twice on purpose. Were the factor applied to the present scale, the
        // ball would end at four times its first size instead of twice.
        ship.SetColSize(2);
        ship.SetColSize(2);
        Assert.Equal(size * 2, ship.tranColSphere.LocalScale.X, 3);
        ShipModelInterface.IsTopView = true;
        // GetColTran does more than return a node: the ball of the other view is inactive after
        // the call, and active again once the view is switched back.
        Assert.Equal(ship.tranTopViewColSphere, ship.GetColTran());
        Assert.False(ship.tranColSphere.IsActive);
        ship.SetColSize(2);
        Assert.Equal(sizeFromAbove * 2, ship.tranTopViewColSphere.LocalScale.X, 3);
        ShipModelInterface.IsTopView = false;
        Assert.True(ship.GetColTran().IsActive);
    }

    [Fact]
    public void A_transparent_ship_shows_what_lies_behind_it()
    {
        Look(Color.Black).Orthographic = 6;
        // The white square lies behind the ship, so a white middle pixel means that the ship let
        // it through, and another colour means that the ship covers it.
        Square(Color.White, 60, 40);
        var ship = Make("Sloe");
        ship.Look.Transparency = 1;
        Draw();
        Assert.Equal("FFFFFFFF", At());
        ship.Look.Transparency = 0;
        Draw();
        Assert.NotEqual("FFFFFFFF", At());
    }

    [Fact]
    public void A_flow_runs_over_the_ship_and_ends()
    {
        var ship = LookAtShip();
        var flow = ship.EffectPowerUp;
        Assert.False(flow.Enabled);
        flow.autoEndDisable = true;
        flow.Enabled = true;
        // The measure for both counts below: a running flow shows as many parts again as the ship
        // has, and after 72 frames in all only the ship's own remain.
        int parts = ship.renderers.Count(it => it.IsShown);
        Step(32);
        Assert.Equal(parts * 2, MeshRenderer.Shown.Count(it => !it.IsFar && it.IsLive));
        Step(40);
        Assert.Equal(parts, MeshRenderer.Shown.Count(it => !it.IsFar));
        Assert.False(flow.Enabled);
    }

    [Theory]
    [InlineData(-8)]
    [InlineData(10)]
    public void The_light_of_a_recovering_shield_runs_from_the_tail_to_the_nose(float z)
    {
        // The camera hangs 20 units above the ship and looks straight down, so the middle pixel
        // shows the hull at the given z. The two cases watch places on either side of the ship's
        // origin.
        var eye = Look(Color.Black).Node;
        eye.LocalPosition = new Vector3(0, 20, z);
        eye.LocalEuler = new Vector3(90, 0, 0);
        var light = Make("Petrel").EffectBody;
        var feel = new Node("feel").Add<DESIGN_VALUES>();
        light.floatSpeed = feel.EFF_SHIELD_UP_SPEED;
        light.endTime = feel.EFF_SHIELD_UP_ENDTIME;
        Step(2);
        // The green of the hull before the light starts. The light passes the watched place at
        // some unknown frame, so the brightest of 64 frames is compared with this value.
        int usual = Green(),
            most = 0;
        light.Enabled = true;
        for (int i = 0; i < 64; i++)
        {
            Step(1);
            most = Math.Max(most, Green());
        }
        // A rise of more than 40 out of 255 is asked for, so that small changes in shading don't
        // count as the light.
        Assert.True(most > usual + 40, $"{usual}, at most {most}");
        Assert.False(light.Enabled);
        int Green() => Convert.ToInt32(At()[2..4], 16);
    }

    [Fact]
    public void A_grid_takes_the_place_of_the_ship_and_gives_it_back()
    {
        var ship = LookAtShip();
        var grid = ship.Get<ArcwingFXGrid>()!;
        int parts = ship.renderers.Count(it => it.IsShown);
        grid.Enabled = true;
        Step(2);
        // While the grid is on, the ship's parts are not live, yet the number of shown renderers
        // stays the same, since the grid shows one for each of them.
        Assert.All(ship.renderers, it => Assert.False(it.IsLive));
        Assert.Equal(parts, MeshRenderer.Shown.Count(it => !it.IsFar));
        grid.Enabled = false;
        // No frame is drawn after the grid is switched off, so it has to give the parts back at
        // once.
        Assert.All(ship.renderers, it => Assert.True(it.Enabled));
    }

    [Fact]
    public void A_thing_in_the_key_light_casts_a_shadow_on_a_parked_ship()
    {
        var eye = Look(Color.Black).Node;
        eye.LocalPosition = new Vector3(0, 6, -10);
        eye.LocalEuler = new Vector3(30, 0, 0);
        new Node("light").Add<SceneLight>().KeyDirection = Vector3.UnitY;
        new Node("deck") { LocalPosition = new Vector3(0, -2, 0) }.Add<Deck>();
        Make("Tern");
        Draw();
        int lit = Red();
        var above = Make("Mandrel").Node;
        above.LocalPosition = new Vector3(0, 12, 0);
        Draw();
        // The shadow must take at least half of the red but not all of it: a value of 0 would mean
        // that the ship is no longer lit or seen.
        Assert.InRange(Red(), 1, lit / 2);
        above.SetActive(false);
        Draw();
        // Hiding the upper ship must bring back exactly the first value, which shows that the
        // darkening came from it and that no shadow lingers.
        Assert.Equal(lit, Red());
        int Red() => Convert.ToInt32(At()[..2], 16);
    }

    /// <summary>
    /// The view falls at 10 degrees from a height of 2 and meets the deck at -2 near z = 3.
    /// Mirrored there, it has risen to about 4.6 at z = 40, inside the square that reaches from 0
    /// to 28. The second square lies wholly below the deck, between -5.5 and -2.5, and must not
    /// show.
    /// </summary>
    [Theory]
    [InlineData(14, 40, 28, true)]
    [InlineData(-4, -5, 3, false)]
    public void A_polished_deck_mirrors_what_stands_above_it_alone(float y, float z, float width, bool isMirrored)
    {
        var eye = Look(Color.Black).Node;
        eye.LocalPosition = new Vector3(0, 2, -20);
        eye.LocalEuler = new Vector3(10, 0, 0);
        new Node("deck") { LocalPosition = new Vector3(0, -2, 0) }
            .Add<Deck>()
            .PadLight = 0;
        Draw();
        string bare = At();
        Square(Color.White, width: width).Node.LocalPosition = new Vector3(0, y, z);
        Draw();
        Assert.Equal(isMirrored, At() != bare);
    }

    [Fact]
    public void A_ship_wears_its_paint_from_the_first_picture_on()
    {
        Gpu.IsSeldomSeen = true;
        var eye = Look(Color.Black).Node;
        eye.LocalPosition = new Vector3(0, 6, -10);
        eye.LocalEuler = new Vector3(30, 0, 0);
        // No other test uses this model, so its pictures are still packed.
        Make("Gannet");
        Draw();
        string first = At();
        Draw();
        Assert.Equal(At(), first);
        // Without this, two equally black pictures would pass the comparison above.
        Assert.NotEqual("000000FF", first);
    }

    [Fact]
    public void A_thrown_picture_lies_across_the_ship()
    {
        // A size of 2 reaches 2 units to either side of the centre. The point at 6 is 1 unit from
        // the centre at 5, and 1 / 4 = 0.25. With the last argument true, 0.5 is added, so the
        // point at 7 gives 2 / 4 + 0.5 = 1, the right edge.
        var from = ArcwingFXBase.orthoVP(2, Quaternion.Identity, new Vector3(5, 0, 0), false);
        Assert.Equal(0.25f, Vector3.Transform(new Vector3(6, 0, 0), from).X, 4);
        var shares = ArcwingFXBase.orthoVP(2, Quaternion.Identity, new Vector3(5, 0, 0), true);
        Assert.Equal(1, Vector3.Transform(new Vector3(7, 0, 0), shares).X, 4);
        // A viewer who looks to the right sees what is ahead on his left.
        var turned = ArcwingFXBase.orthoVP(2, Rotations.FromEuler(0, 90, 0), Vector3.Zero, false);
        Assert.Equal(-0.25f, Vector3.Transform(new Vector3(0, 0, 1), turned).X, 4);
    }

    [Fact]
    public void Hits_on_a_shield_ripple_one_a_frame_and_their_ripples_are_used_again()
    {
        var ship = LookAtShip();
        var shield = ship.EffectShield!;
        shield.Init();
        Step(40);
        // UpdateShield is called twice before each drawn frame, yet five rounds must leave five
        // ripples and not ten.
        for (int i = 0; i < 5; i++)
        {
            shield.hit = true;
            shield.hitPos = new Vector3(i, 0, 20);
            shield.UpdateShield(1);
            shield.UpdateShield(1);
            Step(1);
        }
        var ripples = shield.Node.GetAllBelow<ArcwingFXShieldObject>();
        Assert.Equal(5, ripples.Count(static it => it.IsShown));
        // Forty frames let the five ripples fade, so the next hit shows just one. The unchanged
        // count below proves that it took an old object instead of adding one.
        Step(40);
        shield.hit = true;
        shield.UpdateShield(1);
        Assert.Single(ripples, static it => it.IsShown);
        Assert.Equal(ripples.Count, shield.Node.GetAllBelow<ArcwingFXShieldObject>().Count);
    }

    /// <summary>Makes a ship, and a camera that looks at it.</summary>
    static ShipModel LookAtShip()
    {
        // The camera keeps its default direction along +z, so from z = -40 it faces the ship at
        // the origin.
        new Node("camera") { LocalPosition = new Vector3(0, 0, -40) }.Add<Camera>();
        return Make("Tern");
    }

    static ShipModel Make(string name)
    {
        var ship = ShipModel.Make(Assets.LoadNow<Model>($"models/{name}.model")!);
        ship.SetActive(true);
        return ship;
    }

    /// <summary>
    /// Effects move on with drawn frames, so the numbers passed here are the time that an effect is
    /// given.
    /// </summary>
    static void Step(int frames)
    {
        for (int i = 0; i < frames; i++)
            Draw();
    }
}
