using Vimra.Engine;
using static Vimra.Game.BeforWindow;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// A stage for which the player chooses ships: its name, which ships may fly, and how it starts. Each play mode has a class of
/// its own. <see cref="UILobbyShipSelect.Show(Sortie)"/> opens the choice, and the server checks squads with the same class.
/// </summary>
public abstract class Sortie
{
    /// <summary>The owner of the ships; the player by default.</summary>
    public P_UserData Account
    {
        get => field ?? NetworkManager.ins.userData;
        init;
    }

    public abstract PLAYMODE playMode { get; }

    /// <summary>The play mode's own rules.</summary>
    public PlayMode Mode => PlayMode.Of(playMode);

    public abstract SideType sideType { get; }

    /// <summary>The row of the stage; null if the server chooses the stage, or the tables don't have it.</summary>
    protected virtual COMMON_STAGE_DATA? Stage => null;

    /// <summary>The id of the stage; -1 if the server chooses it.</summary>
    public virtual int cur_stage_id => Stage?.Id ?? -1;

    /// <summary>Whether the tables have the map of the stage.</summary>
    public bool HasMap => Stage is null || Map is not null;

    /// <summary>The map of the stage; null if the tables don't have it, or if it isn't known yet.</summary>
    protected virtual MAP_DATA? Map => Data.dataMap.dic.GetValueOrDefault(Stage?.MapId ?? -1);

    public virtual string Name =>
        Mode.Texts is { } texts ? Utility.GetString(Stage?.StringId ?? 0, texts, isName: true) : "";

    /// <summary>The text below the name, such as the chapter or the level.</summary>
    public virtual string Subtitle => "";

    /// <summary><see cref="Subtitle"/> for texts that read marks, so that a part of it can have a colour.</summary>
    public virtual string MarkedSubtitle => Markup.Plain(Subtitle);

    /// <summary>The heading that the battle shows above <see cref="BattleName"/>.</summary>
    public virtual string BattleTitle => Subtitle;

    /// <summary>The name that the battle shows for the stage.</summary>
    public virtual string BattleName => Name;

    /// <summary>The recommended power of a squad.</summary>
    public abstract float recommendAP { get; }

    /// <summary>The era of the stage; -1 if eras make no difference.</summary>
    public virtual int Era => -1;

    /// <summary>The era whose ships alone may fly; 0 for ships of all eras.</summary>
    public virtual int OnlyEra => 0;

    /// <summary>The era whose ships have a bonus in this stage; 0 for none.</summary>
    public virtual int StageEra => 0;

    public virtual CompanionAccess Companion => CompanionAccess.Absent;

    /// <summary>Whether the player can use saved squads.</summary>
    public virtual bool HasPresets => true;

    /// <summary>Whether the power of the squads is compared with the recommended one.</summary>
    public virtual bool TellsPower => true;

    /// <summary>The kind of the list in which the ships are chosen.</summary>
    public virtual UILobbyShipList.LIST_MODE ListMode => UILobbyShipList.LIST_MODE.SHIP_SELECT;

    /// <summary>The time from which the stage can't start any more; null for no end.</summary>
    public virtual DateTime? SeasonEnd => null;

    /// <summary>
    /// The window in which the stage was chosen. It opens again with <see cref="cur_stage_id"/> as its argument.
    /// </summary>
    public virtual WindowsName Home => Mode.Home;

    /// <summary>The ship groups of the last flight, place by place; null or empty if there are none to begin with.</summary>
    public virtual int[]? LastSquad => Account.PlayingShipList.GetValueOrDefault(SquadKey);

    /// <summary>The key under which the account keeps the squads for such stages.</summary>
    public string SquadKey => Mode.SquadKey(sideType, Era);

    /// <summary>Whether the stage allows a ship. Only such ships are offered.</summary>
    public virtual bool Allows(SHIP_DATA ship) => ship.type_side == sideType;

    /// <summary>Whether the ships of a group are resting.</summary>
    public bool IsResting(int group) => Mode.IsResting(sideType, group, Account);

