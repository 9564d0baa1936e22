using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.ClassicLobbyHangarObject;

namespace Vimra.Game;

/// <summary>
/// The ships in the guild's hall: in the middle the one that the player lends, around it those of other members. A tag with name
/// and rank floats above each.
/// </summary>
public sealed class LobbyShipGuild : Component
{
    // The places for ships in the hall of each side, and the nodes that hold them.
    public LobbyShipObject[] ships_light = [];
    public LobbyShipObject[] ships_dark = [];
    public Node objLight;
    public Node objDark;

    /// <summary>Whether the player is in the guild's rooms. The hall stays loaded then, even if a screen covers it.</summary>
    public bool IsEntered { get; private set; }

    /// <summary>Shows the hall of a side and moves the camera there.</summary>
    /// <param name="tag">The tag above the player's ship. It is copied for the other ships.</param>
    public void Show(SideType side, UIObjectTxt2 tag)
    {
        sideType = side;
        uiMemberName = tag;
        IsEntered = true;
        var lobby = LobbyManager.ins.lobbyShips;
        lobby.hangar.SetSide(side, ClassicLobbyHangar.GuildEra);
        lobby.MoveHangar();
        string shared = PLAY_DATA.ins.pGuildData?.ShareShip?.ShipID ?? "";
        lobby.TurnOnShipModel(turnOn: true);
        lobby.SetShip(Utility.ToId(shared));
        ShowShip(isShow: true);
        SetMember();
        lobby.ResetCurrent();
        lobby.MoveCamera(speed: 0, Ease.Linear);
        lobby.SetCamDistanceFov(speed: 0, Ease.Linear);
    }

    /// <summary>Shows or hides the ships of other members, without unloading them.</summary>
    public void ShowShip(bool isShow)
    {
        objLight.SetActive(isShow && sideType != SideType.DarkSide);
        objDark.SetActive(isShow && sideType == SideType.DarkSide);
    }

    /// <summary>Puts the ships of other members on the places, as many as there are, and shows everybody's present rank.</summary>
    public void SetMember()
    {
        if (!IsEntered)
            return;
        ShowTag(
            uiMemberName,
            NetworkManager.ins.userData.Name,
            PLAY_DATA.ins.pGuildData?.Grade ?? GuildMemberType.Pawn
        );
        var lent = Lent;
        for (int i = 0; i < Places.Length; i++)
        {
            bool isTaken = i < lent.Length;
            if (isTaken)
                PlaceShip(i, lent[i]);
            Places[i].Node.SetActive(isTaken);
        }
    }

    /// <summary>Called when the player leaves the guild's rooms. Removes the ships and unloads the hall.</summary>
    public void Hide()
    {
        if (!IsEntered)
            return;
        IsEntered = false;
        StopRoutines();
        foreach (var place in (LobbyShipObject[])[.. ships_light, .. ships_dark])
            place.RemoveModel();
        sent.Clear();
        ShowShip(isShow: false);
        LobbyManager.ins.lobbyShips.hangar.UnLoadHangar(
            sideType == SideType.DarkSide ? QuelType.GuildDark : QuelType.GuildLight
        );
        LobbyManager.ins.lobbyShips.ResetCurrent();
    }

    protected override void OnCreated()
    {
        objLight.SetActive(false);
        objDark.SetActive(false);
    }

    protected override void OnLateUpdate()
    {
        if (!IsEntered || !uiMemberName.obj.Parent!.IsShown)
            return;
        for (int i = 0; i < uiNames.Count && i < Places.Length; i++)
        {
            var tag = uiNames[i];
            // While the ship is still loading, there is nothing above which its tag could float.
            var ship = Places[i].model.OrNull();
            tag.SetActive(ship is { Node.IsShown: true });
            if (!tag.obj.IsActive)
                continue;
            PlaceTag(tag, ship!.tranModel.Position);
            for (int other = 0; other < i; other++)
                if (uiNames[other].obj.IsActive)
                    KeepApart(tag.rect, uiNames[other].rect);
        }
        var own = LobbyManager.ins.lobbyShips.model;
        uiMemberName.SetActive(own != null && own.Node.IsShown);
        if (own != null)
            PlaceTag(uiMemberName, own.tranModel.Position);
    }

    /// <summary>The height of a tag above its ship, in metres.</summary>
    const float TagHeight = 5;

