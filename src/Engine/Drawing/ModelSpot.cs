using System.Numerics;

namespace Vimra.Engine;

/// <summary>A place for a model in a scene file. The model is loaded when the spot is created and then stands below it.</summary>
public sealed class ModelSpot : Component
{
    /// <summary>The model's file.</summary>
    public string Model = "";

    /// <summary>The name of the models' paint; null for their own.</summary>
    public string? Decal;

    /// <summary>The number of models in a row.</summary>
    public int Count = 1;

    /// <summary>The way from one model to the next, in the space of the node.</summary>
    public Vector3 Step;

    /// <summary>
    /// Metres from model to model along the parent's z, however the node is rotated; 0 to use <see cref="Step"/>. A row that
    /// moves on by this length looks as before.
    /// </summary>
    public float Spacing;

    /// <summary>Whether the models stand on their landing gear.</summary>
    public bool IsLanded;

    /// <summary>The look of the first model; null until it is loaded.</summary>
    [NotCopied]
    public ModelLook? Look;

    protected internal override void OnCreated()
    {
        if (Model.Length > 0)
            Assets.Load<Model>(Model, Stand);
    }

    /// <summary>Places the models when their file has been loaded.</summary>
    void Stand(Model? model)
    {
        if (model is null || IsDestroyed)
            return;
        for (int i = 0; i < Count; i++)
        {
            var placed = model.Place(Node);
            placed.LocalPosition = Spacing == 0 ? Step * i : AlongRow(Spacing * i);
            var look = placed.Get<ModelLook>()!;
            look.Decal = Decal;
            if (IsLanded)
                placed.GetLandingGear()?.SetActive(true);
            Look ??= look;
        }
        GetAbove<EngineFlames>().OrNull()?.Prepare();
    }

    /// <summary>The place in the node's space that lies so far along the parent's z.</summary>
    Vector3 AlongRow(float far) =>
        Vector3.Transform(new Vector3(0, 0, far), Quaternion.Conjugate(Node.LocalRotation)) / Node.LocalScale;
}

static class ModelNodes
{
    /// <summary>The node that holds a model's landing gear; null if it has none.</summary>
    public static Node? GetLandingGear(this Node model)
    {
        foreach (var child in model.Children)
            if (child.Name == Model.LandingGear)
                return child;
            else if (child.GetLandingGear() is { } found)
                return found;
        return null;
    }
}
