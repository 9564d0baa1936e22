using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A ship in a list from which the player chooses, with what the screen marks on it.</summary>
public sealed class UIShipListItemData(SHIP_DATA tData, P_ShipData? own) : UIShipCardData(tData, own)
{
    /// <summary>Its place in the squads, three to each; -1 for none.</summary>
    public int set_pos = -1;

    /// <summary>It is chosen.</summary>
    public bool IsCheck;

    /// <summary>Where it flies, in words, and whether that is another squad than the one that is filled.</summary>
    public string strCheckNum = "";
    public bool IsOther;

    /// <summary>What it is already, in words: the flagship, or the ship that the guild borrows. Empty for any other.</summary>
    public string strEquip = "";

    /// <summary>The planet that it helps; empty for none.</summary>
    public string strSupport = "";

    /// <summary>It is at work elsewhere, and stands behind the others.</summary>
    public bool IsBusy;

    /// <summary>There is no room for more ships: it loses its colours.</summary>
    public bool IsLeftOut;

    // What keeps it from the battle: its side's licence is missing, or it rests after one in the league.
    public bool IsLicense;
    public bool IsChallengeUseLock;

    // What it brings to the stage.
    public bool IsEraBonus;
    public bool IsLeaderBuffLb;
    public bool IsMissionShip;

    /// <summary>Percents that an event adds for it.</summary>
    public int EventBonus;

    /// <param name="tellsNews">Also what can be done for it.</param>
    public static UIShipListItemData Of(SHIP_DATA ship, P_UserBase account, bool tellsNews)
    {
        var it = new UIShipListItemData(ship, account.ShipList.GetValueOrDefault($"{ship.id}"));
        if (tellsNews)
            it.Ask(account);
        return it;
    }

    /// <summary>Looks up what a battle makes of the ship. What its leader and the stage's missions say is up to the screen.</summary>
    /// <param name="squads">The ships in all places, by id.</param>
    public void SetShipSelectData(int[] squads, int stageEra, PlayMode mode)
    {
        set_pos = Array.IndexOf(squads, tData.id);
        IsCheck = set_pos >= 0;
        strCheckNum = Utility.Fill(Text.Strings(PLAY_DATA.SM_SquadTeam), set_pos / CDefine.MaxSquadron + 1);
        IsEraBonus = tData.Era_Type == stageEra;
        IsLicense = mode.NeedsLicence && !Utility.IsLicense(tData.type_side, tData.Era_Type);
        IsChallengeUseLock = mode.LetsShipsRest && ShipCard.IsResting(tData);
    }
}

/// <summary>A ship that may become the flagship, or the one that the guild borrows.</summary>
public sealed class UIShipListItemChange : UIShipListItem
{
    public UIObjectTxt objEquip;

    public override void ResetData()
    {
        base.ResetData();
        string words = ((UIShipListItemData)m_Data).strEquip;
        objEquip.obj.SetActive(words.Length > 0);
        objEquip.txt!.Value = words;
    }
}

/// <summary>A ship that may go scouting.</summary>
public sealed class UIShipListItemScout : UIShipListItem
{
    public Node objCheck;

    /// <summary>It is out already.</summary>
    public Node objScout;

    public override void ResetData()
    {
        base.ResetData();
        var data = (UIShipListItemData)m_Data;
        objCheck.SetActive(data.IsCheck);
        objScout.SetActive(data.IsBusy);
        ship.SetGrayMaterial(data.IsLeftOut);
    }
}

/// <summary>A ship that may help a planet.</summary>
public sealed class UIShipListItemPlanetSupport : UIShipListItem
{
    public Node objCheck;

    /// <summary>The planet where it already helps.</summary>
    public UIObjectTxt uiSupport;

    public override void ResetData()
    {
        base.ResetData();
        var data = (UIShipListItemData)m_Data;
        objCheck.SetActive(data.IsCheck);
        uiSupport.obj.SetActive(data.strSupport.Length > 0 && !data.IsCheck);
        uiSupport.txt!.Value = data.strSupport;
    }
}

/// <summary>A ship that may fly in a squad. Its mark names the squad; the small signs say what it brings to the stage.</summary>
public sealed class UIShipListItemShipSelect : UIShipListItem
{
    public Node objCheck;
    public Text txtCheckNum;
    public Node objLeaderBuffLb;
    public Node objEraBonus;
    public Node objMission;
    public UIObjectTxt objEventBonusLb;
    public Node objLicense;
    public Image imgLicenseIcon;
    public Node objChallengeUseLock;

    /// <summary>It is on an errand.</summary>
    public Node objScout;

    public override void ResetData()
    {
        base.ResetData();
        var data = (UIShipListItemData)m_Data;
        objCheck.SetActive(data.IsCheck);
        objCheck.Get<Image>()!.Color = Color.Named(data.IsOther ? "soft" : "accent");
        txtCheckNum.Value = data.strCheckNum;
        objLeaderBuffLb.SetActive(data.IsLeaderBuffLb);
        objEraBonus.SetActive(data.IsEraBonus);
        objMission.SetActive(data.IsMissionShip);
        objEventBonusLb.obj.SetActive(data.EventBonus > 0);
        objEventBonusLb.txt!.Value = $"+{data.EventBonus}%";
        objLicense.SetActive(data.IsLicense);
        imgLicenseIcon.Sprite = UIModelThumbs.Current?.GetSpriteSideMark(data.tData.Era_Type, data.tData.type_side);
        objChallengeUseLock.SetActive(data.IsChallengeUseLock);
        objScout.SetActive(data.IsBusy);
    }
}
