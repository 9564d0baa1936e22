using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A row of stars, of which the first <see cref="Count"/> are earned.</summary>
public sealed class Stars : Component
{
    public Image[] stars;

    /// <summary>The name of the picture of a star.</summary>
    public static string PictureOf(bool isEarned) => isEarned ? "icon_star_01" : "icon_star_02";

    public int Count
    {
        get => count;
        set
        {
            count = value;
            Show();
        }
    }

    /// <summary>The number of stars that can be earned; the others are hidden.</summary>
    public int Of
    {
        get => of;
        set
        {
            of = value;
            Show();
        }
    }

    /// <summary>Shows the grade of a ship, in the colour that tells how rare it is.</summary>
    public void SetShip(SHIP_DATA ship)
    {
        of = PLAY_DATA.ins.dataSystem.MaxShipGrade;
        earned = ShipRarity.StarOf(ship);
        Count = ship.Grade;
    }

    protected override void OnCreated() => Show();

    [Copied]
    int count;

    [Copied]
    int of = CDefine.MaxGrade;

    [Copied]
    string earned = PictureOf(true);

    void Show()
    {
        if (stars is null)
            return;
        for (int i = 0; i < stars.Length; i++)
        {
            stars[i].SetActive(i < of);
            stars[i].SpriteName = i < count ? earned : PictureOf(false);
        }
    }
}
