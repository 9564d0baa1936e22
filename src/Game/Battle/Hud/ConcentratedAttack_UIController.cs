using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The crosshairs of ships that aim at one place and fire into it, by the ship's node.</summary>
public sealed class ConcentratedAttack_UIController : Component, IBattleWidget
{
    public Group group;

    /// <summary>Seconds between the warning and the aiming.</summary>
    public float warningTime = 1;

    /// <summary>Percent of the aiming time after which the crosshair is red.</summary>
    public int warningColorChangeTimePercent = 30;

    /// <summary>The first crosshair, from which the others are copied.</summary>
    public UIConcentratedAttack objUI;

    /// <summary>All crosshairs, also those that are free.</summary>
    [NotCopied]
    public List<UIConcentratedAttack> list_objUIs = [];

    /// <summary>The crosshairs in use, by the node of the ship that aims.</summary>
    [NotCopied]
    public Dictionary<Node, UIConcentratedAttack> uiDic = [];

    /// <summary>The place that each ship fires at.</summary>
    [NotCopied]
    public Dictionary<Node, Vector3> dic_targetPos = [];

    public void Init()
    {
        uiDic.Clear();
        dic_targetPos.Clear();
        if (list_objUIs.Count == 0)
            list_objUIs.Add(objUI);
        foreach (var it in list_objUIs)
            it.Init();
    }

    /// <summary>Takes a crosshair for a ship. <see cref="RequestEnd"/> must give it back.</summary>
    public void Allocate_objUI(Node key)
    {
        RequestEnd(key);
        var free = list_objUIs.Find(it => !uiDic.ContainsValue(it)).OrNull();
        if (free == null)
        {
            free = Node.Copy(objUI, Node);
            list_objUIs.Add(free);
        }
        free.Init();
        free.obj.SetActive(true);
        uiDic[key] = free;
    }

    /// <summary>Warns of an attack that is about to begin.</summary>
    public void RequestWarningBlink(Node key)
    {
        if (Of(key) != null)
            PlayManager.ins.mgrUI.status.wavePrint.Warning(WarningLength, Text.Strings("SM_Ingame_AttackWarning"));
    }

    /// <summary>Lets the crosshair of a ship follow the lead.</summary>
    /// <param name="ammingTime">Milliseconds.</param>
    /// <param name="ammingSpeed">How fast the crosshair follows, up to 1000.</param>
    public void RequestAmming(Node key, int ammingTime, int ammingSpeed)
    {
        if (Of(key).OrNull() is { } it)
            it.StartRoutine(it.Aimming(ammingTime, ammingSpeed, warningColorChangeTimePercent));
    }

    public UIConcentratedAttack? RequestShootStart(Node key, float shootingTime, int shootingRange)
    {
        if (Of(key).OrNull() is not { } it)
            return null;
        it.StartRoutine(it.ShootStart(shootingTime, shootingRange));
        return it;
    }

    public void CrosshairMove(Node key, Vector3 position) => Of(key).OrNull()?.CrosshairMove(position);

    public void CrosshairAni(Node key, float time) => Of(key).OrNull()?.CrosshairObjectAni(time);

    public void SoundPause()
    {
        foreach (var (_, it) in uiDic)
            it.SoundPause();
    }

    public void SoundUnPause()
    {
        foreach (var (_, it) in uiDic)
            it.SoundUnPause();
    }

    /// <summary>Gives the crosshair of a ship back. Does nothing if it has none.</summary>
    public void RequestEnd(Node key)
    {
        if (uiDic.Remove(key, out var it))
            it.EndConcentrateAttack();
        dic_targetPos.Remove(key);
    }

    /// <summary>Milliseconds for which the warning is shown.</summary>
    const int WarningLength = 2000;

    /// <summary>The crosshair of a ship; null if it has none, or none that is shown.</summary>
    UIConcentratedAttack? Of(Node key) => uiDic.TryGetValue(key, out var it) && it.obj.IsActive ? it : null;
}
