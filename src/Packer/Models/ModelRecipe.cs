namespace Vimra.Packer;

/// <summary>
/// The description of one model: a ship, a room, or scenery. X points right, y up, z to the nose; lengths are metres. What is
/// built at x above 0 appears on both sides; what is built below 0 stands on that side only.
/// </summary>
public abstract class ModelRecipe
{
    /// <summary>Marks a section at which the form breaks without changing its coat.</summary>
    protected const Coat Edge = Coat.Same;

    /// <summary>One of each recipe, in the order of their names.</summary>
    public static IEnumerable<ModelRecipe> All =>
        typeof(ModelRecipe)
            .Assembly.GetTypes()
            .Where(it => it.IsSubclassOf(typeof(ModelRecipe)) && !it.IsAbstract)
            .OrderBy(it => it.Name, StringComparer.Ordinal)
            .Select(it => (ModelRecipe)Activator.CreateInstance(it)!);

    public string Name => GetType().Name;
    public abstract Palette Palette { get; }
    public virtual PanelStyle Panels { get; } = new();

    /// <summary>Other colours that a player can choose, by name.</summary>
    public virtual IReadOnlyDictionary<string, Palette> Decals => new Dictionary<string, Palette>();

    /// <summary>Chooses panel cuts and small machinery; the form does not depend on it.</summary>
    public virtual int Seed => 1;

    /// <summary>Size of bevels, seams and small parts: 1 for a fighter.</summary>
    public virtual float Scale => 1;

    public virtual int TextureSize => 1024;

    /// <summary>Whether the model gets the points that every ship has, such as the sphere that shots aim at.</summary>
    public virtual bool IsShip => true;

    /// <summary>Whether all parts fly off at once in the clip `Broken`.</summary>
    public virtual bool BreaksUp => false;

    /// <summary>How far surfaces shade and light each other, in metres.</summary>
    public virtual float Reach => 1.6f * Scale;

    public abstract void Build(ShipBuilder ship);
}
