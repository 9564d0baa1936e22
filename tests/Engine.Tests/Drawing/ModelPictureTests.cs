namespace Vimra.Engine.Tests;

/// <summary>Models' pictures, which are packed in layers.</summary>
public sealed class ModelPictureTests
{
    /// <summary>Threads that unpack pictures catch only this error.</summary>
    [Theory]
    [InlineData(ModelLayer.Colour)]
    [InlineData(0)]
    [InlineData(3)]
    public void A_damaged_layer_is_told_as_damaged_content(int channel)
    {
        var picture = new ModelPicture(4, [new ModelLayer(channel, [1, 2, 3])]);
        Assert.Throws<InvalidDataException>(() => picture.Unpack());
    }
}
