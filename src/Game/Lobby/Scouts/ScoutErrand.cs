namespace Vimra.Game;

/// <summary>An errand in the list: whether it waits, is under way or done.</summary>
public sealed class ScoutErrand(SCOUT_DATA scout)
{
    public SCOUT_DATA Scout => scout;

    /// <summary>The ships that are out on it; none while it waits for some.</summary>
    public P_ScoutData? Flight => Scouts.ScoutList.GetValueOrDefault($"{scout.Id}");

    public bool IsSpecial => scout.Scout_Type == 2;

    /// <summary>A guide leads through it: it stands in front, however the list is sorted.</summary>
    public bool IsLesson => scout.Id == ScoutCrew.LessonId;

    /// <summary>Until when a special one is on offer.</summary>
    public DateTime OfferEnds => Scouts.SpecialScoutList.GetValueOrDefault($"{scout.Id}");

    /// <summary>It has come up since the player last looked.</summary>
    public bool IsNew => NetworkManager.ins.newScout.GetValueOrDefault(scout.Side_Type)?.ContainsKey(scout.Id) == true;

    public UILobbyScout.SCOUT_STATE State =>
        Flight is not { } flight ? UILobbyScout.SCOUT_STATE.Ready
        : Left(flight.EndDate) >= 1 ? UILobbyScout.SCOUT_STATE.InProgress
        : UILobbyScout.SCOUT_STATE.Complete;

    /// <summary>Which conditions the ships at home can meet, each by itself.</summary>
    public bool[] Conditions
    {
        get
        {
            var ships = ScoutCrew.AtHome(scout, NetworkManager.ins.userData).ToArray();
            return [.. scout.ShipCondition.Select((_, slot) => ScoutCrew.IsMet(scout, slot, ships))];
        }
    }

    /// <summary>What there is for a side now: offers, all for the player's level, and whatever is under way.</summary>
    /// <param name="hasLesson">New players are being taught.</param>
    public static List<ScoutErrand> Of(SideType side, bool hasLesson)
    {
        int level = NetworkManager.ins.userData.Level;
        return
        [
            .. PLAY_DATA
                .ins.dataScout.dic.Values.Where(it => it.Side_Type == side)
                .Select(static it => new ScoutErrand(it))
                .Where(it => it.Flight is not null || it.IsOffered(level, hasLesson)),
        ];
    }

    /// <summary>Lessons first, then special errands, each with those that are back before new ones and those under way.</summary>
    public int Progress =>
        IsLesson
            ? 100
            : (IsSpecial ? 5 : 0)
                + State switch
                {
                    UILobbyScout.SCOUT_STATE.Complete => 3,
                    UILobbyScout.SCOUT_STATE.InProgress => 1,
                    _ => IsNew ? 2 : 0,
                };

    static P_ScoutGroupData Scouts => NetworkManager.ins.userData.ScoutGroupData;

    /// <summary>Whole seconds until then.</summary>
    static double Left(DateTime end) => Math.Round((end - NetworkManager.ins.GetCurrentTime()).TotalSeconds);

    bool IsOffered(int level, bool hasLesson) =>
        IsSpecial
            ? Left(OfferEnds) >= 1
            : scout.MinAccountLv <= level && level <= scout.MaxAccountLv && (hasLesson || !IsLesson);
}
