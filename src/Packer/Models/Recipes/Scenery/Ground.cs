namespace Vimra.Packer;

/// <summary>
/// A piece of ground. It reaches 50 m to the side of x below 0 and 40 m along the way, so that all pieces of a place fit to each
/// other.
/// </summary>
public abstract class Ground : Scenery
{
    protected const double Wide = 50,
        Long = 40;
}
