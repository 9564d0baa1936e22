/*
 * Checks how sprites get places in the shared texture pages, and what is painted when they are
 * damaged or out of sight. A place is asked for by sprite and drawn size, and it holds only as
 * long as TextureAtlas.Generation stays the same. Painted gives the quads of the canvas, so its
 * count shows which widgets were drawn.
 */
namespace Vimra.Engine.Tests;

/// <summary>Sprites of a sheet, and their places in the pages from which all canvases are drawn.</summary>
public sealed class SpritePageTests : CanvasTest
{
    [Fact]
    public void A_damaged_sheet_costs_only_its_own_sprites()
    {
        ExpectedErrors = 1;
        byte[] file = SpriteSheet.Write(2, [("lost", new(4, 4), [1, 2, 3]), ("gone", new(8, 8), [])]);
        var sheet = (SpriteSheet)new SpriteSheet.Reader().Decode("damaged.sheet", file);
        Widget<Image>(canvas, 0, 0, 10, 10).Sprite = sheet.Sprites["lost"];
        Widget<Image>(canvas, 0, 0, 10, 10).Sprite = sheet.Sprites["gone"];
        Widget<Image>(canvas, 0, 0, 10, 10);
        // Images with a damaged sprite still give their quad, and so does the third one, which has
        // no sprite.
        Assert.Equal(3, Painted().Count);
    }

    [Fact]
    public void Tall_sprites_that_are_seen_in_two_sizes_never_share_their_place()
    {
        var entries = Enumerable.Range(0, 6).ToDictionary(i => $"{i}", _ => new SpriteEntry(1000, 1900));
        var sheet = new SpriteSheet(2, entries);
        var places = new List<AtlasRegion>();
        int round;
        // If the generation changes during a round, places from its beginning may no longer hold,
        // so the whole round is asked for again.
        do
        {
            round = TextureAtlas.Generation;
            places.Clear();
            foreach (var sprite in sheet.Sprites.Values)
            foreach (float pixels in (float[])[0.5f, 2])
                if (sprite.PlaceFor(pixels) is { } place)
                    places.Add(place);
        } while (round != TextureAtlas.Generation);
        // Six sprites in two sizes make 12. The count also catches a sprite that got no place,
        // since the loop skips those.
        Assert.Equal(12, places.Count);
        // A region overlaps itself, so exactly one match means that it overlaps no other. Edges
        // may touch, as the comparisons are strict.
        foreach (var a in places)
            Assert.Single(places, b => a.Page == b.Page && a.U0 < b.U1 && b.U0 < a.U1 && a.V0 < b.V1 && b.V0 < a.V1);
    }

    [Fact]
    public void Rows_that_nobody_sees_take_no_places_in_the_pages()
    {
        var entries = Enumerable.Range(0, 40).ToDictionary(i => $"{i}", _ => new SpriteEntry(1000, 1900));
        var sheet = new SpriteSheet(2, entries);
        var list = Widget<ScrollView>(canvas, 0, 0, 500, 950);
        list.Node.Add<Mask>();
        list.Content = new Node("content", list);
        for (int i = 0; i < entries.Count; i++)
        {
            // Each row is as high as the view, so at the start only the first one is in sight.
            var row = Widget<Image>(list.Content, 0, -i * 950, 500, 950);
            row.Sprite = sheet.Sprites[$"{i}"];
            Widget<Text>(row, 0, 0, 200, 30).Value = "Row";
        }
        // One quad for the picture, and three for the letters.
        Assert.Equal(4, Painted().Count);
        int round = TextureAtlas.Generation;
        // After 1.4 rows, the second row has its middle at 380 and the third at -570, in a view
        // that ends at 475 either way. Both pictures are seen but only the second row's three
        // letters, which makes 5.
        list.Content.LocalPosition = new(0, 950 * 1.4f, 0);
        Assert.Equal(5, Painted().Count);
        // The pages were not laid out anew, so the places given before still hold.
        Assert.Equal(round, TextureAtlas.Generation);
    }
}
