using Vimra.Engine;

namespace Vimra.Packer.Tests;

/// <summary>Tests that use the project's content. Each begins and ends with an empty world.</summary>
public abstract class ContentTestBase : IDisposable
{
    protected ContentTestBase()
    {
        World.Reset();
        Content = new();
    }

    protected ContentCheck Content { get; }

    public virtual void Dispose()
    {
        World.Reset();
        Content.Dispose();
    }
}
