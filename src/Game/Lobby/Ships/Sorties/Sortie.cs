using Vimra.Engine;
using static Vimra.Game.BeforWindow;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// A stage for which ships are chosen: what it is called, who may fly it and how it starts. Each play mode has its own;
/// <see cref="UILobbyShipSelect.Show(Sortie, int)"/> opens the choice for it, and the server checks squads by the same rules.
/// </summary>
public abstract class Sortie
{
    /// <summary>Whose ships they are; the player's own when it is left out.</summary>
    public P_UserData Account
    {
        get => field ?? NetworkManager.ins.userData;
        init;
    }

    public abstract PLAYMODE playMode { get; }

    /// <summary>What the play mode knows of it.</summary>
    public PlayMode Mode => PlayMode.Of(playMode);

    public abstract SideType sideType { get; }

    /// <summary>Its row; none where the server chooses the stage, or the tables don't have it.</summary>
    protected virtual COMMON_STAGE_DATA? Stage => null;

    /// <summary>-1 where the server chooses the stage.</summary>
    public virtual int cur_stage_id => Stage?.Id ?? -1;

    /// <summary>The tables know the place where it is flown.</summary>
    public bool HasMap => Stage is not { } stage || Data.dataMap.dic.ContainsKey(stage.MapId);

    public virtual string Name =>
        Mode.Texts is { } texts ? Utility.GetString(Stage?.StringId ?? 0, texts, isName: true) : "";

    /// <summary>Where it belongs: a chapter, a level.</summary>
    public virtual string Place => "";

    // What the battle calls itself.
    public virtual string BattleTitle => Place;
    public virtual string BattleName => Name;

    /// <summary>The power that it asks of a squad.</summary>
    public abstract float recommendAP { get; }

    /// <summary>The era that it belongs to; -1 where eras make no difference.</summary>
    public virtual int Era => -1;

    /// <summary>Ships of this era are at home here, and stronger; 0 for none.</summary>
    public virtual int StageEra => 0;

    /// <summary>Ids of its missions, joined by '_'.</summary>
    string Missions => Mode.HasMissions ? Stage?.StageMissionID ?? "" : "";

    /// <summary>Somebody may fly along: shut where only this stage says no.</summary>
    public virtual Door Companion => Door.Absent;

    public virtual bool HasPresets => true;

    /// <summary>The power of the squads is told beside the one that is asked for.</summary>
    public virtual bool TellsPower => true;

    /// <summary>What the lists of ships are for.</summary>
    public virtual UILobbyShipList.LIST_MODE ListMode => UILobbyShipList.LIST_MODE.SHIP_SELECT;

    /// <summary>From then on it can't start; none where that never comes.</summary>
    public virtual DateTime? SeasonEnd => null;

    /// <summary>The window in which it is chosen: it opens again with <see cref="cur_stage_id"/> as its argument.</summary>
    public virtual WindowsName Home => Mode.Home;

    /// <summary>The ship groups that flew the last time, place by place; none before the first time.</summary>
    public virtual int[]? LastSquad => Account.PlayingShipList.GetValueOrDefault(SquadKey);

    /// <summary>Under which name the account keeps the squads of such stages.</summary>
    public string SquadKey => Mode.SquadKey(sideType, Era);

    /// <summary>Whether a ship belongs here. Only such ships are offered.</summary>
    public virtual bool Takes(SHIP_DATA ship) => ship.type_side == sideType;

    /// <summary>Whether ships of a group have to rest first.</summary>
    public virtual bool IsResting(int group) => false;

    /// <summary>Whether a ship of the account can fly now: it isn't away on an errand either.</summary>
    public bool MayFly(SHIP_DATA ship) =>
        Account.ShipList.GetValueOrDefault($"{ship.id}") is { ScoutRecordID: null or "" }
        && Takes(ship)
        && HasLicence(ship)
        && !IsResting(ship.ShipGroupId);

    /// <summary>What keeps one of the ships that are offered from flying, in words.</summary>
    public string WhyNot(SHIP_DATA ship) =>
        Account.ShipList.GetValueOrDefault($"{ship.id}") is { ScoutRecordID.Length: > 0 }
            ? Text.Strings("SM_Ship_AwayWhy")
        : IsResting(ship.ShipGroupId) ? Utility.GetString(FlownAlready, Data.strUI)
        : Text.Strings("SM_Ship_NoLicence");

    /// <summary>Whether one of its missions asks for a ship.</summary>
    public bool Wants(SHIP_DATA ship) =>
        Missions
            .Split('_')
            .Any(it =>
                Data.dataStageMission.m_Dic.GetValueOrDefault(Utility.ToId(it))
                    is { MissionCode: QUEST_DATA_LIST.CODE.EnterShip } mission
                && mission.MissionValue.Split('_').Contains($"{ship.ShipGroupId}")
            );

    /// <summary>Percents that a ship earns more here.</summary>
    public virtual int BonusOf(int ship) => 0;

    /// <summary>Why it can't start now, and what follows once the player has read that; none when it can.</summary>
    public virtual (string Why, Action Then)? Obstacle => null;

    /// <summary>The flight that it becomes with these squads. The battle tells how hard it is for each of them.</summary>
    public virtual Flight FlightOf(Squads squads)
    {
        int[] levels = [.. Enumerable.Range(0, CDefine.MaxSquadron).Select(LevelFor)];
        var words = levels.Select(Utility.GetRecommendAPLevelName).ToArray();
        return new Flight
        {
            Mode = playMode,
            Stage = Stage,
            Side = sideType,
            Era = Era,
            StageEra = StageEra,
            Title = BattleTitle,
            Name = BattleName,
            Leaders = squads.Leaders,
            Wingmen = squads.Wingmen,
            Levels = levels,
            LevelNames = [.. words.Select(static it => it.Name)],
            LevelColors = [.. words.Select(static it => Color.Named(it.Colour))],
        };

        int LevelFor(int squad)
        {
            var (own, era) = squads.PowerOf(squad, StageEra);
            return Utility.GetLOD(recommendAP, own + era);
        }
    }

    /// <summary>Notes who flies, for the next time.</summary>
    /// <param name="ships">By id, place by place.</param>
    public virtual void KeepSquad(int[] ships) => Utility.SetPresetSave(sideType, Era, playMode, ships, Account);

    // Among the texts of the interface.
    const int FlownAlready = 16808;

    protected static PLAY_DATA Data => PLAY_DATA.ins;

    /// <summary>Whether eras are told apart.</summary>
    protected static bool HasEras => Data.GetOption(OP_KEY.IS_ERA_SETTING) != 0;

    bool HasLicence(SHIP_DATA ship) => !Mode.NeedsLicence || Utility.IsLicense(ship.type_side, ship.Era_Type, Account);
}

/// <summary>One whose stage stands in a table; its rules are the usual ones.</summary>
public class Sortie<TStage>(PLAYMODE mode, TStage stage) : Sortie
    where TStage : STAGE_DATA_BASE
{
    public sealed override PLAYMODE playMode => mode;
    public override SideType sideType => Mode.HomeOf(stage).Side;
    public sealed override float recommendAP => stage.RecommentAP;

    protected TStage Row => stage;
    protected sealed override COMMON_STAGE_DATA Stage => stage;
}

/// <summary>Whether there is a way, and whether it is open.</summary>
public enum Door
{
    Absent,
    Shut,
    Open,
}
