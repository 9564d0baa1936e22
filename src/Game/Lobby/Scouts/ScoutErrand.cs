namespace Vimra.Game;

/// <summary>An errand in the list, and its state.</summary>
public sealed class ScoutErrand(SCOUT_DATA scout)
{
    public SCOUT_DATA Scout => scout;

    /// <summary>The running flight of the errand; null if no ships are away on it.</summary>
    public P_ScoutData? Flight => Scouts.ScoutList.GetValueOrDefault($"{scout.Id}");

    public bool IsSpecial => scout.IsSpecial;

    /// <summary>Whether a guide is about this errand. It always comes first.</summary>
    public bool IsOfGuide => scout.Id == ScoutCrew.GuideErrand;

    /// <summary>The time until which a special errand is offered.</summary>
    public DateTime OfferEnds => Scouts.SpecialScoutList.GetValueOrDefault($"{scout.Id}");

    /// <summary>Whether the errand is new since the player last looked.</summary>
    public bool IsNew => NetworkManager.ins.newScout.GetValueOrDefault(scout.Side_Type)?.ContainsKey(scout.Id) == true;

    public UILobbyScout.SCOUT_STATE State =>
        Flight is not { } flight ? UILobbyScout.SCOUT_STATE.Ready
        : IsOver(flight.EndDate) ? UILobbyScout.SCOUT_STATE.Complete
        : UILobbyScout.SCOUT_STATE.InProgress;

    /// <summary>For each condition, whether the ships at home can meet it.</summary>
    public bool[] Conditions
    {
        get
        {
            var ships = ScoutCrew.AtHome(scout, NetworkManager.ins.userData).ToArray();
            return [.. scout.ShipCondition.Select((_, slot) => ScoutCrew.IsMet(scout, slot, ships))];
        }
    }

    /// <summary>The errands of a side: special offers, those for the player's level, and those under way.</summary>
    /// <param name="hasGuide">Whether a guide is running.</param>
    public static List<ScoutErrand> Of(SideType side, bool hasGuide)
    {
        int level = NetworkManager.ins.userData.Level;
        return
        [
            .. PLAY_DATA
                .ins.dataScout.dic.Values.Where(it => it.Side_Type == side)
                .Select(static it => new ScoutErrand(it))
                .Where(it => it.Flight is not null || it.IsOffered(level, hasGuide)),
        ];
    }

    /// <summary>
    /// The rank in the order by progress, where the highest comes first: finished errands, new ones, those under way, the others.
    /// </summary>
    public int Progress =>
        State switch
        {
            UILobbyScout.SCOUT_STATE.Complete => 3,
            UILobbyScout.SCOUT_STATE.InProgress => 1,
            _ => IsNew ? 2 : 0,
        };

    static P_ScoutGroupData Scouts => NetworkManager.ins.userData.ScoutGroupData;

    /// <summary>Whether a time has come, to the second, as the clock on the screen counts.</summary>
    public static bool IsOver(DateTime end) => Math.Round((end - NetworkManager.ins.GetCurrentTime()).TotalSeconds) < 1;

    /// <summary>Whether the player can send ships on the errand now.</summary>
    bool IsOffered(int level, bool hasGuide) =>
        IsSpecial
            ? !IsOver(OfferEnds)
            : scout.MinAccountLv <= level && level <= scout.MaxAccountLv && (hasGuide || !IsOfGuide);
}