    /// <summary>Whether a ship of the account can fly now.</summary>
    public bool MayFly(SHIP_DATA ship) =>
        Account.ShipList.ContainsKey($"{ship.id}")
        && Allows(ship)
        && Mode.HasLicence(ship, Account)
        && !IsResting(ship.ShipGroupId);

    /// <summary>Tells why an offered ship can't fly.</summary>
    public string WhyNot(SHIP_DATA ship) =>
        IsResting(ship.ShipGroupId) ? Utility.GetString(FlownAlready, Data.strUI) : Text.Strings("SM_Ship_NoLicence");

    /// <summary>Whether one of the stage's missions needs this ship.</summary>
    public bool IsMissionShip(SHIP_DATA ship) =>
        Missions
            .Split('_')
            .Any(it =>
                Data.dataStageMission.m_Dic.GetValueOrDefault(Utility.ToId(it))
                    is { MissionCode: QUEST_DATA_LIST.CODE.EnterShip } mission
                && mission.MissionValue.Split('_').Contains($"{ship.ShipGroupId}")
            );

    /// <summary>
    /// Whether the buff that a lead gives to its squad works on the map of this stage. Some need space, others an atmosphere.
    /// True if the lead has none, or if the map isn't known yet.
    /// </summary>
    /// <param name="leader">The id of the lead's ship.</param>
    public bool IsLeaderBuffActive(int leader) =>
        !Data.dataShip.dic.TryGetValue(leader, out var ship)
        || !Data.dataLeaderBuffCondition.dic.TryGetValue(ship.leaderbuff_id, out var leaderBuff)
        || !Data.dataBuff.m_Dic.TryGetValue(leaderBuff.SkillBuffID, out var buff)
        || Map?.Allows(buff.BuffCode) != false;

    /// <summary>The extra reward for a ship in percent.</summary>
    public virtual int BonusOf(int ship) => 0;

    /// <summary>Why the stage can't start now, and what to do after the message; null if it can.</summary>
    public virtual (string Why, Action Then)? Obstacle => null;

    /// <summary>The flight of this stage with these squads. It tells the difficulty for each squad.</summary>
    public virtual Flight FlightOf(Squads squads)
    {
        int[] levels = [.. Enumerable.Range(0, CDefine.MaxSquadron).Select(squad => LevelFor(squads, squad))];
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
    }

    /// <summary>How hard the stage is for a squad, as told by <see cref="Utility.GetLOD"/>.</summary>
    public int LevelFor(Squads squads, int squad)
    {
        var (own, era) = squads.PowerOf(squad, StageEra);
        return Utility.GetLOD(recommendAP, own + era);
    }

    /// <summary>Saves the squads for the next time.</summary>
    /// <param name="ships">The ids of the ships, place by place.</param>
    public virtual void KeepSquad(int[] ships) => Utility.SetPresetSave(sideType, Era, playMode, ships, Account);

    // The id of a text of the interface.
    const int FlownAlready = 16808;

    /// <summary>The ids of the stage's missions, joined by '_'.</summary>
    string Missions => Mode.HasMissions ? Stage?.StageMissionID ?? "" : "";

    protected static PLAY_DATA Data => PLAY_DATA.ins;

    /// <summary>Whether the option for eras is on.</summary>
    protected static bool HasEras => PLAY_DATA.ins.IsOn(OP_KEY.IS_ERA_SETTING);
}

/// <summary>A sortie for a stage from a table.</summary>
public class Sortie<TStage>(PLAYMODE mode, TStage stage) : Sortie
    where TStage : STAGE_DATA_BASE
{
    public sealed override PLAYMODE playMode => mode;
    public override SideType sideType => Mode.HomeOf(stage).Side;
    public sealed override float recommendAP => stage.RecommentAP;

    protected TStage Row => stage;
    protected sealed override COMMON_STAGE_DATA Stage => stage;
}

/// <summary>Whether a companion can fly along.</summary>
public enum CompanionAccess
{
    /// <summary>Stages of this kind have no companions.</summary>
    Absent,

    /// <summary>Only this stage forbids a companion.</summary>
    Shut,
    Open,
}
