namespace Vimra.Game;

/// <summary>The gifts for reaching a certain power. Each side has its own, and they are taken in order.</summary>
public static class PowerRoad
{
    /// <summary>The steps of a side, from the lowest. The start of the road, which has the id 0, isn't one of them.</summary>
    public static IEnumerable<AP_REWARDS_DATA> StepsOf(SideType side) =>
        PLAY_DATA.ins.dataAPRewards.dic.GetValueOrDefault(side, []).Where(static it => it.Id != 0);

    /// <summary>The power that a side has now.</summary>
    public static int Power(SideType side) => NetworkManager.ins.userData.BoardData.GetScore(BoardType.AP, side);

    /// <summary>The highest power that a side has had: it counts for the gifts.</summary>
    public static int Reach(SideType side) =>
        NetworkManager.ins.userData.BoardData.GetScore(BoardType.MaxAP, side) is > 0 and var most ? most : Power(side);

    /// <summary>Whether the gift of a step is out of reach, can be taken, or has been taken.</summary>
    public static UILobbyAPRewardItem.RewardState StateOf(AP_REWARDS_DATA step)
    {
        int last = Utility.ToId(NetworkManager.ins.userData.APRewardData.GetLastReward(step.SideType));
        return step.Id <= last ? UILobbyAPRewardItem.RewardState.receive
            : step.AP <= Reach(step.SideType) ? UILobbyAPRewardItem.RewardState.cur
            : UILobbyAPRewardItem.RewardState.none;
    }

    /// <summary>The step whose gift can be taken now; null if the next one needs more power.</summary>
    public static AP_REWARDS_DATA? Next(SideType side)
    {
        foreach (var step in StepsOf(side))
            if (StateOf(step) is var state and not UILobbyAPRewardItem.RewardState.receive)
                return state == UILobbyAPRewardItem.RewardState.cur ? step : null;
        return null;
    }

    /// <summary>The side to show first: the only one with a gift, otherwise the flagship's.</summary>
    public static SideType FirstSide()
    {
        bool isLight = Next(SideType.LightSide) is not null,
            isDark = Next(SideType.DarkSide) is not null;
        if (isLight != isDark)
            return isLight ? SideType.LightSide : SideType.DarkSide;
        return Utility.FlagShipSide;
    }
}
