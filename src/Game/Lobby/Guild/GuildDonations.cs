using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The limits for what the player can give to the guild: credits and items.</summary>
public static class GuildDonations
{
    /// <summary>Credits are given in steps of this size. Only the last one can be smaller.</summary>
    public const int CreditStep = 100;

    /// <summary>The most credits that the player can give on a day.</summary>
    public static int CreditsPerDay => Tuning.GetInt("GuildCreditDonationMax", 20000);

    /// <summary>The most items that the player can give on a day.</summary>
    public static int ItemsPerDay => Tuning.GetInt("GuildItemDonationMax", 20);

    /// <summary>The number of items that the player can still give today.</summary>
    public static int ItemsLeft => ItemsPerDay - NetworkManager.ins.userData.DailyData.GuildDonationItem;

    /// <summary>The number of credits that the player can give now.</summary>
    public static int MaxCredit
    {
        get
        {
            if (Room < CreditStep)
                return 0;
            var account = NetworkManager.ins.userData;
            int leftToday = CreditsPerDay - account.DailyData.GuildDonationMoney;
            long owned = account.Money / CreditStep * CreditStep;
            return (int)Math.Clamp(Math.Min(leftToday, owned), 0, Room);
        }
    }

    /// <summary>Why the player can't give more credits than chosen, in one or two lines; empty if it is possible.</summary>
    public static string WhyNoMore(int chosen)
    {
        var account = NetworkManager.ins.userData;
        List<string> reasons = [];
        if (Room - chosen < CreditStep)
            reasons.Add("SM_GuildDona_Tool_Max");
        if (account.DailyData.GuildDonationMoney + chosen >= CreditsPerDay)
            reasons.Add("SM_GuildDona_Tool_Fin");
        if (reasons.Count == 0 && account.Money - chosen < CreditStep)
            reasons.Add(chosen == 0 ? "SM_GuildDona_Tool_CreditCho" : "SM_GuildDona_DonationNot");
        return string.Join('\n', reasons.Select(Text.Strings));
    }

    /// <summary>The credits that the guild can still hold.</summary>
    static int Room => Tuning.MostGuildCredits - (PLAY_DATA.ins.pGuildData?.GuildData?.Money ?? 0);

    static SYSTEM_VALUE_DATA_LIST Tuning => PLAY_DATA.ins.dataSystem;
}
