using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Ships that take aim at one place and fire into it: each has its crosshair here, by the ship's node.</summary>
public sealed class ConcentratedAttack_UIController : Component
{
    /// <summary>Seconds between the warning and the aiming.</summary>
    public float warningTime = 1;

    /// <summary>The last part of the aiming, in percent, which is red.</summary>
    public int warningColorChangeTimePercent = 30;

    public UIConcentratedAttack objUI;

    [Fresh]
    public List<UIConcentratedAttack> list_objUIs = [];

    [Fresh]
    public Dictionary<Node, UIConcentratedAttack> uiDic = [];

    /// <summary>Where each ship fires.</summary>
    [Fresh]
    public Dictionary<Node, Vector3> dic_targetPos = [];
    public int nowUseUICount;

    [ToBuild]
    public void Init() { }

    /// <summary>Takes a crosshair for a ship. It must be given back with <see cref="RequestEnd"/>.</summary>
    [ToBuild]
    public void Allocate_objUI(Node key) { }

    [ToBuild]
    public void RequestWarningBlink(Node key) { }

    [ToBuild]
    public void RequestAmming(Node key, int ammingTime, int ammingSpeed) { }

    [ToBuild]
    public UIConcentratedAttack? RequestShootStart(Node key, float shootingTime, int shootingRange) => default;

    [ToBuild]
    public void CrosshairMove(Node key, Vector3 position) { }

    [ToBuild]
    public void CrosshairAni(Node key, float time) { }

    [ToBuild]
    public void SoundPause() { }

    [ToBuild]
    public void SoundUnPause() { }

    [ToBuild]
    public void RequestEnd(Node key) { }
}
