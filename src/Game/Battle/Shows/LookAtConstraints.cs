using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The nodes that keep turning towards others, as the clips of a show ask for it.</summary>
sealed class LookAtConstraints(LookAtConstraints.Finder find)
{
    /// <summary>Finds a node of the show by its word; null if there is none.</summary>
    /// <param name="is_look">Whether the node turns. Otherwise it is looked at.</param>
    public delegate Node? Finder(string value, bool is_look);

    /// <summary>
    /// Adds a line such as "SHIP01_CAMERA_2": the node that turns, its target, and the speed; with speed 0 it turns at once.
    /// </summary>
    public void Add(string value)
    {
        if (value.Split('_') is not [var look, var target, var speed, ..])
            Log.Warning($"\"{value}\" should be a thing, its target and a speed.");
        else if (find(look, is_look: true).OrNull() is not { } turning)
            Log.Warning($"\"{value}\": the show has no \"{look}\" that can turn.");
        else if (find(target, is_look: false).OrNull() is not { } seen)
            Log.Warning($"\"{value}\": the show has no \"{target}\" to look at.");
        else
            looks.Add(new MotionLookat(turning, seen, Utility.ToNumber(speed)));
    }

    /// <summary>Stops a node from turning.</summary>
    /// <param name="value">The word of the node alone, not the line with which it was added.</param>
    public void End(string value)
    {
        if (find(value, is_look: true).OrNull() is { } turning && looks.Find(it => it.tranLook == turning) is { } look)
            looks.Remove(look);
    }

    public void Clear() => looks.Clear();

    /// <summary>Turns the nodes. Called each frame.</summary>
    public void Turn()
    {
        foreach (var it in looks)
            it.Turn();
    }

    readonly List<MotionLookat> looks = [];
}
