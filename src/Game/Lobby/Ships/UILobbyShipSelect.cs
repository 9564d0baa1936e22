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

    /// <summary>The squads as they are to fly.</summary>
    public Squads Squads { get; private set; } = new(static _ => true);

    public SideType sideType { get; private set; }

    /// <summary>Ships of this era are at home in the stage.</summary>
    public int StageEra { get; private set; }

    /// <summary>The power that the stage asks for.</summary>
    public float recommendAP { get; private set; }

    public override void Init()
    {
        base.Init();
        setting.Init(this);
        choice.Init(this);
    }

    /// <summary>For a stage of the campaign.</summary>
    /// <param name="number">As the list of stages counts it.</param>
    public void Show(STAGE_DATA stage, int number)
    {
        var data = PLAY_DATA.ins;
        var group = data.dataStageGroup.m_GroupDic[stage.StageGroupID];
        (this.stage, this.number, sideType, recommendAP) = (stage, number, group.SideType, stage.RecommentAP);
        var allowed = stage
            .UseShipGroupID.Split('_', StringSplitOptions.RemoveEmptyEntries)
            .Select(Utility.ToId)
            .ToHashSet();
        StageEra = stage.EraType;
        Squads = new(it => it.type_side == sideType && (allowed.Count == 0 || allowed.Contains(it.ShipGroupId)));
        Squads.FillFromAccount(P_UserData.GetPlayingShipKey((int)PLAYMODE.CAMPAIGN, sideType, 0));
        base.Show();
        m_StageName.Value = Utility.GetString(stage.StringId, data.strStage, isName: true);
        m_StageName2.Value = $"{Utility.GetSideText(sideType, group.EraType, true)} · {group.LevelName} · {number}";
        var entry = StageEntryFacts.Of(PLAYMODE.CAMPAIGN, stage.Id)!;
        price.SetData(entry.Coin, entry.Price, entry.FullPrice);
        choice.SetActive(false);
        var ships = LobbyManager.ins.lobbyShips;
        ships.TurnOnShipModel(true);
        ships.MoveHangar();
        View(0);
    }

    public override void Restore(BeforWindow from)
    {
        if (stage is { } last)
            Show(last, number);
        else
            LobbyManager.ins.Find<UILobbyStage>()?.Show();
    }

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
        if (!price.IsEnough)
        {
            LobbyManager.ins.uiCharge.Show(RewardType.PlayToken, BackAddBeforeWindow);
            return;
        }
        GameStart(stage!);
    }

    internal static string PilotOf(SHIP_DATA ship) =>
        Utility.GetString(ship.StringId, PLAY_DATA.ins.strShip, isCode: true);

    STAGE_DATA? stage;
    int number;
    int seen;

    void GameStart(STAGE_DATA flown)
    {
        var data = PLAY_DATA.ins;
        var group = data.dataStageGroup.m_GroupDic[flown.StageGroupID];
        Squads.TakeOff();
        for (int i = 0; i < CDefine.MaxSquadron; i++)
        {
            int level = Utility.GetRecommendLevel(recommendAP, Squads.PowerOf(i));
            var (name, colour) = Utility.GetRecommendAPLevelName(level);
            (data.PLAY_LOD[i], data.PLAY_LOD_STR[i], data.PLAY_LOD_COL[i]) = (level, name, Color.Named(colour));
        }
        data.PLAY_CHAPTER = group.EraType;
        data.PLAY_ERA = flown.EraType;
        data.PLAY_SIDE = sideType;
        data.PLAY_FRIEND_SHIP = -1;
        data.PLAY_TITLE = m_StageName2.Value;
        (data.m_SkillSummonShipData, data.m_SkillFriendSummonData) = (null, null);
        Utility.SetPresetSave(sideType, group.EraType, PLAYMODE.CAMPAIGN, [.. Squads.Ships]);
        NetworkManager.ins.SendStageStart(flown.Id, "", EPartyType.None);
    }
}
