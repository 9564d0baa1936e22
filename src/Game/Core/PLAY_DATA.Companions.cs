namespace Vimra.Game;

// The companions who can fly along: strangers recommended by the server, and guild members after their rest.
public partial class PLAY_DATA
{
    public readonly List<P_RecommendData> m_PasserbyList = [];

    public void AddPasserby(P_RecommendData data)
    {
        if (!m_PasserbyList.Exists(it => it.UserData?._id == data.UserData?._id))
            m_PasserbyList.Add(data);
    }

    /// <summary>Removes the strangers whose time is over, and the one who has just flown along.</summary>
    /// <param name="str">The user id of that one; null for none.</param>
    public void CheckPasserbyTime(string? str = null)
    {
        var now = NetworkManager.ins.GetCurrentTime();
        m_PasserbyList.RemoveAll(it => it.NextDate < now || str is not null && it.UserData?._id == str);
    }

    /// <summary>
    /// The first stranger whose flagship is of a side and an era; null if there is none. Those whose time is over are removed first.
    /// </summary>
    /// <param name="era">-1 for any.</param>
    public P_RecommendData? GetPasserby(SideType side, int era)
    {
        CheckPasserbyTime();
        return m_PasserbyList.Find(it =>
            dataShip.dic.TryGetValue(Utility.ToId(it.UserData?.FlagShip?.RecordID), out var ship)
            && ship.type_side == side
            && (era == -1 || ship.Era_Type == era)
        );
    }

    public void SetGuildStageCollTime(string userId, DateTime datetime) => pGuildData?.SupStageCool[userId] = datetime;

    public void SetGuildScoutCollTime(string userId, DateTime datetime) => pGuildData?.SupScoutCool[userId] = datetime;
}
