namespace Vimra.Game;

// Hull, shield and special gauge on the buttons of the waiting leads.
public partial class UIChange
{
    /// <summary>Shows the hull and the shield of a lead.</summary>
    public void SetChangeBtnGageSet(int index)
    {
        var button = btnChange[index];
        var ship = Battle.list_player[index]!.data;
        UpdateShieldVisible(index, ship.shieldmax);
        if (!button.IsFilling(UIChangeButton.Gauge.Hull))
            button.Show(UIChangeButton.Gauge.Hull, ship.hp / ship.hpmax);
        if (ship.shieldmax > 0 && !button.IsFilling(UIChangeButton.Gauge.Shield))
            button.Show(UIChangeButton.Gauge.Shield, ship.shield / ship.shieldmax);
    }

    public void UpdateShieldVisible(int index, float max) => btnChange[index].objShield.SetActive(max > 0);

    /// <summary>Lets a lead's hull rise by what was repaired.</summary>
    /// <param name="value">The values of the ship, with the repair.</param>
    /// <param name="val">The points that were repaired.</param>
    /// <param name="index">The index of the lead.</param>
    public void UpdateBtnHpAni(AIR_DATA value, float val, int index) =>
        Fill(UIChangeButton.Gauge.Hull, value.hp, value.hpmax, val, index, HullEffect);

    public void UpdateBtnShildAni(AIR_DATA value, float val, int index) =>
        Fill(UIChangeButton.Gauge.Shield, value.shield, value.shieldmax, val, index, ShieldEffect);

    // Rows of the effect table.
    const int HullEffect = 206;
    const int ShieldEffect = 207;

    const float FillTime = 0.5f;

    void Fill(UIChangeButton.Gauge gauge, float now, float most, float repaired, int index, int effect)
    {
        if (index >= btnChange.Length || most <= 0)
            return;
        if (repaired > 0)
            Battle.mgrEffect.ShowOnCanvas(effect, btnChange[index].tran, btnChange[index].tran.Position);
        btnChange[index].Fill(gauge, (now - repaired) / most, now / most, FillTime);
    }
}
