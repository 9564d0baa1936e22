using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A ship in the hangar's grid. Below it stand the data tapes for its next grade.</summary>
public sealed class UIShipListItemTapes : UIShipListItem
{
    public override void ResetData()
    {
        base.ResetData();
        // Nothing is told of another player's ship that the player neither has nor holds tapes for.
        if (m_Data.dateTapeNowCnt > 0 || NetworkManager.ins.userData.FindShip(m_Data.tData.id) is not null)
            ship.TapeDriveSlider(m_Data);
    }
}

/// <summary>A ship that may become the flagship, or the one that the guild borrows.</summary>
public sealed class UIShipListItemChange : UIShipListItem
{
    public UIObjectTxt objEquip;

    /// <summary>Takes the chosen ship, in place of <see cref="Take"/>.</summary>
    public ButtonObject btnChange;

    /// <summary>Finds the screen's own button where the grid covers it.</summary>
    public Func<ButtonObject?>? Take;

    public override void ResetData()
    {
        base.ResetData();
        string words = ((UIShipListItemData)m_Data).strEquip;
        objEquip.obj.SetActive(words.Length > 0);
        objEquip.txt!.Value = words;
        var take = Take?.Invoke().OrNull();
        btnChange.SetActive(m_Data.IsSelect && words.Length == 0 && take is not null);
        btnChange.txt!.Value = take?.txt!.Value ?? "";
        btnChange.fncOnClick = _ => take.OrNull()?.OnClickFun();
    }
}

/// <summary>A ship that may go scouting.</summary>
public sealed class UIShipListItemScout : UIShipListItem
{
    /// <summary>Tells that the ship is chosen, or else which squad would miss it.</summary>
    public Node objCheck;
    public Text txtCheckNum;

    /// <summary>Shown if the ship is out already.</summary>
    public Node objScout;

    public override void ResetData()
    {
        base.ResetData();
        var data = (UIShipListItemData)m_Data;
        // "Away" stands at the same place.
        objCheck.SetActive(data.strCheckNum.Length > 0 && !data.IsBusy);
        objCheck.Get<Image>()!.Color = Color.Named(data.IsCheck ? "accent" : "soft");
        txtCheckNum.Value = data.strCheckNum;
        objScout.SetActive(data.IsBusy);
        ship.SetGrayMaterial(data.IsLeftOut);
    }
}

/// <summary>A ship that may help a planet.</summary>
public sealed class UIShipListItemPlanetSupport : UIShipListItem
{
    public Node objCheck;

    /// <summary>The planet where it already helps.</summary>
    public Image uiSupport;

    public override void ResetData()
    {
        base.ResetData();
        var data = (UIShipListItemData)m_Data;
        objCheck.SetActive(data.IsCheck);
        uiSupport.SetActive(data.strSupport.Length > 0);
        uiSupport.SpriteName = data.strSupport;
        ship.SetGrayMaterial(data.IsLeftOut);
    }
}

/// <summary>A ship that may fly in a squad. Its mark names the squad; the small signs say what it brings to the stage.</summary>
public sealed class UIShipListItemShipSelect : UIShipListItem
{
    public Node objCheck;
    public Text txtCheckNum;

    /// <summary>Shown if the ship leads its squad.</summary>
    public Node objLeaderBuffDownLeader;
    public Node objLeaderBuffLb;
    public Node objEraBonus;
    public Node objMission;
    public UIObjectTxt objEventBonusLb;
    public Node objLicense;
    public Image imgLicenseIcon;
    public Node objChallengeUseLock;

    public override void ResetData()
    {
        base.ResetData();
        var data = (UIShipListItemData)m_Data;
        objCheck.SetActive(data.IsCheck);
        objCheck.Get<Image>()!.Color = Color.Named(data.IsOther ? "soft" : "accent");
        txtCheckNum.Value = data.strCheckNum;
        objLeaderBuffDownLeader.SetActive(data.set_pos >= 0 && data.set_pos % CDefine.MaxStageShip == 0);
        objLeaderBuffLb.SetActive(data.IsLeaderBuffLb);
        objEraBonus.SetActive(data.IsEraBonus);
        objMission.SetActive(data.IsMissionShip);
        objEventBonusLb.obj.SetActive(data.EventBonus > 0);
        objEventBonusLb.txt!.Value = $"+{data.EventBonus}%";
        objLicense.SetActive(data.IsLicense);
        imgLicenseIcon.Sprite = UIModelThumbs.Current?.GetSpriteSideMark(data.tData.Era_Type, data.tData.type_side);
        objChallengeUseLock.SetActive(data.IsChallengeUseLock);
    }
}
