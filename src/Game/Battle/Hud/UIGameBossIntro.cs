using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The names of a great enemy and its pilot while it arrives.</summary>
public sealed class UIGameBossIntro : Component
{
    public Node obj;
    public Rect rect;
    public Animator ani;
    public ButtonObject btnSkip;

    /// <summary>Whose names and picture it shows.</summary>
    public int ship_id;
    public SpriteImageLoader imgLoader;
    public Text txtTitle;
    public Text txtPilot;
    public Text txtShip;
    public Node objAct;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void Show(string vAni) { }

    [ToBuild]
    public void Hide() { }
}
