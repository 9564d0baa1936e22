using System.Text.Json;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Reports the player's progress to the platform, each milestone once for each device and without a name.</summary>
public sealed class AttributionManger : SingletonTemplate<AttributionManger>, IMilestones
{
    // The names under which the platform counts the milestones, with their odd spellings.
    public const string Download_Request = "2_Download_Request";
    public const string add_downloads_pop_up = "2-1_add_downloads_pop_up";
    public const string Data_Install_start = "3_Data_Install_start";
    public const string Data_Install_finish = "4_Data_Install_finish";
    public const string Data_Install_fail = "5_Data_Install_fail";
    public const string Tutorial_play_start = "6_Tutorial_play_start";
    public const string Account_enter = "7_Account_enter";
    public const string Account_google = "8_Account_google";
    public const string Account_guest = "10_Account_guest";
    public const string Main_lobby_enter = "11_Main_lobby_enter";
    public const string Enter_License = "13_Enter_SOLVANE_Campaign";
    public const string Enter_Freeplay = "28_Enter_Freeplay";
    public const string Enter_Freeplay_lightside = "29_Enter_Freeplay_lightside";
    public const string Open_VEYRA_Campaign = "161_Open_VEYRA_Campaign";
    public const string Open_DailyBattle = "182_Open_DailyBattle";
    public const string CIick_Get_PRE_REGISTER_EVENT_REWARD = "183_CIick_Get_PRE_REGISTER_EVENT_REWARD";
    public const string Delete_account = "184_Delete_account";

    /// <summary>Sends an event. Tests replace it.</summary>
    public Action<string, IReadOnlyDictionary<string, string>> Send = ToPlatform;

    /// <summary>Reports a milestone, only the first time.</summary>
    public void SendData(string eventName)
    {
        string mark = Marks + eventName;
        if (Preferences.Has(mark))
            return;
        Preferences.Set(mark, 0);
        Send(eventName, none);
    }

    /// <summary>Reports an event each time.</summary>
    public void SendData(string eventName, IReadOnlyDictionary<string, string> eventValue) =>
        Send(eventName, eventValue);

    public void SendStageEnter(int id, PLAY_DATA.PLAYMODE playmode) =>
        SendRow(PlayMode.Of(playmode).MilestonesOf(id).Enter);

    public void SendStageClear(int id, PLAY_DATA.PLAYMODE playmode) =>
        SendRow(PlayMode.Of(playmode).MilestonesOf(id).Clear);

    public void SendLevelUp(int level) => SendRow(PLAY_DATA.ins.lvAccount.dic.GetValueOrDefault(level)?.LogEventKey);

    public void SendTutorial(TUTORIAL_DATA data) => SendRow(data.LogEventKey);

    // Keeps the marks apart from the settings, because errors can have any name.
    const string Marks = "EVENT ";

    static readonly Dictionary<string, string> none = [];

    /// <summary>Reports the milestone of a row, if it has one.</summary>
    void SendRow(string? key)
    {
        if (key is not (null or "" or "0"))
            SendData(key);
    }

    static void ToPlatform(string name, IReadOnlyDictionary<string, string> values)
    {
        if (GameServices.Home.Length > 0)
            Http.Post(GameServices.Home + "/events", JsonSerializer.SerializeToUtf8Bytes(new { name, values }));
    }
}
