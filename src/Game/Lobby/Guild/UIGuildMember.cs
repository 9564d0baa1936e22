using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A member of the guild, or a player who asks to join: picture, rank, contribution and the ship that they lend. The brighter the
/// row, the more recently they were online.
/// </summary>
public sealed class UIGuildMember : Component
{
    /// <summary>The light behind the ship.</summary>
    public Image light;
    public ProfileImage profile;
    public PolygonGraphic ring;
    public Text txtLv;
    public Text txtName;
    public Image imgRank;
    public Text txtContrib;

    /// <summary>The ship that the member lends.</summary>
    public Image imgShip;
    public Text txtShipName;

    // Only some lists have room for these.
    public Text? txtPilotName;
    public Text? txtShipLevel;

    /// <summary>The power of the ship.</summary>
    public Text txtAP;

    public void SetData(GuildMemberData member)
    {
        ShowPerson(member.m_pData);
        ShowShip(member, member.m_pData.IsShare);
        txtContrib.Write(PLAY_DATA.ins.dataGuildContribute.LevelOf(member.m_pData.Contrib));
        bool leads = member.m_pData.Grade == GuildMemberType.King;
        imgRank.Sprite = UIModelThumbs.Current?.GetUIPlayLobbySprite(
            PLAY_DATA.ins.GuildRankOf(member.m_pData.Grade)?.Icon ?? ""
        );
        imgRank.Color = leads ? Color.Accent : Color.Named("soft");
    }

    /// <summary>Shows a player who asks to join, with the flagship.</summary>
    public void SetData(UIFriendListData applicant)
    {
        ShowPerson(applicant.friendData);
        ShowShip(applicant, isLent: true);
    }

    protected override void OnCreated() => brightest = light.Alpha;

    /// <summary>The light's strength in the layout, for players who are online.</summary>
    float brightest;

    void ShowPerson(P_UserSimpleData it)
    {
        profile.SetPortrait(it.Thumbnail);
        txtLv.Write(it.Level);
        txtName.Value = it.Name is { Length: > 0 } name ? name : it._id;
        light.Alpha = brightest * LastSeen.Light(it.LoginDate);
        ring.Color = LastSeen.IsHere(it.LoginDate) ? Color.Accent : GuildDisplay.Unlit;
        profile.img.Shade = imgShip.Shade = LastSeen.Shade(it.LoginDate, darkest: 0.6f);
    }

    void ShowShip(UIFriendListData it, bool isLent)
    {
        var ships = PLAY_DATA.ins.dataShip;
        bool isSeen = isLent && it.Ship is not null;
        imgShip.SetActive(isSeen);
        light.SetActive(isSeen);
        txtAP.SetActive(isSeen);
        txtPilotName.OrNull()?.Value = isSeen ? it.PilotName : "";
        txtShipLevel.OrNull()?.Value = isSeen ? ShipCard.LevelOf(it.friendData.FlagShip) : "";
        txtShipName.Color = Color.Named(isSeen ? "soft" : "dim");
        if (!isSeen)
        {
            txtShipName.Value = Text.Strings("SM_Guild_ShareNot");
            return;
        }
        string paint = ships.GetShipIcon(Utility.ToId(it.friendData.FlagShip?.Decal));
        imgShip.SpriteName = paint.Length > 0 ? paint : ships.GetShipOriginalIcon(it.Ship!.ShipGroupId);
        txtShipName.Value = it.Ship!.ShipName;
        txtAP.Write(it.AP, "#,0");
    }
}
