using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What keeps turning towards what, as the clips of a rig ask for it.</summary>
/// <param name="find">A thing of the rig by its word: as what turns, or as what is looked at.</param>
sealed class LookList(Func<string, bool, Node?> find)
{
    /// <summary>"SHIP01_CAMERA_2": who, to what, how fast. Without a speed it turns at once.</summary>
    public void Add(string value)
    {
        if (value.Split('_') is not [var look, var target, var speed, ..])
            Log.Warning($"\"{value}\" should be a thing, its target and a speed.");
        else if (find(look, true).OrNull() is { } turning && find(target, false).OrNull() is { } seen)
            looks.Add(new MotionLookat(turning, seen, Utility.ToNumber(speed)));
        else
            Log.Warning($"\"{value}\" names something that the show doesn't have.");
    }

    public void End(string value)
    {
        if (find(value, true).OrNull() is { } turning && looks.Find(it => it.tranLook == turning) is { } look)
            looks.Remove(look);
    }

    public void Clear() => looks.Clear();

    public void Turn()
    {
        foreach (var it in looks)
            it.Turn();
    }

    readonly List<MotionLookat> looks = [];
}
