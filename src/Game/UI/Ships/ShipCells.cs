using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A ship in a list from which the player chooses, with what the screen marks on it.</summary>
public sealed class UIShipListItemData(SHIP_DATA tData, P_ShipData? own) : UIShipCardData(tData, own)
{
    /// <summary>
    /// The ship's place in the squads, of which each has <see cref="CDefine.MaxStageShip"/>, the lead's first; -1 for none.
    /// </summary>
    public int set_pos = -1;

    /// <summary>Whether the ship is chosen.</summary>
    public bool IsCheck;

    /// <summary>The name of the squad in which the ship flies, or of the one that would miss it; empty for none.</summary>
    public string strCheckNum = "";

    /// <summary>Whether the ship flies in another squad than the one that is being filled.</summary>
    public bool IsOther;

    /// <summary>
    /// The ship's present part, in words: the flagship, or the ship that the guild borrows. Empty for any other.
    /// </summary>
    public string strEquip = "";

    /// <summary>The icon of the planet that the ship helps; empty for none.</summary>
    public string strSupport = "";

    /// <summary>Whether the ship is at work elsewhere. Such ships stand behind the others.</summary>
    public bool IsBusy;

    /// <summary>Whether the ship loses its colours, because there is no room for more.</summary>
    public bool IsLeftOut;

    /// <summary>Whether the ship can't fly because the licence for its era is missing.</summary>
    public bool IsLicense;

    /// <summary>Whether the ship can't fly because it rests after a flight in the league.</summary>
    public bool IsChallengeUseLock;

    /// <summary>Whether the ship stands behind those that have their licence.</summary>
    public bool IsBehind;

    /// <summary>Whether the ship's era fits the stage.</summary>
    public bool IsEraBonus;

    /// <summary>Whether the leader's bonus reaches the ship.</summary>
    public bool IsLeaderBuffLb;

    /// <summary>Whether a mission of the stage asks for the ship.</summary>
    public bool IsMissionShip;

    /// <summary>The bonus in percent that an event gives for the ship.</summary>
    public int EventBonus;

    /// <param name="tellsNews">Whether the card also tells what is new, and what can be done for the ship.</param>
    public static UIShipListItemData Of(SHIP_DATA ship, P_UserBase account, bool tellsNews)
    {
        var it = new UIShipListItemData(ship, account.FindShip(ship.id));
        if (tellsNews)
            it.Ask(account);
        return it;
    }

    /// <summary>
    /// Sets the marks for a battle. Those for the leader's bonus and the stage's missions are up to the screen.
    /// </summary>
    /// <param name="squads">The ships in all places, by id.</param>
    public void SetShipSelectData(int[] squads, int stageEra, PlayMode mode)
    {
        set_pos = Array.IndexOf(squads, tData.id);
        IsCheck = set_pos >= 0;
        strCheckNum = IsCheck
            ? Utility.Fill(Text.Strings(PLAY_DATA.SM_SquadTeam), set_pos / CDefine.MaxStageShip + 1)
            : "";
        IsEraBonus = tData.Era_Type == stageEra;
        IsLicense = mode.NeedsLicence && !Utility.IsLicense(tData.type_side, tData.Era_Type);
        IsChallengeUseLock = mode.LetsShipsRest && ShipCard.IsResting(tData);
    }
}

/// <summary>A ship in the hangar's grid. Below it stand the data tapes for its next grade.</summary>
public sealed class UIShipListItemTapes : UIShipListItem
{
    public override void ResetData()
    {
        base.ResetData();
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
