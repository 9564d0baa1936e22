using static Vimra.Game.BeforWindow;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// A stage for which ships are to be chosen: what it is called, who may fly it and how it starts. Each play mode has
/// its own; <see cref="UILobbyShipSelect.Show(Sortie)"/> opens the choice for it.
/// </summary>
public abstract class Sortie
{
    public abstract PLAYMODE playMode { get; }
    public abstract SideType sideType { get; }

    /// <summary>-1 where the server chooses the stage.</summary>
    public virtual int cur_stage_id => -1;

    public abstract string Name { get; }

    /// <summary>Where it belongs: a chapter, a level.</summary>
    public virtual string Place => "";

    /// <summary>The power that it asks of a squad.</summary>
    public abstract float recommendAP { get; }

    /// <summary>The era that it belongs to; -1 where eras make no difference.</summary>
    public virtual int Era => -1;

    /// <summary>Ships of this era are at home here, and fly better; 0 for none.</summary>
    public virtual int StageEra => 0;

    /// <summary>Somebody may fly along: shut where only this stage says no.</summary>
    public virtual Door Companion => Door.Absent;

    public virtual bool HasPresets => true;

    /// <summary>Only the first squad flies.</summary>
    public virtual bool IsForOneSquad => false;

    /// <summary>The window in which it is chosen: it opens again with <see cref="cur_stage_id"/> as its argument.</summary>
    public abstract WindowsName Home { get; }

    // What the battle calls itself.
    public virtual string BattleTitle => Place;
    public virtual string BattleName => Name;

    /// <summary>Ids of its missions, joined by '_': some ask for certain ships.</summary>
    public virtual string Missions => "";

    /// <summary>Whether the stage takes a ship. That it is owned, free and licensed is asked elsewhere.</summary>
    public virtual bool Takes(SHIP_DATA ship) => ship.type_side == sideType;

    /// <summary>Why it can't start now, and what follows once the player has read that; none when it can.</summary>
    public virtual (string Why, Action Then)? Obstacle => null;

    /// <summary>Asks the server to open it. The squads are already those of <see cref="PLAY_DATA.PLAY_SHIP"/>.</summary>
    /// <param name="partyUserID">The companion; empty for none.</param>
    public abstract void Start(string partyUserID, EPartyType partyType);

    protected static PLAY_DATA Data => PLAY_DATA.ins;

    /// <summary>Whether eras are told apart.</summary>
    protected static bool HasEras => Data.GetOption(OP_KEY.IS_ERA_SETTING) != 0;
}

/// <summary>Whether there is a way, and whether it is open.</summary>
public enum Door
{
    Absent,
    Shut,
    Open,
}
