using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>
/// The whole lobby without a window, with the tables and texts that the game comes with and a sample account. The server answers
/// when the test says so.
/// </summary>
public abstract class LobbyRig : BattleRig
{
    internal readonly ScriptedServer Server = new();

    protected LobbyRig()
    {
        NetworkConnector.ins.Post = Server.Post;
        NetworkConnector.ins.IsReachable = static _ => true;
        Data.Begin(new Flight());
        Hub.userData.InventorySlot = 100;
        // No guide comes between.
        Hub.userData.Tutorial = [.. Data.dataTutorial.dic.Keys];
    }

    protected static PLAY_DATA Data => PLAY_DATA.ins;
    protected static NetworkManager Hub => NetworkManager.ins;
    protected static LobbyManager Lobby => LobbyManager.ins;

    /// <summary>What the message box or the tooltip says; empty if neither is open.</summary>
    protected static string Told => Lobby.Told();

    /// <summary>Opens the lobby, once the account is ready, and finds one of its screens.</summary>
    protected static T Enter<T>()
        where T : UILobbyPopupBase
    {
        Scenes.Open(PLAY_DATA.SCENE_LOBBY);
        Step(5);
        return Lobby.Find<T>()!;
    }

    /// <summary>Marks the campaign's stages as cleared, up to the last one of each chapter that is named.</summary>
    protected static void Clear(params int[] last)
    {
        foreach (int stage in last)
        {
            Hub.userData.StageGroupStateList[$"{Data.dataStage.dic[stage].StageGroupID}"] = new()
            {
                LastStageRecordID = $"{stage}",
            };
            Data.SetClearStage(stage);
        }
    }

    /// <summary>Accepts what the lobby offers to sell, such as more flights of today.</summary>
    protected static void AcceptOffer()
    {
        var offer = Lobby.uiCharge.uiLobbyStagePopup;
        Assert.True(offer.IsOpen, "Nothing is offered.");
        // The popup takes no presses while it opens.
        Pass(0.4);
        offer.ClickOK();
    }

    /// <summary>The text that tells how many flights are left today.</summary>
    protected static string FlightsLeft(int count) => Utility.Fill(Text.Strings("SM_FlightsLeft"), count);

    /// <summary>The last request to the server, if it is of this kind.</summary>
    internal T? Asked<T>()
        where T : class => Server.Asked<T>();

    /// <summary>Lets the server agree, and the screens show it.</summary>
    internal void Agree(object reply)
    {
        Server.Agree(reply);
        Step(2);
    }
}
