using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A row of stars, the first of them earned.</summary>
public sealed class Stars : Component
{
    public Image[] stars;

    public int Count
    {
        get => count;
        set
        {
            count = value;
            Show();
        }
    }

    /// <summary>How many there are to earn; the others are hidden.</summary>
    public int Of
    {
        get => of;
        set
        {
            of = value;
            Show();
        }
    }

    protected override void OnCreated() => Show();

    [Copied]
    int count;

    [Copied]
    int of = 5;

    void Show()
    {
        if (stars is null)
            return;
        for (int i = 0; i < stars.Length; i++)
        {
            stars[i].SetActive(i < of);
            stars[i].SpriteName = i < count ? "icon_star_01" : "icon_star_02";
        }
    }
}
