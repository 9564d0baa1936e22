/*
 * Times parsing a model and unpacking its first material's textures, from bytes read beforehand so
 * that the disk doesn't count.
 */
using Vimra.Engine;

namespace Vimra.Benchmarks;

/// <summary>Measures how long a loading thread takes to read a ship.</summary>
static class ModelBench
{
    public static void Run()
    {
        byte[] content = File.ReadAllBytes(Project.PathOf("content", "models", "Tern.model"));
        Figure.Warm(() => ModelFile.Read(content));
        Figure.Time("a fighter's model", 4, () => ModelFile.Read(content));
        var material = ModelFile.Read(content).Materials[0];
        Figure.Warm(() => Unpack(material));
        // Both readings follow a full collection, so the difference is managed memory still held
        // after all 1,000 timed runs together, not after one.
        long before = GC.GetTotalMemory(forceFullCollection: true);
        Figure.Time("its two textures", 20, () => Unpack(material));
        double left = (GC.GetTotalMemory(forceFullCollection: true) - before) / 1e6;
        Figure.Tell("what unpacking them leaves in memory", left, 1, "MB");
    }

    /// <summary>
    /// Returns only when both textures are unpacked; each buffer is released as its own texture is
    /// done.
    /// </summary>
    static void Unpack(ModelMaterial material) =>
        Parallel.ForEach(
            [material.Paint, material.Relief],
            static it =>
            {
                using var copies = new PixelBuffer(it.Length);
                it.Unpack(copies.Bytes);
            }
        );
}