    /// <summary>The least distance of a tag from the screen's edge and from other tags, in units of the canvas.</summary>
    const float Edge = 10;

    /// <summary>The tags above the ships of other members, in the order of their places.</summary>
    readonly List<UIObjectTxt2> uiNames = [];

    /// <summary>A ship that has been sent to a place, and the routine that loads it.</summary>
    /// <param name="Paint">The id of the paint; 0 for the original one.</param>
    readonly record struct SentShip(string Model, int Paint, Routine Load);

    /// <summary>The ship on each place, also while it is still loading.</summary>
    readonly Dictionary<LobbyShipObject, SentShip> sent = [];

    /// <summary>The tag above the player's own ship.</summary>
    UIObjectTxt2 uiMemberName;
    SideType sideType;

    /// <summary>The other members who lend a ship.</summary>
    static GuildMemberData[] Lent =>
        [
            .. (PLAY_DATA.ins.pGuildMember ?? []).Where(static it =>
                it is { m_pData.IsShare: true, Ship: not null } && it.m_pData._id != NetworkManager.ins.userData._id
            ),
        ];

    /// <summary>The places for ships in the present hall.</summary>
    LobbyShipObject[] Places => sideType == SideType.DarkSide ? ships_dark : ships_light;

    void PlaceShip(int index, GuildMemberData member)
    {
        var ship = member.Ship!;
        var owner = member.m_pData;
        while (uiNames.Count <= index)
        {
            uiNames.Add(Node.Copy(uiMemberName, uiMemberName.obj.Parent));
            uiNames[^1].obj.Order = uiMemberName.obj.Order;
        }
        ShowTag(uiNames[index], owner.Name ?? "", owner.Grade);
        var place = Places[index];
        int paint = Utility.ToId(owner.FlagShip?.Decal);
        var last = sent.GetValueOrDefault(place);
        bool isSame = (last.Model, last.Paint) == (ship.model, paint);
        if (isSame && (place.model != null || last.Load.IsRunning))
            return;
        last.Load.Stop();
        place.RemoveModel();
        var load = StartRoutine(
            ShipsPrefabs.SetShipModel(
                ship.model,
                ship.id,
                model => SetShipModel(model, place),
                isOri: true,
                decalID: paint
            )
        );
        sent[place] = new(ship.model, paint, load);
    }

    static void SetShipModel(ShipModel model, LobbyShipObject parent)
    {
        parent.model = model;
        model.Node.SetParent(parent.tranAni, keepPlace: false);
        model.Node.ResetPose();
        var place = model.LobbyPosition;
        model.tranModel.LocalPosition = place.LocalPosition;
        model.tranModel.LocalRotation = place.LocalRotation;
        model.tranModel.LocalScale = place.LocalScale;
        model.SetLODOne();
        model.JumpTo(ShipClips.GearDown, ShipModel.Gear);
        model.JumpTo("LobbyWingClose");
    }

    static void ShowTag(UIObjectTxt2 tag, string name, GuildMemberType grade)
    {
        tag.txt.Value = name;
        if (PLAY_DATA.ins.GuildRankOf(grade) is { } rank)
            tag.img.Sprite = UIModelThumbs.Current?.GetUIPlayLobbySprite(rank.Icon);
    }

    /// <summary>Moves the upper of two tags up if they overlap.</summary>
    static void KeepApart(Rect one, Rect other)
    {
        var way = one.Anchored - other.Anchored;
        float step = one.Height + Edge;
        if (MathF.Abs(way.X) >= (one.Width + other.Width) / 2 || MathF.Abs(way.Y) >= step)
            return;
        var (upper, lower) = way.Y >= 0 ? (one, other) : (other, one);
        upper.Anchored = upper.Anchored with { Y = lower.Anchored.Y + step };
    }

    /// <summary>Places a tag above a ship, but within the screen.</summary>
    static void PlaceTag(UIObjectTxt2 tag, Vector3 ship)
    {
        LobbyManager.ins.lobbyShips.cam.ToCanvas(ship + new Vector3(0, TagHeight, 0), out var at);
        float room = Canvas.Upright.X / 2 - tag.rect.Width / 2 - Edge;
        tag.rect.Anchored = at with { X = Math.Clamp(at.X, -room, room) };
    }
}
