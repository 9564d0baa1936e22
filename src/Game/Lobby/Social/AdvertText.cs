using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The texts of the letter that offers adverts for a gift.</summary>
static class AdvertText
{
    /// <summary>Tells whether an advert can be watched, or when the next one can.</summary>
    public static string State() =>
        LobbyManager.ins.GetAdsPostState() switch
        {
            AdsPostState.StateShow => Text.Strings("SM_Btn_Get"),
            AdsPostState.StateCoolTime => Utility.RemainTimeString(
                TimeSpan.FromSeconds(LobbyManager.ins.GetAdsCoolTime())
            ),
            _ => Text.Strings("SM_AddComplete"),
        };

    /// <summary>The number of adverts left today as text, like "2/3".</summary>
    public static string Left()
    {
        int most = MailBox.AdvertsPerDay;
        int left = Math.Max(0, most - NetworkManager.ins.userData.DailyData.AdsCount);
        if ((shown.Left, shown.Most) != (left, most))
            shown = (left, most, $"{left}/{most}");
        return shown.Words;
    }

    // The text is kept, because scrolling asks for it again and again.
    static (int Left, int Most, string Words) shown = (0, 0, "0/0");
}
