namespace Vimra.Game;

/// <summary>Hull, shield and special gauge on the buttons of the waiting leads.</summary>
public partial class UIChange
{
    [ToBuild]
    public void SetChangeBtnGageSet(int index) { }

    [ToBuild]
    public void ChangeWingManHpColor(int value) { }

    [ToBuild]
    public void UpdateShieldVisible(int index, float max) { }

    [ToBuild]
    public void SetChangeBtnVimraGageSet(int index) { }

    /// <summary>Lets a lead's hull rise by what was mended.</summary>
    [ToBuild]
    public void UpdateBtnHpAni(AIR_DATA value, float val, int index) { }

    [ToBuild]
    public void UpdateBtnShildAni(AIR_DATA value, float val, int index) { }

    [ToBuild]
    public void UpdateBtnVimraAni(AIR_DATA value, float val, int index) { }
}
