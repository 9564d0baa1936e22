/*
 * Lets two pictures of a model go to the graphics chip under a tiny budget, and compares what
 * arrives with what the processor unpacks. Background jobs must end first; then frames carry the
 * data over, and OnChip reads it back.
 */
using Silk.NET.OpenGL;
using Vimra.Engine;
using Color = Vimra.Engine.Color;

namespace Vimra.Drawing.Tests;

/// <summary>
/// Models' pictures that come to the graphics chip bit by bit, as in the running game. In other tests they are there at once.
/// </summary>
public sealed class ModelTextureTests : DrawingTest
{
    [Fact]
    public void A_picture_that_comes_bit_by_bit_is_whole_in_the_end_and_leaves_nothing_behind()
    {
        var worn = ModelFile.Read(Assets.Read("models/Tern.model")!).Materials[0];
        Look(Color.Black);
        long before = PixelBuffer.Waiting;
        // The base class allows any amount at once; 1 forces small portions.
        ModelTexture.Budget = 1;
        var own = new ModelTexture(worn.Relief, isColour: false);
        own.Unpack();
        var decal = new ModelTexture(worn.Paint, isColour: false) { Meanwhile = own };
        Assert.Equal(own.Id, decal.Id);
        Assert.True(BackgroundJobs.Wait(TimeSpan.FromSeconds(60)));
        Assert.NotEqual(own.Id, decal.Id);
        // One frame for each level of both pictures must be enough.
        for (int i = 0; i < worn.Relief.Levels + worn.Paint.Levels; i++)
            Draw();
        Assert.Equal(worn.Relief.Unpack(), OnChip(own, worn.Relief));
        Assert.Equal(worn.Paint.Unpack(), OnChip(decal, worn.Paint));
        Assert.Equal(before, PixelBuffer.Waiting);
    }

    static unsafe byte[] OnChip(ModelTexture texture, ModelPicture picture)
    {
        byte[] copies = new byte[picture.Length];
        Gpu.Bind(0, TextureTarget.Texture2D, texture.Id);
        // The levels go into one array at the ranges that the picture gives, so it can be compared
        // with Unpack as a whole.
        for (int level = 0; level < picture.Levels; level++)
            fixed (byte* to = copies.AsSpan(picture[level]))
                Gpu.Gl.GetTexImage(TextureTarget.Texture2D, level, PixelFormat.Rgba, PixelType.UnsignedByte, to);
        return copies;
    }
}
