using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Tells about a new ship, below its picture. Its stars light up one by one, and its power counts up.</summary>
public sealed class UILobbyShipUpgradeEffect : Component
{
    public Text m_ShipName;
    public Text m_PilotName;
    public Text txtEra;
    public SpriteImageLoader imgLoaderPilot;
    public Text txtClass;
    public Image imgClass;

    /// <summary>The mark of side and era.</summary>
    public Image imgMark;
    public Stars stars;

    /// <summary>Light behind the stars of grade 4 and of grade 5.</summary>
    public Image[] objStarP_FX;

    /// <summary>The power of the player's own ship; hidden if the player has none of this grade.</summary>
    public Node objBP;
    public Text txtBP;

    /// <summary>Shown for a ship that turned into tapes.</summary>
    public Text txtTapes;

    /// <summary>Fills the texts, which <see cref="ShowStarEffect"/> shows when the ship has arrived.</summary>
    /// <param name="tapes">The number of tapes that the ship turned into; 0 for a new ship.</param>
    public void SetUpgrade(SHIP_DATA ship, int tapes)
    {
        shipdata = ship;
        Node.SetActive(false);
        m_ShipName.Value = ship.ShipName;
        m_PilotName.Value = ship.PilotName;
        // Some ships can't fly yet, because their era's flights are still closed.
        txtEra.Value = Utility.GetEraName(ship.Era_Type, ship.type_side);
        imgLoaderPilot.ShowPilot(ship);
        txtClass.Value = Utility.GetShipClassName(ship.Class);
        imgClass.SpriteName = Utility.GetShipClassSmallIcon(ship.Class);
        imgMark.Sprite = UIModelThumbs.Current?.GetSpriteCardSideMark(ship.Era_Type, ship.type_side, isSmall: false);
        txtTapes.SetActive(tapes > 0);
        txtTapes.Value = Utility.Fill(Text.Strings("SM_Shop_ShipToTapes"), m_ShipName.Value, tapes);
        stars.SetShip(ship);
        stars.Count = 0;
        foreach (var light in objStarP_FX)
            light.SetActive(false);
    }

    public void ShowStarEffect()
    {
        Node.SetActive(true);
        int power = (int)(NetworkManager.ins.userData.FindShip(shipdata.id)?.AP ?? 0);
        objBP.SetActive(power > 0);
        txtBP.CountTo(0, power, CountSeconds);
        StartRoutine(Co_ShowStarEffect());
    }

    const int StarSound = 31;
    const float StarSeconds = 0.28f;
    const float CountSeconds = 0.7f;

    // The first grade whose stars glow.
    const int GlowingGrade = 4;

    SHIP_DATA shipdata;

    IEnumerator<Wait> Co_ShowStarEffect()
    {
        for (int i = 1; i <= shipdata.Grade; i++)
        {
            stars.Count = i;
            SoundManager.Instance.UIPlaySound(StarSound);
            yield return Wait.Seconds(StarSeconds);
        }
        objStarP_FX.ElementAtOrDefault(shipdata.Grade - GlowingGrade).OrNull()?.SetActive(true);
    }
}
