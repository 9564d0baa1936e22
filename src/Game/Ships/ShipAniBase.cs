using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A stage of its own for one ship: a camera, a place for the ship, and movements that turn, light and thrust it.</summary>
public abstract class ShipAniBase : Component
{
    public Node obj;
    public Node tran;
    public Camera cam;

    /// <summary>How strongly the engines burn.</summary>
    public float current_thruster;

    public readonly List<MotionLookat> listLookT = [];

    public virtual void Init()
    {
        obj.SetActive(false);
        cam.Enabled = false;
        current_thruster = 0;
        listLookT.Clear();
    }

    /// <summary>Lets the thrust rise or fall.</summary>
    public void SetBooter(float value, float time)
    {
        Tween.Cancel(obj);
        Tween.Value(obj, current_thruster, value, time, UpdateModelBooster);
    }

    /// <summary>Called by movements: a strength and seconds, joined by '_'.</summary>
    [ClipEvent]
    public void EventSetBooster_VALUE_TIME(string value)
    {
        if (value.Split('_') is [var strength, var time, ..])
            SetBooter(Utility.ToNumber(strength), Utility.ToNumber(time));
    }

    public abstract void UpdateModelBooster(float value);

    // After the clips, which move what is looked at.
    protected override void OnLateUpdate()
    {
        foreach (var it in listLookT)
            it.Turn();
    }
}
