using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The styles of crosshairs, the one in use, and those of the wingmen, which aren't seen.</summary>
public sealed class UIAimArea : Component
{
    /// <summary>The frame that shows how wide shots aim.</summary>
    public Node objFrame;
    public Rect rectFrame;

    /// <summary>The frame that shows how wide skills aim.</summary>
    public Node objFrame2;
    public Rect rectFrame2;

    /// <summary>Shows the band straight ahead, whose enemies shots prefer.</summary>
    public UIObject objTargetCenter;

    public UIAim[] listAim = [];

    /// <summary>The styles by the names of their nodes.</summary>
    public readonly Dictionary<string, UIAim> dicAim = [];

    /// <summary>The aims of the left wingman and the right one.</summary>
    public UIAim[] aimSquard = [];

    /// <summary>Prepares the crosshairs. Called once for each stage.</summary>
    public void Init()
    {
        if (dicAim.Count > 0)
        {
            Hud.aim.obj.SetActive(false);
            return;
        }
        foreach (var it in listAim)
        {
            dicAim.Add(it.Name, it);
            it.InitValue();
            it.tran.LocalPosition = Vector3.Zero;
        }
        Hud.aim = dicAim[Usual];
        aimSquard = [MakeUnseen(), MakeUnseen()];
    }

    /// <summary>Changes to the lead's own style.</summary>
    public void ChangeAim(string name)
    {
        Tween.Cancel(Hud.aim.obj);
        Hud.aim.obj.SetActive(false);
        Hud.aim = dicAim.GetValueOrDefault(name, dicAim[Usual]);
        Hud.aim.Init();
    }

    /// <summary>Hides the crosshair until <see cref="ShowAim"/> is called.</summary>
    public void HideAim()
    {
        m_HideAim = Hud.aim.obj.IsActive;
        Hud.aim.obj.SetActive(false);
    }

    public void ShowAim()
    {
        if (m_HideAim)
            Hud.aim.obj.SetActive(true);
    }

    internal void ShowFrames(Player ship, bool isSeen)
    {
        objFrame.SetActive(isSeen);
        objFrame2.SetActive(isSeen);
        rectFrame.Width = ship.area_half * 2;
        rectFrame2.Width = ship.data.GetAimLengthSkill1();
        objTargetCenter.rect.Width = ship.area_center * 2;
    }

    /// <summary>Puts the frames around the lead's place on the canvas.</summary>
    internal void PlaceFrames(float x) => rectFrame.Anchored = rectFrame2.Anchored = new Vector2(x, 0);

    const string Usual = "CrossType_Basic";

    /// <summary>Whether the crosshair was seen when it was hidden.</summary>
    bool m_HideAim;

    static UIManager Hud => PlayManager.ins.mgrUI;

    /// <summary>Makes the aim of a wingman: it chooses targets, but its crosshair is never seen.</summary>
    UIAim MakeUnseen()
    {
        var made = Node.Copy(dicAim[Usual], Node);
        made.SetActive(false);
        made.InitData();
        return made;
    }
}
