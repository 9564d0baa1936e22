using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>Who flies this stage: the squads, one ship of them in the light, and the start.</summary>
public sealed class UILobbyShipSelect : UILobbyPopupBase
{
    public Text m_StageName;
    public Text m_StageName2;
    public UILobbyShipNameInfo nameInfo;
    public Node objTxtShipNone;
    public UILobbyShipSelectSetting setting;
    public UILobbyShipChoice choice;
    public PriceTag price;

    /// <summary>What they are chosen for.</summary>
    public Sortie Sortie { get; private set; } = null!;

    /// <summary>The squads as they are to fly.</summary>
    public Squads Squads { get; private set; } = new(static _ => true);

    public PLAYMODE playMode => Sortie.playMode;
    public SideType sideType => Sortie.sideType;

    public override void Init()
    {
        base.Init();
        setting.Init(this);
        choice.Init(this);
    }

    /// <summary>Without a stage it is the one that the player has come to in the campaign.</summary>
    public override void Show() =>
        Show(Sortie ?? new CampaignSortie(PLAY_DATA.ins.dataStage.dic[Utility.GetCurStage()]));

    /// <summary>Opens the choice for a stage, with the ships that have last flown such ones.</summary>
    public void Show(Sortie sortie)
    {
        Sortie = sortie;
        Squads = new(sortie.Takes);
        Squads.FillFromAccount(Utility.SquadKey(sortie.playMode, sortie.sideType, sortie.Era));
        base.Show();
        m_StageName.Value = sortie.Name;
        m_StageName2.Value = sortie.Place;
        price.SetData(Entry?.Coin ?? RewardType.None, Entry?.Price ?? 0, Entry?.FullPrice ?? 0);
        choice.SetActive(false);
        var ships = LobbyManager.ins.lobbyShips;
        ships.TurnOnShipModel(true);
        ships.MoveHangar();
        View(0);
    }

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, Sortie));

    public override void Restore(BeforWindow from)
    {
        if (from.args is [Sortie left])
            Show(left);
        else
            Show();
    }

    /// <summary>Closes, for the screen in which the stage was chosen.</summary>
    public void GoHome() => LobbyManager.ins.uiTop.Arrive(() => Open(Sortie));

    public override bool HasStepInside => choice.IsShown;

    public override bool Back(bool isHome)
    {
        if (!isHome && choice.IsShown)
        {
            choice.OnClickCancel();
            return false;
        }
        return base.Back(isHome);
    }

    /// <summary>Puts the ship of a place into the light.</summary>
    public void View(int place)
    {
        seen = place;
        setting.Refresh(place);
        int ship = Squads.Ships[place];
        bool isThere = PLAY_DATA.ins.dataShip.dic.TryGetValue(ship, out var row);
        nameInfo.SetActive(isThere);
        objTxtShipNone.SetActive(!isThere);
        LobbyManager.ins.lobbyShips.SetShip(isThere ? ship : 0);
        if (isThere)
            nameInfo.SetShipInfo(row!);
    }

    /// <summary>A press on a place: on another one looks at it, once more fills it.</summary>
    public void ClickSelect(int place)
    {
        if (!Squads.IsUsable(place))
        {
            LobbyManager.ins.uiTooltip.Refuse(Text.Strings(SM_RaderMoveNot));
            return;
        }
        if (place != seen && Squads.Ships[place] != Squads.Empty)
            View(place);
        else if (Squads.Ships[Squads.LeaderOf(place)] == Squads.Empty && place != Squads.LeaderOf(place))
            choice.Show(Squads.LeaderOf(place));
        else
            choice.Show(place);
    }

    public void ClickStart()
    {
        if (Squads.Ships[0] == Squads.Empty)
        {
            NetworkConnector.ins.popup?.Show(Text.Strings("SM_CamShipNot"), null);
            return;
        }
        if (Sortie.Obstacle is var (why, then))
        {
            NetworkConnector.ins.popup?.Show(why, then);
            return;
        }
        if (!price.IsEnough)
        {
            LobbyManager.ins.uiCharge.Show(Entry!.Coin, BackAddBeforeWindow);
            return;
        }
        GameStart();
    }

    internal static string PilotOf(SHIP_DATA ship) =>
        Utility.GetString(ship.StringId, PLAY_DATA.ins.strShip, isCode: true);

    int seen;

    StageEntryFacts? Entry => StageEntryFacts.Of(playMode, Sortie.cur_stage_id);

    static void Open(Sortie from) =>
        LobbyManager.ins.Find(from.Home)?.Restore(new BeforWindow(from.Home, from.cur_stage_id));

    void GameStart()
    {
        var data = PLAY_DATA.ins;
        Squads.TakeOff();
        for (int i = 0; i < CDefine.MaxSquadron; i++)
        {
            int level = Utility.GetRecommendLevel(Sortie.recommendAP, Squads.PowerOf(i));
            var (name, colour) = Utility.GetRecommendAPLevelName(level);
            (data.PLAY_LOD[i], data.PLAY_LOD_STR[i], data.PLAY_LOD_COL[i]) = (level, name, Color.Named(colour));
        }
        (data.PLAY_CHAPTER, data.PLAY_ERA, data.PLAY_SIDE) = (Sortie.Era, Sortie.StageEra, sideType);
        (data.PLAY_TITLE, data.PLAY_STAGE_NAME) = (Sortie.BattleTitle, Sortie.BattleName);
        data.PLAY_FRIEND_SHIP = -1;
        (data.m_SkillSummonShipData, data.m_SkillFriendSummonData) = (null, null);
        if (playMode != PLAYMODE.PLANET_SUPPORT)
            Utility.SetPresetSave(sideType, Sortie.Era, playMode, [.. Squads.Ships]);
        Sortie.Start("", EPartyType.None);
    }

    protected override void HideNext() => Open(Sortie);
}
