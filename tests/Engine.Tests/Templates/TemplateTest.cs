/*
 * Serves templates from memory: a test writes XML into files, and the class itself, mounted as an
 * asset store, answers from there until Dispose unmounts it.
 */
using System.Text;

namespace Vimra.Engine.Tests;

/// <summary>Templates from files that a test writes itself.</summary>
public abstract class TemplateTest : EngineTest, IAssetStore
{
    protected readonly Dictionary<string, string> files = new(StringComparer.OrdinalIgnoreCase);

    protected TemplateTest()
    {
        Template.AddComponents(typeof(TemplateTest).Assembly);
        Template.Clear();
        Assets.Mount(this);
    }

    IEnumerable<string> IAssetStore.Names => files.Keys;

    bool IAssetStore.Has(string path) => files.ContainsKey(path);

    byte[]? IAssetStore.Read(string path) => Encoding.UTF8.GetBytes(files[path]);

    protected T Make<T>(string xml)
        where T : Component
    {
        files["ui/test.xml"] = xml;
        // The path is the same for each call, so a template kept from an earlier one must go
        // first.
        Template.Clear();
        return Template.Make<T>("test");
    }

    public override void Dispose()
    {
        Assets.Unmount(this);
        base.Dispose();
    }
}
