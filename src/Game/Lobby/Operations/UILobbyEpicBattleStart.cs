/*
 * Prepares an epic stage that is flown with the ships listed in its UseNPCShipID: it shows the
 * squad, the details of one chosen ship and the entries left, and sends the start. Show with a
 * stage sets data and group, which nearly all other methods read, so it must run before them; the
 * Show without arguments and Restore both lead there. ClickShipSlot then sets selectIndex and
 * redraws the details for the ship at that place. A Limits event redraws only the entries.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The start of an epic battle, which is flown with lent ships. The player can look at them first.</summary>
public sealed class UILobbyEpicBattleStart : UILobbyPopupBase
{
    public Text txtTitle;
    public Text txtMissionLevel;

    /// <summary>The player's own power on the side of the battle.</summary>
    public Text txtAP;

    // The details of the chosen ship.
    public Text txtShipName;
    public Text txtPilotName;
    public Text txtShipClass;
    public Image imgShipClass;
    public Image imgEraMark;
    public Text txtEra;
    public SpriteImageLoader imgLoaderPilot;
    public UIDiagram graph;
    public UIEpicSkillIcon[] skillIcon = [];
    public UIPopupShipDetail uiPopupShipDetail;
    public Node objLeaderBuff;
    public Image imgLeaderBuffIcon;
    public Text txtLeaderBuffInfo;

    /// <summary>The cards of the lent ships.</summary>
    public UILobbyShipCard[] shipCard = [];
    public Text txtEnterCount;
    public ButtonObject btnBattleStart;

    public override void Init()
    {
        base.Init();
        imgLoaderPilot.side_delete = true;
        graph.SetButtonFun(ClickMore);
        for (int i = 0; i < shipCard.Length; i++)
        {
            // Each handler needs its own copy, because the loop variable is shared. With three
            // cards, every click would otherwise pass 3.
            int place = i;
            shipCard[i].fncBtnClick = (_, _) => ClickShipSlot(place);
        }
        NetworkManager.Screens.Subscribe(ScreenEvent.Limits, this, ShowEntries);
    }

    /// <summary>
    /// Shows the last stage again, or the first of the table if none was shown yet.
    /// </summary>
    public override void Show() => Show(data ?? PLAY_DATA.ins.dataEpicStage.dic.Values.First());

    public void Show(EPIC_STAGE_DATA stage)
    {
        // Both fields are set before anything is drawn, since Entry, Selected and the skill levels
        // read them. A stage whose group isn't in the table throws here.
        data = stage;
        group = PLAY_DATA.ins.dataEpicGroup.dic[stage.StageGroupID];
        LobbyManager.ins.uiSideChange.SetSide(group.Side_Type);
        base.Show();
        // The squad needs the room of the top bar.
        LobbyManager.ins.uiTop.HideTop();
        txtTitle.Value = Utility.GetString(stage.StringId, PLAY_DATA.ins.strEpicStage, isName: true);
        txtMissionLevel.Value = Utility.GetLodName(stage.LevelType);
        // Levels count from 1: 1 gives "good" and 3 gives "danger". Others, such as 0 or 4, fall
        // outside the array and give "soft".
        txtMissionLevel.Color = Color.Named(colMissionLevel.ElementAtOrDefault(stage.LevelType - 1) ?? "soft");
        txtAP.Value = $"{NetworkManager.ins.userData.BoardData.GetScore(BoardType.AP, group.Side_Type):#,0}";
        ShowSquad(stage);
        ShowEntries();
        var ships = LobbyManager.ins.lobbyShips;
        ships.TurnOnShipModel(true);
        ships.MoveHangar();
        graph.Refresh();
        // Comes last, because it puts the ship's model into the hangar that was turned on above.
        // It also sets the choice back to the first place.
        ClickShipSlot(0);
    }

    public override void Restore(BeforWindow from)
    {
        // An id that is no longer in the table falls back to the stage shown last.
        if (from.args is [int id, ..] && PLAY_DATA.ins.dataEpicStage.dic.TryGetValue(id, out var stage))
            Show(stage);
        else
            Show();
    }

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, data?.Id ?? 0));

    public void ClickMore()
    {
        // Does nothing if the chosen place has no ship in the table.
        if (Selected is { } ship)
            uiPopupShipDetail.Show(ship, isUserShip: false, data);
    }

    public void ClickBattleStart()
    {
        // Checked again here, because ShowEntries only dims the button and it can still be
        // clicked.
        if (Entry.EntriesLeft < 1)
        {
            LobbyManager.ins.uiTooltip.ShowTooltipSystem("SM_StageReplayNotEnter");
            return;
        }
        // The leaders, and after them the ship that joins during the battle.
        int[] ships = data!.UseNPCShipID;
        // The list must reach one place beyond MaxSquadron, as that entry is read directly. If
        // MaxSquadron were 3, the list 11, 0, 13, 14 would give the leaders 11, empty and 13, with
        // 14 as the event ship. Empty places are kept, so each leader stays at its index.
        var start = Mode.SendStageStart(
            new Flight
            {
                Mode = Mode.Id,
                Stage = data,
                Side = group!.Side_Type,
                Title = txtTitle.Value,
                Leaders = [.. ships.Take(CDefine.MaxSquadron).Select(static it => it > 0 ? it : Squads.Empty)],
                EventShip = ships[CDefine.MaxSquadron],
            }
        );
        // Input stays locked until the start is answered, so that a second tap can't send another
        // one.
        InputLock.HoldUntilAnswered(this, start);
    }

    /// <summary>
    /// Leads back to the open poster of the battle to which this stage belongs.
    /// </summary>
    protected override void HideNext() => LobbyManager.ins.Find<UILobbyEpic>()?.ShowDetail(group?.ID ?? 0);

    const float ClosedAlpha = 0.5f;

    // The colours of the difficulties, from normal on.
    static readonly string[] colMissionLevel = ["good", "warn", "danger"];

    EPIC_STAGE_DATA? data;
    EPIC_STAGE_GROUP_DATA? group;

    // The index of the chosen ship.
    int selectIndex;

    static PlayMode Mode => PlayMode.Of(PLAY_DATA.PLAYMODE.EPIC);

    /// <summary>
    /// Looked up anew at each use, so that the count shown and the check before the start go by the
    /// present state. Needs data to be set.
    /// </summary>
    StageEntryFacts Entry => Mode.EntryTo(data!.Id)!;

    /// <summary>
    /// Null if the id at the chosen place isn't in the ship table. The index itself must lie within
    /// UseNPCShipID.
    /// </summary>
    SHIP_DATA? Selected => PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(data!.UseNPCShipID[selectIndex]);

    void ShowEntries()
    {
        int left = Entry.EntriesLeft;
        txtEnterCount.Value = Utility.Fill(Text.Strings("SM_EnterCount"), left);
        txtEnterCount.Color = left > 0 ? Color.Accent : Color.Named("danger");
        btnBattleStart.GetBelow<Group>()?.Alpha = left > 0 ? 1 : ClosedAlpha;
    }

    /// <summary>Shows the lent ships with their levels.</summary>
    void ShowSquad(EPIC_STAGE_DATA stage)
    {
        // An empty place ends the squad. The ship after the last card joins only during the battle.
        int count = stage.UseNPCShipID.Take(shipCard.Length).TakeWhile(static it => it > 0).Count();
        for (int i = 0; i < shipCard.Length; i++)
        {
            // Cards from count on are hidden and get no data. With three cards and the ids 101,
            // 102, 0, 104, count is 2: the third card is hidden, and 104 lies beyond the cards.
            shipCard[i].SetActive(i < count);
            if (i >= count)
                continue;
            shipCard[i].SetData(stage.UseNPCShipID[i], isOriginal: true);
            // The level belongs to the place in the stage and is written after SetData, over
            // whatever that put there.
            shipCard[i].objLv.txt!.Value = Utility.Fill(Text.Strings("SM_Level"), stage.LevelsAt(i).Level);
        }
    }

    void ClickShipSlot(int index)
    {
        // Set first, because Selected reads it below.
        selectIndex = index;
        for (int i = 0; i < shipCard.Length; i++)
        {
            shipCard[i].objSelectBlue.SetActive(i == index);
            shipCard[i].SelectAni(i == index);
        }
        // Without a ship at this place only the mark moves; the details and the model stay as they
        // were.
        if (Selected is not { } ship)
            return;
        txtShipName.Value = ship.ShipName;
        txtPilotName.Value = ship.PilotName;
        txtShipClass.Value = Utility.GetShipClassName(ship.Class);
        imgShipClass.SpriteName = Utility.GetShipClassSmallIcon(ship.Class);
        imgEraMark.Sprite = UIModelThumbs.Current?.GetSpriteCardSideMark(ship.Era_Type, ship.type_side, isSmall: false);
        txtEra.Value = Utility.GetEraName(ship.Era_Type, ship.type_side);
        graph.SetShipGraph(ship);
        imgLoaderPilot.ShowPilot(ship);
        ShowSkills(ship);
        ShowLeaderBuff(ship);
        // A lent ship wears its own paint.
        var ships = LobbyManager.ins.lobbyShips;
        ships.SetShip(ship.id, decalID: -1, isOri: true, parent: null, act: null, isLanding: true);
        ships.RefreshSide();
    }

    void ShowSkills(SHIP_DATA ship)
    {
        var skills = PLAY_DATA.ins.dataShipSkill.SkillsOf(ship.ShipGroupId);
        // The stage sets the level of the skills for each place, apart from the ship's own level.
        int level = data!.LevelsAt(selectIndex).Skills;
        skillIcon.ShowEach(
            skills,
            (place, skill) =>
            {
                string icon = PLAY_DATA.ins.resShipSkillIcons.NameOf(skill.Icon);
                place.img.Sprite = UIModelThumbs.Current?.GetShipSkillIcon(icon);
                // Assigned and not added, so that choosing another ship replaces the handler. It
                // keeps the skill, level and ship of this choice.
                place.btn.fncOnClick = _ => LobbyManager.ins.uiPopupSkillDetail.Show(skill, level, ship.id);
            }
        );
    }

    void ShowLeaderBuff(SHIP_DATA ship)
    {
        var tables = PLAY_DATA.ins;
        string gift = UIShipLeaderBuff.TextOf(ship.leaderbuff_id);
        // A ship whose buff has no text hides the whole box.
        objLeaderBuff.SetActive(gift.Length > 0);
        txtLeaderBuffInfo.Value = gift;
        // If the table lacks the buff, the icon keeps its last sprite.
        if (tables.dataLeaderBuffCondition.dic.TryGetValue(ship.leaderbuff_id, out var leader))
            imgLeaderBuffIcon.Sprite = UIModelThumbs.SkillIcon(leader.IconID);
    }
}

/// <summary>A skill of the chosen ship.</summary>
public sealed class UIEpicSkillIcon : Component
{
    public ButtonObject btn;
    public Image img;
}
