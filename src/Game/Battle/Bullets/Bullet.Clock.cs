namespace Vimra.Game;

// Its time: that of the battle, unless something slows this one.
public partial class Bullet
{
    [ToBuild]
    public double GetTime() => default;

    [ToBuild]
    public float GetDeltaTime() => default;

    [ToBuild]
    public float GetSmoothDeltaTime() => default;

    [ToBuild]
    public float GetTimeScale() => 1;

    [ToBuild]
    public void StartTimeScale(float scale) { }

    [ToBuild]
    public void EndTimeScale() { }

    [ToBuild]
    public void HideTIme() { }
}
