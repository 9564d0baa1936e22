using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The base of scenes that show one ship, with a camera, a place for the ship, and animations that move it and drive its lights
/// and engines.
/// </summary>
public abstract class ShipAniBase : Component
{
    /// <summary>The scene's own node, unless one below has this name. It is shown and hidden with the scene.</summary>
    public Node obj;

    /// <summary>The scene's own node, unless one below has this name.</summary>
    public Node tran;

    /// <summary>The camera that shows the scene.</summary>
    public Camera cam;

    /// <summary>The current thrust of the engines; 1 is full thrust.</summary>
    public float current_thruster;

    /// <summary>The nodes that keep turning towards others, such as the camera towards the ship.</summary>
    public readonly List<MotionLookat> listLookT = [];

    public virtual void Init()
    {
        obj.SetActive(false);
        cam.Enabled = false;
        current_thruster = 0;
        listLookT.Clear();
    }

    /// <summary>Changes the thrust within some seconds.</summary>
    public void SetBooter(float value, float time)
    {
        Tween.Cancel(obj);
        Tween.Value(obj, current_thruster, value, time, UpdateModelBooster);
    }

    /// <summary>Called by animations, with the thrust and the seconds joined by '_'.</summary>
    [ClipEvent]
    public void EventSetBooster_VALUE_TIME(string value)
    {
        if (value.Split('_') is [var strength, var time, ..])
            SetBooter(Utility.ToNumber(strength), Utility.ToNumber(time));
    }

    public abstract void UpdateModelBooster(float value);

    // Runs after the animations, which move the targets.
    protected override void OnLateUpdate()
    {
        foreach (var it in listLookT)
            it.Turn();
    }
}
