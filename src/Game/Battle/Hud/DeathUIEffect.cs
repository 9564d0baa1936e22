using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The whole picture lights up when a lead is lost.</summary>
public sealed class DeathUIEffect : Component
{
    public Node m_Obj;
    public Image m_Img;
    public float StartAlpha = 255;

    public void Init() => Hide();

    [ToBuild]
    public void Hide() { }

    [ToBuild]
    public void StartDeath(float time) { }
}
