using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Marks that the device keeps for an account, on a clock that the test turns. The day of the game begins at four.</summary>
public abstract class MarkTest : NetTest
{
    protected static readonly DateTime evening = new(2030, 5, 1, 23, 0, 0, DateTimeKind.Utc);

    // Just after the next day of the game has begun
    protected static readonly DateTime nextDay = evening.AddHours(5.1);

    protected MarkTest()
    {
        PLAY_DATA.ins.dailyResetTime = 4;
        Now = evening;
        LogIn("ada");
    }

    protected static LocalDataSave Marks => PLAY_DATA.ins.m_LocalData;

    protected DateTime Now
    {
        set => (Hub.ServerTime, Hub.SetTime) = (value, DateTime.UtcNow);
    }

    /// <summary>Begins the program anew, with this account.</summary>
    /// <param name="begun">The days from the first evening to the one when the account was made.</param>
    protected void LogIn(string id, int begun = 0, UserStateType state = UserStateType.Normal)
    {
        Hub.userData = new P_UserData
        {
            _id = id,
            UserState = state,
            OptionLanguageCode = "EN",
            CreateDate = evening.AddDays(begun),
        };
        int day = PLAY_DATA.ins.dailyResetTime;
        new Node("Registry").Add<PLAY_DATA>().dailyResetTime = day;
        PLAY_DATA.ins.LoadMarks();
    }
}
